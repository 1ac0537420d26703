using Mofeng.Rules.Sums;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Shops;

/// <summary>A purchase, the same in every shop: the player gets all packs that he has asked for, or none.</summary>
/// <param name="Stock">Counts what this role has bought in this shop.</param>
/// <param name="Money">The kind of money in which the player pays.</param>
internal readonly record struct Sale(Stock Stock, Money Money)
{
    /// <param name="player">Who buys.</param>
    /// <param name="goods">The goods in the shop's table; null when the shop does not have them.</param>
    /// <param name="packs">How many of it.</param>
    /// <param name="most">How many can be bought at once.</param>
    /// <param name="isOpen">Whether the player has earned what the row asks for.</param>
    public Receipt Make(Player player, DiamondGoods? goods, int packs, int most = 1, bool isOpen = true)
    {
        if (goods is null || packs < 1 || packs > most)
            throw Refusal.Invalid;
        if (!isOpen)
            throw Refusal.Condition;

        Stock.Take(player, goods.Id, packs, goods.Sellnum);
        var left = player.Pay(Money, (long)GoldPrices.Pack(goods) * packs);
        var units = packs * goods.Num;
        var bought = player.Receive(new() { Item = { Parcel.Make(player, goods.GoodsId, units) } });
        return new(left, units, [.. bought.Item]);
    }
}

/// <param name="Left">How much money of this kind the player has left.</param>
/// <param name="Units">How many single things the player has got.</param>
/// <param name="Items">The things as they lie in the bag.</param>
internal readonly record struct Receipt(int Left, int Units, RewardItem[] Items);
