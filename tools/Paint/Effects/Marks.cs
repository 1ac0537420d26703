/*
 * Paints the moments of three signs for a map. Series runs Glitter and Ripple as loops: it divides
 * by the count of pictures, so way stays below 1 and the last picture leads back to the first.
 * Whatever moves in them must therefore repeat after exactly 1, and be invisible where it jumps
 * back. Progress does not loop, and its way reaches 1.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>Effects on cells of the map where the hero can do something.</summary>
internal static class Marks
{
    /// <summary>Sparks over herbs and other things that the hero can gather.</summary>
    public static void Glitter(SKCanvas canvas, Dice dice, float way)
    {
        for (var i = 0; i < 9; i++)
        {
            float x = dice.Near(0, .75f), y = dice.Between(-.45f, .6f), size = dice.Between(.12f, .24f), start = dice.Next();
            // Each spark has its own place in the loop: with start .7 and way .5 its age is .2.
            var age = (way + start) % 1;
            // Life is 0 at both ends of the age, which hides the jump back down when the age
            // wraps.
            var life = MathF.Sin(MathF.PI * age);
            life *= life;
            y -= age * .3f;
            Wash.Cloud(canvas, x, y, size * 1.1f * life, size * 1.1f * life, Palette.Gold.Mix(Palette.Cinnabar, .15f).Fade(.85f * life));
            // One ray lies flat, the other stands and is 1.3 times as long; together they make a
            // cross.
            foreach (var (wide, high) in new[] { (1f, 0f), (0f, 1.3f) })
            {
                SKPoint[] ray = [new(x - wide * size * life, y - high * size * life), new(x, y), new(x + wide * size * life, y + high * size * life)];
                Touch.Line(canvas, ray, .13f * life, Palette.Gold.Mix(Palette.Ink, .35f).Fade(.8f * life), Brush.Leaf);
                Touch.Line(canvas, ray, .08f * life, SKColors.White.Fade(life), Brush.Leaf);
            }
        }
    }

    /// <summary>Rings that spread on the ground where a way begins.</summary>
    public static void Ripple(SKCanvas canvas, Dice dice, float way)
    {
        Wash.Cloud(canvas, 0, .4f, .8f, .42f, Palette.Gold.Fade(.3f));
        for (var ring = 0; ring < 3; ring++)
        {
            // The rings are a third of the loop apart, so one is always on its way. Strength is 0
            // at age 0 and 1, where the reach jumps from .88 back to .16.
            var age = (way + ring / 3f) % 1;
            var reach = .16f + .72f * age;
            var strength = MathF.Sin(MathF.PI * age);
            Touch.Line(canvas, Touch.Arc(0, .4f, reach, reach * .5f, 0, MathF.Tau, 28), .07f, Palette.Gold.Mix(SKColors.White, .3f).Fade(strength), _ => 1);
            Touch.Line(canvas, Touch.Arc(0, .4f, reach + .035f, (reach + .035f) * .5f, 0, MathF.Tau, 28), .02f, Palette.Ink.Fade(.5f * strength), _ => 1);
        }
        for (var i = 0; i < 8; i++)
        {
            float x = dice.Near(0, .6f), age = (way + dice.Next()) % 1;
            Touch.Dot(canvas, x, .4f - age * 1.1f, .04f * MathF.Sin(MathF.PI * age), SKColors.White.Mix(Palette.Gold, .35f));
        }
    }

    /// <summary>A circle that closes while the hero works.</summary>
    public static void Progress(SKCanvas canvas, Dice dice, float way)
    {
        using var ground = new SKPaint { IsAntialias = true, Color = Palette.Ink.Fade(.55f) };
        canvas.DrawCircle(0, 0, .84f, ground);
        // A pale full circle shows how much is still to do.
        Touch.Line(canvas, Touch.Arc(0, 0, .66f, .66f, 0, MathF.Tau, 30), .1f, Palette.Panel.Fade(.3f), _ => 1);
        // Starts at the top and goes clockwise, as y grows downward. With 25 pictures each adds
        // 1/24 of the circle, 15 degrees.
        if (way > 0)
            Touch.Line(canvas, Touch.Arc(0, 0, .66f, .66f, -MathF.PI / 2, -MathF.PI / 2 + MathF.Tau * way, 30), .17f, Palette.Gold, _ => 1);
        var tip = -MathF.PI / 2 + MathF.Tau * way;
        Touch.Dot(canvas, MathF.Cos(tip) * .66f, MathF.Sin(tip) * .66f, .12f, SKColors.White.Mix(Palette.Gold, .2f));
    }
}
