using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>Which people are where in the present state of the story, also on maps that the hero does not see.</summary>
public sealed partial class StTask
{
    /// <summary>
    /// Whether a person is at this place: that depends on the hero's tasks and goods, and on whether the hero is a man or a woman.
    /// </summary>
    public bool IsPresent(DataMapEvent place)
    {
        if (!IsInStory(place) && !IsHunted(place.GetData(SERIAL)))
            return false;
        if (Tables.GetDataNPC(place.GetData(NPCID)) is not { } row)
            return false;
        if (!int.TryParse(row.GetData(DataNPC.DataHeader.APPEAR), out var sex))
            Log.Info(row.GetData(DataNPC.DataHeader.NAME));
        return sex == 0 || sex == (int)Game.GetUser().Sex + 1;
    }

    /// <summary>
    /// Whether the hero would find this person there and could talk to him. If several rows of the table place the same person, the first
    /// one that fits counts.
    /// </summary>
    public bool IsThere(DataMapEvent? place) =>
        place is not null && IsPresent(place) && Check(place.GetData(LIMIT_QUEST)) && Check(place.GetData(LIMIT_ITEM))
        && Tables.data_mapEvemt.Values.First(other => other == place || (IsSamePerson(other, place) && IsPresent(other))) == place;

    /// <summary>
    /// Where the hero would find this person now, such as "临江府的灯笼后街"; empty while the story has called him away, or to where the hero
    /// cannot go yet.
    /// </summary>
    public string WhereIs(DataNPC person)
    {
        if (Tables.data_mapEvemt.Values.FirstOrDefault(place => place.GetData(NPCID) == person.GetData(DataNPC.DataHeader.SERIAL) && Reaches(place)) is not { } found)
            return "";
        var (place, map) = (PlaceNameOf(found), MapNameOf(found));
        return place == map ? map : $"{place}的{map}";
    }

    /// <summary>The name of a person. Unless he is on the hero's map, it begins with the map on which he is: "青石镇的鲁大锤".</summary>
    public static string WhoIsAt(DataMapEvent who) =>
        (who.GetData(MAPID) == Game.GetUser().CurrentMapName ? "" : MapNameOf(who) + "的") + Tables.GetDataNPC(who.GetData(NPCID))?.GetData(DataNPC.DataHeader.NAME);

    /// <summary>What the world map calls the place where this person is. It can have several maps.</summary>
    public static string PlaceNameOf(DataMapEvent who) =>
        Tables.GetDataNode(Tables.GetDataMap(who.GetData(MAPID))?.GetData(DataMap.DataHeader.MAPGROUP) ?? "")?.GetData(DataNode.DataHeader.NAME) ?? "";

    private static string MapNameOf(DataMapEvent who) => Tables.GetDataMap(who.GetData(MAPID))?.GetData(DataMap.DataHeader.NAME) ?? "";

    /// <summary>Whether the hero may go to this person's map and would find him there.</summary>
    public bool Reaches(DataMapEvent who) => IsThere(who)
        && Tables.GetDataMap(who.GetData(MAPID)) is { } map && Tables.data_node.TryGetValue(map.GetData(DataMap.DataHeader.MAPGROUP), out var place) && Game.IsOpen(place);

    private static bool IsSamePerson(DataMapEvent one, DataMapEvent other) =>
        (one.GetData(NPCID), one.GetData(MAPID)) == (other.GetData(NPCID), other.GetData(MAPID));

    /// <summary>Whether the story places this person here at present.</summary>
    private bool IsInStory(DataMapEvent place)
    {
        string[] ends = [.. new[] { place.GetData(OUT1), place.GetData(OUT2) }.Where(end => end is not ("" or "0"))];
        return !(ends.Length > 0 && Array.TrueForAll(ends, Check))
            && Check(place.GetData(COME)) && Check(place.GetData(COME2)) && !IsToCome(place.GetData(SERIAL));
    }
}
