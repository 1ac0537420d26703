using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Shops;

/// <summary>Goods of which a role can buy only so many a day, or in another period.</summary>
/// <param name="Shop">The kind of shop.</param>
/// <param name="Place">Whose shop it is, where there are several of a kind.</param>
/// <param name="Day">The number of the day.</param>
internal readonly record struct Stock(Purchase.Types.Shop Shop, int Place, int Day)
{
    public const int Unlimited = -1;

    /// <summary>The number of the day, or of the week where the stock is new only every Monday.</summary>
    private int Period => Shop == Purchase.Types.Shop.Premium ? GameClock.WeekOf(Day) : Day;

    public int Left(Player player, int goods, int limit) =>
        limit < 0 ? Unlimited : Math.Max(0, limit - Bought(player, goods).Sum(one => one.Count));

    /// <summary>Notes a purchase of something of which <paramref name="left"/> were left.</summary>
    public void Take(Player player, int goods, int count, int left)
    {
        if (left == Unlimited)
            return;
        if (left < count)
            throw Refusal.SoldOut;

        if (Bought(player, goods).FirstOrDefault(one => one.OnlyDay == 0) is not { } bought)
        {
            Forget(player);
            player.Play.Purchase.Add(bought = new() { Shop = Shop, Place = Place, Goods = goods, Period = Period });
        }
        bought.Count += count;
    }

    /// <summary>Called when the clock has been set back: purchases with a later date count as made today.</summary>
    public static void BringBack(Player player, int today)
    {
        foreach (var one in player.Play.Purchase)
            if (one.Period > new Stock(one.Shop, one.Place, today).Period)
                (one.Period, one.OnlyDay) = (0, today);
    }

    private IEnumerable<Purchase> Bought(Player player, int goods)
    {
        var (stock, period) = (this, Period);
        return player.Play.Purchase.Where(one =>
            (one.Shop, one.Place, one.Goods) == (stock.Shop, stock.Place, goods) && (one.Period == period || one.OnlyDay == stock.Day));
    }

    /// <summary>Removes old purchases. Those of the last period before this one stay, in case the clock is set back.</summary>
    private void Forget(Player player)
    {
        var (shop, day, period) = (Shop, Day, Period);
        var own = player.Play.Purchase.Where(one => one.Shop == shop).ToList();
        var last = own.Select(one => one.Period).Where(one => one < period).DefaultIfEmpty().Max();
        foreach (var old in own.Where(one => one.OnlyDay > 0 ? one.OnlyDay != day : one.Period < last))
            player.Play.Purchase.Remove(old);
    }
}
