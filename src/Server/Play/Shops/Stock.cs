using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Shops;

/// <summary>Goods of which a role can buy only so many a day, or in another period.</summary>
/// <param name="Shop">The kind of shop.</param>
/// <param name="Place">Whose shop it is, where there are several of a kind.</param>
/// <param name="Period">The number of the day or of the longer period.</param>
internal readonly record struct Stock(Purchase.Types.Shop Shop, int Place, int Period)
{
    public const int Unlimited = -1;

    public int Left(Player player, int goods, int limit) =>
        limit < 0 ? Unlimited : Math.Max(0, limit - (Find(player, goods)?.Count ?? 0));

    /// <summary>Notes a purchase of something of which <paramref name="left"/> were left.</summary>
    public void Take(Player player, int goods, int count, int left)
    {
        if (left == Unlimited)
            return;
        if (left < count)
            throw Refusal.SoldOut;

        if (Find(player, goods) is not { } bought)
        {
            Forget(player);
            player.Play.Purchase.Add(bought = new() { Shop = Shop, Place = Place, Goods = goods, Period = Period });
        }
        bought.Count += count;
    }

    private Purchase? Find(Player player, int goods)
    {
        var (shop, place, period) = this;
        return player.Play.Purchase.FirstOrDefault(one => (one.Shop, one.Place, one.Goods, one.Period) == (shop, place, goods, period));
    }

    private void Forget(Player player)
    {
        var (shop, _, period) = this;
        foreach (var old in player.Play.Purchase.Where(one => one.Shop == shop && one.Period != period).ToList())
            player.Play.Purchase.Remove(old);
    }
}
