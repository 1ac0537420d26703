/*
 * Paints river boats and lone figures as dark shapes in the colours of the view's mood. Boat and
 * EmptyBoat share Row, Man and Child share Alone, and both Row and Alone have the figure painted
 * by Person. Place gives the point and the size, and every length is a share of that size. Figures
 * and boats are drawn facing right, and the canvas is mirrored for those that look left.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Boats and people, seen from far away. If the fourth number of the line is -1, they look to the left.</summary>
internal static class Boats
{
    /// <summary>A river boat with a roof of mats, and a ferryman with his pole. The height in the line is that of the ferryman.</summary>
    public static void Boat(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 8);
        Row(view, canvas, dice, x, y, size, stroke.Number(3, 1), true);
    }

    public static void EmptyBoat(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 8);
        Row(view, canvas, dice, x, y, size, stroke.Number(3, 1), false);
    }

    private static void Row(View view, SKCanvas canvas, Dice dice, float x, float y, float size, float facing, bool manned)
    {
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        Wash.Cloud(canvas, x, y + size * .12f, size * 1.7f, size * .2f, ink.Fade(.5f));
        canvas.Save();
        canvas.Translate(x, y);
        // From here to the last Restore, x and y count from the boat's own place and the bow is at
        // positive x. A facing of 0 counts as right.
        canvas.Scale(facing < 0 ? -1 : 1, 1);
        using var hull = new SKPath();
        hull.MoveTo(-size * 1.35f, -size * .26f);
        hull.QuadTo(-size * .6f, -size * .02f, 0, -size * .04f);
        hull.QuadTo(size * .8f, -size * .04f, size * 1.45f, -size * .36f);
        hull.QuadTo(size * 1.05f, size * .14f, size * .5f, size * .15f);
        hull.LineTo(-size * .7f, size * .15f);
        hull.QuadTo(-size * 1.1f, size * .1f, -size * 1.35f, -size * .26f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(hull, paint);
        using var mat = new SKPath();
        mat.MoveTo(-size * .72f, -size * .02f);
        mat.QuadTo(-size * .7f, -size * .56f, -size * .1f, -size * .57f);
        mat.QuadTo(size * .42f, -size * .54f, size * .44f, -size * .02f);
        mat.Close();
        paint.Color = ink.Mix(view.Mood.Low, .36f);
        canvas.DrawPath(mat, paint);
        canvas.Save();
        // The crossing lines of the weave start and end outside the roof, so the clip gives them
        // its outline. It must be undone before the ferryman is painted, or he would be cut off as
        // well.
        canvas.ClipPath(mat, SKClipOperation.Intersect, true);
        for (var i = -6; i < 9; i++)
        {
            Brush.Line(canvas, [new(i * size * .1f - size * .2f, 0), new(i * size * .1f + size * .1f, -size * .6f)], size * .012f, ink.Fade(.6f));
            Brush.Line(canvas, [new(i * size * .1f + size * .2f, 0), new(i * size * .1f - size * .1f, -size * .6f)], size * .012f, ink.Fade(.6f));
        }
        canvas.Restore();
        if (manned)
        {
            Person(view, canvas, size * .95f, -size * .06f, size, view.Mood.Ink, true);
            // The pole runs from above his head to .42 below the water line, past the hull, whose
            // lowest points are at .15.
            Brush.Line(canvas, [new(size * .72f, -size * 1.3f), new(size * 1.15f, -size * .5f), new(size * 1.6f, size * .42f)], size * .03f, ink);
        }
        canvas.Restore();
        // The ripples are painted after the mirror is undone, in the coordinates of the picture.
        // They lie from .2 to .62 below the boat's point, under the hull but across the foot of
        // the pole, and dark and light ones alternate.
        for (var i = 0; i < 7; i++)
        {
            float down = size * (.2f + .07f * i), wide = size * dice.Between(.4f, 1.5f), at = x + dice.Near(0, size);
            Brush.Line(canvas, [new(at - wide, y + down), new(at, y + down - size * .02f), new(at + wide, y + down)], size * .025f,
                i % 2 == 0 ? ink.Fade(.35f) : view.Mood.Low.Mix(SKColors.White, .3f).Fade(.5f), Brush.Leaf);
        }
    }

    public static void Man(View view, Stroke stroke) => Alone(view, stroke, view.Mood.Ink, true);

    /// <summary>
    /// The jade robe takes more of the mood's ink in a dark picture, .7 instead of .25, so that it
    /// does not shine out of it.
    /// </summary>
    public static void Child(View view, Stroke stroke) => Alone(view, stroke, Palette.Jade.Mix(view.Mood.Ink, view.Mood.Dark ? .7f : .25f), false);

    private static void Alone(View view, Stroke stroke, SKColor robe, bool hat)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 8);
        canvas.Save();
        // Moving before mirroring keeps the figure on its point. The other way round, x would be
        // mirrored too, and the figure would land on the far side of the picture.
        canvas.Translate(x, y);
        canvas.Scale(stroke.Number(3, 1) < 0 ? -1 : 1, 1);
        Person(view, canvas, 0, 0, size, robe, hat);
        canvas.Restore();
    }

    /// <summary>
    /// The point is between the feet, and the figure grows upwards to 1.03 of the size, at the tip
    /// of the hat or the top of the hair knots. The hat also decides the head: with it a small dark
    /// one, without it a larger one in skin colour.
    /// </summary>
    private static void Person(View view, SKCanvas canvas, float x, float y, float size, SKColor cloth, bool hat)
    {
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        using var gown = Shape.Smooth([
            new(x - size * .1f, y - size * .74f), new(x, y - size * .79f), new(x + size * .09f, y - size * .74f), new(x + size * .09f, y - size * .5f),
            new(x + size * .13f, y - size * .22f), new(x + size * .19f, y), new(x + size * .02f, y - size * .03f), new(x - size * .2f, y),
                new(x - size * .13f, y - size * .26f), new(x - size * .1f, y - size * .5f)]);
        using var paint = new SKPaint { IsAntialias = true, Color = cloth };
        canvas.DrawPath(gown, paint);
        var light = view.Mood.Low.Mix(ink, view.Mood.Dark ? .35f : .1f);
        Brush.Line(canvas, [new(x - size * .1f, y - size * .49f), new(x, y - size * .47f), new(x + size * .1f, y - size * .49f)], size * .03f, light);
        Brush.Line(canvas, [new(x + size * .06f, y - size * .48f), new(x + size * .08f, y - size * .36f), new(x + size * .07f, y - size * .26f)],
            size * .02f, light, way => 1 - way * .5f);
        // The sleeve widens from .7 to the full width towards the hand. It follows the sash, so
        // the arm lies in front.
        Brush.Line(canvas, [new(x + size * .02f, y - size * .71f), new(x + size * .13f, y - size * .57f), new(x + size * .25f, y - size * .6f)],
            size * .09f, cloth, way => .7f + way * .3f);
        var face = hat ? ink : new SKColor(0xD8, 0xB8, 0x94).Mix(ink, view.Mood.Dark ? .25f : 0);
        paint.Color = face;
        canvas.DrawCircle(x + size * .01f, y - size * .85f, size * (hat ? .075f : .12f), paint);
        paint.Color = ink;
        if (hat)
        {
            using var straw = Shape.Outline([new(x - size * .27f, y - size * .84f), new(x + size * .01f, y - size * 1.03f),
                new(x + size * .29f, y - size * .84f), new(x, y - size * .88f)]);
            canvas.DrawPath(straw, paint);
        }
        else
        {
            // Children have their hair in two knots.
            using var hair = new SKPath();
            // Angles run clockwise from the right, so the arc goes from the lower left over the
            // top and ends 5 degrees below the right side. Filling joins its ends with a straight
            // line, which leaves the lower face free.
            hair.AddArc(new(x - size * .13f, y - size * .99f, x + size * .14f, y - size * .72f), 150, 215);
            canvas.DrawPath(hair, paint);
            canvas.DrawCircle(x - size * .1f, y - size * .97f, size * .05f, paint);
            canvas.DrawCircle(x + size * .1f, y - size * .98f, size * .05f, paint);
        }
    }
}
