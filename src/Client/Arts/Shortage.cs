using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>What a breakthrough still lacks, and where that is to be had.</summary>
internal static class Shortage
{
    /// <param name="bag">The bag that is asked as the price.</param>
    /// <returns>Nothing when he has it all.</returns>
    public static string? Tell(string bag)
    {
        var tables = StResource.GetInstance();
        var missing = PriceBag.Of(bag, tables).Item.FirstOrDefault(static item => StGame.GetInstance().GetBagSomeItemnum($"{item.Id}") < item.NumBag);
        return missing is null || tables.GetDataItem($"{missing.Id}") is not { } row
            ? null
            : $"还缺{row.GetData(DataItem.DataHeader.NAME)}。出处：{row.GetData(DataItem.DataHeader.address)}";
    }
}
