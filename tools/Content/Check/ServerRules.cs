/*
 * Compares the rows of the server's tables with each other and with the game's own tables, and
 * reports what does not fit. Check tests discounts, sign-in days and rivals itself and leaves the
 * rest to CheckOffers and CheckActivities. CheckOffers brings all shops to one measure, gold for
 * one piece, with Market for the shops on the map and Each for the premium shop. The methods share
 * no state, so their order decides only the order of the messages.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>Checks the tables that only the server reads.</summary>
internal static class ServerRules
{
    private const int Places = 11, ShopNotice = 10;
    private static readonly int[] SignInGoals = [20, 10, 5];

    public static void Check(GameContent content)
    {
        var (server, report) = (content.Server, content.Report);
        // Both sides must agree: a discount above 0 outside list 2 is reported, and so is a row of
        // list 2 without one.
        foreach (var row in server.PremiumShop.Values)
            if (row.GetInt(DataPremiumShop.DataHeader.discount) > 0 != (row.GetInt(DataPremiumShop.DataHeader.list) == 2))
                report.Stop(row, DataPremiumShop.DataHeader.discount, "is wrong: -1 in list 1, 1 to 9 tenths in list 2.");

        CheckOffers(content);
        CheckActivities(content);

        // The rows are compared in their order, so the right 34 numbers still fail if a goal
        // stands before day 31.
        var days = server.SignIn.Values.Select(row => row.GetInt(DataSignIn.DataHeader.day)).ToList();
        if (!days.SequenceEqual(Enumerable.Range(1, 31).Concat(SignInGoals)))
            report.Stop("SignIn.csv", "", "day", "The rows have to be the days 1 to 31 and then the goals 20, 10, 5, in this order.");

        // An empty table is reported too, because its missing first score counts as -1.
        var groups = server.RivalGroup.Values.Select(row => row.GetInt(DataRivalGroup.DataHeader.score)).ToList();
        if (groups.FirstOrDefault(-1) != 0 || !groups.SequenceEqual(groups.Order()))
            report.Stop("RivalGroup.csv", "", "score", "The scores have to begin with 0 and rise.");
        if (server.Rival.Count is < 20 or > 50)
            report.Stop("Rival.csv", "", "", $"{server.Rival.Count} rivals; the ladder needs 20 to 50.");
        foreach (var row in server.Rival.Values)
            if (ListCell.Ids(row.GetData(DataRival.DataHeader.skills)).Length > 5)
                report.Stop(row, DataRival.DataHeader.skills, "has more than five cards.");
    }

    /// <summary>An offer of the premium shop must be cheaper than the same thing in its usual list or in a shop on the map.</summary>
    private static void CheckOffers(GameContent content)
    {
        // A thing that has no price on the map is skipped. An equal price is already no offer.
        var market = Market(content.Tables);
        foreach (var offer in content.Server.PremiumShop.Values.Where(static row => row.GetInt(DataPremiumShop.DataHeader.discount) > 0))
            if (market.TryGetValue(offer.GetData(DataPremiumShop.DataHeader.goods), out var price) && Each(offer) >= price)
                content.Report.Stop(offer, DataPremiumShop.DataHeader.price, $"is no offer: {Each(offer):0.##} gold for each, people sell it for {price:0.##}.");

        // Under true stand the offers, under false the usual rows. An offer is compared with each
        // usual row of the same goods.
        var shelves = content.Server.PremiumShop.Values.ToLookup(row => row.GetInt(DataPremiumShop.DataHeader.discount) > 0);
        foreach (var offer in shelves[true])
            foreach (var shelf in shelves[false].Where(row => row.GetData(DataPremiumShop.DataHeader.goods) == offer.GetData(DataPremiumShop.DataHeader.goods)))
                if (Each(offer) >= Each(shelf))
                    content.Report.Stop(offer, DataPremiumShop.DataHeader.price, $"is no offer: {Each(offer):0.##} gold for each, {Each(shelf):0.##} on the shelf.");

        // Without a discount the row gets -1, and a count below 1 is taken as 1 so that nothing is
        // divided by 0. The cast to float keeps fractions: a pack of 4 that costs 10 gold makes
        // 2.5 each.
        static float Each(DataPremiumShop row) => (float)GoldPrices.Pack(new()
        {
            Price = row.GetInt(DataPremiumShop.DataHeader.price),
            Discount = row.GetInt(DataPremiumShop.DataHeader.discount) is > 0 and var tenths ? tenths : -1,
        }) / Math.Max(1, row.GetInt(DataPremiumShop.DataHeader.count));
    }

    /// <summary>
    /// The price of one piece of each thing in the shops on the map, in gold. Coins are converted at the rate of the first exchange of a
    /// day.
    /// </summary>
    private static Dictionary<string, float> Market(GameTables tables)
    {
        // Stays empty without a usable exchange, so CheckOffers then compares only with the shelf.
        var prices = new Dictionary<string, float>();
        if (tables.data_BuyCoin.Values.FirstOrDefault() is not { } exchange || exchange.GetInt(DataBuyCoin.DataHeader.price) <= 0)
            return prices;
        // Coins for one gold. If the first exchange gives 10000 coins for 10 gold, the rate is
        // 1000, and 5 pieces for 20000 coins cost 4 gold each.
        var rate = exchange.GetFloat(DataBuyCoin.DataHeader.coin) / exchange.GetInt(DataBuyCoin.DataHeader.price);
        foreach (var ware in tables.data_sell.Values.SelectMany(Ware.Of))
            if (ware is { Count: > 0, Money: Money.Coin or Money.Gold })
                prices[ware.Thing] = Math.Min(prices.GetValueOrDefault(ware.Thing, float.MaxValue), (float)ware.Price / ware.Count / (ware.Money == Money.Coin ? rate : 1));
        return prices;
    }

    private static void CheckActivities(GameContent content)
    {
        var (server, report) = (content.Server, content.Report);
        var places = server.Activity.Where(row => row.Value.GetInt(DataActivity.DataHeader.type) == Places).Select(row => row.Key).ToList();
        if (places.Count > 1)
            report.Stop("Activity.csv", places[1], "type", $"There is an activity of type {Places} already; only the first would ever be found.");

        // The first row of each MAPGROUP stands for its place; a step that needs a later map of
        // the group is reported.
        var firstMaps = content.Tables.data_map.GroupBy(map => map.Value.GetData(DataMap.DataHeader.MAPGROUP)).Select(node => node.First().Key).ToHashSet();
        foreach (var step in server.ActivityStep.Values)
            if (places.Contains(step.GetData(DataActivityStep.DataHeader.activity)) && !firstMaps.Contains(step.GetData(DataActivityStep.DataHeader.need)))
                report.Stop(step, DataActivityStep.DataHeader.need, "has to be the first map of a place.");
        CheckShopNotice(content);
    }

    private static void CheckShopNotice(GameContent content)
    {
        var (server, report) = (content.Server, content.Report);
        var notices = server.Activity.Where(row => row.Value.GetInt(DataActivity.DataHeader.type) == ShopNotice).Select(row => row.Key).ToHashSet();
        var steps = server.ActivityStep.Values.Where(step => notices.Contains(step.GetData(DataActivityStep.DataHeader.activity))).ToList();
        foreach (var step in steps.Skip(1))
            report.Stop(step, DataActivityStep.DataHeader.activity, "is a second step of the shop's notice, which shows only the last: put all goods into one.");
        // Two faults in one test: a step of the notice with rewards, and any other step without
        // them.
        foreach (var step in server.ActivityStep.Values.Where(step => step.GetData(DataActivityStep.DataHeader.rewards).Length == 0 != steps.Contains(step)))
            report.Stop(step, DataActivityStep.DataHeader.rewards, "has to be empty at the shop's notice, which shows the offers of the week, and nowhere else.");
    }
}
