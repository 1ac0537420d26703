/*
 * Paints the large works that shape a scene: an arched bridge, a town wall with its gate, and a
 * dyke of earth. Each method builds one big outline, fills it, and then sets details on or in
 * front of it. Positions come from the line of the scene through View, and details are shares of
 * the height, so they grow with it. The wall and the dyke also use the height as the step of their
 * loops, so it must be above 0.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Large buildings: bridges, walls and dykes.</summary>
internal static class Works
{
    /// <summary>An arched bridge. Its line has: across, down, height, and the length in percent of the width.</summary>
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
        // The arc runs from the right foot of the opening over its top to the left foot. It starts
        // where the line before it ends, so no extra edge appears. The top is .74 of the height
        // up, which leaves .26 of stone above it.
        stone.ArcTo(new(x - half * .46f, y - size * .74f, x + half * .46f, y + size * .74f), 0, -180, false);
        stone.Close();
        Wash.Fill(canvas, stone, view.Mood.Low.Mix(ink, .55f), 0, .7f);
        for (var i = -8; i <= 8; i++)
        {
            var way = i / 8f;
            // Follows the upper edge of the stone with a formula: the full height in the middle,
            // about .82 of it at way .5, and 0 at both ends. The curves above and this formula
            // must change together.
            var deck = y - size * (1 - way * way * (.62f + .38f * way * way));
            Brush.Line(canvas, [new(x + way * half * .96f, deck), new(x + way * half * .96f, deck - size * .2f)], size * .035f, ink);
        }
        // The same curve as for the posts, raised by .17 of the height. The posts are .2 high and
        // so stand out a little above the rail.
        var rail = Enumerable.Range(-8, 17).Select(i => i / 8f).Select(way => new SKPoint(x + way * half * .96f,
            y - size * (1.17f - way * way * (.62f + .38f * way * way))));
        Brush.Line(canvas, [.. rail], size * .04f, ink);
    }

    /// <summary>A town wall through the whole picture, with a gate tower. Its line has: across for the gate, down, height.</summary>
    public static void Town(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 14);
        var ink = view.Mood.Ink;
        var stone = view.Mood.Low.Mix(ink, .62f);
        var top = y - size * .42f;
        // One cottage falls somewhere into each sixteenth of the width, so they are uneven but
        // leave no long gap. Their feet lie .1 of the height below the top of the wall, which is
        // painted later and hides them.
        for (var i = 0; i < 16; i++)
            Houses.Cottage(view, canvas, dice, view.Width * (i + dice.Next()) / 16, top + size * .1f, size * dice.Between(.26f, .42f));
        using var wall = new SKPath();
        wall.AddRect(new(0, top, view.Width, y));
        // Battlements .075 of the height wide, with gaps of .055. They reach one pixel into the
        // wall so that no seam shows.
        for (var at = 0f; at < view.Width; at += size * .13f)
            wall.AddRect(new(at, top - size * .055f, at + size * .075f, top + 1));
        Wash.Fill(canvas, wall, stone, 0, 0);
        using var joints = new SKPath();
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
        // The half circle has its centre .18 of the height up, level with the end of the line
        // before it, and goes from left to right over the top.
        arch.ArcTo(new(x - size * .1f, y - size * .28f, x + size * .1f, y - size * .08f), 180, 180, false);
        arch.LineTo(x + size * .1f, y);
        using var dark = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(arch, dark);
        Houses.Tower(view, canvas, x, top, size * .62f, 2, size * .85f);
    }

    /// <summary>A dyke of earth with stones at its foot. Its line has: left end, upper edge, height, right end.</summary>
    public static void Dyke(View view, Stroke stroke)
    {
        // Place is not used, as the first and last numbers here are the two ends and not a middle.
        var dice = view.Dice(stroke);
        float left = view.X(stroke.Number(0, 0)), top = view.Y(stroke.Number(1, 70)), high = view.Y(stroke.Number(2, 10)), right = view.X(stroke.Number(3, 100));
        var noise = new Noise(dice);
        // The outline begins and ends at the foot, 1.6 heights outside the upper edge, which gives
        // both ends a slope.
        var crown = new List<SKPoint> { new(left - high * 1.6f, top + high) };
        for (var x = left; x <= right; x += high * .25f)
            crown.Add(new(x, top + noise.Fractal(x / high / 3) * high * .12f));
        crown.Add(new(right + high * 1.6f, top + high));
        using var earth = Shape.Outline([.. crown]);
        var ink = view.Mood.Ink;
        Wash.Fill(view.Canvas, earth, view.Mood.Low.Mix(ink, .8f), 0, .6f);
        // Sixteen details for each height of length: a dyke of 1920 pixels that is 108 high gets
        // 284.
        for (var i = (int)((right - left) / high * 16); i > 0; i--)
        {
            float x = dice.Between(left, right), down = dice.Next();
            var y = top + high * (.06f + down * .86f);
            // Stones lie in the lower part and grass grows in the upper: the border is .06 + .55 *
            // .86 = .53 of the height below the edge.
            if (down > .55f)
            {
                using var rock = Shape.Blob(dice, x, y, high * .1f, high * .06f, .3f);
                using var paint = new SKPaint { IsAntialias = true, Color = view.Mood.Low.Mix(ink, dice.Between(.5f, .9f)) };
                view.Canvas.DrawPath(rock, paint);
            }
            else
                Brush.Line(view.Canvas, [new(x, y), new(x + high * .02f, y - high * .08f),
                    new(x + high * dice.Between(-.05f, .08f), y - high * .15f)], high * .018f, ink.Fade(.8f), way => 1 - way * .8f);
        }
    }
}
