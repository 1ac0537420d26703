/*
 * Follows small drawings of maps, written here as text, through the steps that turn them into a
 * game map: the grid of open sides, the search for faults, the painted ground and the list of
 * moving things. MapSource.Parse comes first each time and takes the map's id beside the drawing.
 * Each line of a drawing begins with its y, the highest on top, and its first cell has x 9.
 */
using Mofeng.Paint.Maps;

namespace Mofeng.Tests.Content.Maps;

public class MapGridTests
{
    private const string Room = """
        name 小屋
        fill R
        landing 9,5

        map
         7 ...#
         6 .~..
         5 ..#.
        """;

    [Fact]
    public void Grid_opens_exactly_the_sides_between_two_open_cells()
    {
        var lines = MapGrid.Csv(MapSource.Parse("1", Room)).Split('\n');

        Assert.Equal(1 + 3 + 8, lines.Length);
        Assert.All(lines, line => Assert.Equal(1 + 4 + 16, line.Split(',').Length));
        // A cell's x is its index in the line, and y counts lines from the bottom, so the drawing
        // begins at index 9 and its lowest row is the fifth from the end.
        string Row(int y) => string.Join(' ', lines[^y].Split(',')[9..13]);
        // The digits stand for up, down, left and right, and 1 means open. The first cell of row 7
        // has open cells below and to its right only, hence 0101. The cell with # has no open
        // side.
        Assert.Equal("0101 0011 0110 0000", Row(7));
        Assert.Equal("1100 0000 1001 0110", Row(6));
        Assert.Equal("1001 0010 0000 1000", Row(5));
        // The four rows above and the four below the drawing must be closed. The first cell of
        // each line is passed over, as it is no cell of the map.
        Assert.DoesNotContain(lines[1..5].Concat(lines[^4..]), line => line.Split(',')[1..].Any(cell => cell.Contains('1')));
    }

    [Fact]
    public void What_cannot_be_walked_to_is_reported_where_it_is_drawn()
    {
        var map = MapSource.Parse("2", """
            landing 9,6
            map
             6 ..T..
             5 ..T..
            """);

        var faults = MapCheck.Faults(map, stands: [new("彪子", 13, 6), new("豆苗", 11, 5)]);

        Assert.Equal([(3, 8), (3, 7)], faults.Select(fault => (fault.Row, fault.Column)));
        Assert.Contains("彪子", faults[0].Text);
    }

    [Theory]
    [InlineData(" 6 ..\n 5 ...", 1)]
    [InlineData(" 6 ..?\n 5 ...", 1)]
    [InlineData(" 7 ...\n 5 ...", 1)]
    [InlineData("light mornin\n 6 ...\n 5 ...", 1)]
    [InlineData("fill ?\n 6 ...\n 5 ...", 1)]
    [InlineData("like 99999\n 6 ...\n 5 ...", 1)]
    [InlineData(" 6 ...\n 5 ...\nboot 9,5", 3)]
    [InlineData(" 6 ...\n 5 ...\nwell 9,5", 2)]
    [InlineData(" 6 ...\n 5 ...\npasser 10,6 3x1", 3)]
    public void Slips_of_the_pen_are_found(string drawing, int row) =>
        Assert.Equal(row, Assert.Single(MapCheck.Faults(MapSource.Parse("3", drawing))).Row);

    [Fact]
    public void Same_source_gives_the_same_picture()
    {
        using var first = MapPicture.Paint(MapSource.Parse("4", Room), .25f);
        using var second = MapPicture.Paint(MapSource.Parse("4", Room), .25f);
        Assert.True(first.GetPixelSpan().SequenceEqual(second.GetPixelSpan()));
    }

    /// <summary>
    /// All hours of a place share parts of the ground, which are kept. After the map has been drawn anew, the old ones must not be used.
    /// </summary>
    [Fact]
    public void A_pond_that_was_filled_up_is_gone_from_the_picture()
    {
        // Both drawings have the same id, as a map drawn anew would. If the kept ground of the
        // first were used for the second, the difference would be near 0 and fall short of 10.
        Assert.InRange(Blue(Room) - Blue(Room.Replace('~', '.')), 10, 255);

        static double Blue(string drawing)
        {
            using var picture = MapPicture.Paint(MapSource.Parse("7", drawing), .25f);
            // The patch from 95 to 114 both ways has to lie in the pond at this scale; another
            // scale or drawing needs other numbers.
            var pond = from x in Enumerable.Range(95, 20) from y in Enumerable.Range(95, 20) select picture.GetPixel(x, y);
            return pond.Average(static colour => colour.Blue - colour.Red);
        }
    }

    [Fact]
    public void Tiles_count_from_the_lower_left_and_fit_together()
    {
        // The four by three cells fit into one tile, whose name joins the map's id and the tile's
        // two numbers, which start at 1.
        var art = MapPainter.Of(MapSource.Parse("5", Room + "\n"));
        var tile = Assert.Single(art.Tiles);
        using var picture = tile.Paint();
        Assert.Equal(("5_1_1", 960, 840), (tile.Name, picture.Width, picture.Height));
    }

    [Fact]
    public void What_moves_lies_where_its_thing_stands()
    {
        var lines = MapPicture.Moving(MapSource.Parse("6", "light snow\nfire 10,5\npasser 9,6 3x1\n 6 ...\n 5 .o.")).Split('\n');
        Assert.EndsWith(" snow", lines[0]);
        // The middle of cell 10 5 is at 11.4 5.4 on the game's map. The fire burns in the lower half of its cell.
        Assert.Contains("flame 11.04 5.16", lines);
        // Whole lines are compared here. Of the size 3x1, only the 3 is passed on.
        Assert.Contains("passer 9 6 3", lines);
    }
}
