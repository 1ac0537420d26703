/*
 * Paints each "road" entry as a curve from one place to another through the points given between
 * them. The curve is shaken by noise and cut into pieces, and the waters decide whether a piece
 * becomes a dash or a dot.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>Roads between places: short lines on land, and dots where the way goes by boat.</summary>
internal static class Roads
{
    // In pixels: a road ends so far from the middle of a place, whose picture covers the rest.
    private const float Clearance = 62;

    public static void Paint(SKCanvas canvas, Dice dice, Chart chart, Waters waters)
    {
        foreach (var road in chart.Of("road"))
        {
            SKPoint from = Spot(chart, road, 0), to = Spot(chart, road, 1);
            var noise = new Noise(dice);
            SKPoint[] stops = [from, .. road.Points, to];
            var way = Shape.Curve(stops, 4);
            for (var i = 0; i < way.Length; i++)
            {
                // Noise moves the inner points by up to its value times 34, but fades out over the
                // last 30 points at either end, so that the road still meets its places.
                var loose = MathF.Min(1, MathF.Min(i, way.Length - i) / 30f);
                way[i] += new SKPoint(noise.Fractal(i / 44f, 3, 3) * 34 * loose, noise.Fractal(i / 44f, 9, 3) * 34 * loose);
            }
            // Takes five points of every seven; the other two form the gap. The condition keeps
            // the slice within the array.
            for (var i = 0; i + 5 < way.Length; i += 7)
            {
                if (SKPoint.Distance(way[i], from) < Clearance || SKPoint.Distance(way[i], to) < Clearance)
                    continue;
                if (waters.Holds(way[i]))
                    Dot(canvas, way[i]);
                else
                    Dash(canvas, way[i..(i + 5)]);
            }
        }
    }

    private static SKPoint Spot(Chart chart, Entry road, int end)
    {
        // Spots are keyed by text, so the number is written back without decimals: 3 finds "3",
        // but not "03".
        var id = ((int)road.Numbers[end]).ToString(System.Globalization.CultureInfo.InvariantCulture);
        return chart.Spots.TryGetValue(id, out var spot) ? spot : throw new FormatException($"World map: a road leads to {id}, which is no place.");
    }

    private static void Dash(SKCanvas canvas, SKPoint[] piece)
    {
        // The broad pale stroke goes first and sets the dark one off from the ground.
        Brush.Line(canvas, piece, 10, Palette.Panel.Fade(.75f));
        Brush.Line(canvas, piece, 4.6f, new SKColor(0x8C, 0x4A, 0x2C).Fade(.9f));
    }

    private static void Dot(SKCanvas canvas, SKPoint at)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Panel };
        canvas.DrawCircle(at, 4, paint);
        paint.Color = Palette.Ink.Fade(.8f);
        canvas.DrawCircle(at, 2.2f, paint);
    }
}
