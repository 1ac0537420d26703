/*
 * Sells coins along the rows of data_BuyCoin, where Today.CoinExchanges tells how many purchases
 * are done. Exchange works out price and coins from that place, books both and moves the count on.
 * Next describes the purchase that follows, for Tell as well as for the reply to Exchange.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Shop;

namespace Mofeng.Server.Play.Shops;

/// <summary>The player buys coins for gold. With each purchase of a day they get a little dearer.</summary>
internal static class CoinExchange
{
    public static GoldCTCoinInfoRet Tell(Player player, GoldCTCoinInfo request) => new() { GoldCtCoin = Next(player) };

    public static GoldCTCoinRet Exchange(Player player, GoldCTCoin request)
    {
        if (request.Count < 1 || request.Count > player.Tables.data_BuyCoin.Count)
            throw Refusal.Invalid;

        var (rows, done) = (player.Tables.data_BuyCoin, player.Today.CoinExchanges);
        // Price and coins are both known before gold is taken, so reaching the day's limit costs
        // nothing.
        var price = GoldPrices.Next(rows, DataBuyCoin.DataHeader.price, done, request.Count) ?? throw Refusal.DayLimit;
        var coins = GoldPrices.Next(rows, DataBuyCoin.DataHeader.coin, done, request.Count) ?? throw Refusal.DayLimit;
        player.PayGold(price);
        player.User.Coin = Figures.Balance(player.User.Coin, coins);
        // Must come before Next below, which would otherwise offer the purchase just made again.
        player.Today.CoinExchanges += request.Count;
        return new()
        {
            GoldCtCoin = Next(player),
            ReduceGold = (int)price,
            GetCoin = (int)coins,
            RestCoin = player.User.Coin,
            RestGold = player.User.Gold,
        };
    }

    /// <summary>
    /// When no purchase is left, the null from GoldPrices becomes 0 for gold and coins, so looking
    /// is not refused.
    /// </summary>
    private static GCTCInfo Next(Player player)
    {
        var (rows, done) = (player.Tables.data_BuyCoin, player.Today.CoinExchanges);
        return new()
        {
            Count = done,
            MaxCount = rows.Count,
            Gold = (int)(GoldPrices.Next(rows, DataBuyCoin.DataHeader.price, done) ?? 0),
            Coin = (int)(GoldPrices.Next(rows, DataBuyCoin.DataHeader.coin, done) ?? 0),
        };
    }
}
