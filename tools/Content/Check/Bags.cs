using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

internal static class Bags
{
    /// <summary>What a row of itembag.csv contains for certain. Each entry has an item, a count and a weight.</summary>
    public static Entry[] ItemsOf(this GameTables tables, string bag) =>
        tables.data_itembag.TryGetValue(bag, out var row) && tables.data_dropGroup.TryGetValue(row.GetData(DataItemBag.DataHeader.DROPITEM), out var group)
            ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)) : [];
}
