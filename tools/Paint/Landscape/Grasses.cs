/*
 * Paints clumps of bamboo and beds of reeds out of many short brush lines. Both methods place the
 * stroke, then let the dice vary each stem and hang its leaves on points worked out from the
 * stem's own curve. Reeds also calls Plume for some of its stems, handing on the tip and the bend
 * so that the head leans with the stem.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Bamboo and reeds. The line of each has: across and down for the root, and the height.</summary>
internal static class Grasses
{
    public static void Bamboo(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 40);
        var ink = view.Mood.Ink.Mix(Palette.Jade, view.Mood.Dark ? .15f : .3f);
        for (var i = 0; i < 6; i++)
        {
            // The first three stems are paler and look farther away; the darker ones are painted
            // over them.
            var colour = ink.Fade(i < 3 ? .45f : .9f);
            float foot = x + dice.Near(0, size * .22f), high = size * dice.Between(.7f, 1.05f), lean = dice.Between(-.08f, .12f) * size;
            for (var joint = 0; joint < 9; joint++)
            {
                // The lean grows with the square of the height, so a stem leaves the ground
                // upright and bends towards its top.
                SKPoint At(float way) => new(foot + lean * way * way, y - high * way);
                // The small amounts added and taken away leave a gap of .01 of the height at each
                // joint: the first piece ends at about .105 and the next begins at .115. The width
                // rises from .8 in the middle to 1.1 at both ends.
                Brush.Line(canvas, [At(joint / 9f + .004f), At((joint + .5f) / 9), At((joint + 1) / 9f - .006f)], size * .02f, colour,
                    way => .8f + MathF.Abs(way - .5f) * .6f);
                // The lowest third of the stem stays bare.
                if (joint < 3)
                    continue;
                var node = At((joint + 1) / 9f);
                var side = dice.Chance(.5f) ? 1 : -1;
                var twig = new SKPoint(node.X + side * size * dice.Between(.05f, .12f), node.Y - size * dice.Between(0, .05f));
                Brush.Line(canvas, [node, twig], size * .005f, colour);
                for (var leaf = 0; leaf < 5; leaf++)
                {
                    // Angles grow clockwise because y points down. The middle angle thus slopes
                    // downwards and away from the stem on either side.
                    var turn = (side > 0 ? .5f : MathF.PI - .5f) + dice.Between(-.75f, .75f);
                    var length = size * dice.Between(.06f, .12f);
                    Brush.Line(canvas, [twig, new(twig.X + MathF.Cos(turn) * length * .5f, twig.Y + MathF.Sin(turn) * length * .45f),
                        new(twig.X + MathF.Cos(turn) * length, twig.Y + MathF.Sin(turn) * length)],
                        size * .016f, colour, Brush.Leaf);
                }
            }
        }
    }

    /// <summary>Reeds. Their line has: across, down, height, breadth.</summary>
    public static void Reeds(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 12);
        var wide = view.X(stroke.Number(3, 14));
        var ink = view.Mood.Ink.Mix(Palette.Wash, view.Mood.Dark ? .12f : .35f);
        // The number of stems follows the shape of the bed: one twice as broad as it is high gets
        // 120. A breadth of 0 gives none.
        for (var i = (int)(wide / size * 60); i > 0; i--)
        {
            // Stems crowd around the middle and get shorter away from it: at side 1, half the
            // breadth out, the factor is .6. The range of the bow makes most of them lean to the
            // right.
            float side = dice.Near(0, 1), foot = x + side * wide / 2, high = size * dice.Between(.4f, 1) * (1 - .4f * side * side),
                bow = high * dice.Between(-.08f, .36f);
            var colour = ink.Mix(view.Mood.Low, dice.Between(0, .5f));
            var root = y + dice.Near(0, size * .05f);
            var tip = new SKPoint(foot + bow, root - high);
            Brush.Line(canvas, [new(foot, root), new(foot + bow * .22f, root - high * .6f), tip], size * .011f, colour, way => 1 - way * .7f);
            if (dice.Chance(.3f))
                Plume(canvas, dice, tip, size * .2f, bow, colour);
            for (var leaf = dice.Below(4); leaf > 0; leaf--)
            {
                float from = dice.Between(.1f, .7f), length = size * dice.Between(.16f, .34f) * (dice.Chance(.65f) ? 1 : -1);
                SKPoint stem = new(foot + bow * from * from, root - high * from), fall = new(stem.X + length, stem.Y - size * dice.Between(-.06f, .16f));
                Brush.Line(canvas, [stem, new(stem.X + length * .45f, stem.Y - size * .15f), fall], size * .014f, colour, Brush.Leaf);
            }
        }
    }

    /// <summary>The feathery head of a reed, which the wind bends to one side.</summary>
    private static void Plume(SKCanvas canvas, Dice dice, SKPoint tip, float size, float bow, SKColor colour)
    {
        var side = bow < 0 ? -1 : 1;
        for (var i = 0; i < 15; i++)
        {
            var down = i / 14f * size * .8f;
            // Strands are longest halfway down the head, where the factor is 1.5, and shortest at
            // its ends, where it is .5.
            var length = size * dice.Between(.2f, .42f) * (.5f + MathF.Sin(MathF.PI * i / 14));
            var from = new SKPoint(tip.X - side * down * .2f, tip.Y + down);
            Brush.Line(canvas, [from, new(from.X + side * length * .5f, from.Y - length * .5f), new(from.X + side * length, from.Y - length * .45f)],
                size * .035f, colour.Fade(.75f), Brush.Leaf);
        }
    }
}
