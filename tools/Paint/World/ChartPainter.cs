using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>Paints the world map in the manner of old maps: rivers seen from above, mountains and trees from the side.</summary>
public static class ChartPainter
{
    private const uint Seed = 3107;

    private static readonly SKColor Sheet = new(0xE9, 0xDC, 0xBF);

    public static SKBitmap Paint(string text, IEnumerable<Spot> spots)
    {
        var chart = Chart.Parse(text, spots);
        var map = Paper.Ground(Chart.Width, Chart.Height, Seed, Sheet);
        using var canvas = new SKCanvas(map);
        var dice = new Dice(Seed);
        Land.Tint(canvas, dice.Split());
        Land.Grass(canvas, dice.Split());
        using var waters = new Waters(chart, dice.Split());
        waters.Paint(canvas, dice.Split());
        Land.Fields(canvas, dice.Split(), chart, waters);
        Roads.Paint(canvas, dice.Split(), chart, waters);
        Land.Dykes(canvas, dice.Split(), chart);
        Relief.Paint(canvas, dice.Split(), chart, waters, map);
        // Makes the ground paler where the game puts the picture of a place.
        foreach (var spot in chart.Spots.Values)
            Wash.Cloud(canvas, spot.X, spot.Y + 14, 150, 96, Sheet.Fade(waters.Holds(spot) ? .3f : .62f));
        Lettering.Paint(canvas, dice.Split(), chart);
        Clouds.Paint(canvas, dice.Split(), chart);
        return map;
    }
}
