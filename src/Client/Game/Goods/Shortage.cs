using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What is still lacking for a price, and where that is to be had.</summary>
internal static class Shortage
{
    /// <param name="bag">The bag that is asked as the price.</param>
    /// <returns>Nothing when he has it all.</returns>
    public static string? Tell(string bag) => Tell(PriceBag.Of(bag, StResource.GetInstance()));

    /// <inheritdoc cref="Tell(string)"/>
    public static string? Tell(BpItemBag price)
    {
        var missing = price.Item.FirstOrDefault(static item => StGame.GetInstance().GetBagSomeItemnum($"{item.Id}") < item.NumBag);
        return missing is null || StResource.GetInstance().GetDataItem($"{missing.Id}") is not { } row
            ? null
            : $"还缺{row.GetData(DataItem.DataHeader.NAME)}。出处：{row.GetData(DataItem.DataHeader.address)}";
    }
}
