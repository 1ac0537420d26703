/*
 * Names the cells of rows about payments, gifts, fame and prestige. The classes add no logic: Row
 * splits a line at its commas and takes an enum value as the index into the cells.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataCharge : Row<DataCharge.DataHeader>
{
    public enum DataHeader { SERIAL = 1, type, name, icon, price, firstget, dailyget, days, firstfree }
}

public sealed class DataBuyCoin : Row<DataBuyCoin.DataHeader>
{
    public enum DataHeader { SERIAL = 1, price, coin, comment }
}

public sealed class DataBuQian : Row<DataBuQian.DataHeader>
{
    public enum DataHeader { id = 1, price }
}

public sealed class DataGift : Row<DataGift.DataHeader>
{
    public enum DataHeader
    {
        /// <summary>
        /// ITEMn is cell 3 + 2n and its REWARDn the next one: ITEM5 is cell 13, REWARD5 cell 14.
        /// </summary>
        SERIAL = 1, LIMIT1, LIMIT2, TEXT, ITEM1, REWARD1, ITEM2, REWARD2, ITEM3, REWARD3, ITEM4, REWARD4, ITEM5,
        REWARD5, TEXT2, attr_add
    }
}

public sealed class DataLike : Row<DataLike.DataHeader>
{
    public enum DataHeader { SERIAL = 1, Name, EXP }
}

public sealed class DataFame : Row<DataFame.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NAME, EXP }
}

public sealed class DataShengWangUnlock : Row<DataShengWangUnlock.DataHeader>
{
    public enum DataHeader { mapid = 1, name, need }
}

public sealed class DataShengWangDonate : Row<DataShengWangDonate.DataHeader>
{
    public enum DataHeader { mapid = 1, need, message, icon }
}

public sealed class DataShengWangLevel : Row<DataShengWangLevel.DataHeader>
{
    /// <summary>
    /// Keyed by id, not mapid, so several levels can share a map; finding those of one map means
    /// going through the rows.
    /// </summary>
    public enum DataHeader { id = 1, mapid, level, exp, name }
}

public sealed class DataShengWangShop : Row<DataShengWangShop.DataHeader>
{
    public enum DataHeader { id = 1, mapid, item, sellnum, price, buyneed, comment }
}
