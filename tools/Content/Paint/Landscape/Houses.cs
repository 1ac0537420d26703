/*
 * Paints buildings into a landscape, from a single hut to a town wall across the picture. Each
 * public method takes a stroke whose numbers give place and measures; all but the dyke get a point
 * and a size from view.Place. Pavilion, Pagoda and Town share Tower, which sets a Roof on each
 * storey; Hut, Village and Town share Cottage. Lengths are mostly shares of the size, and y grows
 * downward, so minus means up. Nothing is kept between calls. Later drawing covers earlier, so the
 * order of the steps makes the depth.
 */
using Mofeng.Content.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Content.Paint.Landscape;

/// <summary>What people have built. Each stands on the middle of its ground line: across, down, height.</summary>
internal static class Houses
{
    public static void Pavilion(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 12);
        Tower(view, canvas, x, y, size, 2, size * .95f);
    }

    /// <summary>The fourth number is how many roofs it has.</summary>
    public static void Pagoda(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 24);
        Tower(view, canvas, x, y, size, (int)stroke.Number(3, 5), size * .42f);
    }

    internal static void Tower(View view, SKCanvas canvas, float x, float y, float size, int storeys, float wide)
    {
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        var wall = view.Mood.Low.Mix(view.Mood.Ink, view.Mood.Dark ? .45f : .12f);
        // The extra .35 leaves room for the finial: with two storeys its tip lies (.98 + 1.34) *
        // high above y, which is .987 of size.
        var high = size / (storeys + .35f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawRect(x - wide * .44f, y - high * .07f, wide * .88f, high * .07f, paint);
        for (var storey = 0; storey < storeys; storey++)
        {
            // Each storey is narrower than the one below: five storeys get 1, .89, .78, .67 and
            // .56 of wide.
            var narrow = wide * (1 - .55f * storey / storeys);
            // The next floor lies at 1.03 of high, the ridge of this storey's roof at 1.11, so the
            // upper wall covers the ridge and no gap shows.
            var floor = y - storey * high * .98f - high * .05f;
            var eaves = floor - high * .56f;
            paint.Color = view.Mood.Dark && storey == 0 ? view.Mood.Light.Fade(.85f) : wall;
            canvas.DrawRect(x - narrow * .3f, eaves, narrow * .6f, floor - eaves, paint);
            paint.Color = ink;
            // The outer posts at .33 stand clear of the wall, which ends at .3.
            foreach (var post in (float[])[-.33f, -.13f, .13f, .33f])
                canvas.DrawRect(x + narrow * post - narrow * .014f, eaves, narrow * .028f, floor - eaves, paint);
            canvas.DrawRect(x - narrow * .36f, floor - high * .15f, narrow * .72f, high * .028f, paint);
            canvas.DrawRect(x - narrow * .38f, floor - high * .03f, narrow * .76f, high * .05f, paint);
            // A lower roof has a flat ridge as wide as its wall, and the next storey stands on it.
            // The last roof runs almost to a point.
            Roof(canvas, x, eaves, narrow * .58f, high * .5f, narrow * (storey == storeys - 1 ? .02f : .3f), ink, wall);
        }
        // This is .03 of high below the last ridge, so the finial grows out of the roof.
        var top = y - (storeys - 1) * high * .98f - high * 1.08f;
        Brush.Line(canvas, [new(x, top + high * .1f), new(x, top - high * .1f), new(x, top - high * .26f)], wide * .035f, ink, way => way is > .25f and < .6f ? 1 : .45f);
    }

    /// <summary>A hipped roof with swung eaves; x and y are the middle of the eaves.</summary>
    internal static void Roof(SKCanvas canvas, float x, float y, float half, float high, float ridge, SKColor ink, SKColor light)
    {
        using var roof = new SKPath();
        // The tips rise .2 of high above y while the middle hangs .1 below it, which gives the
        // eaves their swing.
        roof.MoveTo(x - half, y - high * .2f);
        roof.QuadTo(x - half * .62f, y - high * .18f, x - ridge, y - high);
        roof.LineTo(x + ridge, y - high);
        roof.QuadTo(x + half * .62f, y - high * .18f, x + half, y - high * .2f);
        roof.QuadTo(x + half * .6f, y + high * .12f, x, y + high * .1f);
        roof.QuadTo(x - half * .6f, y + high * .12f, x - half, y - high * .2f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(roof, paint);
        // The clip keeps the rows of tiles inside the outline. It holds until Restore; without
        // that, everything painted later would be cut to this roof.
        canvas.Save();
        canvas.ClipPath(roof, SKClipOperation.Intersect, true);
        for (var i = -6; i <= 6; i++)
        {
            var foot = i / 6.5f;
            Brush.Line(canvas, [new(x + foot * (ridge + half * .05f), y - high * .9f), new(x + foot * half * .42f, y - high * .35f), new(x + foot * half * .92f, y)], half * .018f, light.Fade(.3f));
        }
        canvas.Restore();
    }

    public static void Hut(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 8);
        Cottage(view, canvas, dice, x, y, size);
    }

    /// <summary>Several huts with trees between them: across, down, height of a hut, how many.</summary>
    public static void Village(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 7);
        // A count of zero paints nothing; Enumerable.Range throws on a negative one.
        var count = (int)stroke.Number(3, 6);
        // Six huts stand from -3.75 to 3.75 sizes around x before the dice shift them. OrderBy
        // reads all places before it hands out the first, so their draws come before those for
        // trees and walls. A second pass over the query would draw new places.
        var places = Enumerable.Range(0, count)
            .Select(i => (X: x + (i - (count - 1) / 2f) * size * 1.5f + dice.Near(0, size * .5f), Y: y - dice.Next() * size * .9f, Size: size * dice.Between(.85f, 1.15f)))
            .OrderBy(place => place.Y);
        // Huts lower in the picture are nearer, so they come last and cover those behind.
        foreach (var place in places)
        {
            // The tree goes first, so that the hut stands before its trunk. Its stroke counts in
            // percent of the picture, so pixels are turned back: 400 of a width of 800 becomes 50.
            if (dice.Chance(.6f))
                Trees.Tree(view, new("tree", [(place.X + size * dice.Between(-1, 1)) / view.Width * 100, place.Y / view.Height * 100, size * dice.Between(1.3f, 1.9f) / view.Height * 100], []));
            Cottage(view, canvas, dice, place.X, place.Y, place.Size);
        }
    }

    /// <summary>
    /// One paint serves for wall, window, door, frame and roof, so its colour and style depend on
    /// the order of the steps. The half width is the one number taken from the dice; a further draw
    /// would shift what Village and Town draw afterwards.
    /// </summary>
    private static void Cottage(View view, SKCanvas canvas, Dice dice, float x, float y, float size)
    {
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var wall = view.Mood.Low.Mix(view.Mood.Dark ? view.Mood.Ink : SKColors.White, view.Mood.Dark ? .4f : .3f);
        var tiles = view.Mood.Weather == Weather.Snow ? SKColors.White.Mix(ink, .08f) : ink.Mix(view.Mood.Low, view.Mood.Dark ? .06f : .2f);
        var half = size * dice.Between(.72f, .95f);
        using var paint = new SKPaint { IsAntialias = true, Color = wall };
        var front = new SKRect(x - half * .86f, y - size * .52f, x + half * .86f, y);
        canvas.DrawRect(front, paint);
        paint.Color = view.Mood.Dark ? view.Mood.Light : ink.Mix(wall, .25f);
        canvas.DrawRect(x + half * .28f, y - size * .36f, half * .28f, size * .17f, paint);
        paint.Color = ink.Mix(wall, .1f);
        canvas.DrawRect(x - half * .38f, y - size * .38f, half * .34f, size * .38f, paint);
        paint.Color = ink;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = size * .018f;
        canvas.DrawRect(front, paint);
        canvas.DrawLine(x + half * .42f, y - size * .36f, x + half * .42f, y - size * .19f, paint);
        using var roof = new SKPath();
        // The eaves at .46 of size lie below the wall's upper edge at .52 and reach past it on
        // both sides, so the roof hides that edge.
        roof.MoveTo(x - half * 1.14f, y - size * .46f);
        roof.QuadTo(x - half * .86f, y - size * .66f, x - half * .8f, y - size);
        roof.QuadTo(x, y - size * .95f, x + half * .8f, y - size);
        roof.QuadTo(x + half * .86f, y - size * .66f, x + half * 1.14f, y - size * .46f);
        roof.QuadTo(x, y - size * .42f, x - half * 1.14f, y - size * .46f);
        paint.Style = SKPaintStyle.Fill;
        paint.Color = tiles;
        canvas.DrawPath(roof, paint);
        // The outermost lines run from .756 of half at the top to 1.064 at the eaves, within the
        // roof's .8 and 1.14, so they need no clip.
        for (var i = -7; i <= 7; i++)
            Brush.Line(canvas, [new(x + i * half * .108f, y - size * .95f), new(x + i * half * .125f, y - size * .7f), new(x + i * half * .152f, y - size * .47f)], size * .016f, ink.Fade(.5f));
        Brush.Line(canvas, [new(x - half * .88f, y - size * 1.04f), new(x, y - size * .96f), new(x + half * .88f, y - size * 1.04f)], size * .07f, ink);
    }

    /// <summary>An arched bridge: across, down, height, length in percent of the width.</summary>
    public static void Bridge(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 7);
        var half = view.X(stroke.Number(3, 14)) / 2;
        var ink = view.Mood.Ink;
        using var stone = new SKPath();
        stone.MoveTo(x - half, y);
        stone.QuadTo(x - half * .45f, y - size * .95f, x, y - size);
        stone.QuadTo(x + half * .45f, y - size * .95f, x + half, y);
        stone.LineTo(x + half * .46f, y);
        // The negative sweep leads from the right foot of the arch over its top to the left one; a
        // positive sweep would bulge downward. The arch is .74 of size high, which leaves .26 of
        // stone at the crown.
        stone.ArcTo(new(x - half * .46f, y - size * .74f, x + half * .46f, y + size * .74f), 0, -180, false);
        stone.Close();
        Wash.Fill(canvas, stone, view.Mood.Low.Mix(ink, .55f), 0, .7f);
        for (var i = -8; i <= 8; i++)
        {
            var way = i / 8f;
            // The deck is size high in the middle, .82 of it halfway and 0 at the ends. The rail
            // repeats this formula with 1.17 for the 1, so change both together.
            var deck = y - size * (1 - way * way * (.62f + .38f * way * way));
            Brush.Line(canvas, [new(x + way * half * .96f, deck), new(x + way * half * .96f, deck - size * .2f)], size * .035f, ink);
        }
        var rail = Enumerable.Range(-8, 17).Select(i => i / 8f).Select(way => new SKPoint(x + way * half * .96f, y - size * (1.17f - way * way * (.62f + .38f * way * way))));
        Brush.Line(canvas, [.. rail], size * .04f, ink);
    }

    /// <summary>A town wall with its gate tower across the whole picture: across (of the gate), down, height.</summary>
    public static void Town(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 14);
        var ink = view.Mood.Ink;
        var stone = view.Mood.Low.Mix(ink, .62f);
        var top = y - size * .42f;
        // One hut for each sixteenth of the width. The wall is painted after them and hides their
        // feet, which lie .1 of size below its top.
        for (var i = 0; i < 16; i++)
            Cottage(view, canvas, dice, view.Width * (i + dice.Next()) / 16, top + size * .1f, size * dice.Between(.26f, .42f));
        using var wall = new SKPath();
        wall.AddRect(new(0, top, view.Width, y));
        // Battlements of .075 with gaps of .055. They reach one pixel into the wall, so that no
        // seam shows.
        for (var at = 0f; at < view.Width; at += size * .13f)
            wall.AddRect(new(at, top - size * .055f, at + size * .075f, top + 1));
        Wash.Fill(canvas, wall, stone, 0, 0);
        using var joints = new SKPath();
        // Joints are .1 of size long and start at least .14 apart, so two in a row never touch.
        for (var row = 1; row < 7; row++)
            for (var at = dice.Next() * size * .2f; at < view.Width; at += size * dice.Between(.14f, .5f))
            {
                joints.MoveTo(at, top + row * size * .06f);
                joints.RLineTo(size * .1f, 0);
            }
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * .007f, Color = ink.Fade(.5f) };
        canvas.DrawPath(joints, line);
        using var arch = new SKPath();
        arch.MoveTo(x - size * .1f, y);
        arch.LineTo(x - size * .1f, y - size * .18f);
        // Half an oval from the left side over the top to the right. The gateway is .28 of size
        // high in a wall of .42, and covers the joints painted before it.
        arch.ArcTo(new(x - size * .1f, y - size * .28f, x + size * .1f, y - size * .08f), 180, 180, false);
        arch.LineTo(x + size * .1f, y);
        using var dark = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(arch, dark);
        Tower(view, canvas, x, top, size * .62f, 2, size * .85f);
    }

    /// <summary>An earthen dyke with stones at its foot: left end, crown, height, right end.</summary>
    public static void Dyke(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        float left = view.X(stroke.Number(0, 0)), top = view.Y(stroke.Number(1, 70)), high = view.Y(stroke.Number(2, 10)), right = view.X(stroke.Number(3, 100));
        var noise = new Noise(dice);
        var crown = new List<SKPoint> { new(left - high * 1.6f, top + high) };
        for (var x = left; x <= right; x += high * .25f)
            crown.Add(new(x, top + noise.Fractal(x / high / 3) * high * .12f));
        crown.Add(new(right + high * 1.6f, top + high));
        using var earth = Shape.Outline([.. crown]);
        var ink = view.Mood.Ink;
        Wash.Fill(view.Canvas, earth, view.Mood.Low.Mix(ink, .8f), 0, .6f);
        // Sixteen marks for each stretch as long as the dyke is high: ten heights give 160. If
        // right is less than left, the count is negative and none are drawn.
        for (var i = (int)((right - left) / high * 16); i > 0; i--)
        {
            float x = dice.Between(left, right), down = dice.Next();
            var y = top + high * (.06f + down * .86f);
            // Stones lie more than .53 of high below top (.06 + .55 * .86); above them grow blades
            // that thin to a fifth of their width.
            if (down > .55f)
            {
                using var rock = Shape.Blob(dice, x, y, high * .1f, high * .06f, .3f);
                using var paint = new SKPaint { IsAntialias = true, Color = view.Mood.Low.Mix(ink, dice.Between(.5f, .9f)) };
                view.Canvas.DrawPath(rock, paint);
            }
            else
                Brush.Line(view.Canvas, [new(x, y), new(x + high * .02f, y - high * .08f), new(x + high * dice.Between(-.05f, .08f), y - high * .15f)], high * .018f, ink.Fade(.8f), way => 1 - way * .8f);
        }
    }
}
