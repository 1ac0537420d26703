/*
 * Paints single moments of four effects. Series moves and scales the canvas, makes new dice from
 * the effect's name for each picture, and calls one of these methods with the share of time that
 * has passed. Nothing is kept between pictures, so a drop or flame stays itself only while the
 * dice are asked equally often and in the same order: numbers are drawn before any test on the
 * time. Y grows downward, and what is painted later covers what came before.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>Effects of blows: steel, fire, water and wind.</summary>
internal static class Blows
{
    /// <summary>
    /// A cut from the upper right to the lower left, with the light that follows it. It is whole in its third picture: later, it would seem to
    /// come after the blow.
    /// </summary>
    public static void Slash(SKCanvas canvas, Dice dice, float way)
    {
        // Of the 15 pictures in Series, the third has way 2/14 = .143, just past the .14 where the
        // window of head ends. That of tail opens at .2, so the cut is still whole there.
        float head = Touch.Step(way, -.06f, .14f), tail = Touch.Step(way, .2f, 1), fade = 1 - Touch.Step(way, .5f, 1);
        SKPoint At(float share) => new(.84f - share * share * 1.6f, -.86f + 1.6f * MathF.Sin(share * MathF.PI / 2));
        // Twenty points from tail (i = 0) to head (i = 19). At(0) is .84, -.86 and At(1) is -.76,
        // .74.
        var cut = Enumerable.Range(0, 20).Select(i => At(tail + (head - tail) * i / 19)).ToArray();
        // Drops fly off along the cut, and fall a little.
        for (var i = 0; i < 26; i++)
        {
            float share = dice.Next(), speed = dice.Between(.5f, 1.7f), size = dice.Between(.009f, .028f), astray = dice.Near(.12f, .5f);
            // A second point a little further along gives the direction of the cut at this place.
            var (from, to) = (At(share), At(share + .05f));
            var turn = MathF.Atan2(to.Y - from.Y, to.X - from.X) + astray;
            // Drops start when the cut passes them: one at share 1 waits until way .15. The split
            // stands before the test, so it happens in every picture.
            var (own, since) = (dice.Split(), way - share * .15f);
            if (since > 0)
                Touch.Drop(canvas, own, new(from.X + MathF.Cos(turn) * speed * since, from.Y + MathF.Sin(turn) * speed * since + since * since * .4f), turn,
                    size, Palette.Ink.Fade(fade));
        }
        // Three strokes on the same points, from wide to narrow, so that indigo and ink stay
        // visible as borders of the white.
        Touch.Line(canvas, cut, .34f, Palette.Indigo.Fade(.35f * fade), Brush.Leaf);
        Touch.Line(canvas, cut, .21f, Palette.Ink.Fade(.88f * fade), Brush.Leaf);
        Touch.Line(canvas, cut, .1f, SKColors.White.Fade(fade), Brush.Leaf);
    }

    public static void Fire(SKCanvas canvas, Dice dice, float way)
    {
        var glow = Touch.Swell(way, -.1f, 1.05f);
        Wash.Cloud(canvas, 0, .35f, .95f, .6f, Palette.Cinnabar.Fade(.35f * glow));
        for (var i = 0; i < 64; i++)
        {
            // Flames are lower at the sides: at x = .68 the factor is .46. Some starts lie below
            // 0, so the fire already burns in the first picture.
            float start = dice.Between(-.15f, .6f), x = dice.Between(-.68f, .68f), high = dice.Between(.7f, 1.5f) * (1 - MathF.Abs(x) * .8f),
                sway = dice.Between(-.16f, .16f), heat = dice.Next();
            var life = Touch.Swell(way, start, start + .5f);
            if (life <= 0)
                continue;
            var foot = .78f - (way - start) * .5f;
            // The power moves the widest place of the flame down to about .28 of its length,
            // counted from the foot. Hotter flames are paler and narrower.
            Touch.Line(canvas, [new(x, foot), new(x + sway, foot - high * life * .45f), new(x - sway * .4f, foot - high * life)],
                .24f * life * (1.2f - heat * .7f),
                Palette.Cinnabar.Mix(heat > .6f ? new(0xFF, 0xE0, 0x90) : Palette.Gold, heat).Fade(.82f), step => MathF.Sin(MathF.PI * MathF.Pow(step, .55f)));
        }
        for (var i = 0; i < 14; i++)
        {
            // The latest start is .5 and a spark lives for .5, so the last one is over at way 1.
            // In its life it climbs 1.1.
            float start = dice.Between(0, .5f), x = dice.Near(0, .6f), drift = dice.Between(-.3f, .3f);
            var life = Touch.Swell(way, start, start + .5f);
            Touch.Dot(canvas, x + drift * (way - start), .4f - (way - start) * 2.2f, .022f * life, Palette.Gold);
        }
    }

    /// <summary>A wave that rolls in from the left and breaks.</summary>
    public static void Wave(SKCanvas canvas, Dice dice, float way)
    {
        float roll = -1.1f + 1.5f * Touch.Step(way, 0, .7f), high = .95f * Touch.Swell(way, -.05f, 1.02f), fade = 1 - Touch.Step(way, .72f, 1);
        var deep = Palette.Indigo.Mix(Palette.Ink, .3f);
        // Counts down so that the front fold, 0, is painted last. Fold 6 lies .78 behind it and
        // has 46 % of its height.
        for (var fold = 6; fold >= 0; fold--)
        {
            var back = fold * .13f;
            var size = high * (1 - fold * .09f);
            // The first four points climb to the top; the last three go over it and curl back,
            // from .6 to .38, as the breaking crest.
            SKPoint[] crest =
            [
                new(roll - back - .75f, .72f), new(roll - back - .38f, .72f - size * .45f), new(roll - back - .02f, .72f - size * 1.05f),
                    new(roll - back + .36f, .72f - size * 1.22f),
                new(roll - back + .6f, .72f - size * .98f), new(roll - back + .52f, .72f - size * .74f), new(roll - back + .38f, .72f - size * .82f),
            ];
            Touch.Line(canvas, crest, .26f * high, deep.Mix(SKColors.White, fold * .1f).Fade(.72f * fade), step => .35f + MathF.Sin(MathF.PI * step) * .8f);
            Touch.Line(canvas, crest, .035f, SKColors.White.Fade(.85f * fade), Brush.Leaf);
        }
        for (var i = 0; i < 34; i++)
        {
            float start = dice.Between(.1f, .55f), turn = dice.Between(-2.4f, -.3f), speed = dice.Between(.5f, 1.3f), size = dice.Between(.014f, .045f);
            var since = way - start;
            var own = dice.Split();
            // The drop is thrown upward and falls with 1.9 * since * since. Its angle follows its
            // speed, whose downward part is the derivative of that, 3.8 * since.
            if (since > 0)
                Touch.Drop(canvas, own, new(roll + .4f + MathF.Cos(turn) * speed * since, -.15f + MathF.Sin(turn) * speed * since + 1.9f * since * since),
                    MathF.Atan2(MathF.Sin(turn) * speed + 3.8f * since, MathF.Cos(turn) * speed), size * .45f * fade, (i % 3 == 0 ? deep : SKColors.White).Fade(.9f * fade));
        }
    }

    /// <summary>A funnel of wind with leaves in it.</summary>
    public static void Whirl(SKCanvas canvas, Dice dice, float way)
    {
        var strength = Touch.Swell(way, -.08f, 1.04f);
        for (var ring = 0; ring < 11; ring++)
        {
            var up = ring / 10f;
            // The square of up makes a funnel, from .14 at the foot to about .8 at the top. The
            // remainder is taken of .05 * ring, so ring 1 is .05 wider and ring 2 is not, which
            // makes the edge uneven.
            float wide = .14f + .66f * up * up + .05f * ring % .1f, y = .82f - up * 1.5f, turn = way * 11 + ring * 1.7f,
                lean = MathF.Sin(way * 7 + up * 3) * .09f;
            // The strands lie almost half a turn apart and are 2.3 long, so gaps remain between
            // them and the turning can be seen.
            for (var strand = 0; strand < 2; strand++)
                Touch.Line(canvas, Touch.Arc(lean, y, wide * (.6f + .4f * strength), wide * .27f, turn + strand * 3.1f, turn + strand * 3.1f + 2.3f),
                    (strand == 0 ? .05f : .075f) * (.6f + up),
                    (strand == 0 ? Palette.Ink.Fade(.62f) : Palette.Jade.Mix(SKColors.White, .62f).Fade(.7f)).Fade(strength), Brush.Leaf);
        }
        for (var i = 0; i < 13; i++)
        {
            // A leaf keeps its height and circles with way * 9, on a wider path the higher it is.
            float up = dice.Next(), turn = way * 9 + dice.Between(0, 6), size = dice.Between(.06f, .1f);
            float x = MathF.Cos(turn) * (.2f + .66f * up), y = .75f - up * 1.4f + MathF.Sin(turn) * .16f;
            Touch.Line(canvas, [new(x - size, y + size * .4f), new(x, y), new(x + size, y - size * .5f)], .06f,
                (i % 3 == 0 ? Palette.Jade.Mix(Palette.Ink, .2f) : new SKColor(0xE3, 0xA0, 0xA2)).Fade(strength), Brush.Leaf);
        }
    }
}
