using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What is still lacking for a price, and where that is to be had.</summary>
internal static class Shortage
{
    private const string Coins = "30000";

    /// <param name="price">More coins than the hero has.</param>
    public static string TellCoins(int price) =>
        $"还缺{price - StGame.GetInstance().GetUser().Coin}铜币。出处：{StResource.GetInstance().GetDataItem(Coins)?.GetData(DataItem.DataHeader.address)}";

    /// <summary>Behind something that is asked for, how much of it is missing.</summary>
    public static string Behind(double missing) => missing > 0 ? $"，还差{Math.Ceiling(missing)}" : "";

    /// <param name="bag">The bag that is asked as the price.</param>
    /// <returns>Nothing when he has it all.</returns>
    public static string? Tell(string bag) => Tell(PriceBag.Of(bag, StResource.GetInstance()));

    /// <inheritdoc cref="Tell(string)"/>
    public static string? Tell(BpItemBag price)
    {
        var missing = price.Item.FirstOrDefault(static item => StGame.GetInstance().GetBagSomeItemnum($"{item.Id}") < item.NumBag);
        if (missing is null)
            return TellMoney(price);
        return StResource.GetInstance().GetDataItem($"{missing.Id}") is { } row
            ? Tell(row.GetData(DataItem.DataHeader.NAME), row.GetData(DataItem.DataHeader.address))
            : null;
    }

    /// <summary>Nobody has to be told where coins and gold come from. Every other money is earned in one way only.</summary>
    private static string? TellMoney(BpItemBag price)
    {
        var purse = StGame.GetInstance().GetUser();
        foreach (var (money, need) in new[] { (Money.Gongxian, price.Gongxian), (Money.Lilian, price.Lilian), (Money.Shengwang, price.Shengwang) })
            if (purse.Of(money) < need)
                return Tell(money.Name(), money.About().Source);
        return null;
    }

    private static string Tell(string what, string source) => $"还缺{what}。出处：{source}";
}
