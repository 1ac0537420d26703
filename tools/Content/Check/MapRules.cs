/*
 * Compares each map with its grid: the tiles of its picture, the cells where the hero appears, the
 * cells of its stands, and the ways between them. Check takes one map after the other and skips
 * the rest for a map without a grid. CheckArrivals has to run before CheckWays, because the open
 * cells it returns are the starting points of the search there. The search itself is done by
 * Grid.Reach, and findings go to content.Report.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Map = Mofeng.Rules.Tables.DataMap.DataHeader;
using Node = Mofeng.Rules.Tables.DataNode.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>The ground: pictures that fit it, and ways that lead everywhere.</summary>
internal static class MapRules
{
    /// <summary>
    /// Side of a cell, in the same unit as the tile sizes in Map.X and Map.Y.
    /// </summary>
    private const int CellSize = 120;

    public static void Check(GameContent content)
    {
        foreach (var (id, map) in content.Tables.data_map)
        {
            if (!content.Grids.TryGetValue(id, out var grid))
            {
                content.Report.Stop(map, Map.SERIAL, $"has no sound grid: Map_{id}.csv is missing or faulty.");
                continue;
            }

            CheckPicture(map, grid, content);
            var arrivals = CheckArrivals(id, grid, content);
            CheckStands(id, grid, content);
            CheckWays(id, map, grid, arrivals, content);
        }
    }

    /// <summary>
    /// The 12 and 4 below follow from the margins in Grid: 2 x 8 and 2 x 4, less two shown cells at
    /// each side. If the margins change, these have to change too. A grid of 30 x 14 cells gives a
    /// picture of 2160 x 1200.
    /// </summary>
    private static void CheckPicture(DataMap map, Grid grid, GameContent content)
    {
        // The picture shows the walkable cells and two more at each side.
        var (width, height) = ((grid.Width - 12) * CellSize, (grid.Height - 4) * CellSize);
        // At least 1, so that an X or Y of 0 does not lead to a division by zero.
        var (x, y) = (Math.Max(1, map.GetInt(Map.X)), Math.Max(1, map.GetInt(Map.Y)));
        if (width % x != 0 || height % y != 0)
        {
            content.Report.Stop(map, Map.X, $"Tiles of {x} x {y} do not fill a picture of {width} x {height}.");
            return;
        }

        // Names are column_row, counted from 1: a picture of 2160 x 1200 with tiles of 1080 x 600
        // needs 1_1, 2_1, 1_2 and 2_2.
        var tiles = from row in Enumerable.Range(1, height / y) from column in Enumerable.Range(1, width / x) select $"{column}_{row}";
        var cut = ListCell.Ids(map.GetData(Map.CUT));
        // Both sides are sorted, so the order in CUT does not matter, but a missing, doubled or
        // surplus tile does.
        if (!cut.Order().SequenceEqual(tiles.Order()))
            content.Report.Stop(map, Map.CUT, $"has to name each of the {width / x} x {height / y} tiles once.");
        foreach (var tile in cut)
            if (content.References.Asset("background/", map.GetData(Map.MAPINDESS) + "_" + tile) is { } missing)
                content.Report.Stop(map, Map.CUT, missing);
    }

    /// <summary>The cells on which a hero can appear.</summary>
    private static List<(int X, int Y)> CheckArrivals(string id, Grid grid, GameContent content)
    {
        var arrivals = new List<(int X, int Y)>();
        var node = content.Tables.data_map[id].GetData(Map.MAPGROUP);
        // Several maps can share a node, but the node's arrival cells are tested only on the first
        // of them in the table. First always finds a row, since this map itself fits.
        var isFirst = content.Tables.data_map.First(map => map.Value.GetData(Map.MAPGROUP) == node).Key == id;
        if (isFirst && content.Tables.data_node.TryGetValue(node, out var place))
        {
            Arrive(place, Node.FIRST_X, Node.FIRST_Y);
            Arrive(place, Node.PLAYER_X, Node.PLAYER_Y);
        }

        foreach (var point in content.Tables.data_tp.Values.Where(point => point.GetData(DataTP.DataHeader.MAP) == id))
            Arrive(point, DataTP.DataHeader.X, DataTP.DataHeader.Y);
        return arrivals;

        // Generic because nodes and teleport points have different column types. A closed cell is
        // reported and left out, so no search starts from it.
        void Arrive<TColumn>(Row<TColumn> row, TColumn x, TColumn y) where TColumn : struct, Enum
        {
            var cell = (row.GetInt(x), row.GetInt(y));
            if (!grid.IsOpen(cell))
                content.Report.Stop(row, x, $"The hero would arrive on the closed cell {cell} of map {id}.");
            else
                arrivals.Add(cell);
        }
    }

    private static void CheckStands(string id, Grid grid, GameContent content)
    {
        foreach (var stand in content.On(id))
        {
            var free = stand.Cells().Count(grid.IsOpen);
            if (!stand.IsRandom() && free == 0)
                content.Report.Stop(stand, Event.START_X, $"The cell {stand.Cells().First()} of map {id} is closed.");
            // With a SHULIANG of 5, six open cells are reported and seven pass.
            if (stand.IsRandom() && free <= stand.GetInt(Event.SHULIANG) + 1)
                content.Report.Stop(stand, Event.SHULIANG, $"are too many: the area has {free} open cells, and one more than these and a way past them has to stay free.");
        }

        // People who come and go may use the same cell one after the other, but not the cell of a person who never leaves.
        foreach (var crowd in content.On(id).Where(stand => !stand.IsRandom()).GroupBy(stand => stand.Cells().First()))
            if (crowd.FirstOrDefault(stand => stand.IsAlwaysThere()) is { } settled && crowd.LastOrDefault(stand => stand.GetData(Event.NPCID) != settled.GetData(Event.NPCID)) is { } other)
                content.Report.Stop(other, Event.START_X, $"{content.KeyOf(settled)} always stands on the same cell {crowd.Key}.");
    }

    private static void CheckWays(string id, DataMap map, Grid grid, List<(int X, int Y)> arrivals, GameContent content)
    {
        // Without a start there is nothing to search from, and arrivals[0] further down would
        // throw.
        if (arrivals.Count == 0)
        {
            content.Report.Stop(map, Map.SERIAL, "cannot be entered: no place and no teleport point lead here.");
            return;
        }

        var stands = content.On(id).ToList();
        var people = stands.Where(stand => !stand.IsRandom() && stand.IsAlwaysThere()).SelectMany(stand => stand.Cells()).ToHashSet();
        // The worst case: each cell of a random area counts as blocked, along with the people who
        // never leave. Arrival cells stay free. Fixed stands that come and go block nothing in
        // either search.
        var roaming = people.Concat(stands.Where(stand => stand.IsRandom()).SelectMany(stand => stand.Cells())).Except(arrivals).ToHashSet();
        // Cells is what can be reached past the people who never leave, Sure what stays reachable
        // even in the worst case. Where Find below has no match, it returns a tuple whose Cells is
        // null, and the patterns test for that.
        var reached = arrivals.Distinct().Select(start => (Start: start, Cells: grid.Reach(start, people), Sure: grid.Reach(start, roaming))).ToList();
        foreach (var stand in stands.Where(stand => stand.Cells().Any(grid.IsOpen)))
            if (reached.Find(from => !stand.Cells().Any(cell => Touches(grid, from.Cells, cell))) is { Cells: not null } far)
                content.Report.Stop(stand, Event.START_X, $"Nobody gets here from {far.Start} on map {id}.");
            else if (!stand.IsRandom() && reached.Find(from => !Touches(grid, from.Sure, stand.Cells().First())) is { Cells: not null } risky)
                content.Report.Warn(stand, Event.START_X, $"Enemies or plants of map {id} can stand so that nobody gets here from {risky.Start}.");

        // Without walls, this search shows gaps in the ground itself. If no cell is lost,
        // FirstOrDefault gives (0, 0); since columns start at 1, X above 0 marks a real find. Only
        // the first lost cell is named.
        var open = grid.Reach(arrivals[0], []);
        if (grid.Cells().FirstOrDefault(cell => grid.IsOpen(cell) && !open.Contains(cell)) is { X: > 0 } lost)
            content.Report.Warn($"Map_{id}.csv", lost.ToString(), "", "Nobody can walk to this open cell.");
    }

    /// <summary>
    /// The cell of a person is a wall in the search and so is not reached itself. It is enough to
    /// reach a neighbouring cell whose side towards it is open.
    /// </summary>
    private static bool Touches(Grid grid, HashSet<(int X, int Y)> reached, (int X, int Y) cell) =>
        reached.Contains(cell) || Grid.Around(cell).Any(side => reached.Contains(side) && grid.Steps(side).Contains(cell));
}
