using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>Strokes for the small sheet of an effect, on which one unit is half of its side.</summary>
internal static class Touch
{
    // Pixels in one unit. Brushes need their widths in pixels.
    private const float Unit = 160;

    public static void Line(SKCanvas canvas, IEnumerable<SKPoint> points, float width, SKColor colour, Pressure? pressure = null)
    {
        if (colour.Alpha == 0)
            return;
        canvas.Save();
        canvas.Scale(1 / Unit);
        Brush.Line(canvas, [.. points.Select(point => new SKPoint(point.X * Unit, point.Y * Unit))], width * Unit, colour, pressure);
        canvas.Restore();
    }

    /// <summary>A dry stroke, in which the single hairs of the brush can be seen.</summary>
    public static void Dry(SKCanvas canvas, Dice dice, SKPoint[] points, float width, SKColor colour, float dry)
    {
        if (colour.Alpha == 0)
            return;
        canvas.Save();
        canvas.Scale(1 / Unit);
        Brush.Stroke(canvas, dice, [.. points.Select(point => new SKPoint(point.X * Unit, point.Y * Unit))], width * Unit, colour, MathF.Min(1, dry));
        canvas.Restore();
    }

    /// <summary>Thrown ink. All of it fades together.</summary>
    public static void Throw(SKCanvas canvas, Dice dice, SKPoint middle, float reach, float toward, SKColor colour)
    {
        if (colour.Alpha == 0)
            return;
        using var layer = new SKPaint { Color = colour };
        canvas.SaveLayer(layer);
        canvas.Scale(1 / Unit);
        Splatter.Paint(canvas, dice, new(middle.X * Unit, middle.Y * Unit), reach * Unit, toward, colour.WithAlpha(255));
        canvas.Restore();
    }

    /// <summary>A flying drop, stretched along its way.</summary>
    public static void Drop(SKCanvas canvas, Dice dice, SKPoint at, float turn, float size, SKColor colour)
    {
        canvas.Save();
        canvas.Scale(1 / Unit);
        Splatter.Drop(canvas, dice, new(at.X * Unit, at.Y * Unit), turn, size * Unit, colour);
        canvas.Restore();
    }

    public static void Dot(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Points on an ellipse between two angles, in radians.</summary>
    public static IEnumerable<SKPoint> Arc(float x, float y, float wide, float high, float from, float to, int count = 14) =>
        Enumerable.Range(0, count).Select(i => from + (to - from) * i / (count - 1)).Select(turn => new SKPoint(x + MathF.Cos(turn) * wide,
            y + MathF.Sin(turn) * high));

    /// <summary>Between these two moments the value rises quickly and falls slowly; before and after it is 0.</summary>
    public static float Swell(float way, float from, float to)
    {
        var share = (way - from) / (to - from);
        return share is <= 0 or >= 1 ? 0 : MathF.Sin(MathF.PI * MathF.Pow(share, .6f));
    }

    public static float Step(float way, float from, float to) => Math.Clamp((way - from) / (to - from), 0, 1);
}
