using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>Who is on the map as the story stands now.</summary>
public sealed partial class MyAStar
{
    /// <summary>The hour for which the people were placed.</summary>
    private int _hour;

    /// <inheritdoc cref="StTask.IsPresent"/>
    public bool CheckDataMapEvent(DataMapEvent place) => stTask.IsPresent(place);

    /// <summary>Some are there only at night, and some have something to do only then.</summary>
    private void KeepHours()
    {
        var hour = Game.GetDateTime(Game.Gametime).Hour;
        if (_hour == hour)
            return;
        _hour = hour;
        UpdateNPCShow(refresh: true);
    }

    /// <summary>Those who come anew with every visit are told apart: they never leave while the hero is there.</summary>
    public Dictionary<string, DataMapEvent> ValidDataMapEventListOnce() =>
        OncePerPerson(place => KindOf(place) == NPCType.SuiJiNpc, static _ => true);

    public Dictionary<string, DataMapEvent> ValidDataMapEventList() =>
        OncePerPerson(place => KindOf(place) != NPCType.SuiJiNpc, place => IsFixed(KindOf(place)));

    public Dictionary<string, DataMapEvent> InvalidDataMapEventList() => dic_DataMapEvemt
        .Where(place => KindOf(place.Value) != NPCType.SuiJiNpc && !CheckDataMapEvent(place.Value))
        .ToDictionary();

    /// <summary>Nobody stands in two places: the first row that holds counts.</summary>
    private Dictionary<string, DataMapEvent> OncePerPerson(Func<DataMapEvent, bool> isWanted, Func<DataMapEvent, bool> isSingle)
    {
        var people = new HashSet<string>();
        return dic_DataMapEvemt
            .Where(place => isWanted(place.Value) && CheckDataMapEvent(place.Value))
            .Where(place => !isSingle(place.Value) || people.Add(place.Value.GetData(NPCID)))
            .ToDictionary();
    }
}
