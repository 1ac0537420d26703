/*
 * Names the cells of rows about training, meridians and teaching, read through the typed getters
 * of Row.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataLiangong : Row<DataLiangong.DataHeader>
{
    public enum DataHeader { SERIAL = 1, SPEED, food, COST, COMMENT }
}

public sealed class DataLiangongUnlock : Row<DataLiangongUnlock.DataHeader>
{
    public enum DataHeader { SERIAL = 1, cost, comment }
}

public sealed class DataJingmai : Row<DataJingmai.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, TYPE, SEQ, RANK, ATTRIBUTE, COST }
}

public sealed class DataJingmaiTupo : Row<DataJingmaiTupo.DataHeader>
{
    /// <summary>
    /// The cell numbers differ from those of DataJingmai: RANK is cell 3 here and 5 there, so the
    /// two enums cannot be exchanged.
    /// </summary>
    public enum DataHeader { SERIAL = 1, type, RANK, SUC, COST }
}

public sealed class DataJingmaiType : Row<DataJingmaiType.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, maxtupo, desc }
}

public sealed class DataTeach : Row<DataTeach.DataHeader>
{
    /// <summary>
    /// SKILLn is cell 4 + n, from 5 to 9.
    /// </summary>
    public enum DataHeader { SERIAL = 1, TEXT, LIMIT_HAOGAN, LIMIT_GONGXIAN, SKILL1, SKILL2, SKILL3, SKILL4, SKILL5 }
}
