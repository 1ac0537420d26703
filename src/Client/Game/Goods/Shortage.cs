using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What the hero lacks to pay a price, and where he gets it, in words.</summary>
internal static class Shortage
{
    /// <summary>How many characters of a tip fit into one line and can be read in time.</summary>
    private const int Room = 48;

    /// <param name="price">A price of more coins than the hero has.</param>
    public static string OfCoins(int price) =>
        $"还缺{price - StGame.GetInstance().GetUser().Coin}铜币。出处：{StResource.GetInstance().GetDataItem($"{Moneys.CoinItem}")?.GetData(DataItem.DataHeader.address)}";

    /// <summary>The words behind a demand that say how much of it the hero lacks.</summary>
    public static string Behind(double missing) => missing > 0 ? $"，还差{Math.Ceiling(missing)}" : "";

    /// <param name="bag">The id of the price in the tables.</param>
    /// <returns>Null when the hero can pay all of it.</returns>
    public static string? Of(string bag) => Of(PriceBag.Of(bag, StResource.GetInstance()));

    /// <inheritdoc cref="Of(string)"/>
    public static string? Of(BpItemBag price) => Things(price).Concat(OtherMoneys(price)).ToList() switch
    {
        [] => null,
        [var (what, source)] => $"还缺{what}。出处：{source}",
        var several => "还缺" + string.Join('；', several.Select(static missing => $"{missing.What}：{missing.Source}")) is { Length: <= Room } told ? told
            : $"还缺{string.Join('、', several.Select(static missing => missing.What))}。点图标看出处。",
    };

    private static IEnumerable<(string What, string Source)> Things(BpItemBag price) =>
        from item in price.Item
        where StGame.GetInstance().Bag.Count(item.Id) < item.NumBag
        let row = StResource.GetInstance().GetDataItem($"{item.Id}")
        where row is not null
        select (row.GetData(DataItem.DataHeader.NAME), row.GetData(DataItem.DataHeader.address));

    /// <summary>
    /// Players know where coins and gold come from, so only the other kinds of money are listed. Each of those is earned in one way only.
    /// </summary>
    private static IEnumerable<(string What, string Source)> OtherMoneys(BpItemBag price) =>
        from need in new[] { (Money: Money.Gongxian, Count: price.Gongxian), (Money: Money.Lilian, Count: price.Lilian), (Money: Money.Shengwang, Count: price.Shengwang) }
        where StGame.GetInstance().GetUser().Of(need.Money) < need.Count
        select (need.Money.Name(), need.Money.About().Source);
}
