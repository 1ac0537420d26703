/*
 * Paints two things that lie in water, a tub with a bundle and a sinking sword, each from one line
 * of the scene. Both methods get their point on the water and their size in pixels from
 * View.Place, and nearly all other measures are shares of that size, so the form stays the same at
 * any scale. Parts are painted from back to front, and later ones cover earlier ones, so the order
 * of the calls matters.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Things that matter in the story.</summary>
internal static class Things
{
    /// <summary>A washtub with a bundle in it, on the water. Its line has: across, down, height.</summary>
    public static void Washtub(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 10);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        var wood = Palette.Wash.Mix(ink, view.Mood.Dark ? .45f : .1f);
        Wash.Cloud(canvas, x, y + size * .06f, size * 1.5f, size * .3f, ink.Fade(.55f));
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        // The dark inside of the tub. Its lowest point is .62 - .25 = .37 of the size above y,
        // under the middle of the rim at .41, so the front wall covers its lower edge.
        canvas.DrawOval(x, y - size * .62f, size * .92f, size * .25f, paint);
        using var cloth = Shape.Smooth([
            new(x - size * .68f, y - size * .6f), new(x - size * .5f, y - size * .86f), new(x - size * .1f, y - size * .96f),
                new(x + size * .3f, y - size * .88f), new(x + size * .66f, y - size * .66f), new(x, y - size * .42f)]);
        Wash.Fill(canvas, cloth, Palette.Cinnabar.Mix(ink, view.Mood.Dark ? .25f : 0), 0, .5f);
        paint.Color = new SKColor(0xEC, 0xC9, 0xA6).Mix(ink, view.Mood.Dark ? .2f : 0);
        canvas.DrawOval(x - size * .34f, y - size * .78f, size * .16f, size * .14f, paint);
        Brush.Line(canvas, [new(x - size * .4f, y - size * .77f), new(x - size * .36f, y - size * .75f), new(x - size * .32f, y - size * .77f)], size * .02f, ink);
        using var tub = new SKPath();
        tub.MoveTo(x - size * .95f, y - size * .62f);
        // A control point pulls a curve only halfway: the middle of the rim lies at (.62 + .2) / 2
        // = .41 of the size, where it meets the lowest point of the cloth at .42.
        tub.QuadTo(x, y - size * .2f, x + size * .95f, y - size * .62f);
        tub.LineTo(x + size * .78f, y);
        tub.QuadTo(x, y + size * .2f, x - size * .78f, y);
        tub.Close();
        Wash.Fill(canvas, tub, wood, 0, .6f);
        canvas.Save();
        // The hoops run a full size to each side, but the rim only .95, so the clip cuts them and
        // the staves to the wall. It must be lifted before the rings on the water are painted.
        canvas.ClipPath(tub, SKClipOperation.Intersect, true);
        // Eleven staves lean inwards with the wall: the outermost go from .9 of the size at the
        // top to .75 at the bottom.
        for (var i = -5; i <= 5; i++)
            Brush.Line(canvas, [new(x + i * size * .18f, y - size * .7f), new(x + i * size * .165f, y - size * .2f),
                new(x + i * size * .15f, y + size * .2f)], size * .02f, ink.Fade(.7f));
        foreach (var hoop in (float[])[-.38f, -.08f])
            Brush.Line(canvas, [new(x - size, y + size * (hoop - .13f)), new(x, y + size * (hoop + .2f)), new(x + size, y + size * (hoop - .13f))],
                size * .05f, ink);
        canvas.Restore();
        for (var i = 0; i < 6; i++)
        {
            // Each ring is wider and fainter than the last: from 1.1 to 2.8 sizes to each side,
            // with a Fade from .5 to .15.
            var wide = size * (1.1f + i * .34f);
            Brush.Line(canvas, [new(x - wide, y + size * (.08f + i * .05f)), new(x, y + size * (.24f + i * .1f)),
                new(x + wide, y + size * (.08f + i * .05f))], size * .03f,
                view.Mood.Low.Mix(SKColors.White, .4f).Fade(.5f - i * .07f), Brush.Leaf);
        }
    }

    /// <summary>A sword that sinks with its point first, and the rings around it on the water. Its line has: across, down, length.</summary>
    public static void Sword(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 20);
        canvas.Save();
        // Only the sword leans, around the point where it meets the water. Restore comes before
        // the rings, which have to stay level.
        canvas.RotateDegrees(14, x, y);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        using var blade = Shape.Smooth([new(x - size * .03f, y - size * .73f), new(x + size * .03f, y - size * .73f), new(x + size * .04f, y - size * .4f),
            new(x + size * .09f, y - size * .1f), new(x + size * .12f, y + size * .02f), new(x + size * .04f, y + size * .02f), new(x - size * .03f, y - size * .34f)]);
        using var steel = new SKPaint { IsAntialias = true, Color = SKColors.White.Mix(Palette.Indigo, .25f) };
        canvas.DrawPath(blade, steel);
        Brush.Line(canvas, [new(x + size * .008f, y - size * .7f), new(x + size * .014f, y - size * .36f), new(x + size * .07f, y)], size * .014f, Palette.Indigo.Mix(ink, .4f));
        Brush.Line(canvas, [new(x - size * .09f, y - size * .7f), new(x, y - size * .72f), new(x + size * .09f, y - size * .7f)], size * .04f,
            Palette.Gold.Mix(ink, .2f));
        Brush.Line(canvas, [new(x, y - size * .72f), new(x, y - size * .95f)], size * .04f, ink);
        Brush.Line(canvas, [new(x, y - size * .95f), new(x + size * .05f, y - size * .97f), new(x + size * .1f, y - size * .9f),
            new(x + size * .14f, y - size * .74f)], size * .03f, Palette.Cinnabar, way => .35f + way * .9f);
        canvas.Restore();
        for (var ring = 1; ring <= 5; ring++)
        {
            using var wave = new SKPath();
            // Ring 5 reaches a full size to each side, with a Fade of .85 - .7 = .15. A seventh
            // ring would bring the Fade below 0.
            wave.AddOval(new(x - size * .2f * ring, y - size * .045f * ring, x + size * .2f * ring, y + size * .045f * ring));
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = size * .014f,
                Color = view.Mood.Low.Mix(SKColors.White, .45f).Fade(.85f - ring * .14f)
            };
            canvas.DrawPath(wave, paint);
        }
    }
}
