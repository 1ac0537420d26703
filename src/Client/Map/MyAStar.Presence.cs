using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>Which people are on the map as the story stands now.</summary>
public sealed partial class MyAStar
{
    /// <summary>The hour for which the people were placed.</summary>
    private int _hour;

    /// <inheritdoc cref="StTask.IsPresent"/>
    public bool CheckDataMapEvent(DataMapEvent place) => stTask.IsPresent(place);

    /// <summary>Some people are there only at night, or offer a task only then. So when the hour changes, all are placed again.</summary>
    private void KeepHours()
    {
        var hour = Game.GetDateTime(Game.Gametime).Hour;
        if (_hour == hour)
            return;
        _hour = hour;
        UpdateNPCShow(refresh: true);
    }

    /// <summary>
    /// People who are drawn anew with each visit. They stay until the hero leaves, so they are not in <see cref="ValidDataMapEventList"/>.
    /// </summary>
    public Dictionary<string, DataMapEvent> ValidDataMapEventListOnce() =>
        OncePerPerson(place => place.Kind == NPCType.SuiJiNpc, static _ => true);

    public Dictionary<string, DataMapEvent> ValidDataMapEventList() =>
        OncePerPerson(place => place.Kind != NPCType.SuiJiNpc, place => IsFixed(place.Kind));

    public Dictionary<string, DataMapEvent> InvalidDataMapEventList() => dic_DataMapEvemt
        .Where(place => place.Value.Kind != NPCType.SuiJiNpc && !CheckDataMapEvent(place.Value))
        .ToDictionary();

    /// <summary>
    /// A person with a fixed cell may have several rows. Of those whose condition is met the first is used, so that he never stands in two
    /// places.
    /// </summary>
    private Dictionary<string, DataMapEvent> OncePerPerson(Func<DataMapEvent, bool> isWanted, Func<DataMapEvent, bool> isSingle)
    {
        var people = new HashSet<string>();
        return dic_DataMapEvemt
            .Where(place => isWanted(place.Value) && CheckDataMapEvent(place.Value))
            .Where(place => !isSingle(place.Value) || people.Add(place.Value.GetData(NPCID)))
            .ToDictionary();
    }
}
