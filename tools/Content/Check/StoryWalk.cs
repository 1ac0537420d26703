using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Node = Mofeng.Rules.Tables.DataNode.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Follows the hero from one talk of the story to the next, to see where he stands. If a person stands in the cell below him, that person's
/// head covers the hero's feet during the whole talk.
/// </summary>
internal sealed class StoryWalk(GameContent content, StoryHero hero)
{
    private const int Landing = 300;

    private readonly GameTables _tables = content.Tables;

    private string _map = "";

    /// <summary>The cells on which the hero may stand now: several ways can be equally short.</summary>
    private HashSet<(int X, int Y)> _places = [];

    /// <returns>People who stand right below the hero during a talk, and with whom he talks then.</returns>
    public IEnumerable<(DataMapEvent Below, DataMapEvent Partner)> Follow(DataQuest quest)
    {
        var goals = ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(_tables.data_target.GetValueOrDefault).OfType<DataTARGET>().ToList();
        var (before, during, after) = (hero.Around().ToList(), hero.AroundWhile(quest, isReady: false), hero.AroundWhile(quest, isReady: true));
        during.RemoveAll(stand => goals.Exists(goal => goal.GetInt(Goal.AFTER) != 0 && goal.GetData(Goal.TARGETID) == content.KeyOf(stand))); // these people come one after the other
        IEnumerable<(DataMapEvent? Partner, List<DataMapEvent> Around)> visits =
        [
            (before.Find(stand => hero.IsOfferedBy(quest, content.KeyOf(stand))), before),
            .. goals.Select(goal => (_tables.data_mapEvemt.GetValueOrDefault(goal.GetData(Goal.TARGETID)), during)),
            (_tables.data_mapEvemt.GetValueOrDefault(quest.GetData(Quest.ENDNPC)), after),
        ];
        foreach (var (partner, around) in visits)
        {
            if (partner is null || partner.IsRandom())
                continue;
            GoTo(partner, around);
            if (!partner.IsAlive())
                continue; // a thing has only one line, so the hero soon goes on
            foreach (var below in around.Where(stand => stand.GetData(Event.MAPID) == _map && stand.GetData(Event.NPCID) != partner.GetData(Event.NPCID) && IsBystander(stand)))
                if (below.Cells().First() is var (x, y) && _places.Contains((x, y + 1)))
                    yield return (below, partner);
        }

        // People who come for this task belong to the scene, and stand where its writer wants them.
        bool IsBystander(DataMapEvent stand) => stand.IsAlive() && !stand.IsRandom() && !stand.IsAlwaysThere()
            && !$"{stand.GetData(Event.COME)};{stand.GetData(Event.COME2)}".Split(';').Any(clause => clause.StartsWith($"1:{content.KeyOf(quest)}:", StringComparison.Ordinal));
    }

    private void GoTo(DataMapEvent partner, List<DataMapEvent> around)
    {
        var map = partner.GetData(Event.MAPID);
        if (!content.Grids.TryGetValue(map, out var grid))
            return;
        var goal = partner.Cells().First();
        var walls = around.Where(stand => !stand.IsRandom() && stand.GetData(Event.MAPID) == map).Select(static stand => stand.Cells().First()).ToHashSet();
        _places = [.. (_map == map ? _places : Arrivals(map)).SelectMany(start => Stops(grid, start, goal, walls))];
        _map = map;
    }

    /// <summary>The cells before the goal on the shortest ways, and of these on the ones with the fewest turns.</summary>
    private static IEnumerable<(int X, int Y)> Stops(Grid grid, (int X, int Y) start, (int X, int Y) goal, HashSet<(int X, int Y)> walls)
    {
        const int Step = 1000, Anywhere = -1;
        var (ways, seen, stops) = (new PriorityQueue<((int X, int Y) Cell, int Side), int>(), new HashSet<((int X, int Y), int)>(), new HashSet<(int X, int Y)>());
        ways.Enqueue((start, Anywhere), 0);
        for (var shortest = int.MaxValue; ways.TryDequeue(out var at, out var length) && length <= shortest;)
        {
            if (!seen.Add(at))
                continue;
            foreach (var (side, next) in Grid.Around(at.Cell).Index().Where(way => grid.Steps(at.Cell).Contains(way.Item)))
            {
                var further = length + Step + (at.Side == side || at.Side == Anywhere ? 0 : 1);
                if (next != goal)
                {
                    if (grid.IsOpen(next) && !walls.Contains(next))
                        ways.Enqueue((next, side), further);
                    continue;
                }

                if (further < shortest)
                    stops.Clear();
                if (further <= shortest)
                    stops.Add(at.Cell);
                shortest = Math.Min(shortest, further);
            }
        }

        return stops;
    }

    /// <summary>The cells on which the hero can arrive on this map, from another map or from the world map.</summary>
    private IEnumerable<(int X, int Y)> Arrivals(string map)
    {
        var ways = _tables.data_npc.Values.SelectMany(static gate => ListCell.Ids(gate.GetData(DataNPC.DataHeader.Tp))).Distinct()
            .Select(_tables.data_tp.GetValueOrDefault).OfType<DataTP>().Where(way => way.GetData(DataTP.DataHeader.MAP) == map)
            .Select(static way => (way.GetInt(DataTP.DataHeader.X), way.GetInt(DataTP.DataHeader.Y)));
        return _tables.NodeOf(map) is { } place && content.On(map).Any(static stand => stand.GetInt(Event.SORT) == Landing)
            ? ways.Append((place.GetInt(Node.PLAYER_X), place.GetInt(Node.PLAYER_Y))) : ways;
    }
}
