/*
 * Paints landmarks from rectangles, torn or smooth outlines and brush lines, coloured by the
 * view's mood. Most methods get a foot point and a size from View.Place; those that stretch
 * between two ends read the numbers of the stroke themselves. Parts are painted from the back to
 * the front, so roofs, ridges and spray come last and hide the ends of what is below them. Roofs
 * and the tower are borrowed from Houses.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>
/// Things that tell one place from another. The line of each has: across and down for the middle of its foot, and the height.
/// </summary>
internal static class Places
{
    /// <summary>A waterfall from a cliff, with spray below. Its line has: across and down for its foot, and the height.</summary>
    public static void Waterfall(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 30);
        var white = view.Mood.Low.Mix(SKColors.White, view.Mood.Dark ? .25f : .8f);
        // Dark, wet rock at both sides makes the water look white.
        foreach (var side in (float[])[-1, 1])
            Wash.Cloud(canvas, x + side * size * .09f, y - size * .52f, size * .07f, size * .5f, view.Mood.Ink.Fade(.5f));
        for (var i = 0; i < 70; i++)
        {
            var side = dice.Between(-1, 1);
            // A thread starts in the upper part and ends in the lower half, so it always runs
            // downwards, and every thread crosses the middle of the fall.
            float top = y - size * dice.Between(.55f, 1), end = y - size * dice.Between(0, .5f);
            // The fall fans out: a thread at the side is .028 of the size from the middle at the
            // top and .063 at the foot. The small random shift makes each point tremble a little.
            SKPoint At(float down) => new(x + side * size * (.028f + .035f * (down - y + size) / size) + dice.Near(0, size * .006f), down);
            Brush.Line(canvas, [At(top), At(top + (end - top) * .35f), At(top + (end - top) * .7f), At(end)], size * dice.Between(.003f, .012f),
                (i % 4 == 0 ? view.Mood.Ink.Mix(white, .4f) : white).Fade(dice.Between(.45f, .95f)), Brush.Leaf);
        }
        // The spray is painted last, to hide the loose ends of the threads at the foot.
        for (var i = 0; i < 9; i++)
            Wash.Cloud(canvas, x + dice.Near(0, size * .2f), y - dice.Next() * size * .08f, size * .2f, size * .09f, white.Fade(.55f));
    }

    /// <summary>A banner on a pole. If the fourth number of its line is below 0, the cloth hangs to the left.</summary>
    public static void Banner(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 26);
        // Every sideways measure of cloth and folds is multiplied by this sign, which mirrors the
        // banner. A missing number or 0 gives the right side.
        var side = stroke.Number(3, 1) < 0 ? -1 : 1;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        Brush.Line(canvas, [new(x, y), new(x, y - size * .5f), new(x, y - size)], size * .022f, ink);
        using var cloth = Shape.Smooth([
            new(x, y - size * .95f), new(x + side * size * .1f, y - size * .97f), new(x + side * size * .2f, y - size * .93f),
                new(x + side * size * .18f, y - size * .7f),
            new(x + side * size * .22f, y - size * .46f), new(x + side * size * .1f, y - size * .5f), new(x, y - size * .46f), new(x, y - size * .7f)]);
        // By night much more ink is mixed into the red. The mood's strength thins the cloth too,
        // so in the pale mood it is as faint as the hills.
        Wash.Fill(canvas, cloth, Palette.Cinnabar.Mix(view.Mood.Ink, view.Mood.Dark ? .45f : .08f).Fade(view.Mood.Strength), 0, .5f);
        for (var i = 1; i < 4; i++)
            Brush.Line(canvas, [new(x + side * size * .05f * i, y - size * .92f), new(x + side * size * (.05f * i + .012f), y - size * .7f),
                new(x + side * size * .05f * i, y - size * .52f)], size * .01f, ink.Fade(.35f));
    }

    /// <summary>A wooden gate of honour with three roofs.</summary>
    public static void Gate(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 22);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        var red = Palette.Cinnabar.Mix(ink, view.Mood.Dark ? .6f : .3f);
        using var paint = new SKPaint { IsAntialias = true };
        // Two low posts outside and two high ones inside. Each tuple holds the distance from the
        // middle and the height, both as fractions of the size.
        foreach (var (at, top) in new[] { (-.52f, .56f), (-.22f, .8f), (.22f, .8f), (.52f, .56f) })
        {
            paint.Color = red;
            canvas.DrawRect(x + size * (at - .022f), y - size * top, size * .044f, size * top, paint);
            paint.Color = ink;
            canvas.DrawRect(x + size * (at - .04f), y - size * .07f, size * .08f, size * .07f, paint);
        }
        // The paint still has the ink colour from the last post's base, so both beams are dark. A
        // change to the order in the loop would change them too.
        canvas.DrawRect(x - size * .26f, y - size * .7f, size * .52f, size * .12f, paint);
        canvas.DrawRect(x - size * .54f, y - size * .5f, size * 1.08f, size * .05f, paint);
        paint.Color = Palette.Gold.Mix(ink, view.Mood.Dark ? .5f : .15f);
        // The gold board lies inside the upper beam and leaves .015 of dark wood above and below.
        canvas.DrawRect(x - size * .14f, y - size * .685f, size * .28f, size * .09f, paint);
        // The roofs sit slightly below the tops of the posts, .78 against .8 and .53 against .56,
        // and so cover them.
        Houses.Roof(canvas, x, y - size * .78f, size * .36f, size * .2f, size * .2f, ink, view.Mood.Low);
        Houses.Roof(canvas, x - size * .4f, y - size * .53f, size * .22f, size * .15f, size * .12f, ink, view.Mood.Low);
        Houses.Roof(canvas, x + size * .4f, y - size * .53f, size * .22f, size * .15f, size * .12f, ink, view.Mood.Low);
    }

    /// <summary>A white wall with tiles on top. Its line has: left end, foot, height, right end.</summary>
    public static void Wall(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        // Not read through View.Place, because the first and the fourth number are the two ends of
        // the wall instead of a middle.
        float left = view.X(stroke.Number(0, 0)), y = view.Y(stroke.Number(1, 70)), size = view.Y(stroke.Number(2, 10)), right = view.X(stroke.Number(3, 100));
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        using var face = new SKPath();
        face.AddRect(new(left, y - size, right, y));
        Wash.Fill(view.Canvas, face, view.Mood.Low.Mix(view.Mood.Dark ? view.Mood.Ink : SKColors.White, .35f), 0, .25f);
        // Three stains for each stretch as long as the wall is high: a wall ten times as long as
        // high gets 30. They stay near the foot, and if right is not beyond left there are none.
        for (var i = (int)((right - left) / size * 3); i > 0; i--)
            Wash.Cloud(view.Canvas, dice.Between(left, right), y - dice.Next() * size * .3f, size * .3f, size * .12f, view.Mood.Ink.Fade(.14f));
        // The rows of tiles reach from above the wall to just below its upper edge and hide it.
        // The ridge that follows covers their upper ends and sticks out at both sides.
        for (var at = left; at < right; at += size * .085f)
            Brush.Line(view.Canvas, [new(at, y - size * 1.14f), new(at - size * .02f, y - size * 1.05f), new(at - size * .03f, y - size * .94f)], size * .07f, ink);
        Brush.Line(view.Canvas, [new(left - size * .1f, y - size * 1.16f), new((left + right) / 2, y - size * 1.14f),
            new(right + size * .1f, y - size * 1.16f)], size * .07f, ink);
    }

    /// <summary>An altar of nine steps.</summary>
    public static void Steps(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        for (var i = 0; i < 9; i++)
        {
            // The half width shrinks from 2.1 sizes at the bottom to .74 at the ninth step.
            var half = size * (2.1f - i * .17f);
            // Each step is a ninth of the height. The extra pixel makes it overlap the one below,
            // so the background cannot show through a seam.
            using var step = Shape.Torn(dice, new SKRect(x - half, y - size * (i + 1) / 9, x + half, y - size * i / 9 + 1), size * .008f);
            Wash.Fill(canvas, step, view.Mood.Low.Mix(view.Mood.Ink, i % 2 == 0 ? .5f : .38f), 0, .8f);
        }
    }

    /// <summary>A fence of sharpened trunks. Its line has: left end, foot, height, right end.</summary>
    public static void Stakes(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        float left = view.X(stroke.Number(0, 0)), y = view.Y(stroke.Number(1, 70)), size = view.Y(stroke.Number(2, 12)), right = view.X(stroke.Number(3, 100));
        var wood = view.Mood.Ink.Mix(Palette.Wash, view.Mood.Dark ? .2f : .4f);
        // The rails come before the trunks and so run behind them.
        foreach (var rail in (float[])[.35f, .7f])
            Brush.Line(view.Canvas, [new(left, y - size * rail), new((left + right) / 2, y - size * (rail + .02f)), new(right, y - size * rail)], size * .05f, wood);
        // Trunks are .11 of the size wide and start at least .12 apart, so they are unevenly
        // spaced but never overlap at the foot.
        for (var at = left; at < right; at += size * dice.Between(.12f, .17f))
        {
            float top = y - size * dice.Between(.85f, 1.08f), lean = dice.Near(0, size * .03f), half = size * .055f;
            // The shoulders lie .11 of the size below the tip, which makes the point. The lean
            // moves only the upper three corners; the foot stays upright.
            using var stake = Shape.Outline([new(at - half, y), new(at + lean - half, top + half * 2), new(at + lean, top),
                new(at + lean + half, top + half * 2), new(at + half, y)]);
            Wash.Fill(view.Canvas, stake, wood.Mix(view.Mood.Low, dice.Between(0, .25f)), 0, .7f);
        }
    }

    /// <summary>The tower of the story, whose lamp can be seen from everywhere on the river.</summary>
    public static void Lighthouse(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 34);
        Houses.Tower(view, canvas, x, y, size, 4, size * .36f);
        // Both lights go over the tower at .84 of its height: first a wide, half clear glow, then
        // a small, nearly white core.
        Wash.Cloud(canvas, x, y - size * .84f, size * .85f, size * .85f, view.Mood.Light.Fade(.45f));
        Wash.Cloud(canvas, x, y - size * .84f, size * .2f, size * .2f, view.Mood.Light.Mix(SKColors.White, .5f));
    }
}
