/*
 * Names the cells of rows about items, equipment, affixes, bags, drops and sales. Table keeps each
 * line as text, and Row splits it on first use and looks up the cell by the enum value. A line
 * that ends before the wanted cell makes the getter throw, while an empty cell read as a number
 * gives the fallback.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataItem : Row<DataItem.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, NAME, TYPE, kind, ICON, QUALITY, EFFECT, REQLV, REQATTR, PRICE, QUANTITY, DESC, recipe, use, usenum,
        address
    }
}

public sealed class DataEquipment : Row<DataEquipment.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// Not laid out like DataItem: ICON is cell 3 here and 5 there, QUALITY 7 against 6.
        /// </summary>
        SERIAL = 1, NAME, ICON, RANK, POSITION, TYPE, QUALITY, EFFECT, PASSIVE, REQLV, REQATTR, SELLPRIC, RECIPE, DESC,
        EXTRADESC, canfenjie, fenjie, AFFIX, Affix_rc, growcnt, growval, growcost, can_remake, remake_cost,
        remake_group, can_xilian, xilian_cost1, xilian_cost2
    }
}

public sealed class DataAffix : Row<DataAffix.DataHeader>
{
    public enum DataHeader { SERIAL = 1, attr, value, comment }
}

public sealed class DataAffixGroup : Row<DataAffixGroup.DataHeader>
{
    public enum DataHeader { SERIAL = 1, AFFIX, comment }
}

public sealed class DataAttribute : Row<DataAttribute.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, EN, TYPE, DESC, icon, seq, valuetype, pingfen }
}

public sealed class DataBagExpand : Row<DataBagExpand.DataHeader>
{
    public enum DataHeader { SERIAL = 1, cost, ex }
}

public sealed class DataItemBag : Row<DataItemBag.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// COLUMN1 is cell 12, whatever its name suggests.
        /// </summary>
        SERIAL = 1, EXP, COIN, DROPITEM, DROPRND, SHENGWANG, GONGXIAN, GOLD, LILIAN, yongqi, COMMENT, COLUMN1
    }
}

public sealed class DataDropGroup : Row<DataDropGroup.DataHeader>
{
    public enum DataHeader { SERIAL = 1, ITEM, COMMENT }
}

public sealed class DataSell : Row<DataSell.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// The offers stand in threes, with ITEMn in cell 3n, then LIMITn and PRICELn: ITEM6 is
        /// cell 18, PRICEL6 cell 20.
        /// </summary>
        SERIAL = 1, NAME, ITEM1, LIMIT1, PRICEL1, ITEM2, LIMIT2, PRICEL2, ITEM3, LIMIT3, PRICEL3, ITEM4, LIMIT4,
        PRICEL4, ITEM5, LIMIT5, PRICEL5, ITEM6, LIMIT6, PRICEL6
    }
}

public sealed class DataNPCMake : Row<DataNPCMake.DataHeader>
{
    public enum DataHeader { ID = 1, text, limit1, limit2, make }
}
