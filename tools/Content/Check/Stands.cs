using Mofeng.Rules.Tables;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Short questions about maps, and about the people and things on them, for all rules.</summary>
internal static class Stands
{
    /// <summary>Whether the person or thing stands somewhere else in its area with each visit of the hero.</summary>
    public static bool IsRandom(this DataMapEvent stand) => stand.GetInt(Event.SORT) is 101 or 102 or 201 or 202 or 502;

    public static bool IsPerson(this DataMapEvent stand) => stand.GetInt(Event.SORT) < 200;

    /// <summary>A number that begins with 25 belongs to a thing, even where it stands among people.</summary>
    public static bool IsAlive(this DataMapEvent stand) => stand.IsPerson() && !stand.GetData(Event.NPCID).StartsWith("25", StringComparison.Ordinal);

    public static bool IsGathering(this DataMapEvent stand) => stand.GetInt(Event.SORT) is >= 200 and <= 202;

    public static bool IsAlwaysThere(this DataMapEvent stand) =>
        stand.GetData(Event.COME) == "0" && stand.GetData(Event.COME2) == "0" && stand.GetData(Event.OUT1) is "0" or "" && stand.GetData(Event.OUT2) is "0" or "";

    /// <summary>The place that a map belongs to.</summary>
    public static DataNode? NodeOf(this GameTables tables, string map) =>
        tables.data_map.TryGetValue(map, out var row) ? tables.data_node.GetValueOrDefault(row.GetData(DataMap.DataHeader.MAPGROUP)) : null;

    /// <summary>A hidden place or a trial: one gets there by a way, not by the world map.</summary>
    public static bool IsHidden(this DataNode? node) => node?.GetInt(DataNode.DataHeader.MIAN) >= 4;

    /// <summary>The cells on which the person or thing can stand: one, or all cells of an area.</summary>
    public static IEnumerable<(int X, int Y)> Cells(this DataMapEvent stand)
    {
        var (x, y) = (stand.GetInt(Event.START_X), stand.GetInt(Event.START_Y));
        if (!stand.IsRandom())
            return [(x, y)];

        var (endX, endY) = (stand.GetInt(Event.END_X), stand.GetInt(Event.END_Y));
        return from row in Enumerable.Range(Math.Min(y, endY), Math.Abs(endY - y) + 1)
               from column in Enumerable.Range(Math.Min(x, endX), Math.Abs(endX - x) + 1)
               select (column, row);
    }
}
