using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

public static class BagRoom
{
    /// <summary>
    /// How many cells of the bag these things fill: one for each piece of equipment and one for each kind of anything else. All keepsakes
    /// share one cell, since a hero with many friends has many of them.
    /// </summary>
    public static int Cells(IEnumerable<(int Id, int Count)> things, GameTables tables)
    {
        var kinds = things.GroupBy(thing => thing.Id).ToLookup(same => IsKeepsake(same.Key, tables));
        return kinds[false].Sum(same => Catalogue.IsEquipment(same.Key, tables) ? same.Sum(thing => thing.Count) : 1) + (kinds[true].Any() ? 1 : 0);
    }

    /// <summary>A thing that is only kept and never used: papers of the story, and gifts of friends.</summary>
    public static bool IsKeepsake(int id, GameTables tables) => tables.data_item.TryGetValue($"{id}", out var item) && Catalogue.IsToBeKept(item);
}
