using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What is still lacking for a price, and where that is to be had.</summary>
internal static class Shortage
{
    private const string Coins = "30000";

    /// <summary>Characters that can still be read where they stand in one line, as a tip does.</summary>
    private const int Room = 48;

    /// <param name="price">More coins than the hero has.</param>
    public static string TellCoins(int price) =>
        $"还缺{price - StGame.GetInstance().GetUser().Coin}铜币。出处：{StResource.GetInstance().GetDataItem(Coins)?.GetData(DataItem.DataHeader.address)}";

    /// <summary>Behind something that is asked for, how much of it is missing.</summary>
    public static string Behind(double missing) => missing > 0 ? $"，还差{Math.Ceiling(missing)}" : "";

    /// <param name="bag">The bag that is asked as the price.</param>
    /// <returns>Nothing when he has it all.</returns>
    public static string? Tell(string bag) => Tell(PriceBag.Of(bag, StResource.GetInstance()));

    /// <inheritdoc cref="Tell(string)"/>
    public static string? Tell(BpItemBag price) => Things(price).Concat(Moneys(price)).ToList() switch
    {
        [] => null,
        [var (what, source)] => $"还缺{what}。出处：{source}",
        var several => "还缺" + string.Join('；', several.Select(static missing => $"{missing.What}：{missing.Source}")) is { Length: <= Room } told ? told
            : $"还缺{string.Join('、', several.Select(static missing => missing.What))}。点图标看出处。",
    };

    private static IEnumerable<(string What, string Source)> Things(BpItemBag price) =>
        from item in price.Item
        where StGame.GetInstance().GetBagSomeItemnum($"{item.Id}") < item.NumBag
        let row = StResource.GetInstance().GetDataItem($"{item.Id}")
        where row is not null
        select (row.GetData(DataItem.DataHeader.NAME), row.GetData(DataItem.DataHeader.address));

    /// <summary>Nobody has to be told where coins and gold come from. Every other money is earned in one way only.</summary>
    private static IEnumerable<(string What, string Source)> Moneys(BpItemBag price) =>
        from need in new[] { (Money: Money.Gongxian, Count: price.Gongxian), (Money: Money.Lilian, Count: price.Lilian), (Money: Money.Shengwang, Count: price.Shengwang) }
        where StGame.GetInstance().GetUser().Of(need.Money) < need.Count
        select (need.Money.Name(), need.Money.About().Source);
}
