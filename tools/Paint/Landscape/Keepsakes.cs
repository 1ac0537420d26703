/*
 * Draws single objects as layers of filled shapes and brush lines. Each method takes the canvas, a
 * foot point and one size from View.Place and gives its measures as fractions of that size, so an
 * object grows or shrinks as a whole. Heights are subtracted from y, because y grows downwards.
 * Later layers cover earlier ones, so the order of the calls decides what lies in front. Nothing
 * is kept from one call to the next, and LandscapePainter reaches the methods through its table of
 * kinds.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>
/// Things that stand for a chapter of the story. The line of each has: across and down for the middle of its foot, and the height.
/// </summary>
internal static class Keepsakes
{
    /// <summary>A steaming bowl of medicine.</summary>
    public static void Bowl(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        Wash.Cloud(canvas, x, y, size * 1.1f, size * .13f, ink.Fade(.6f));
        using var belly = new SKPath();
        belly.MoveTo(x - size * .8f, y - size * .8f);
        belly.QuadTo(x - size * .62f, y - size * .1f, x - size * .26f, y - size * .1f);
        belly.LineTo(x - size * .3f, y);
        belly.LineTo(x + size * .3f, y);
        belly.LineTo(x + size * .26f, y - size * .1f);
        belly.QuadTo(x + size * .62f, y - size * .1f, x + size * .8f, y - size * .8f);
        belly.Close();
        Wash.Fill(canvas, belly, SKColors.White.Mix(Palette.Jade, .34f), 0, .8f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        // The dark oval is the rim. The smaller oval of medicine goes on top of it and leaves a
        // dark ring, so the two must stay in this order.
        canvas.DrawOval(x, y - size * .8f, size * .82f, size * .17f, paint);
        paint.Color = Palette.Wash.Mix(Palette.Cinnabar, .25f);
        canvas.DrawOval(x, y - size * .785f, size * .74f, size * .125f, paint);
        // The ends of a band move inwards as it sits lower: .58 gives a half width of about .70
        // and .5 gives .65, which keeps both inside the curve of the belly. The middle hangs .13
        // lower than the ends, so the band seems to run round the front.
        foreach (var band in (float[])[.58f, .5f])
            Brush.Line(canvas, [new(x - size * (.34f + band * .62f), y - size * band), new(x, y - size * (band - .13f)),
                new(x + size * (.34f + band * .62f), y - size * band)],
                size * .025f, Palette.Indigo.Fade(.8f));
        // Three threads of steam start just above the rim, .3 of the size apart. Only their upper
        // ends are random, so the steam reaches up to about twice the size above the foot.
        for (var i = -1; i <= 1; i++)
            Brush.Line(canvas, [new(x + i * size * .3f, y - size), new(x + size * (i * .3f + .12f), y - size * 1.3f),
                new(x + size * (i * .3f - .08f), y - size * 1.6f),
                new(x + size * (i * .3f + .06f), y - size * dice.Between(1.8f, 2.1f))], size * .07f, ink.Fade(.24f), Brush.Leaf);
    }

    /// <summary>An iron hook on a rope. Its place is its lowest point.</summary>
    public static void Hook(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 50);
        var iron = Palette.Ink;
        Brush.Line(canvas, [new(x + size * .02f, 0), new(x, y - size * .5f), new(x, y - size)], size * .05f, Palette.Wash.Mix(Palette.Ink, .2f), _ => 1);
        // Short slanting strokes make the twist of the rope. They start at 0, the upper edge of
        // the picture, and stop at the top of the hook; if that top lies above the edge, none are
        // drawn.
        for (var at = 0f; at < y - size; at += size * .07f)
            Brush.Line(canvas, [new(x - size * .026f, at), new(x + size * .036f, at + size * .05f)], size * .014f, iron.Fade(.7f));
        using (var eye = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * .055f, Color = iron })
            canvas.DrawCircle(x, y - size * .95f, size * .075f, eye);
        SKPoint[] bend = [new(x, y - size * .88f), new(x + size * .02f, y - size * .55f), new(x + size * .2f, y - size * .3f),
            new(x + size * .13f, y - size * .06f),
            new(x - size * .12f, y - size * .03f), new(x - size * .28f, y - size * .2f), new(x - size * .3f, y - size * .42f)];
        // The width starts at .55, swells to about 1.05 a little past the middle, and from way .8
        // on the second factor brings it down to 0, which makes the sharp point.
        Brush.Line(canvas, bend, size * .13f, iron, way => (.55f + .5f * MathF.Sin(way * 2.9f)) * MathF.Min(1, (1 - way) * 5));
        Brush.Line(canvas, [new(x + size * .2f, y - size * .34f), new(x + size * .14f, y - size * .1f), new(x - size * .08f, y - size * .06f)], size * .022f,
            Palette.Gold.Mix(SKColors.White, .3f).Fade(.8f), Brush.Leaf);
    }

    /// <summary>A writing brush across the picture, with the stroke that it has just painted.</summary>
    public static void Pen(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 60);
        // The painted stroke ends at (x, y), where the tip of the brush rests, and widens from
        // half to full on the way there. It is drawn before the canvas is turned, so it stays
        // level.
        Brush.Stroke(canvas, dice, [new(x - size * 1.5f, y + size * .02f), new(x - size * .8f, y - size * .09f), new(x - size * .3f, y + size * .04f),
            new(x, y)], size * .2f, Palette.Ink, .35f,
            way => .5f + .5f * way);
        canvas.Save();
        // The turn is about the tip, which therefore stays on the end of the stroke. All that
        // follows can be drawn as an upright brush and still comes out leaning to the right.
        canvas.RotateDegrees(28, x, y);
        // The hair begins at about .09 of its width at the tip and is full from way .65 on.
        Brush.Line(canvas, [new(x, y + size * .02f), new(x + size * .005f, y - size * .12f), new(x, y - size * .3f)], size * .13f, Palette.Ink,
            way => MathF.Min(1, MathF.Pow(way * 1.5f + .03f, .7f)));
        // The collar covers the end of the hair at .3, and the shaft starts at .34, inside the
        // collar, so no gap shows between the pieces.
        Brush.Line(canvas, [new(x, y - size * .28f), new(x, y - size * .35f)], size * .1f, Palette.Cinnabar, _ => 1);
        Brush.Line(canvas, [new(x, y - size * .34f), new(x, y - size * .7f), new(x, y - size * 1.15f)], size * .072f,
            Palette.Wash.Mix(Palette.Gold, .45f), _ => 1);
        Brush.Line(canvas, [new(x - size * .014f, y - size * .36f), new(x - size * .014f, y - size * 1.13f)], size * .012f, Palette.Panel.Fade(.7f), _ => 1);
        foreach (var joint in (float[])[.6f, .86f, 1.14f])
            Brush.Line(canvas, [new(x - size * .038f, y - size * joint), new(x + size * .038f, y - size * joint)], size * .014f, Palette.Ink.Fade(.8f), _ => 1);
        // Without this, later strokes on the same canvas would be turned as well.
        canvas.Restore();
    }

    /// <summary>A pair of new cloth shoes, for a child.</summary>
    public static void Shoes(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 18);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .6f);
        // The first shoe stands further right and .26 of the size higher, so it looks further
        // away. It has to be painted first, for the second one to overlap it.
        foreach (var (side, down) in new[] { (.34f, -.26f), (-.4f, 0f) })
        {
            // Turns fractions measured from the shoe's own foot into a point of the picture, so
            // one outline serves both shoes. For the first shoe, At(.5f, .29f) is x + .84 size and
            // y - .55 size.
            SKPoint At(float across, float up) => new(x + (side + across) * size, y + (down - up) * size);
            Wash.Cloud(canvas, x + side * size, y + down * size, size * 1.2f, size * .13f, ink.Fade(.5f));
            using var sole = Shape.Smooth([At(-.95f, .06f), At(-.3f, .1f), At(.5f, .1f), At(.95f, .12f), At(.9f, 0), At(0, -.03f), At(-.9f, -.02f)]);
            using var upper = Shape.Smooth([At(-.92f, .1f), At(-.9f, .62f), At(-.62f, .68f), At(-.3f, .46f), At(.1f, .5f), At(.5f, .46f),
                At(.88f, .3f), At(.92f, .1f), At(0, .08f)]);
            Wash.Fill(canvas, upper, Palette.Cinnabar, 0, .6f);
            using var mouth = Shape.Smooth([At(-.84f, .6f), At(-.6f, .67f), At(-.26f, .49f), At(.06f, .5f), At(-.2f, .38f), At(-.6f, .42f)]);
            Wash.Fill(canvas, mouth, ink, 0, 0);
            Wash.Fill(canvas, sole, Palette.Panel, 0, .8f);
            for (var petal = 0; petal < 5; petal++)
            {
                // Five dots stand on a ring of radius .085. Neighbours are then about .1 apart,
                // twice the radius of a dot, so the petals just touch.
                var turn = MathF.Tau * petal / 5;
                using var thread = new SKPaint { IsAntialias = true, Color = Palette.Gold };
                canvas.DrawCircle(At(.5f + MathF.Cos(turn) * .085f, .29f + MathF.Sin(turn) * .085f), size * .05f, thread);
            }
        }
    }
}
