using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>Strokes on the small sheet of an effect, where one unit is half its side.</summary>
internal static class Touch
{
    // Brushes think in pixels.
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

    public static void Dot(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Points on an ellipse from one turn to another.</summary>
    public static IEnumerable<SKPoint> Arc(float x, float y, float wide, float high, float from, float to, int count = 14) =>
        Enumerable.Range(0, count).Select(i => from + (to - from) * i / (count - 1)).Select(turn => new SKPoint(x + MathF.Cos(turn) * wide,
            y + MathF.Sin(turn) * high));

    /// <summary>Rises quickly and falls slowly between two moments; nothing before and after.</summary>
    public static float Swell(float way, float from, float to)
    {
        var share = (way - from) / (to - from);
        return share is <= 0 or >= 1 ? 0 : MathF.Sin(MathF.PI * MathF.Pow(share, .6f));
    }

    public static float Step(float way, float from, float to) => Math.Clamp((way - from) / (to - from), 0, 1);
}
