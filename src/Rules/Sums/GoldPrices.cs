using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Prices in gold for everything that is not a thing.</summary>
public static class GoldPrices
{
    /// <summary>The price for filling up true qi; 0 when it is full.</summary>
    public static long TrueQi(RepeatedField<BpAttribute> attributes, GameTables tables)
    {
        var missing = (long)Figures.Cut(attributes.Of(BpAttributeName.Zhengqi)) - Figures.Cut(attributes.Of(BpAttributeName.Zhenqizhi));
        return Math.Max(0, missing) * tables.data_parameter.GetInt(zhenqi_buy);
    }

    /// <summary>The price for ending the weakness after a failed breakthrough. A minute that has begun counts as a whole one.</summary>
    public static long Weakness(int secondsLeft, GameTables tables) =>
        (Math.Max(0L, secondsLeft) + 59) / 60 * tables.data_parameter.GetInt(clear_weaktime);

    /// <summary>
    /// The price of one pack in the premium shop, with its discount. The discount is in tenths: 8 means 80 % of the price.
    /// </summary>
    public static int Pack(DiamondGoods goods) =>
        goods.Discount is -1 or 100 ? goods.Price : (int)((long)goods.Price * goods.Discount / 10);

    /// <summary>
    /// The price of the next purchases of something that gets dearer each time: purchase n costs what row n of the table says. Null when
    /// the table has no row for them.
    /// </summary>
    public static long? Next<TRow, TColumn>(Table<TRow> rows, TColumn column, int bought, int count = 1)
        where TRow : Row<TColumn>, new()
        where TColumn : struct, Enum
    {
        var sum = 0L;
        for (var i = 1; i <= count; i++)
        {
            if (!rows.TryGetValue($"{(long)bought + i}", out var row))
                return null;
            sum += row.GetInt(column);
        }
        return sum;
    }
}
