using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>Outlines that look drawn by hand.</summary>
public static class Shape
{
    /// <summary>A smooth line through all points, with a new point about every <paramref name="step"/> pixels.</summary>
    public static SKPoint[] Curve(IReadOnlyList<SKPoint> points, float step = 4, bool closed = false)
    {
        var count = points.Count;
        SKPoint Corner(int i) => closed ? points[(i + count) % count] : points[Math.Clamp(i, 0, count - 1)];
        var curve = new List<SKPoint>();
        for (var i = 0; i < (closed ? count : count - 1); i++)
        {
            SKPoint before = Corner(i - 1), from = Corner(i), to = Corner(i + 1), after = Corner(i + 2);
            var pieces = Math.Max(1, (int)(SKPoint.Distance(from, to) / step));
            for (var j = 0; j < pieces; j++)
            {
                var t = (float)j / pieces;
                curve.Add(new(
                    Through(before.X, from.X, to.X, after.X, t),
                    Through(before.Y, from.Y, to.Y, after.Y, t)));
            }
        }
        if (!closed)
            curve.Add(points[count - 1]);
        return [.. curve];
    }

    public static SKPath Smooth(IReadOnlyList<SKPoint> points, bool closed = true) =>
        Outline(Curve(points, 3, closed), closed);

    public static SKPath Outline(ReadOnlySpan<SKPoint> points, bool closed = true)
    {
        var path = new SKPath();
        path.AddPoly(points.ToArray(), closed);
        return path;
    }

    /// <summary>The polygon with rough sides, as if torn out of paper or painted with a wet brush.</summary>
    /// <param name="depth">How deep the tears are, in pixels.</param>
    public static SKPath Torn(Dice dice, IReadOnlyList<SKPoint> corners, float depth, float step = 2)
    {
        var noise = new Noise(dice);
        var edge = new List<SKPoint>();
        var way = 0f;
        for (var i = 0; i < corners.Count; i++)
        {
            SKPoint from = corners[i], to = corners[(i + 1) % corners.Count];
            var length = SKPoint.Distance(from, to);
            var across = new SKPoint((from.Y - to.Y) / length, (to.X - from.X) / length);
            for (var at = 0f; at < length; at += step, way += step)
            {
                // Tears go only inwards, so that the shape stays within its corners.
                var tear = (MathF.Abs(noise.Fractal(way / 23, 3.3f, 4)) * 1.4f + MathF.Max(0, noise.At(way / 3.1f, 9)) * .5f) * depth;
                edge.Add(new(from.X + (to.X - from.X) * at / length + across.X * tear, from.Y + (to.Y - from.Y) * at / length + across.Y * tear));
            }
        }
        return Outline(edge.ToArray());
    }

    public static SKPath Torn(Dice dice, SKRect box, float depth) =>
        Torn(dice, [new(box.Left, box.Top), new(box.Right, box.Top), new(box.Right, box.Bottom), new(box.Left, box.Bottom)], depth);

    /// <summary>A spot that is nearly round, but never a circle.</summary>
    public static SKPath Blob(Dice dice, float x, float y, float wide, float high, float rough = .15f)
    {
        var points = new SKPoint[9];
        for (var i = 0; i < points.Length; i++)
        {
            var turn = MathF.Tau * i / points.Length;
            var reach = 1 + dice.Between(-rough, rough);
            points[i] = new(x + MathF.Cos(turn) * wide * reach, y + MathF.Sin(turn) * high * reach);
        }
        return Smooth(points);
    }

    private static float Through(float a, float b, float c, float d, float t) =>
        .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
