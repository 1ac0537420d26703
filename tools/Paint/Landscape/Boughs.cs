/*
 * Paints blossom trees, blossom twigs and pine boughs in ink. Blossom and Twig differ in
 * direction, length and thickness and leave the rest to Grow, which calls itself for each side
 * branch. Bough works without it: it paints one curved arm and sets needle twigs along it. Place
 * gives the starting point and the size that scales everything.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Blooming trees, and boughs that reach into the picture.</summary>
internal static class Boughs
{
    private static readonly SKColor Peach = new(0xD9, 0x8A, 0x84);

    /// <summary>A gnarled tree in bloom.</summary>
    public static void Blossom(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 26);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        Trees.Foot(view, dice, x, y, size);
        Grow(canvas, dice, new(x, y), -MathF.PI / 2 + dice.Between(-.2f, .2f), size * .36f, size * .06f, 0, ink);
    }

    /// <summary>
    /// A twig with blossoms that reaches into the picture. Its line has: across, down, length, and 1 from the left or -1 from the right.
    /// </summary>
    public static void Twig(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 30);
        // Angles are in radians and y grows downwards, so .22 points right and about 13 degrees
        // down, and pi - .22 is its mirror image. Zero counts as from the right.
        Grow(canvas, dice, new(x, y), stroke.Number(3, 1) > 0 ? .22f : MathF.PI - .22f, size * .42f, size * .035f, 0, view.Mood.Ink.Mix(Palette.Ink, .4f));
    }

    /// <summary>
    /// Paints one branch with a bend in its middle, then its children. Depth 0 has three children
    /// and depths 1 to 3 have two each, so a call from outside paints 1 + 3 + 6 + 12 + 24 = 46
    /// branches. The last three depths bear blossoms.
    /// </summary>
    private static void Grow(SKCanvas canvas, Dice dice, SKPoint from, float turn, float length, float width, int depth, SKColor ink)
    {
        var bend = turn + dice.Between(-.4f, .4f);
        SKPoint knee = new(from.X + MathF.Cos(turn) * length * .5f, from.Y + MathF.Sin(turn) * length * .5f);
        SKPoint end = new(knee.X + MathF.Cos(bend) * length * .5f, knee.Y + MathF.Sin(bend) * length * .5f);
        // The branch narrows to .62 of its width, close to the .6 with which its children begin,
        // so the joints look smooth.
        Brush.Line(canvas, [from, knee, end], width, ink, way => 1 - way * .38f);
        if (depth >= 2)
            for (var i = 0; i < 13; i++)
            {
                var way = dice.Next();
                float x = knee.X + (end.X - knee.X) * way + dice.Near(0, length * .2f), y = knee.Y + (end.Y - knee.Y) * way + dice.Near(0, length * .2f);
                using var petal = Shape.Blob(dice, x, y, length * .1f, length * .085f, .25f);
                using var paint = new SKPaint { IsAntialias = true, Color = Peach.Mix(SKColors.White, dice.Between(0, .6f)).Fade(.88f) };
                canvas.DrawPath(petal, paint);
                paint.Color = Palette.Cinnabar.Fade(.7f);
                canvas.DrawCircle(x, y, length * .014f, paint);
            }
        if (depth == 4)
            return;
        // Child 2 carries on from the end and turns to one side. Children 1 and 3 leave halfway
        // between knee and end and turn to the other.
        for (var i = depth == 0 ? 3 : 2; i > 0; i--)
            Grow(canvas, dice, i == 2 ? end : new((knee.X + end.X) / 2, (knee.Y + end.Y) / 2),
                bend + dice.Between(.25f, .75f) * (i % 2 == 0 ? 1 : -1), length * dice.Between(.58f, .78f), width * .6f, depth + 1, ink);
    }

    /// <summary>
    /// A pine bough that reaches into the picture. Its line has: across, down, length, and 1 from the left or -1 from the right.
    /// </summary>
    public static void Bough(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 34);
        // Reduced to 1 or -1 because it multiplies lengths: a 2 in the line would otherwise double
        // the bough.
        var side = stroke.Number(3, 1) > 0 ? 1 : -1;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var arm = Shape.Curve([new(x, y), new(x + side * size * .3f, y + size * .03f), new(x + side * size * .62f, y - size * .03f),
            new(x + side * size, y + size * .06f)], size * .01f);
        using (var wood = Brush.Ribbon(arm, size * .05f, way => 1 - way * .8f))
            Wash.Fill(canvas, wood, ink, 0, 0);
        for (var i = 0; i < 15; i++)
        {
            // The shares run from .18 to .95 of the arm, so the index stays inside the array. A
            // sixteenth twig would reach 1.005 and fall outside.
            var from = arm[(int)(arm.Length * (.18f + .055f * i))];
            // Every third twig rises, since -1 is upwards on the canvas, and the others hang down.
            var up = i % 3 == 0 ? -1 : 1;
            SKPoint tip = new(from.X + side * size * dice.Between(.02f, .1f), from.Y + up * size * dice.Between(.03f, .13f));
            Brush.Line(canvas, [from, tip], size * .011f, ink);
            for (var clump = -1; clump <= 1; clump++)
                Trees.Needles(canvas, dice, tip.X + clump * size * .05f, tip.Y + dice.Near(0, size * .012f), size * dice.Between(.05f, .075f), ink);
        }
    }
}
