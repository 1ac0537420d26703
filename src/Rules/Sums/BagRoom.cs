using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

public static class BagRoom
{
    /// <summary>
    /// How many cells things fill: one for each piece of equipment and for each kind of anything else. Keepsakes lie together in
    /// one, or whoever has many friends would have no room left.
    /// </summary>
    public static int Cells(IEnumerable<(int Id, int Count)> things, GameTables tables)
    {
        var kinds = things.GroupBy(thing => thing.Id).ToLookup(same => IsKeepsake(same.Key, tables));
        return kinds[false].Sum(same => Catalogue.IsEquipment(same.Key, tables) ? same.Sum(thing => thing.Count) : 1) + (kinds[true].Any() ? 1 : 0);
    }

    /// <summary>It serves for nothing but to be kept: papers of the story, and what friends have given.</summary>
    public static bool IsKeepsake(int id, GameTables tables) => tables.data_item.TryGetValue($"{id}", out var item) && Catalogue.IsToBeKept(item);
}
