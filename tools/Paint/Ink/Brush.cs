using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>How hard the brush is pressed, from 0 to 1, at each place of a stroke, where 0 is its beginning and 1 its end.</summary>
public delegate float Pressure(float way);

/// <summary>Ink strokes along a curve through some points.</summary>
public static class Brush
{
    /// <summary>For strokes that are pointed at both ends and thickest just before the middle.</summary>
    public static float Leaf(float way) => MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(way, .8f))), .7f);

    /// <summary>For strokes that begin thick and end in a point.</summary>
    public static float Tail(float way) => MathF.Min(1, MathF.Sqrt(way * 9 + .08f)) * MathF.Pow(1 - way, .55f);

    /// <summary>For strokes of nearly the same width with rounded ends, as for the outlines of people and houses.</summary>
    public static float Even(float way) => MathF.Min(1, MathF.Sqrt(MathF.Min(way, 1 - way) * 12 + .1f));

    /// <summary>A clean line whose width changes a little, for outlines and for everything thinner than about six pixels.</summary>
    public static void Line(SKCanvas canvas, IReadOnlyList<SKPoint> points, float width, SKColor colour, Pressure? pressure = null)
    {
        using var ribbon = Ribbon(Shape.Curve(points, Math.Clamp(width * .2f, 1.2f, 5)), width, pressure ?? Even);
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(ribbon, paint);
    }

    /// <summary>A broad stroke that runs dry towards its end, so that single hairs of the brush show.</summary>
    /// <param name="dry">How dry it is: 0 is a full stroke, 1 only a few scratches.</param>
    public static void Stroke(SKCanvas canvas, Dice dice, IReadOnlyList<SKPoint> points, float width, SKColor colour, float dry = .4f, Pressure? pressure = null)
    {
        var curve = Shape.Curve(points, MathF.Max(2, width / 14));
        var normals = Normals(curve);
        var press = pressure ?? Tail;
        var noise = new Noise(dice);
        var hairs = Math.Clamp((int)(width / 1.6f), 4, 90);
        using var path = new SKPath();
        for (var hair = 0; hair < hairs; hair++)
        {
            var side = (hair + .5f) / hairs - .5f;
            var load = dice.Between(-.25f, .25f);
            var down = false;
            int first = (int)(dice.Next() * dice.Next() * curve.Length * .04f), last = curve.Length - (int)(dice.Next() * curve.Length * dry * .12f);
            for (var i = first; i < last; i++)
            {
                var way = (float)i / (curve.Length - 1);
                var ink = .62f - dry * (.35f + way * .9f) + load + noise.Fractal(way * 5, hair * .21f, 3) * (.5f + dry);
                if (ink < 0)
                {
                    down = false;
                    continue;
                }
                var reach = side * width * press(way) + noise.At(way * 7, hair * .4f) * width * .02f;
                var spot = new SKPoint(curve[i].X + normals[i].X * reach, curve[i].Y + normals[i].Y * reach);
                if (down)
                    path.LineTo(spot);
                else
                    path.MoveTo(spot);
                down = true;
            }
        }
        // All hairs are one path. So thin ink does not get darker where hairs cross.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = colour,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width / hairs * 1.5f,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>The outline of a stroke of varying width.</summary>
    public static SKPath Ribbon(SKPoint[] curve, float width, Pressure pressure)
    {
        var normals = Normals(curve);
        var edge = new SKPoint[curve.Length * 2];
        for (var i = 0; i < curve.Length; i++)
        {
            var half = width * .5f * pressure(curve.Length < 2 ? .5f : (float)i / (curve.Length - 1));
            edge[i] = new(curve[i].X + normals[i].X * half, curve[i].Y + normals[i].Y * half);
            edge[^(i + 1)] = new(curve[i].X - normals[i].X * half, curve[i].Y - normals[i].Y * half);
        }
        return Shape.Outline(edge);
    }

    private static SKPoint[] Normals(SKPoint[] curve)
    {
        var normals = new SKPoint[curve.Length];
        for (var i = 0; i < curve.Length; i++)
        {
            var way = curve[Math.Min(i + 1, curve.Length - 1)] - curve[Math.Max(i - 1, 0)];
            var length = MathF.Max(way.Length, 1e-4f);
            normals[i] = new(-way.Y / length, way.X / length);
        }
        return normals;
    }
}
