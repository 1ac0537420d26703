using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>Items and equipment. A number belongs to one or the other; an entry of a reward or price that is neither is ignored.</summary>
public static class Catalogue
{
    private const int ToBeKept = 4;

    public static bool IsEquipment(int id, GameTables tables) =>
        !tables.data_item.ContainsKey($"{id}") && tables.data_equipment.ContainsKey($"{id}");

    public static string? Name(int id, GameTables tables) =>
        tables.data_item.TryGetValue($"{id}", out var item) ? item.GetData(DataItem.DataHeader.NAME)
        : tables.data_equipment.TryGetValue($"{id}", out var piece) ? piece.GetData(DataEquipment.DataHeader.NAME)
        : null;

    /// <summary>
    /// Whether the hero cannot sell this thing or use it up in crafting, because the story needs it or it stands for money.
    /// </summary>
    public static bool IsToBeKept(DataItem item) => item.GetInt(DataItem.DataHeader.kind) == ToBeKept;

    /// <inheritdoc cref="IsToBeKept(DataItem)"/>
    public static bool IsToBeKept(DataEquipment piece) => piece.GetInt(DataEquipment.DataHeader.SELLPRIC) == 0;

    /// <summary>An entry of a drop group: id, count and a weight that only draws read.</summary>
    internal static BpItem? Item(Entry entry, GameTables tables) =>
        Name(entry.Int(0), tables) is { } name ? new() { Id = entry.Int(0), NumBag = entry.Int(1), Name = name } : null;

    internal static Entry[] Group(string id, GameTables tables) =>
        tables.data_dropGroup.TryGetValue(id, out var group) ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)) : [];
}
