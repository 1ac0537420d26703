/*
 * Runs PathSearch over small maps drawn as text and compares the way found with an expected
 * drawing. Ground turns the rows into cells and people, searches from A to the target, and draws
 * the way back in the same signs. One test also measures the time and memory of searches over a
 * large map.
 */
using System.Diagnostics;
using Mofeng.Client.Map;

namespace Mofeng.Tests.Client.Map;

public sealed class PathSearchTests
{
    /// <summary>
    /// A is the start and Z the target; P is a target on which a person stands, p a person in the way; * marks the cells of the way that is
    /// found.
    /// </summary>
    public static TheoryData<string, string, string> Ways => new()
    {
        { "straight on", "A..Z", "A***" },
        { "he is there", "#A#", "#A#" },
        { "around a wall", "A#Z/.#./...", "A#*/*#*/***" },
        { "the shorter of two ways round", ".A.../.###./..#Z./#...#", ".A***/.###*/..#**/#...#" },
        { "no way", "A#Z/.#./.##", "" },
        { "a target in the wall", "A.Z#/..##", "A**#/..##" },
        { "through a gate in its direction", "A>Z", "A**" },
        { "not against it", "A<Z", "" },
        { "a drop is one way only", "A.#/.v#/##./..Z", "" },
        { "the long way round a gate that opens the other way", "A<Z/.../...", "A<*/***/..." },
        { "as few turns as possible", "A.../..../...Z", "A***/...*/...*" },
        { "to somebody, up to the cell before him", "A..P", "A**P" },
        { "to somebody beside him", "AP", "AP" },
        { "around somebody", "ApZ/...", "Ap*/***" },
        { "somebody in the only way", "ApZ", "" },
        { "somebody behind others", "A.pP/..p#", "" },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void The_way_is_the_one_that_a_player_would_draw(string what, string drawing, string expected)
    {
        // A slash ends a row, so "A#Z/.#./..." is a map of three rows.
        var ground = new Ground(drawing.Split('/'));
        Assert.True(expected == ground.Draw(Dicrection.NON), $"{what}: {ground.Draw(Dicrection.NON)}");
    }

    /// <summary>
    /// Both ways have four steps and one turn, so only the heading at the start can decide between
    /// them.
    /// </summary>
    [Theory]
    [InlineData(Dicrection.RIGHT, "A**/..*/..*")]
    [InlineData(Dicrection.BOTTOM, "A../*../***")]
    public void Who_walks_already_does_not_turn_aside_without_need(Dicrection heading, string expected) =>
        Assert.Equal(expected, new Ground("A..", "...", "..Z").Draw(heading));

    [Fact]
    public void A_search_over_the_largest_map_takes_no_time_and_no_memory()
    {
        string[] rows = [.. Enumerable.Repeat(new string('.', 30), 16)];
        // The sign replaces the first cell, so the row keeps its 30 cells.
        rows[0] = "A" + rows[0][1..];
        rows[14] = new string('.', 28) + "##";
        rows[15] = new string('.', 28) + "#Z"; // closed in, so that the search has to look at every cell
        var ground = new Ground(rows);
        // One search runs before the measurement, so that costs of the first call do not count. It
        // also proves that no way exists.
        Assert.False(ground.Search());

        var quickest = double.MaxValue;
        Assert.Equal(0, Allocated.By(() =>
        {
            for (var i = 0; i < 50; i++)
            {
                var start = Stopwatch.GetTimestamp();
                ground.Search();
                quickest = Math.Min(quickest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }));
        Assert.True(quickest < 0.5, $"{quickest} ms"); // only the quickest of several searches counts, because other programs slow the machine down
    }

    private sealed class Ground
    {
        private readonly DrawnMap _map;
        /// <summary>
        /// Indexed by x and y, and null where the map has no cell. The extra row and column make
        /// Width and Height themselves valid indices.
        /// </summary>
        private readonly Element?[,] _cells;
        private readonly Element _start, _target;
        private readonly PathSearch _search;
        /// <summary>
        /// Reused by each search; with room for 1000 cells, it does not have to grow for a shorter
        /// way.
        /// </summary>
        private readonly Stack<Element> _way = new(1000);

        public Ground(params string[] rows)
        {
            _map = new DrawnMap(rows);
            _cells = new Element?[_map.Width + 1, _map.Height + 1];
            // Both p and P become 'p' here, so a person stands on the target cell as well as on
            // those in the way.
            foreach (var (place, grid) in _map.Grid())
                _cells[place.x, place.y] = new Element(grid) { Person = char.ToLowerInvariant(_map.At(place.x, place.y)) == 'p' ? new MapPerson() : null };
            _start = Find("A")!;
            // A drawing with neither Z nor P, such as "#A#", makes the start its own target, and
            // the way is then empty.
            _target = Find("ZP") ?? _start;
            _search = new PathSearch(_cells);
        }

        public bool Search() => _search.Find(_start, _target, Dicrection.NON, _way);

        /// <summary>The map with the way drawn on it; empty if there is none.</summary>
        public string Draw(Dicrection heading)
        {
            if (!_search.Find(_start, _target, heading, _way))
                return "";
            var here = _start;
            // The stack gives its top first, so the first step has to lie on top. Each cell must
            // be what Beyond finds on one of the four sides of the cell before it, which proves
            // that the way has no gaps and passes no wall.
            foreach (var next in _way)
            {
                Assert.Contains(next, Enumerable.Range(1, 4).Select(side => PathSearch.Beyond(_cells, here, (Dicrection)side)));
                here = next;
            }

            // Cuts the drawn part out of the larger map: with a Height of 11 the rows are 5, 6 and
            // 7, and they are written from 7 down to 5 because y grows upwards. The start is not
            // part of the way and so keeps its A.
            return string.Join('/', from y in Enumerable.Range(5, _map.Height - 8).Reverse()
                                    select string.Concat(from x in Enumerable.Range(9, _map.Width - 16)
                                                         select _way.Contains(_cells[x, y]!) ? '*' : _map.At(x, y)));
        }

        private Element? Find(string signs) => _cells.Cast<Element?>().FirstOrDefault(cell => cell is not null && signs.Contains(_map.At(cell.x, cell.y)));
    }
}
