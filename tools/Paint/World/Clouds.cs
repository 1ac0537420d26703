/*
 * Paints cloud banks with curls at the points of the "cloud" entries. For each entry, Paint first
 * lays soft haze at all its points, then goes through them from top to bottom, so that lower banks
 * overlap higher ones. Bank joins circles and a flat foot into one shape, fills and outlines it,
 * and adds the curls.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>Clouds at the edges of the world map.</summary>
internal static class Clouds
{
    public static void Paint(SKCanvas canvas, Dice dice, Chart chart)
    {
        foreach (var cloud in chart.Of("cloud"))
        {
            var size = cloud.Number(0, 90);
            foreach (var at in cloud.Points)
                Wash.Cloud(canvas, at.X, at.Y, size * 3.4f, size * 1.7f, Palette.Panel.Fade(.85f));
            // One large cloud, with smaller ones at its sides.
            foreach (var at in cloud.Points.OrderBy(at => at.Y))
                foreach (var (across, down, share) in new[] { (-1.5f, -.16f, .5f), (1.45f, -.05f, .62f), (0, 0, 1) })
                    Bank(canvas, dice, at.X + across * size * dice.Between(.9f, 1.25f), at.Y + down * size, size * share * dice.Between(.85f, 1.1f));
        }
    }

    private static void Bank(SKCanvas canvas, Dice dice, float x, float y, float size)
    {
        // Offsets and radii are shares of size. At size 90 the highest puff sits about 40 pixels
        // up with a radius near 50.
        var puffs = new (float X, float Y, float Radius)[]
        {
            (-1.15f, .02f, .34f), (-.68f, -.2f, .46f), (-.08f, -.44f, .56f), (.52f, -.2f, .48f), (1.02f, .03f, .34f),
        }.Select(puff => (X: x + puff.X * size * dice.Between(.94f, 1.1f), Y: y + puff.Y * size,
            Radius: puff.Radius * size * dice.Between(.88f, 1.1f))).ToArray();
        // The union leaves one outer outline; stroking the circles singly would show lines inside
        // the cloud.
        using var shape = new SKPath();
        foreach (var puff in puffs)
        {
            using var ball = new SKPath();
            ball.AddCircle(puff.X, puff.Y, puff.Radius);
            shape.Op(ball, SKPathOp.Union, shape);
        }
        using var foot = new SKPath();
        // The corner radius is half the height of .34, which makes the ends fully round.
        foot.AddRoundRect(new(x - size * 1.7f, y + size * .02f, x + size * 1.55f, y + size * .36f), size * .17f, size * .17f);
        shape.Op(foot, SKPathOp.Union, shape);
        Wash.Fill(canvas, shape, Palette.Panel.Fade(.94f), 0, .1f);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.8f, Color = Palette.Wash.Fade(.55f) };
        canvas.DrawPath(shape, line);
        foreach (var (middle, down, radius) in puffs)
        {
            var side = middle < x ? -1 : 1;
            // Fifteen points make almost one full turn, 14 * .44 = 6.16, while the reach shrinks
            // from .74 to .11 of the radius. Side mirrors the curl on the left puffs.
            var curl = Enumerable.Range(0, 15).Select(i => (Turn: i * .44f, Reach: radius * (.74f - i * .045f)))
                .Select(turn => new SKPoint(middle + side * MathF.Cos(turn.Turn) * turn.Reach, down - MathF.Sin(turn.Turn) * turn.Reach));
            Brush.Line(canvas, [.. curl], 2.4f, Palette.Wash.Fade(.45f), way => 1 - way * .6f);
        }
    }
}
