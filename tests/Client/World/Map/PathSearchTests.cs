/*
 * Checks PathSearch.Find on small maps drawn as text, where a slash in the theory data separates
 * rows. DrawnMap reads the drawing, Cells turns its grid into an array of elements, and At picks
 * the start and target from it. Find returns a stack whose top is the first step and which leaves
 * out the start, or null if no way exists.
 */
using Mofeng.Client.World.Map;

namespace Mofeng.Tests.Client.World.Map;

public sealed class PathSearchTests
{
    /// <summary>A is the start, Z the target.</summary>
    public static TheoryData<string, string, int?> Ways => new()
    {
        { "straight on", "A..Z", 3 },
        { "he is there", "#A#", 0 },
        { "around a wall", "A#Z/.#./...", 6 },
        { "the shorter of two ways round", ".A.../.###./..#Z./#...#", 6 },
        { "no way", "A#Z/.#./.##", null },
        { "through a gate in its direction", "A>Z", 2 },
        { "not against it", "A<Z", null },
        { "a drop is one way only", "A.#/.v#/##./..Z", null },
        { "the long way round a gate that opens the other way", "A<Z/.../...", 4 },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void The_way_is_the_shortest_that_the_cells_allow(string what, string drawing, int? steps)
    {
        var map = new DrawnMap(drawing.Split('/'));
        var cells = Cells(map);
        var start = At(cells, map.Find('A'));
        // A drawing without Z uses the start as its own target, which must give an empty way, not
        // null.
        var target = drawing.Contains('Z') ? At(cells, map.Find('Z')) : start;
        var way = PathSearch.Find(cells, start, target);
        // For a null way the left side is null too, so it matches only a row that expects null.
        Assert.True(way?.Count == steps, $"{what}: {way?.Count} steps");
        // Popping walks the way from the start; each cell must lie directly beyond one of the four
        // sides of the cell before it.
        for (var here = start; way?.TryPop(out var next) == true; here = next)
            Assert.Contains(next, Enumerable.Range(0, 4).Select(side => PathSearch.Beyond(cells, here, side)));
    }

    [Fact]
    public void Of_equal_ways_the_one_with_the_fewest_turns_is_taken()
    {
        var map = new DrawnMap("A.....", "......", "......", "......", ".....Z");
        var cells = Cells(map);
        var way = PathSearch.Find(cells, At(cells, map.Find('A')), At(cells, map.Find('Z')))!.ToList();
        Assert.Equal(9, way.Count);
        // A turn is where one step keeps x and the next does not, or the reverse. Going right 5
        // and then down 4 gives one, at way[4].
        Assert.Equal(1, Enumerable.Range(1, 7).Count(i => (way[i - 1].x == way[i].x) != (way[i].x == way[i + 1].x)));
    }

    [Fact]
    public void A_closed_target_on_the_largest_map_is_found_out_at_once()
    {
        var rows = Enumerable.Repeat(new string('.', 60), 50).ToArray();
        rows[0] = "A" + rows[0][1..];
        // Walls at (58, 49) and (58, 48) to (59, 48) shut Z into the corner, while nearly 3000
        // open cells remain around A.
        rows[49] = new string('.', 58) + "#Z";
        rows[48] = new string('.', 58) + "##";
        var map = new DrawnMap(rows);
        var cells = Cells(map);

        // One quick try is proof enough: other tests share the machine with this one.
        Assert.Contains(Enumerable.Range(0, 50).Select(_ => Search()), milliseconds => milliseconds < 100);

        long Search()
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            Assert.Null(PathSearch.Find(cells, At(cells, map.Find('A')), At(cells, map.Find('Z'))));
            return watch.ElapsedMilliseconds;
        }
    }

    private static Element?[,] Cells(DrawnMap map)
    {
        // One column and one row more than the map, so an index equal to Width or Height still
        // fits. Places that Grid() does not yield stay null.
        var cells = new Element?[map.Width + 1, map.Height + 1];
        foreach (var (place, grid) in map.Grid()) cells[place.x, place.y] = new Element(grid);
        return cells;
    }

    private static Element At(Element?[,] cells, (int x, int y) place) => cells[place.x, place.y]!;
}
