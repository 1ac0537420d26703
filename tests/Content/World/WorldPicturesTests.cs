/*
 * Compares the pictures of the world map with the table of places, paints each of them twice to
 * see that nothing varies, and checks that a chart refuses a road to an unknown place.
 */
using System.Security.Cryptography;
using Mofeng.Content.Build;
using Mofeng.Paint;
using Mofeng.Paint.Ink;
using Mofeng.Paint.World;

namespace Mofeng.Tests.Content.World;

public class WorldPicturesTests
{
    private static readonly ContentSources Content = new(Packages.Content());

    [Fact]
    public void Every_place_has_its_picture_and_its_written_name()
    {
        var rows = Content.Tables.First(table => table.Name == "cfg_node.csv").Text.Split('\n').Select(row => row.Split(',')).ToArray();
        int icon = Array.IndexOf(rows[0], "ICON"), text = Array.IndexOf(rows[0], "TEXT");
        // Each row of the table asks for two pictures, one from its ICON and one from its TEXT
        // column.
        var wanted = rows.Skip(1).SelectMany(row => new[] { "village_" + row[icon], "village_" + row[text] });
        // Both sides are sorted, so the order does not matter, but a missing, surplus or doubled
        // name still fails.
        Assert.Equal(wanted.Order(StringComparer.Ordinal), Content.World.Places.Select(picture => picture.Name).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_place_is_painted_the_same_each_time_and_never_cut_off_at_its_border()
    {
        var places = Content.World.Places;
        // AsOrdered keeps each hash at the position of its place although the painting runs in
        // parallel; otherwise the two lists could differ by order alone.
        Assert.Equal(places.AsParallel().AsOrdered().Select(Paint), places.AsParallel().AsOrdered().Select(Paint));

        static string Paint(Picture place)
        {
            using var picture = place.Paint();
            // The top and bottom rows may hold only faint colour, with an alpha below 40 of 255.
            for (var x = 0; x < picture.Width; x++)
                Assert.True(picture.GetPixel(x, 0).Alpha < 40 && picture.GetPixel(x, picture.Height - 1).Alpha < 40, $"{place.Name} touches its border");
            return Convert.ToHexString(SHA256.HashData(picture.GetPixelSpan()));
        }
    }

    [Fact]
    public void A_road_to_nowhere_is_told()
    {
        var fault = Assert.Throws<FormatException>(() => ChartPainter.Paint("road 2001 2999", [new("2001", "芦湾村", 0, 0)]));
        Assert.Contains("2999", fault.Message);
    }
}
