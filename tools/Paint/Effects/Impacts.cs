/*
 * Paints single moments of four effects around the point of contact, which is the middle of the
 * canvas for Burst and Clang. Series calls the public methods with new but equal dice for each
 * picture, so no state passes from one to the next. Dice must therefore be drawn in the same order
 * whether or not a thing is visible yet, and tests on the time follow the draws. Splash shapes the
 * strokes of Burst and Glint, Facet fills the stones of Quake, and Glint is the flash that Clang
 * sets on top.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>Effects at the place that a blow hits or misses: a burst of ink, broken ground, ringing steel, or only air.</summary>
internal static class Impacts
{
    private static readonly SKColor Loam = new(0x9A, 0x6E, 0x3C);

    /// <summary>A plain blow: one white cut, and the ink that it throws out on both sides.</summary>
    public static void Burst(SKCanvas canvas, Dice dice, float way)
    {
        const float cut = -.5f;
        // The power .4 makes the burst sudden: when the step has reached .1, the ink is already at
        // .4 of its reach.
        float burst = MathF.Pow(Touch.Step(way, -.08f, .34f), .4f), fade = 1 - Touch.Step(way, .42f, 1), left = Touch.Step(way, .1f, .8f);
        for (var i = 0; i < 30; i++)
        {
            // Most of the ink flies off along the cut, some of it to the sides.
            float turn = cut + (i % 2 * MathF.PI) + dice.Near(0, 1.7f), straight = MathF.Abs(MathF.Cos(turn - cut));
            // Along the cut, straight is 1 and the reach is up to .86; square to it, straight is 0
            // and .26 remains.
            float reach = (.26f + .6f * straight * MathF.Sqrt(dice.Next())) * burst, width = dice.Between(.05f, .15f), bend = dice.Near(0, .1f);
            SKPoint At(float share, float aside = 0) => new(MathF.Cos(turn + aside) * reach * share, MathF.Sin(turn + aside) * reach * share);
            // The inner end moves from .06 out to .92, so the ink leaves the middle while its tips
            // stay where they are.
            var inner = .06f + .86f * left;
            // The second factor thins a stroke from its inner end. At left 1 it is 0 at place .15
            // and full from .4 on.
            Touch.Line(canvas, [At(inner), At((inner + 1) / 2, bend * .5f), At(1, bend)], width * (1 - .5f * left), Palette.Ink.Fade(.92f * fade),
                place => Splash(place) * MathF.Min(1, 1 - left * 1.6f + place * 4));
            // These drops lie just beyond the tip. They use the shared dice, so they are painted
            // without a test on the time.
            for (var drop = 0; drop < 2; drop++)
                Splatter.Drop(canvas, dice, At(dice.Between(1.02f, 1.2f) + .1f * left, bend + dice.Near(0, .12f)), turn, width * dice.Between(.1f, .26f) * fade, (i % 7 == 0 ? Palette.Cinnabar : Palette.Ink).Fade(fade));
        }

        float head = Touch.Step(way, -.16f, .12f), tail = Touch.Step(way, .1f, .44f);
        // From here on the light would have no length, as tail has caught up with head. No dice
        // are drawn below, so leaving early shifts nothing.
        if (tail >= 1)
            return;
        // Share 0 to 1 runs through the middle from one side to the other, and the sine bends the
        // line by up to .07.
        SKPoint On(float share) => new(MathF.Cos(cut) * (share * 2 - 1) * .98f, MathF.Sin(cut) * (share * 2 - 1) * .98f + .07f * MathF.Sin(share * MathF.PI));
        SKPoint[] light = [On(tail), On((head + tail) / 2), On(head)];
        Touch.Line(canvas, light, .15f * (1 - tail), Palette.Ink.Fade(.8f), Brush.Leaf);
        Touch.Line(canvas, light, .1f * (1 - tail), SKColors.White, Brush.Leaf);
    }

    private static void Glint(SKCanvas canvas, float size)
    {
        // Long and short rays take turns, .66 and .3 of the size. At size 0 they shrink to the
        // middle.
        for (var ray = 0; ray < 8; ray++)
        {
            float turn = .35f + MathF.Tau * ray / 8, reach = (ray % 2 == 0 ? .66f : .3f) * size;
            Touch.Line(canvas, [default, new(MathF.Cos(turn) * reach, MathF.Sin(turn) * reach)], .1f * size, Palette.Panel.Mix(SKColors.White, .5f), Splash);
        }
    }

    /// <summary>How wide a splash is along its way: full at the beginning, and pointed at the end.</summary>
    private static float Splash(float way) => MathF.Min(1, way * 8 + .3f) * MathF.Pow(1 - way, 1.3f);

    /// <summary>The ground breaks and throws its stones up.</summary>
    public static void Quake(SKCanvas canvas, Dice dice, float way)
    {
        var fade = 1 - Touch.Step(way, .68f, 1);
        Wash.Cloud(canvas, 0, .72f, .95f * Touch.Step(way, 0, .3f), .34f, Loam.Mix(Palette.Panel, .25f).Fade(.75f * fade));
        // The middle breaks first, and the stones lean away from it.
        foreach (var (place, order) in new[] { (-3, 3), (3, 3), (-2, 2), (2, 2), (-1, 1), (1, 1), (0, 0) })
        {
            // Drawn before the test on up, so that stones that have not risen yet use their
            // numbers too. Height falls with the order, from 1.15 in the middle to .49 outside,
            // before the dice vary it.
            float x = place * .2f + dice.Near(0, .04f), high = (1.15f - order * .22f) * dice.Between(.85f, 1.1f), wide = dice.Between(.15f, .2f), lean = place * .09f;
            // The outermost stones, order 3, rise from way .18 to .48. After .6 a stone sinks back
            // by up to 30 %.
            var up = MathF.Sin(Touch.Step(way, order * .06f, order * .06f + .3f) * MathF.PI / 2) * (1 - .3f * Touch.Step(way, .6f, 1));
            if (up <= 0)
                continue;
            var tone = Loam.Mix(Palette.Ink, .15f + order * .12f);
            // Across goes from the left foot, -1, to the right, 1. Share is the part of the
            // height, and the lean grows with it.
            SKPoint At(float across, float share) => new(x + across * wide + lean * share, .82f - high * up * share);
            SKPoint[] edge = [At(-1, 0), At(-.9f, .5f), At(-.45f, .86f), At(.1f, 1), At(.5f, .7f), At(.95f, .42f), At(1, 0)];
            Facet(canvas, edge, tone.Fade(fade));
            // The dark side repeats the points of edge from the peak to the right foot. Change
            // both together, or the shadow leaves the stone.
            Facet(canvas, [At(.1f, 1), At(.5f, .7f), At(.95f, .42f), At(1, 0), At(.15f, 0), At(0, .45f)], tone.Mix(Palette.Ink, .4f).Fade(fade));
            // A stroke for each side, so none has to run round a corner. The foot stays without a
            // line.
            for (var side = 1; side < edge.Length; side++)
                Touch.Line(canvas, [edge[side - 1], edge[side]], .035f, Palette.Ink.Fade(fade), _ => 1);
        }
        for (var i = 0; i < 24; i++)
        {
            float start = dice.Between(0, .3f), turn = dice.Between(-2.6f, -.5f), speed = dice.Between(.7f, 1.9f), size = dice.Between(.02f, .055f);
            var since = way - start;
            // Stones fly up from .6 and fall back with the square of their time.
            if (since > 0)
                Touch.Dot(canvas, MathF.Cos(turn) * speed * since, .6f + MathF.Sin(turn) * speed * since + 1.7f * since * since, size * fade,
                    Loam.Mix(Palette.Ink, i % 2 * .4f).Fade(fade));
        }
    }

    private static void Facet(SKCanvas canvas, SKPoint[] edge, SKColor colour)
    {
        using var path = new SKPath();
        // AddPoly closes the outline by itself, so callers need not repeat the first point.
        path.AddPoly(edge);
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Steel on steel: rings run out from where the blades met.</summary>
    public static void Clang(SKCanvas canvas, Dice dice, float way)
    {
        var fade = 1 - Touch.Step(way, .35f, 1);
        for (var ring = 0; ring < 3; ring++)
        {
            // The root lets a ring run out fast and then slow down. The third starts at .24 and is
            // at full reach at .94.
            var reach = .95f * MathF.Sqrt(Touch.Step(way, ring * .12f, ring * .12f + .7f));
            if (reach <= 0)
                continue;
            // The rings are half as wide as they are high. The ink is broader than the gold
            // painted over it and remains as its border.
            Touch.Line(canvas, Touch.Arc(0, 0, reach * .5f, reach, 0, MathF.Tau, 30), .075f * fade, Palette.Ink.Fade(.7f * fade), _ => 1);
            Touch.Line(canvas, Touch.Arc(0, 0, reach * .5f, reach, 0, MathF.Tau, 30), .035f * fade, Palette.Gold.Mix(SKColors.White, .45f).Fade(fade), _ => 1);
        }
        for (var i = 0; i < 20; i++)
        {
            // A spark is up to .16 of its speed long. Far stops at way 1, so sparks shorten from
            // .84 on and end with no length.
            float turn = dice.Between(0, MathF.Tau), speed = dice.Between(.4f, 1.1f), near = speed * way, far = speed * MathF.Min(1, way + .16f);
            Touch.Line(canvas, [new(MathF.Cos(turn) * near, MathF.Sin(turn) * near), new(MathF.Cos(turn) * far, MathF.Sin(turn) * far)], .03f,
                Palette.Gold.Mix(SKColors.White, .3f).Fade(fade), Brush.Leaf);
        }
        // Comes last to lie over rings and sparks. Its window begins before 0, so that it shines
        // from the first picture.
        Glint(canvas, Touch.Swell(way, -.1f, .4f));
    }

    /// <summary>Dry strokes where a fighter stood a moment ago. The wind carries them away.</summary>
    public static void Trace(SKCanvas canvas, Dice dice, float way)
    {
        float drawn = MathF.Sqrt(Touch.Step(way, 0, .35f)), fade = 1 - Touch.Step(way, .3f, 1);
        for (var i = 0; i < 8; i++)
        {
            float y = -.8f + i * .22f + dice.Near(0, .05f), length = dice.Between(.9f, 1.7f), x = dice.Between(-.4f, .1f) + way * .25f, width = dice.Between(.06f, .16f);
            // Split before the test: at way 0 nothing is drawn yet, but the next strokes must
            // still get their usual numbers.
            var own = dice.Split();
            if (drawn > 0)
                Touch.Dry(canvas, own, [new(x - length * .5f * drawn, y + .06f), new(x, y), new(x + length * .5f * drawn, y - .04f)], width, Palette.Ink.Fade(.62f * fade), .3f + .6f * way);
        }
    }
}
