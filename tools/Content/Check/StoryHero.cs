using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Node = Mofeng.Rules.Tables.DataNode.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>An imagined hero who can pay and win everything. So only tasks, people and ways can stop him, and the check finds where they do.</summary>
internal sealed class StoryHero(GameContent content)
{
    // The states of a task, as conditions name them.
    private const string Open = "1", Done = "2", Running = "3", Ready = "4";

    private const int FinishOther = 8;

    /// <summary>The columns with the conditions under which the hero can take a task.</summary>
    public static readonly Quest[] Conditions = [Quest.LiMITL_TASK, Quest.LiMITL_ITEM, Quest.LiMITL_TASK2, Quest.LiMITL_TASK3, Quest.LiMITL_TASK4];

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

    /// <summary>Takes a task whose goal is to finish other tasks: those may only open while it runs.</summary>
    public void TakeIfItWaits(DataQuest quest)
    {
        if (_states[content.KeyOf(quest)] == Open && GoalsOf(quest).Any(goal => goal.GetInt(Goal.TYPE) == FinishOther) && Offer(quest) is null)
            _states[content.KeyOf(quest)] = Running;
    }

    /// <summary>What keeps the hero from taking, doing or handing in a task now; nothing when it can be done.</summary>
    public string? ObstacleTo(DataQuest quest)
    {
        var id = content.KeyOf(quest);
        var before = _states[id];
        try
        {
            return (before == Running ? null : Offer(quest)) ?? Targets(id, quest) ?? HandIn(id, quest);
        }
        finally
        {
            _states[id] = before;
        }
    }

    public bool Has(string condition) => Holds(condition);

    /// <summary>All people and things that the hero could reach now.</summary>
    public IEnumerable<DataMapEvent> Around() => _tables.data_mapEvemt.Values.Where(IsReady);

    /// <summary>The people and things around him while a task runs, and when it can be handed in.</summary>
    public IEnumerable<DataMapEvent> AroundDuring(DataQuest quest) => AroundWhile(quest, isReady: false).Concat(AroundWhile(quest, isReady: true));

    public List<DataMapEvent> AroundWhile(DataQuest quest, bool isReady)
    {
        var id = content.KeyOf(quest);
        var before = _states[id];
        _states[id] = isReady ? Ready : Running;
        var seen = Around().ToList();
        _states[id] = before;
        return seen;
    }

    /// <summary>People whom a task calls to one place though they can still be met on another map.</summary>
    public IEnumerable<(DataMapEvent Called, string Map)> InTwoPlaces(DataQuest quest)
    {
        var id = content.KeyOf(quest);
        var before = _states[id];
        _states[id] = Running;
        var twins =
            (from called in _tables.data_mapEvemt.Values
             where called.IsPerson() && !called.IsRandom() && called.GetData(Event.COME2).Split(';').Contains($"1:{id}:{Running}") && IsReady(called)
             from other in _tables.data_mapEvemt.Values
             where other.GetData(Event.NPCID) == called.GetData(Event.NPCID) && other.GetData(Event.MAPID) != called.GetData(Event.MAPID) && !other.IsRandom() && IsReady(other)
             select (called, other.GetData(Event.MAPID))).ToList();
        _states[id] = before;
        return twins;
    }

    /// <summary>Whether the task is under way, or can be taken at some hour of the day.</summary>
    public bool IsOffered(DataQuest quest) => _states[content.KeyOf(quest)] == Running || Offer(quest) is null;

    public bool IsOfferedBy(DataQuest quest, string stand) =>
        _givers[content.KeyOf(quest)].Any(giver => content.KeyOf(giver) == stand) && Offer(quest) is null;

    /// <summary>Whether a task that is under way has the goal to finish this one.</summary>
    public bool IsAwaited(DataQuest quest) => _tables.data_task.Values.Any(other => _states[content.KeyOf(other)] == Running
        && GoalsOf(other).Any(goal => goal.GetInt(Goal.TYPE) == FinishOther && ListCell.Ids(goal.GetData(Goal.TARGETID), '|').Contains(content.KeyOf(quest))));

    /// <summary>Those of the other tasks for which this one waits.</summary>
    public IEnumerable<DataQuest> AwaitedBy(DataQuest quest, IEnumerable<DataQuest> others)
    {
        var names = Conditions.Select(column => quest.GetData(column)).Where(text => !Holds(text))
            .SelectMany(text => ListCell.Entries(text, ':')).Where(clause => clause[0] == "1").Select(clause => clause[1]).ToHashSet();
        return others.Where(other => names.Contains(content.KeyOf(other)));
    }

    private IEnumerable<DataTARGET> GoalsOf(DataQuest quest) =>
        ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(goal => _tables.data_target.GetValueOrDefault(goal)).OfType<DataTARGET>();

    private string? Offer(DataQuest quest)
    {
        foreach (var column in Conditions)
            if (!Holds(quest.GetData(column)))
                return $"{column} '{quest.GetData(column)}' does not come true.";

        // A task without a giver on the maps can always be taken: the last task of a school is offered by the school's page.
        var givers = _givers[content.KeyOf(quest)].ToList();
        return givers.Count > 0 && !givers.Any(IsReady) ? $"{Names(givers)} cannot be met while it can be taken."
            : Speakers(quest, [Quest.START, Quest.YES, Quest.NO]);
    }

    private string? Speakers(DataQuest quest, Quest[] moments)
    {
        var absent = moments.SelectMany(moment => ListCell.Ids(quest.GetData(moment)))
            .Select(line => _tables.data_mapEvemt.GetValueOrDefault(_tables.data_talk_0.GetValueOrDefault(line)?.GetData(DataTalk.DataHeader.NPCID) ?? ""))
            .OfType<DataMapEvent>().Where(speaker => !IsThere(speaker)).Distinct().ToList();
        return absent.Count > 0 ? $"{Names(absent)} is absent when he speaks." : null;
    }

    private string? Targets(string id, DataQuest quest)
    {
        _states[id] = Running;
        _maps = null; // a way may be open only while it runs
        var goals = GoalsOf(quest).ToList();
        if (goals.Select(ObstacleTo).FirstOrDefault(obstacle => obstacle is not null) is { } obstacle)
            return obstacle;

        _states[id] = Ready;
        var met = goals.Where(goal => goal.GetInt(Goal.TYPE) is 5 or 6).Select(goal => _tables.data_mapEvemt.GetValueOrDefault(goal.GetData(Goal.TARGETID)));
        return met.OfType<DataMapEvent>().FirstOrDefault(stand => !IsThere(stand)) is { } gone ? $"{Names([gone])} vanishes as soon as the hero has reached him." : null;
    }

    private string? ObstacleTo(DataTARGET goal)
    {
        var wanted = ListCell.Ids(goal.GetData(Goal.TARGETID), '|');
        switch (goal.GetInt(Goal.TYPE))
        {
            case 2:
                return wanted.FirstOrDefault(thing => !_things.Contains(thing)) is { } thing ? $"nothing in the game gives {thing}." : null;
            case FinishOther:
                return wanted.Any(task => _states.GetValueOrDefault(task) == Done) ? null : $"one of the tasks {string.Join(", ", wanted)} would have to be finished before.";
            default:
                var stands = wanted.Select(stand => _tables.data_mapEvemt.GetValueOrDefault(stand)).OfType<DataMapEvent>().ToList();
                return stands.All(IsReady) ? null : $"{Names(stands)} cannot be met while it runs.";
        }
    }

    private string? HandIn(string id, DataQuest quest)
    {
        _states[id] = Ready;
        return _tables.data_mapEvemt.TryGetValue(quest.GetData(Quest.ENDNPC), out var end) && !IsReady(end)
            ? $"{Names([end])} cannot be met when it is to be handed in." : Speakers(quest, [Quest.COMPLETE]);
    }

    private string Names(IEnumerable<DataMapEvent> stands) =>
        string.Join(", ", stands.Select(stand => $"{content.KeyOf(stand)} (map {stand.GetData(Event.MAPID)})"));

    /// <summary>The person or thing is there, the hero can enter the map, and the conditions for dealing with it are met.</summary>
    private bool IsReady(DataMapEvent stand) =>
        IsThere(stand) && Holds(stand.GetData(Event.LIMIT_QUEST)) && Holds(stand.GetData(Event.LIMIT_ITEM)) && Maps().Contains(stand.GetData(Event.MAPID));

    /// <summary>A person stands in one place of a map only: the first row whose condition is met counts.</summary>
    private bool IsThere(DataMapEvent stand) => IsCalled(stand) && (stand.IsRandom()
        || !content.On(stand.GetData(Event.MAPID)).TakeWhile(other => other != stand)
            .Any(other => !other.IsRandom() && other.GetData(Event.NPCID) == stand.GetData(Event.NPCID) && IsCalled(other)));

    private bool IsCalled(DataMapEvent stand)
    {
        var gone = new[] { stand.GetData(Event.OUT1), stand.GetData(Event.OUT2) }.Where(text => text is not ("" or "0")).ToList();
        return Holds(stand.GetData(Event.COME)) && Holds(stand.GetData(Event.COME2)) && (gone.Count == 0 || !gone.All(HoldsForGood));
    }

    private bool Holds(string condition) => condition.Split(';').Any(clause => StateHolds(clause) ?? Condition.Forms.ContainsKey(clause.Split(':')[0]));

    /// <summary>Whether the condition is met in general. One that depends on the hour counts as met, since the hour comes again.</summary>
    private bool HoldsForGood(string condition) => condition.Split(';').Any(clause => StateHolds(clause) == true);

    private bool? StateHolds(string clause) =>
        clause.Split(':') is ["1", var task, var state] ? _states.GetValueOrDefault(task) == state : null;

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
