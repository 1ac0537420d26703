using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Server.Play.Tasks;

/// <summary>What things are made of.</summary>
internal static class Recipes
{
    /// <summary>The materials of one thing; nothing when it cannot be made.</summary>
    public static BpItemBag? Of(int id, GameTables tables) => Read(
        tables.data_item.TryGetValue($"{id}", out var item) ? item.GetData(DataItem.DataHeader.recipe)
        : tables.data_equipment.TryGetValue($"{id}", out var piece) ? piece.GetData(DataEquipment.DataHeader.RECIPE)
        : "");

    /// <summary>Whether anything is made of exactly this.</summary>
    public static bool Exists(RewardBundle materials, GameTables tables) =>
        tables.data_item.Values.Select(item => item.GetData(DataItem.DataHeader.recipe))
            .Concat(tables.data_equipment.Values.Select(piece => piece.GetData(DataEquipment.DataHeader.RECIPE)))
            .Any(cell => Read(cell) is { } recipe && Credits.IsPrice(materials, recipe));

    private static BpItemBag? Read(string cell)
    {
        var materials = ListCell.Entries(cell).Where(entry => entry.Count >= 2).ToList();
        return materials.Count == 0 ? null
            : new() { Item = { materials.Select(entry => new BpItem { Id = entry.Int(0), NumBag = entry.Int(1) }) } };
    }
}
