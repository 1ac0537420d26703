/*
 * Names the cells of rows about life skills and fishing, for the getters of Row.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataLife : Row<DataLife.DataHeader>
{
    public enum DataHeader { SERIAL = 1, tips, item }
}

public sealed class DataWorkSkill : Row<DataWorkSkill.DataHeader>
{
    public enum DataHeader { id = 1, name, use }
}

public sealed class DataWorkingSkillLv : Row<DataWorkingSkillLv.DataHeader>
{
    public enum DataHeader { id = 1, exp }
}

public sealed class DataFishing : Row<DataFishing.DataHeader>
{
    /// <summary>
    /// The later cells depend on the order here: getlist is cell 5, sucrate cell 7.
    /// </summary>
    public enum DataHeader { id = 1, skill, map, cost, getlist, bitesec, sucrate, needlv, maxlv, getexp, text, comment }
}
