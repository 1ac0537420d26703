using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Node = Mofeng.Rules.Tables.DataNode.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// A hero with patience: whatever can be earned he has, so only tasks, people and ways hold him up.
/// </summary>
internal sealed class StoryHero(GameContent content)
{
    // The states of a task, as conditions name them.
    private const string Open = "1", Done = "2", Running = "3", Ready = "4";

    private static readonly Quest[] Conditions = [Quest.LiMITL_TASK, Quest.LiMITL_ITEM, Quest.LiMITL_TASK2, Quest.LiMITL_TASK3, Quest.LiMITL_TASK4];

    private readonly GameTables _tables = content.Tables;
    private readonly Dictionary<string, string> _states = content.Tables.data_task.Keys.ToDictionary(id => id, _ => Open);
    private readonly ILookup<string, DataMapEvent> _givers = OfferRules.Givers(content.Tables);
    private readonly HashSet<string> _things = Sources.Of(content);
    private HashSet<string>? _maps;

    public void Finish(DataQuest quest)
    {
        _states[content.KeyOf(quest)] = Done;
        _maps = null;
    }

    /// <summary>What keeps the hero from taking, doing or handing in a task now; nothing when it can be done.</summary>
    public string? ObstacleTo(DataQuest quest)
    {
        var id = content.KeyOf(quest);
        try
        {
            return Offer(id, quest) ?? Targets(id, quest) ?? HandIn(id, quest);
        }
        finally
        {
            _states[id] = Open;
        }
    }

    /// <summary>Whether a task would open with another one.</summary>
    public bool WaitsForOneOf(DataQuest quest, IEnumerable<DataQuest> others)
    {
        var names = others.Where(other => other != quest).Select(content.KeyOf).ToHashSet();
        return Conditions.Select(column => quest.GetData(column)).Where(text => !Holds(text))
            .SelectMany(text => ListCell.Entries(text, ':')).Any(clause => clause[0] == "1" && names.Contains(clause[1]));
    }

    private string? Offer(string id, DataQuest quest)
    {
        foreach (var column in Conditions)
            if (!Holds(quest.GetData(column)))
                return $"{column} '{quest.GetData(column)}' does not come true.";

        // The farewell task of a school is offered by its page.
        var givers = _givers[id].ToList();
        return givers.Count == 0 || givers.Any(IsReady) ? null : $"{Names(givers)} cannot be met while it can be taken.";
    }

    private string? Targets(string id, DataQuest quest)
    {
        _states[id] = Running;
        foreach (var goal in ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(goal => _tables.data_target.GetValueOrDefault(goal)).OfType<DataTARGET>())
            if (ObstacleTo(goal) is { } obstacle)
                return obstacle;
        return null;
    }

    private string? ObstacleTo(DataTARGET goal)
    {
        var wanted = ListCell.Ids(goal.GetData(Goal.TARGETID), '|');
        switch (goal.GetInt(Goal.TYPE))
        {
            case 2:
                return wanted.FirstOrDefault(thing => !_things.Contains(thing)) is { } thing ? $"nothing in the game gives {thing}." : null;
            case 8:
                return wanted.FirstOrDefault(task => _states.GetValueOrDefault(task) != Done) is { } task ? $"task {task} would have to be finished before." : null;
            default:
                var stands = wanted.Select(stand => _tables.data_mapEvemt.GetValueOrDefault(stand)).OfType<DataMapEvent>().ToList();
                return stands.All(IsReady) ? null : $"{Names(stands)} cannot be met while it runs.";
        }
    }

    private string? HandIn(string id, DataQuest quest)
    {
        _states[id] = Ready;
        return _tables.data_mapEvemt.TryGetValue(quest.GetData(Quest.ENDNPC), out var end) && !IsReady(end)
            ? $"{Names([end])} cannot be met when it is to be handed in." : null;
    }

    private string Names(IEnumerable<DataMapEvent> stands) =>
        string.Join(", ", stands.Select(stand => $"{content.KeyOf(stand)} (map {stand.GetData(Event.MAPID)})"));

    /// <summary>There, on a map that can be entered, and willing.</summary>
    private bool IsReady(DataMapEvent stand) =>
        IsThere(stand) && Holds(stand.GetData(Event.LIMIT_QUEST)) && Holds(stand.GetData(Event.LIMIT_ITEM)) && Maps().Contains(stand.GetData(Event.MAPID));

    private bool IsThere(DataMapEvent stand)
    {
        var gone = new[] { stand.GetData(Event.OUT1), stand.GetData(Event.OUT2) }.Where(text => text is not ("" or "0")).ToList();
        return Holds(stand.GetData(Event.COME)) && Holds(stand.GetData(Event.COME2)) && (gone.Count == 0 || !gone.All(Holds));
    }

    private bool Holds(string condition) => condition.Split(';').Any(clause =>
    {
        var fields = clause.Split(':');
        return fields[0] == "1" && fields.Length == 3
            ? _states.GetValueOrDefault(fields[1]) == fields[2]
            : Condition.Forms.ContainsKey(fields[0]);
    });

    /// <summary>Maps that can be entered from the world map, and from there through teleporters.</summary>
    private HashSet<string> Maps()
    {
        if (_maps is not null)
            return _maps;

        _maps = [];
        var next = new Stack<string>(
            from map in _tables.data_map
            group map.Key by map.Value.GetData(DataMap.DataHeader.MAPGROUP) into place
            let node = _tables.data_node.GetValueOrDefault(place.Key)
            where node is not null && IsOpen(node)
            select place.First());
        while (next.TryPop(out var map))
            if (_maps.Add(map))
                foreach (var way in content.On(map).Where(stand => stand.GetInt(Event.SORT) == 301 && IsThere(stand)))
                    foreach (var point in ListCell.Ids(_tables.data_npc.GetValueOrDefault(way.GetData(Event.NPCID))?.GetData(DataNPC.DataHeader.Tp) ?? ""))
                        if (_tables.data_tp.TryGetValue(point, out var target))
                            next.Push(target.GetData(DataTP.DataHeader.MAP));
        return _maps;
    }

    private bool IsOpen(DataNode node)
    {
        var tasks = ListCell.Ids(node.GetData(Node.LIMIT_TASK)).Where(task => task != "0").ToList();
        var isTrial = node.GetInt(Node.MIAN) == 5;
        return (isTrial || node.GetInt(Node.OPEN) == 1) && (tasks.Count == 0 || tasks.Exists(task => _states.GetValueOrDefault(task) == Done));
    }
}
