/*
 * Paints an open lacquered chest and whatever lies in it straight onto the view's canvas. Box
 * places the stroke, then paints the shadow, the lid beside the chest, the front wall, the opening
 * with its dark inside and bottom, the treasures, and last the gold fittings. Treasure is called
 * once for each item and lets the dice pick its kind. Nothing is kept between calls, so the order
 * of painting alone decides what covers what.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Boxes, empty or not.</summary>
internal static class Chests
{
    /// <summary>
    /// A lacquered box without its lid. The fourth number of the line says how many treasures are in it; without one it is empty.
    /// </summary>
    public static void Box(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 26);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .6f);
        var lacquer = Palette.Cinnabar.Mix(ink, .35f);
        // Points are given in sizes with up as positive, while the canvas counts y downwards. The
        // front wall runs from -1 to 1 at its top, so a size of 100 makes the chest 200 wide
        // there.
        SKPoint At(float across, float up) => new(x + across * size, y - up * size);
        Wash.Cloud(canvas, x + size * .2f, y, size * 1.7f, size * .16f, ink.Fade(.6f));
        using var lid = Shape.Outline([At(.98f, .02f), At(1.34f, .74f), At(1.5f, .7f), At(1.16f, -.02f)]);
        Wash.Fill(canvas, lid, lacquer.Mix(ink, .2f), 0, .9f);
        using var front = Shape.Outline([At(-1, .46f), At(1, .46f), At(.96f, 0), At(-.96f, 0)]);
        Wash.Fill(canvas, front, lacquer, 0, .8f);
        using var rim = Shape.Outline([At(-1, .46f), At(-.74f, .96f), At(.74f, .96f), At(1, .46f)]);
        Wash.Fill(canvas, rim, lacquer.Mix(Palette.Gold, .3f), 0, .5f);
        using var inside = Shape.Outline([At(-.88f, .51f), At(-.67f, .91f), At(.67f, .91f), At(.88f, .51f)]);
        Wash.Fill(canvas, inside, Palette.Ink.Mix(lacquer, .2f), 0, 0);
        using var floor = Shape.Outline([At(-.8f, .51f), At(-.66f, .72f), At(.66f, .72f), At(.8f, .51f)]);
        Wash.Fill(canvas, floor, lacquer.Mix(ink, .45f), 0, .4f);
        // Each treasure lies lower than the one before and may cover it. Four of them get the
        // heights 1.08, .955, .83 and .705, so the first rises above the far edge at .96. Without
        // the number the loop does not run.
        for (var i = 0; i < stroke.Number(3, 0); i++)
            Treasure(canvas, dice, At(dice.Between(-.6f, .6f), .58f + .5f * (1 - i / stroke.Number(3, 1))), size * .2f);
        Draw.Disc(canvas, x, y - size * .3f, size * .1f, Palette.Gold);
        Draw.Ring(canvas, x, y - size * .17f, size * .07f, size * .025f, Palette.Gold);
        foreach (var side in (float[])[-.9f, .9f])
            Brush.Line(canvas, [At(side, .45f), At(side * .98f, .01f)], size * .06f, Palette.Gold.Mix(ink, .15f), _ => 1);
    }

    /// <summary>A silver ingot, a ring of jade, a pearl, or the like.</summary>
    private static void Treasure(SKCanvas canvas, Dice dice, SKPoint at, float size)
    {
        // Only 0 and 1 have a case of their own; every other throw gives the ingot.
        switch (dice.Below(4))
        {
            case 0:
                Draw.Ring(canvas, at.X, at.Y, size * .62f, size * .42f, Palette.Jade.Mix(SKColors.White, .35f));
                Draw.Ring(canvas, at.X, at.Y, size * .84f, size * .05f, Palette.Jade.Mix(Palette.Ink, .5f));
                break;
            case 1:
                Draw.Disc(canvas, at.X, at.Y, size * .42f, Palette.Pale);
                Draw.Disc(canvas, at.X, at.Y, size * .38f, Palette.Panel);
                Draw.Disc(canvas, at.X - size * .12f, at.Y - size * .13f, size * .1f, SKColors.White);
                break;
            default:
                using (var shoe = Shape.Smooth([new(at.X - size * 1.1f, at.Y - size * .5f), new(at.X - size * .5f, at.Y - size * .2f),
                    new(at.X, at.Y - size * .62f),
                    new(at.X + size * .5f, at.Y - size * .2f), new(at.X + size * 1.1f, at.Y - size * .5f), new(at.X + size * .7f, at.Y + size * .4f),
                        new(at.X - size * .7f, at.Y + size * .4f)]))
                {
                    Wash.Fill(canvas, shoe, Palette.Gold, 0, .6f);
                    Draw.Trace(canvas, shoe, size * .06f, Palette.Wash.Mix(Palette.Ink, .4f));
                }
                break;
        }
    }
}
