using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataItemBag.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Rows of itembag.csv that are used as prices.</summary>
public static class PriceBag
{
    /// <summary>The price with this id in itembag.csv. If there is no such row, nothing has to be paid.</summary>
    public static BpItemBag Of(string id, GameTables tables)
    {
        if (!tables.data_itembag.TryGetValue(id, out var bag))
            return new();

        var price = new BpItemBag
        {
            Coin = bag.GetInt(COIN),
            Gold = bag.GetInt(GOLD),
            Lilian = bag.GetInt(LILIAN),
            Shengwang = bag.GetInt(SHENGWANG),
            Gongxian = bag.GetInt(GONGXIAN),
        };
        foreach (var entry in Catalogue.Group(bag.GetData(DROPITEM), tables))
            if (Catalogue.Item(entry, tables) is { } item)
                price.Item.Add(item);
        return price;
    }

    /// <param name="price">The price.</param>
    /// <param name="role">The hero who pays.</param>
    /// <param name="held">Tells how many of an item the hero has in his bag. Each piece of equipment counts as one.</param>
    public static bool CanPay(BpItemBag price, BpUser role, Func<int, int> held) =>
        role.Coin >= price.Coin && role.Gold >= price.Gold && role.Lilianzhi >= price.Lilian
        && role.Shengwang >= price.Shengwang && role.Gongxian >= price.Gongxian
        && price.Item.GroupBy(item => item.Id).All(same => held(same.Key) >= same.Sum(item => item.NumBag));
}
