using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>Thrown ink: a pool with a rough edge, tongues that get thin and end in a drop, and drops that have flown on.</summary>
public static class Splatter
{
    /// <param name="reach">How far the furthest drops fly, in pixels.</param>
    /// <param name="toward">The direction of the throw, in radians. Little ink goes the other way.</param>
    public static void Paint(SKCanvas canvas, Dice dice, SKPoint middle, float reach, float toward, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        // How far the ink flies in a direction: all the way straight on, half of it backwards.
        float Force(float turn) => .5f + .5f * MathF.Pow((1 + MathF.Cos(turn - toward)) / 2, 1.4f);
        SKPoint At(float turn, float far) => new(middle.X + MathF.Cos(turn) * far, middle.Y + MathF.Sin(turn) * far);

        var noise = new Noise(dice);
        var pool = new SKPoint[160];
        for (var i = 0; i < pool.Length; i++)
        {
            float turn = MathF.Tau * i / pool.Length, x = MathF.Cos(turn), y = MathF.Sin(turn);
            pool[i] = At(turn, reach * (.08f + .24f * Force(turn)) * (1 + .85f * noise.Fractal(x * 1.5f + 9, y * 1.5f + 9, 4)));
        }
        using (var edge = Shape.Smooth(pool))
            canvas.DrawPath(edge, paint);

        for (var i = 0; i < 46; i++)
        {
            // Tongues leave the pool in groups, like the hairs of a brush.
            var turn = toward + (i % 2 == 0 ? dice.Between(-MathF.PI, MathF.PI) : dice.Near(0, 1.5f));
            float length = reach * Force(turn) * dice.Between(.42f, .86f), root = reach * dice.Between(.04f, .17f), bend = dice.Near(0, .1f), bulb = dice.Between(.1f, .3f);
            Brush.Line(canvas, [At(turn, reach * .1f), At(turn + bend * .4f, length * .55f), At(turn + bend, length)], root, colour,
                way => MathF.Pow(1 - way, 1.5f) + .1f * (1 - way) + bulb * MathF.Exp(-MathF.Pow((way - .93f) / .05f, 2)) * (1 - MathF.Pow(way, 30)));
            for (var drop = dice.Below(4); drop > 0; drop--)
            {
                length += reach * dice.Between(.03f, .12f);
                if (length < reach)
                    Drop(canvas, dice, At(turn + bend + dice.Near(0, .03f), length), turn, root * dice.Between(.1f, .38f), colour);
            }
        }
        for (var i = 0; i < 70; i++)
        {
            float turn = toward + dice.Near(0, 2.4f), far = reach * Force(turn) * dice.Between(.45f, 1);
            Drop(canvas, dice, At(turn, far), turn, reach * .018f * dice.Next() * dice.Next() + reach * .003f, colour);
        }
    }

    /// <summary>A flying drop, or the spot that it leaves: never round, and longest in its direction.</summary>
    public static void Drop(SKCanvas canvas, Dice dice, SKPoint at, float turn, float size, SKColor colour)
    {
        float along = size * dice.Between(1.1f, 2.6f), lean = dice.Near(0, .3f);
        SKPoint Spot(float x, float y) => new(at.X + MathF.Cos(turn) * x - MathF.Sin(turn) * y, at.Y + MathF.Sin(turn) * x + MathF.Cos(turn) * y);
        using var drop = Shape.Smooth(
        [
            Spot(-along * 1.5f, lean * size), Spot(-along * .3f, -size * .55f), Spot(along * .4f, -size * dice.Between(.6f, 1)), Spot(along, -size * .3f),
            Spot(along * 1.05f, size * .35f), Spot(along * .3f, size * dice.Between(.6f, .9f)), Spot(-along * .5f, size * .4f),
        ]);
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(drop, paint);
    }
}
