/*
 * Paints towers with stacked roofs, and cottages alone or in a village. Pavilion and Pagoda only
 * choose the number of storeys and the breadth and leave the rest to Tower, which calls Roof once
 * for each storey. Hut and Village share Cottage, which draws its own simpler roof. Village also
 * lays a knoll under the huts and asks Trees for trees between them. Later shapes cover earlier
 * ones, so the order of drawing matters throughout.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Buildings. The line of each has: across and down for the middle of its foot, and the height.</summary>
internal static class Houses
{
    public static void Pavilion(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 12);
        Tower(view, canvas, x, y, size, 2, size * .95f);
    }

    /// <summary>A pagoda. The fourth number of its line is the number of its roofs.</summary>
    public static void Pagoda(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 24);
        Tower(view, canvas, x, y, size, (int)stroke.Number(3, 5), size * .42f);
    }

    internal static void Tower(View view, SKCanvas canvas, float x, float y, float size, int storeys, float wide)
    {
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        var wall = view.Mood.Low.Mix(view.Mood.Ink, view.Mood.Dark ? .45f : .12f);
        // The extra .35 leaves room for the spire. With two storeys and a size of 235 a storey is
        // 100 high and the spire ends at 232.
        var high = size / (storeys + .35f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawRect(x - wide * .44f, y - high * .07f, wide * .88f, high * .07f, paint);
        // Storeys go from the ground up, so that each one covers the ridge of the roof below. They
        // are set .98 apart, while a roof ends 1.06 above its own floor, which leaves no gap
        // between them.
        for (var storey = 0; storey < storeys; storey++)
        {
            // Upper storeys are narrower: of five, the last has .56 of the full breadth. The
            // product is taken before the division, so this is not a division of whole numbers.
            var narrow = wide * (1 - .55f * storey / storeys);
            var floor = y - storey * high * .98f - high * .05f;
            var eaves = floor - high * .56f;
            // In a dark mood the ground floor is filled with the light colour, as if lamps were
            // burning inside.
            paint.Color = view.Mood.Dark && storey == 0 ? view.Mood.Light.Fade(.85f) : wall;
            canvas.DrawRect(x - narrow * .3f, eaves, narrow * .6f, floor - eaves, paint);
            paint.Color = ink;
            foreach (var post in (float[])[-.33f, -.13f, .13f, .33f])
                canvas.DrawRect(x + narrow * post - narrow * .014f, eaves, narrow * .028f, floor - eaves, paint);
            canvas.DrawRect(x - narrow * .36f, floor - high * .15f, narrow * .72f, high * .028f, paint);
            canvas.DrawRect(x - narrow * .38f, floor - high * .03f, narrow * .76f, high * .05f, paint);
            // The last roof runs almost to a point. The others keep a flat ridge as broad as their
            // own walls, on which the next storey stands.
            Roof(canvas, x, eaves, narrow * .58f, high * .5f, narrow * (storey == storeys - 1 ? .02f : .3f), ink, wall);
        }
        // This lies just below the ridge of the last roof, and the spire starts lower still, so
        // that it grows out of the roof.
        var top = y - (storeys - 1) * high * .98f - high * 1.08f;
        Brush.Line(canvas, [new(x, top + high * .1f), new(x, top - high * .1f), new(x, top - high * .26f)], wide * .035f, ink,
            way => way is > .25f and < .6f ? 1 : .45f);
    }

    /// <summary>A roof with curved eaves. x and y are the middle of the eaves.</summary>
    internal static void Roof(SKCanvas canvas, float x, float y, float half, float high, float ridge, SKColor ink, SKColor light)
    {
        using var roof = new SKPath();
        // The outline goes from the left eave up to the ridge, along it, down to the right eave
        // and back underneath. The eaves end .2 of the height above y, which turns their tips up.
        roof.MoveTo(x - half, y - high * .2f);
        roof.QuadTo(x - half * .62f, y - high * .18f, x - ridge, y - high);
        roof.LineTo(x + ridge, y - high);
        roof.QuadTo(x + half * .62f, y - high * .18f, x + half, y - high * .2f);
        roof.QuadTo(x + half * .6f, y + high * .12f, x, y + high * .1f);
        roof.QuadTo(x - half * .6f, y + high * .12f, x - half, y - high * .2f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(roof, paint);
        // The clip keeps the rows of tiles inside the roof. Save and Restore belong together:
        // without them the clip would stay on the canvas and cut off whatever is painted next.
        canvas.Save();
        canvas.ClipPath(roof, SKClipOperation.Intersect, true);
        for (var i = -6; i <= 6; i++)
        {
            var foot = i / 6.5f;
            Brush.Line(canvas, [new(x + foot * (ridge + half * .05f), y - high * .9f), new(x + foot * half * .42f, y - high * .35f),
                new(x + foot * half * .92f, y)], half * .018f, light.Fade(.3f));
        }
        canvas.Restore();
    }

    public static void Hut(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 8);
        Cottage(view, canvas, dice, x, y, size);
    }

    /// <summary>Several huts with trees between them. The line has: across, down, height of a hut, and how many.</summary>
    public static void Village(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 7);
        var count = (int)stroke.Number(3, 6);
        // The places are worked out only when the loop below runs through them, all before the
        // first hut is painted. Going through them a second time would throw the dice again and
        // give other places. Three huts stand around -1.5, 0 and 1.5 sizes from the middle. A
        // count of 0 leaves a bare knoll, and a negative one makes Range throw.
        var places = Enumerable.Range(0, count)
            .Select(i => (X: x + (i - (count - 1) / 2f) * size * 1.5f + dice.Near(0, size * .5f), Y: y - dice.Next() * size * .9f,
                Size: size * dice.Between(.85f, 1.15f)))
            .OrderBy(place => place.Y);
        // Grows with the count so that the knoll reaches past the outer huts: six of them make it
        // 5.82 sizes to each side, while the outer ones stand around 3.75.
        var wide = size * (.9f + count * .82f);
        using var knoll = Shape.Smooth([
            new(x - wide, y + size * .1f), new(x - wide * .7f, y - size * .42f), new(x - wide * .2f, y - size * .8f), new(x + wide * .3f, y - size * .74f),
            new(x + wide * .75f, y - size * .4f), new(x + wide, y + size * .1f), new(x, y + size * .22f)]);
        Wash.Fill(canvas, knoll, view.Mood.Low.Mix(view.Mood.Ink, .3f), size * .12f, 0);
        foreach (var place in places)
        {
            // The tree's line takes percentages of the picture, so the pixels are turned back into
            // them. It is painted before its hut, which may cover part of it.
            if (dice.Chance(.6f))
                Trees.Tree(view, new("tree", [(place.X + size * dice.Between(-1, 1)) / view.Width * 100, place.Y / view.Height * 100,
                    size * dice.Between(1.3f, 1.9f) / view.Height * 100], []));
            Cottage(view, canvas, dice, place.X, place.Y, place.Size);
        }
    }

    internal static void Cottage(View view, SKCanvas canvas, Dice dice, float x, float y, float size)
    {
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var wall = view.Mood.Low.Mix(view.Mood.Dark ? view.Mood.Ink : SKColors.White, view.Mood.Dark ? .4f : .3f);
        var tiles = view.Mood.Weather == Weather.Snow ? SKColors.White.Mix(ink, .08f) : ink.Mix(view.Mood.Low, view.Mood.Dark ? .06f : .2f);
        // The breadth is thrown anew for each hut, and everything across is measured by it, so
        // door, window and roof keep their places.
        var half = size * dice.Between(.72f, .95f);
        using var paint = new SKPaint { IsAntialias = true, Color = wall };
        var front = new SKRect(x - half * .86f, y - size * .52f, x + half * .86f, y);
        canvas.DrawRect(front, paint);
        paint.Color = view.Mood.Dark ? view.Mood.Light : ink.Mix(wall, .25f);
        canvas.DrawRect(x + half * .28f, y - size * .36f, half * .28f, size * .17f, paint);
        paint.Color = ink.Mix(wall, .1f);
        canvas.DrawRect(x - half * .38f, y - size * .38f, half * .34f, size * .38f, paint);
        paint.Color = ink;
        // From here the brush draws outlines, for the front and the bar in the middle of the
        // window. It must be set back to Fill before the roof, or only the roof's edge would be
        // drawn.
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = size * .018f;
        canvas.DrawRect(front, paint);
        canvas.DrawLine(x + half * .42f, y - size * .36f, x + half * .42f, y - size * .19f, paint);
        using var roof = new SKPath();
        roof.MoveTo(x - half * 1.14f, y - size * .46f);
        roof.QuadTo(x - half * .86f, y - size * .66f, x - half * .8f, y - size);
        roof.QuadTo(x, y - size * .95f, x + half * .8f, y - size);
        roof.QuadTo(x + half * .86f, y - size * .66f, x + half * 1.14f, y - size * .46f);
        roof.QuadTo(x, y - size * .42f, x - half * 1.14f, y - size * .46f);
        paint.Style = SKPaintStyle.Fill;
        paint.Color = tiles;
        canvas.DrawPath(roof, paint);
        // The rows of tiles spread from .756 of the half breadth near the ridge to 1.064 at the
        // eaves. That stays within the roof's own .8 and 1.14, so no clip is needed.
        for (var i = -7; i <= 7; i++)
            Brush.Line(canvas, [new(x + i * half * .108f, y - size * .95f), new(x + i * half * .125f, y - size * .7f),
                new(x + i * half * .152f, y - size * .47f)], size * .016f, ink.Fade(.5f));
        // The ridge comes last to cover the upper ends of the tile rows. Its ends lie higher than
        // its middle, which gives the roof its sagging line.
        Brush.Line(canvas, [new(x - half * .88f, y - size * 1.04f), new(x, y - size * .96f), new(x + half * .88f, y - size * 1.04f)], size * .07f, ink);
    }
}
