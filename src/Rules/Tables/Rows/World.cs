/*
 * Names the cells of rows about nodes, maps, map events, people, schools and trials. Coordinates,
 * limits and the like stay text until a caller asks Row for a cell as a number. DataMapEvent also
 * turns one cell into an NPCType.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataNode : Row<DataNode.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, NAME, DESC, X, Y, TYPE, ICON, TEXT, GUAJI, NEXT, TASK, EXP, GOLD, REWARDITEM, LIMIT_SCHOOL,
        LIMIT_TASK, FIRST_X, FIRST_Y, MAP, PLAYER_X, PLAYER_Y, OPEN, DROPLIST, MIAN, LIMIT_LILIAN, SHUOMING, score
    }
}

public sealed class DataMap : Row<DataMap.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, MAPINDESS, NAME, NPCID, MAPGROUP, CUT, X, Y, MUSIC, MINIMAP, KIND, FAILTP, COMMEN, BOSS, LEAVE
    }
}

public sealed class DataMapEvent : Row<DataMapEvent.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// SORT, cell 6, decides Kind; a column added before it would change the kind of each
        /// event.
        /// </summary>
        SERIAL = 1, NAME, MAPID, NPCID, TALK, SORT, START_X, START_Y, END_X, END_Y, SHULIANG, LIMIT_QUEST, LIMIT_ITEM,
        PKLIMIT, BATTLEFIELD, COME, COME2, OUT1, OUT2, STOPLIMIT_1, STOPLIMIT_2, STOPLIMIT_3, STOPGO, TASK, DROP,
        GAOSHI, BATTLEFIELD2, FLASH, JINDUTIAO, XIAOHAO, showcircle
    }

    /// <summary>
    /// A SORT that is empty or no number gives the NPCType with value 0. The cast does not check
    /// the number, so a value that NPCType does not name passes through.
    /// </summary>
    public NPCType Kind => (NPCType)GetInt(DataHeader.SORT);
}

public sealed class DataNPC : Row<DataNPC.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// The attributes stand in another order than in DataDefaultUser: CRI, EVA, PAR are cells
        /// 32 to 34 here, while CRI, PAR, EVA are 11 to 13 there. Use this enum for people, never a
        /// cell number taken from the other.
        /// </summary>
        SERIAL = 1, NAME, ICON, imgbody, DESC, TEXT2, QUEST, TEACH, PK1, PK2, ATTACk, ATK_Skill, SELL, MUS, STA, COM,
        LUC, ATK, DEF, HP, NEI, DEX, TYPE, SkILL, make, APPEAR, Tp, MAKETYPE, RELATIONSHIP, SHOWINFO, LIKEREWARD, CRI,
        EVA, PAR, STOP, MUSIC, DIALL, DRALL, DIMETAL, DRMETAL, DIWOOD, DRWOOD, DIWATER, DRWATER, DIFIRE, DRFIRE,
        DIEARTH, DREARTH, canfight, maptype, atmp, caijitype, caiji
    }
}

public sealed class DataTP : Row<DataTP.DataHeader>
{
    public enum DataHeader { SERIAL = 1, MAP, X, Y }
}

public sealed class DataUnlock : Row<DataUnlock.DataHeader>
{
    public enum DataHeader { ID = 1, name, need }
}

public sealed class DataSchool : Row<DataSchool.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, ICON, NPC_DESC, NPC_ALL, QUEST, DESC, qingan, chushi, jiaru }
}

public sealed class DataDifficulty : Row<DataDifficulty.DataHeader>
{
    public enum DataHeader { SERIAL = 1, ratio, name }
}

public sealed class DataTrial : Row<DataTrial.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, WEEKDAY, MAP, TIPS, BOSS }
}
