/*
 * Names the cells of rows with general settings, texts and lists. An enum value is used directly
 * as a cell index, so the order of the names must follow the columns of the file.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataParameter : Row<DataParameter.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// Each setting is a column and not a row of its own, so a new one inserted midway shifts
        /// the rest; cheat_check is cell 36.
        /// </summary>
        NAME = 1, CON_ATTR_SUM, CON_ATTR_MIN, CON_ATTE_MAX, C_GROW_PCT, ZHENGQI_REC_INTERVAL, AUTO_ATK_INTERVAL,
        DEX_TO_HASTE, PRO_PER_USE, COM_TO_PRO, COM_TO_LEARNSUC, COM_TO_TUPOSUC, JINGMAI_MAX_TUPO, LUC_TO_DROP, C_CRIDMG,
        affix_odds, zhenqi_rec, zhenqi_per_nei, tower_reset, zhenqi_buy, trial_free, clear_weaktime, biwu_cnt, biwu_cd,
        biwu_clear, biwu_win, zhenqi_item, liangong_item, skillexp_per_use, huoli_max, huifu_cd, huili_huifu, biwu_lose,
        max_round, liangong_min, cheat_check
    }
}

public sealed class DataDefaultUser : Row<DataDefaultUser.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, NAME, GOLD, GUANKA, SPEED, ATK, DEF, HP, NEI, DEX, CRI, PAR, EVA, FIST, SWORD, STICK, SOFT, THROW,
        POI, SHENGWANG, MAXBAG, GONGXIAN, CRIPCT, DIALL, DRALL, DIMETAL, DRMETAL, DIWOOD, DRWOOD, DIWATER, DRWATER,
        DIFIRE, DRFIRE, DIEARTH, DREARTH, SKILL
    }
}

public sealed class DataText : Row<DataText.DataHeader>
{
    /// <summary>
    /// Lines are split at every comma, without regard to quotes, so a comma inside chs would cut
    /// the text short.
    /// </summary>
    public enum DataHeader { SERIAL = 1, type, chs }
}

public sealed class HelpWord : Row<HelpWord.DataHeader>
{
    /// <summary>
    /// Counting starts at 0, so id is the first cell. With the default KeyCell of 1, Table would
    /// take its keys from type.
    /// </summary>
    public enum DataHeader { id, type, world, name }
}

public sealed class Dailydo : Row<Dailydo.DataHeader>
{
    public enum DataHeader { id, type, test, unlockid, name, tip }
}

public sealed class DataServerlist : Row<DataServerlist.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, open }
}

public sealed class DataSfx : Row<DataSfx.DataHeader>
{
    public enum DataHeader { SERIAL = 1, MOVE, DELAY, COMMENT }
}

public sealed class NeedStrong : Row<NeedStrong.DataHeader>
{
    public enum DataHeader { id, type, star, text, unlock, name, tip, next }
}
