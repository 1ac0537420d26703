/*
 * Paints a hill in the shape of a tiger, in units of the size that the view gives for the stroke.
 * One line of points, the back, serves twice: torn, it is the body that is filled and used as a
 * clip for shading, stripes and face, and smooth, it guides the ink line on top. The trees come
 * last, outside the clip.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Hills that look like something else.</summary>
internal static class Beasts
{
    /// <summary>A hill that looks like a lying tiger, with its head to the left.</summary>
    public static void Tiger(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 50);
        // Up is positive here, while the canvas counts downwards. With x 400, y 300 and size 100,
        // At(-1.5, .2) is the point (250, 280).
        SKPoint At(float across, float up) => new(x + across * size, y - up * size);
        var ink = view.Mood.Ink;
        var stone = view.Mood.Low.Mix(ink, .3f);
        SKPoint[] back =
        [
            At(-1.5f, 0), At(-1.47f, .2f), At(-1.36f, .34f), At(-1.32f, .54f), At(-1.3f, .74f), At(-1.2f, .84f), At(-1.1f, .78f),
            At(-1f, .8f), At(-.9f, .88f), At(-.79f, .8f), At(-.76f, .66f),
            At(-.62f, .66f), At(-.4f, .86f), At(-.14f, .92f), At(.1f, .76f), At(.38f, .66f), At(.66f, .82f), At(.92f, .84f), At(1.14f, .58f),
                At(1.3f, .24f), At(1.5f, 0),
        ];
        using var hill = Shape.Torn(dice, [.. Shape.Curve(back, size * .06f)], size * .045f, 2);
        Wash.Fill(canvas, hill, stone, 0, 0);
        canvas.Save();
        // The stripes begin at height 1, above the highest point of the back at .92, and this clip
        // ends them at the torn edge.
        canvas.ClipPath(hill, SKClipOperation.Intersect, true);
        Wash.Cloud(canvas, x, y - size * .9f, size * 1.5f, size * .42f, SKColors.White.Fade(.55f));
        Wash.Cloud(canvas, x - size * 1.1f, y - size * .1f, size * .5f, size * .5f, ink.Fade(.25f));
        Wash.Cloud(canvas, x + size * .2f, y, size * 1.1f, size * .34f, ink.Fade(.4f));
        // Ravines that look like the tiger's stripes: they begin at its back and get thinner.
        for (var i = 0; i < 13; i++)
        {
            float across = -.6f + i * .15f + dice.Near(0, .03f), reach = dice.Between(.34f, .6f);
            Brush.Stroke(canvas, dice, [At(across, 1), At(across + .1f, 1 - reach * .6f), At(across + .02f, .92f - reach)], size * .13f, ink.Fade(.9f), .25f);
        }
        // The face is only some folds in the rock.
        foreach (var (from, up) in new[] { (-1.13f, .74f), (-1.02f, .77f), (-.91f, .74f) })
            Brush.Line(canvas, [At(from, up), At(from * .92f - .08f, up - .15f)], size * .04f, ink.Fade(.7f), Brush.Tail);
        foreach (var (brow, eye) in new[] { (-1.27f, -1.13f), (-.78f, -.91f) })
            Brush.Line(canvas, [At(brow, .5f), At((brow + eye) / 2, .48f), At(eye, .41f)], size * .05f, ink, Brush.Leaf);
        Brush.Line(canvas, [At(-1.09f, .27f), At(-1.02f, .24f), At(-.95f, .27f)], size * .085f, ink.Fade(.85f), Brush.Leaf);
        Brush.Line(canvas, [At(-1.2f, .08f), At(-1.02f, .17f), At(-.84f, .08f)], size * .03f, ink.Fade(.7f), Brush.Leaf);
        canvas.Restore();
        // The width swings between .2 and 1 of its full value, about 3.7 times along the back, and
        // never falls to zero.
        Brush.Line(canvas, back, size * .03f, ink, way => .6f + .4f * MathF.Sin(way * 23));
        foreach (var (across, up, tall) in new[] { (-.3f, .86f, .3f), (.2f, .68f, .24f), (.8f, .8f, .3f), (1.02f, .7f, .22f) })
            for (var storey = 0; storey < 3; storey++)
                Trees.Needles(canvas, dice, x + across * size, y - (up + tall * storey * .3f) * size, tall * size * (.5f - .12f * storey), ink);
    }
}
