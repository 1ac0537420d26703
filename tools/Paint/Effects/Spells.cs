/*
 * Paints single moments of four effects that spread, rise or surround instead of hitting. Series
 * calls each method with a scaled canvas and with dice that start anew, but equal, for every
 * picture. Position, size and colour are thus worked out from way and the dice alone, and the
 * draws must keep their number and order from picture to picture. The methods paint from back to
 * front: glow or cloud first, then the shape, then small lights.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>Effects of arts that do not strike: poison, a shield, ink, and healing.</summary>
internal static class Spells
{
    public static void Poison(SKCanvas canvas, Dice dice, float way)
    {
        for (var i = 0; i < 26; i++)
        {
            float start = dice.Between(-.1f, .4f), turn = dice.Between(0, MathF.Tau), reach = dice.Next() * .62f, size = dice.Between(.2f, .38f),
                tone = dice.Next();
            var life = Touch.Swell(way, start, start + .62f);
            // Stands after the draws, so that a cloud that is not alive yet does not shift the
            // numbers of the next.
            if (life <= 0)
                continue;
            // The clouds spread from .5 to 1.1 of their reach, and rise by .42 while way goes from
            // 0 to 1.
            float x = MathF.Cos(turn) * reach * (.5f + way * .6f), y = .2f + MathF.Sin(turn) * reach * .6f - (way - start) * .42f;
            // Tone chooses both the second colour and its share: .5 mixes in .3 of ink, .8 mixes
            // in .48 of the pale green.
            var colour = Palette.Jade.Mix(tone > .6f ? new(0xA8, 0xC4, 0x5C) : Palette.Ink, tone * .6f);
            Wash.Cloud(canvas, x, y, size * (.7f + way * .6f), size * (.6f + way * .5f), colour.Fade(.75f * life));
            Touch.Line(canvas, Touch.Arc(x, y, size * .5f, size * .42f, turn + way * 3, turn + way * 3 + 3.6f), .03f,
                Palette.Ink.Mix(Palette.Jade, .3f).Fade(.6f * life), Brush.Tail);
        }
        for (var i = 0; i < 12; i++)
        {
            float start = dice.Between(0, .6f), x = dice.Near(0, .6f), size = dice.Between(.03f, .07f);
            var life = Touch.Swell(way, start, start + .4f);
            Touch.Dot(canvas, x, .5f - (way - start) * 1.7f, size * life, new SKColor(0xC6, 0xDE, 0x7C).Fade(.85f));
            // A light on the upper left of the bubble. It uses the same climb, so that it stays in
            // its place there.
            Touch.Dot(canvas, x - size * .3f, .5f - size * .3f - (way - start) * 1.7f, size * life * .35f, SKColors.White);
        }
    }

    /// <summary>A circle drawn with one stroke, for a shield.</summary>
    public static void Guard(SKCanvas canvas, Dice dice, float way)
    {
        float drawn = Touch.Step(way, 0, .42f), fade = 1 - Touch.Step(way, .72f, 1), grow = 1 + .1f * Touch.Step(way, .7f, 1);
        Wash.Cloud(canvas, 0, 0, .98f, .98f, Palette.Gold.Fade(.42f * drawn * fade));
        // Leaves before any dice are drawn. That is harmless, as the next picture gets its own
        // dice.
        if (drawn <= 0)
            return;
        // At full length the stroke covers 6.1 of the 6.28 of a circle, so a small gap stays open,
        // as with a brush.
        var circle = Touch.Arc(0, 0, .78f * grow, .78f * grow, -1.9f, -1.9f + 6.1f * drawn, 30).ToArray();
        // The stroke begins at .4 of its width, is full at about .6 of its way and ends at .7.
        Touch.Line(canvas, circle, .17f, Palette.Ink.Fade(.85f * fade), step => .4f + .6f * MathF.Sin(2.6f * step));
        Touch.Line(canvas, circle, .07f, Palette.Gold.Mix(SKColors.White, .25f).Fade(fade), step => .4f + .6f * MathF.Sin(2.6f * step));
        // The eight signs around the circle light up one after the other.
        for (var sign = 0; sign < 8; sign++)
        {
            // The signs start .045 apart. The last is fully lit at .575, before the fading begins
            // at .72.
            var lit = Touch.Step(way, .12f + sign * .045f, .26f + sign * .045f) * fade;
            // Without saving and restoring, the turn of one sign would add to that of the next.
            canvas.Save();
            canvas.RotateDegrees(sign * 45 + way * 40);
            for (var row = 0; row < 3; row++)
            {
                var y = -.57f + row * .055f;
                // The bits of the number make the sign: 0 is a whole line, 1 a broken one. Sign 5,
                // binary 101, has its first and third rows broken and the second whole. Row 0 is
                // the outermost.
                if ((sign >> row & 1) == 0)
                    Touch.Line(canvas, [new(-.1f, y), new(.1f, y)], .03f, Palette.Gold.Mix(Palette.Ink, .25f).Fade(lit));
                else
                    foreach (var side in (float[])[-1, 1])
                        Touch.Line(canvas, [new(side * .1f, y), new(side * .025f, y)], .03f, Palette.Gold.Mix(Palette.Ink, .25f).Fade(lit));
            }
            canvas.Restore();
        }
        for (var i = 0; i < 12; i++)
        {
            float turn = dice.Between(0, MathF.Tau), reach = dice.Between(.3f, .9f);
            Touch.Dot(canvas, MathF.Cos(turn) * reach, MathF.Sin(turn) * reach - way * .2f, .02f * Touch.Swell(way, .2f + i * .03f, .7f + i * .02f),
                SKColors.White.Mix(Palette.Gold, .3f));
        }
    }

    /// <summary>Ink that is thrown twice and dries, and a stroke of the brush across it.</summary>
    public static void Blot(SKCanvas canvas, Dice dice, float way)
    {
        var fade = 1 - Touch.Step(way, .6f, 1);
        foreach (var (start, x, y, toward, reach) in new[] { (0f, -.12f, .06f, -.5f, .96f), (.16f, .14f, -.08f, 2.4f, .74f) })
        {
            var burst = MathF.Sqrt(Touch.Step(way, start, start + .3f));
            // Split before the test, so that the second throw, which waits until .16, uses its
            // dice in the earlier pictures too.
            var own = dice.Split();
            if (burst > 0)
                Touch.Throw(canvas, own, new(x * burst, y * burst + way * way * .05f), reach * burst, toward, Palette.Ink.Fade(fade));
        }
        var sweep = Touch.Step(way, .12f, .5f);
        // The stroke grows from its left end. Its middle point lies a little off the straight
        // line, which gives it a slight bow.
        if (sweep > 0)
            Touch.Line(canvas, [new(-.72f, .3f), new(-.72f + .7f * sweep, .3f - .34f * sweep), new(-.72f + 1.44f * sweep, .3f - .62f * sweep)],
                .055f, SKColors.White.Fade(.95f * fade), Brush.Leaf);
    }

    /// <summary>A lotus opens, and light rises from it.</summary>
    public static void Lotus(SKCanvas canvas, Dice dice, float way)
    {
        float open = MathF.Sin(Touch.Step(way, 0, .55f) * MathF.PI / 2), fade = 1 - Touch.Step(way, .72f, 1);
        Wash.Cloud(canvas, 0, .2f, .95f * open, .7f * open, Palette.Jade.Mix(SKColors.White, .35f).Fade(.55f * fade));
        // The layers go from back to front, and each is narrower, shorter and paler than the one
        // before.
        foreach (var (count, spread, length, tone) in new[] { (7, 1.45f, .72f, .25f), (5, 1f, .68f, .45f), (3, .5f, .62f, .7f) })
            for (var petal = 0; petal < count; petal++)
            {
                // Spreads the petals evenly from -1 to 1 around straight up: of 7, petal 0 gets
                // -1, petal 3 gets 0 and petal 6 gets 1. A layer needs at least two petals, as
                // count - 1 divides. With open at 0 they lie on each other.
                var turn = -MathF.PI / 2 + (petal / (count - 1f) * 2 - 1) * spread * open;
                SKPoint At(float share, float aside) => new(MathF.Cos(turn + aside) * length * share * open,
                    .5f + MathF.Sin(turn + aside) * length * share * open);
                // The outline is smoothed at 160 times its size, half of the 320 that Series gives
                // the sheet, and the transform below takes it back.
                using var leaf = Shape.Smooth([.. new[] { At(0, 0), At(.5f, -.27f), At(.82f, -.14f), At(1, 0), At(.82f, .14f),
                    At(.5f, .27f) }.Select(point => new SKPoint(point.X * 160, point.Y * 160))]);
                leaf.Transform(SKMatrix.CreateScale(1 / 160f, 1 / 160f));
                using var paint = new SKPaint { IsAntialias = true, Color = Palette.Jade.Mix(SKColors.White, tone).Fade(.92f * fade) };
                canvas.DrawPath(leaf, paint);
                // The same points as the leaf, with the foot repeated at the end to close the
                // line.
                Touch.Line(canvas, [At(0, 0), At(.5f, -.27f), At(.82f, -.14f), At(1, 0), At(.82f, .14f), At(.5f, .27f), At(0, 0)], .018f,
                    Palette.Jade.Mix(Palette.Ink, .55f).Fade(fade));
            }
        for (var i = 0; i < 20; i++)
        {
            float start = dice.Between(.1f, .6f), x = dice.Near(0, .7f), size = dice.Between(.018f, .045f);
            // A light climbs .9 in its life of .45, and i in the sine keeps the lights from
            // swaying in step.
            Touch.Dot(canvas, x + MathF.Sin(way * 6 + i) * .05f, .4f - (way - start) * 2, size * Touch.Swell(way, start, start + .45f),
                i % 3 == 0 ? Palette.Gold : Palette.Jade.Mix(SKColors.White, .5f));
        }
    }
}
