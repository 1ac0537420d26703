using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>Who is where as the story stands now, on maps that the hero does not see, too.</summary>
public sealed partial class StTask
{
    /// <summary>Whether the hero's tasks and goods, and the hero's sex, let this one be there.</summary>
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

    /// <summary>Whether the hero would find somebody there who listens to him. Nobody stands in two places: the first row that holds counts.</summary>
    public bool IsThere(DataMapEvent? place) =>
        place is not null && IsPresent(place) && Check(place.GetData(LIMIT_QUEST)) && Check(place.GetData(LIMIT_ITEM))
        && Tables.data_mapEvemt.Values.First(other => other == place || (IsSamePerson(other, place) && IsPresent(other))) == place;

    /// <summary>Whether the hero can go to somebody, and finds him there.</summary>
    public bool Reaches(DataMapEvent who) => IsThere(who)
        && Tables.GetDataMap(who.GetData(MAPID)) is { } map && Tables.data_node.TryGetValue(map.GetData(DataMap.DataHeader.MAPGROUP), out var place) && Game.IsOpen(place);

    private static bool IsSamePerson(DataMapEvent one, DataMapEvent other) =>
        (one.GetData(NPCID), one.GetData(MAPID)) == (other.GetData(NPCID), other.GetData(MAPID));

    /// <summary>Whether the story has this one there now.</summary>
    private bool IsInStory(DataMapEvent place)
    {
        string[] ends = [.. new[] { place.GetData(OUT1), place.GetData(OUT2) }.Where(end => end is not ("" or "0"))];
        return !(ends.Length > 0 && Array.TrueForAll(ends, Check))
            && Check(place.GetData(COME)) && Check(place.GetData(COME2)) && !IsToCome(place.GetData(SERIAL));
    }
}
