using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataItemBag.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Bags asked as a price.</summary>
public static class PriceBag
{
    /// <summary>What the bag with this id costs. An id that names no bag costs nothing.</summary>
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

    /// <param name="price">What is asked.</param>
    /// <param name="role">Who pays.</param>
    /// <param name="held">How many of an item lie in the bag, pieces counted one by one.</param>
    public static bool CanPay(BpItemBag price, BpUser role, Func<int, int> held) =>
        role.Coin >= price.Coin && role.Gold >= price.Gold && role.Lilianzhi >= price.Lilian
        && role.Shengwang >= price.Shengwang && role.Gongxian >= price.Gongxian
        && price.Item.GroupBy(item => item.Id).All(same => held(same.Key) >= same.Sum(item => item.NumBag));
}
