using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>What things are made of.</summary>
public static class Recipe
{
    /// <summary>The materials for one thing, an item or a piece of equipment; null when it cannot be made.</summary>
    public static BpItemBag? Of(int id, GameTables tables) => Read(
        tables.data_item.TryGetValue($"{id}", out var item) ? item.GetData(DataItem.DataHeader.recipe)
        : tables.data_equipment.TryGetValue($"{id}", out var piece) ? piece.GetData(DataEquipment.DataHeader.RECIPE)
        : "");

    /// <summary>The materials that a cell of the tables names: "31002|2;31012|1".</summary>
    public static BpItemBag? Read(string cell)
    {
        var materials = ListCell.Entries(cell).Where(entry => entry.Int(1) > 0).ToList();
        return materials.Count == 0 ? null
            : new() { Item = { materials.Select(entry => new BpItem { Id = entry.Int(0), NumBag = entry.Int(1) }) } };
    }

    /// <summary>How often a thing can be made from the materials in the bag.</summary>
    /// <param name="recipe">The materials for one thing.</param>
    /// <param name="held">How many of an item lie in the bag.</param>
    public static int Times(BpItemBag recipe, Func<int, int> held) =>
        recipe.Item.GroupBy(item => item.Id).Min(same => held(same.Key) / same.Sum(item => item.NumBag));
}
