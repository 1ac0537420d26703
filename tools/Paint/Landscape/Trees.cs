/*
 * Paints pines, willows and leafy trees, each from one line of the scene. Every tree starts with
 * its trunk, then lets Foot cover the lower end with grass, and then adds its boughs and leaves on
 * top. All measures come from the height that View.Place returns. The random numbers of a tree
 * come from one dice in the order in which the code asks for them, so an extra draw, or a call
 * moved, changes everything painted after it.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Trees. The line of each has: across and down for the root, and the height.</summary>
internal static class Trees
{
    /// <summary>
    /// A pine. Eight branches leave the bent trunk on alternate sides and get shorter towards the
    /// top, and each carries eight groups of needles.
    /// </summary>
    public static void Pine(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var lean = dice.Chance(.5f) ? 1 : -1;
        var trunk = Shape.Curve([
            new(x, y), new(x + lean * size * .05f, y - size * .22f), new(x - lean * size * .03f, y - size * .46f),
            new(x + lean * size * .07f, y - size * .7f), new(x + lean * size * .03f, y - size * .92f)], size * .01f);
        using (var wood = Brush.Ribbon(trunk, size * .06f, way => 1.1f - way * .85f))
            Wash.Fill(canvas, wood, ink.Fade(.95f), 0, 0);
        Foot(view, dice, x, y, size);
        var side = lean;
        for (var i = 0; i < 8; i++, side = -side)
        {
            // The trunk is an array of points from root to top. Branches start at shares from .34
            // to .9 of it, which keeps the index inside: with 100 points, from about point 34 to
            // point 90.
            var from = trunk[(int)(trunk.Length * (.34f + .08f * i))];
            var length = size * (.4f - .032f * i) * dice.Between(.62f, 1.2f);
            var lift = dice.Between(-.06f, .3f) * length;
            SKPoint elbow = new(from.X + side * length * .42f, from.Y + dice.Between(.02f, .14f) * length), tip = new(from.X + side * length, from.Y - lift);
            Brush.Line(canvas, [from, elbow, new(from.X + side * length * .75f, from.Y - lift * .4f + length * .03f), tip], size * .024f, ink,
                way => 1 - way * .65f);
            // Needles grow in flat groups: a wide row, and a shorter one above it.
            for (var clump = 0; clump < 8; clump++)
            {
                var upper = clump > 4;
                // Clumps 0 to 4 form the lower row, from .4 to 1.02 of the branch, and 5 to 7 the
                // upper one, at .62, .77 and .92. The height follows way * way, because the branch
                // bends more towards its tip.
                var way = upper ? .62f + (clump - 5) * .15f : .4f + clump * .155f;
                Needles(canvas, dice, from.X + side * length * way,
                    from.Y - lift * way * way + length * .04f - (upper ? size * .035f : 0) + dice.Near(0, size * .012f),
                    size * dice.Between(.06f, .095f), ink);
            }
        }
        for (var i = -1; i <= 1; i++)
            Needles(canvas, dice, trunk[^1].X + i * size * .06f, trunk[^1].Y + MathF.Abs(i) * size * .03f, size * .095f, ink);
    }

    /// <summary>A flat group of needles that point upwards and outwards.</summary>
    internal static void Needles(SKCanvas canvas, Dice dice, float x, float y, float size, SKColor ink)
    {
        using var shade = new SKPaint { IsAntialias = true, Color = ink.Mix(Palette.Jade, .3f).Fade(.5f) };
        canvas.DrawOval(x, y - size * .2f, size * .92f, size * .3f, shade);
        using var needles = new SKPath();
        for (var i = 0; i < 34; i++)
        {
            // The turns go from 1.02 to 1.98 times pi, where the sine is negative, and as y grows
            // downwards all needles point up. Dividing by 33 lets the 34 needles reach both ends
            // of the fan.
            var turn = MathF.PI * (1.02f + .96f * i / 33);
            float root = x + dice.Between(-.45f, .45f) * size, reach = size * dice.Between(.4f, .72f);
            needles.MoveTo(root, y);
            needles.LineTo(root + MathF.Cos(turn) * reach, y + MathF.Sin(turn) * reach * .75f);
        }
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = ink.Fade(.82f),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = MathF.Max(.7f, size * .035f),
            StrokeCap = SKStrokeCap.Round
        };
        canvas.DrawPath(needles, paint);
    }

    /// <summary>
    /// A willow. Thirteen boughs bend over from the top of the trunk, and twenty strands hang from
    /// points on the curve of each, so they stay attached when the shape of the bough changes.
    /// </summary>
    public static void Willow(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 24);
        var ink = view.Mood.Ink;
        var leaf = ink.Mix(Palette.Jade, view.Mood.Dark ? .25f : .75f);
        Brush.Line(canvas, [new(x, y), new(x + size * .05f, y - size * .28f), new(x - size * .03f, y - size * .6f)], size * .075f, ink.Fade(.92f),
            way => 1.15f - way * .55f);
        Foot(view, dice, x, y, size);
        for (var i = 0; i < 13; i++)
        {
            var spread = (i - 6) / 6f + dice.Between(-.07f, .07f);
            // Spread goes from about -1 to 1. The .1 gives the middle boughs some reach too, to
            // the side that the dice choose: a spread of .05 gives .118 of the height, and one of
            // 1 gives .46.
            var reach = size * (.1f + .36f * MathF.Abs(spread)) * MathF.Sign(spread);
            var start = new SKPoint(x - size * .03f, y - size * dice.Between(.5f, .6f));
            var apex = new SKPoint(start.X + reach * .55f, y - size * (.97f - .2f * MathF.Abs(spread)) + dice.Near(0, size * .05f));
            var tip = new SKPoint(start.X + reach, apex.Y + size * .05f);
            var bough = Shape.Curve([start, apex, tip], size * .01f);
            Brush.Line(canvas, [start, apex, tip], size * .015f, ink.Fade(.8f), way => 1 - way * .9f);
            for (var strand = 0; strand < 20; strand++)
            {
                // The inner .3 of the bough stays bare, and .999 keeps the index below the length.
                var from = bough[(int)(bough.Length * dice.Between(.3f, .999f))];
                // As y grows downwards, Min picks the higher end. A strand that starts .6 of the
                // height up and falls .62 would end below the root, so it stops .05 to .16 above
                // it.
                var end = MathF.Min(from.Y + size * dice.Between(.2f, .62f), y - size * dice.Between(.05f, .16f));
                // Spread stays above -1.1, so the sway is positive even on the left, and all
                // strands bend to the right.
                var sway = size * (.035f + .03f * spread);
                Brush.Line(canvas, [from, new(from.X + sway, from.Y + (end - from.Y) * .4f), new(from.X + sway * 1.3f, end)],
                    size * dice.Between(.003f, .0085f), leaf.Mix(view.Mood.Low, dice.Between(0, .35f)).Fade(dice.Between(.4f, .85f)),
                        way => .6f + way * (1 - way) * 2);
            }
        }
    }

    /// <summary>Grass and shade around the foot of a tree, so that it seems to grow out of the ground.</summary>
    internal static void Foot(View view, Dice dice, float x, float y, float size)
    {
        var ink = view.Mood.Ink;
        Wash.Cloud(view.Canvas, x, y, size * .2f, size * .028f, ink.Fade(.5f));
        for (var i = 0; i < 26; i++)
        {
            float at = x + dice.Near(0, size * .11f), high = size * dice.Between(.015f, .05f);
            Brush.Line(view.Canvas, [new(at, y + size * .012f), new(at + high * .1f, y - high * .5f),
                new(at + high * dice.Between(-.5f, .6f), y - high)], size * .007f, ink.Fade(.75f), way => 1 - way * .8f);
        }
    }

    /// <summary>A leafy tree, painted as groups of small spots.</summary>
    public static void Tree(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var ink = view.Mood.Ink;
        var leaf = ink.Mix(Palette.Jade, view.Mood.Dark ? .12f : .4f);
        Brush.Line(canvas, [new(x, y), new(x + size * .03f, y - size * .25f), new(x - size * .02f, y - size * .55f)], size * .07f, ink.Fade(.9f),
            way => 1.1f - way * .6f);
        Foot(view, dice, x, y, size);
        Brush.Line(canvas, [new(x, y - size * .3f), new(x + size * .2f, y - size * .55f)], size * .03f, ink.Fade(.9f), way => 1 - way * .5f);
        Brush.Line(canvas, [new(x, y - size * .36f), new(x - size * .2f, y - size * .6f)], size * .03f, ink.Fade(.9f), way => 1 - way * .5f);
        for (var clump = 0; clump < 12; clump++)
        {
            // Clumps 0 to 8 form an arch, .86 of the height up in the middle and .62 at the sides.
            // Clumps 9 to 11 fill the space under it, at .7.
            var inner = clump > 8;
            var way = inner ? (clump - 10) * .45f : clump / 8f * 2 - 1;
            float middle = x + way * size * .27f + dice.Near(0, size * .06f),
                top = y - size * (inner ? .7f : .86f - .24f * MathF.Abs(way)) + dice.Near(0, size * .1f);
            for (var i = 0; i < 16; i++)
            {
                // One number sets both place and colour: a spot at the bottom of its clump has a
                // Fade of .7 and no Mood.Low, one at the top a Fade of .3 and .28 of Mood.Low.
                var down = dice.Next();
                using var dab = Shape.Blob(dice, middle + dice.Near(0, size * .13f), top + down * size * .16f, size * .045f, size * .032f, .3f);
                using var paint = new SKPaint { IsAntialias = true, Color = leaf.Mix(view.Mood.Low, .28f * (1 - down)).Fade(.3f + .4f * down) };
                canvas.DrawPath(dab, paint);
            }
        }
    }
}
