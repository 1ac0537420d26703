/*
 * Paints open ground and groups of stones. Ground lays the colours with Bed and then sets grass on
 * them, while Bed can also be called alone with a noise of the caller's. Bed writes pixel by pixel
 * into the rows of the view; the grass and the stones are drawn on its canvas. Rock puts down a
 * shadow and four calls of Stone, which share one set of dice, so the order of the throws shapes
 * the result.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Ground and rocks.</summary>
internal static class Soil
{
    /// <summary>Open ground down to the lower edge of the picture. Its line has the height of its far end and how dark it is.</summary>
    public static void Ground(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        var noise = new Noise(dice);
        // The colours must come before the grass, because Bed would paint over it. Both read the
        // same first number with the default 72, and the two defaults have to agree or the grass
        // leaves its ground.
        Bed(view, stroke, noise);
        var top = view.Y(stroke.Number(0, 72));
        var unit = view.Height / 1080f;
        // These are 900 attempts, not 900 tufts. The noise has to reach .34 in the middle of the
        // picture, but only .04 at its sides.
        for (var i = 0; i < 900; i++)
        {
            var near = dice.Next();
            // Squaring near crowds the tufts towards the far end: .5 lands only 27 % of the way
            // down, with a base size of 17 at a height of 1080. The same value sets place and
            // size, so nearer grass is larger.
            float y = top + (.03f + near * near * .97f) * (view.Height - top), x = dice.Next() * view.Width, size = (5 + 24 * near) * unit * dice.Between(.5f, 1.2f);
            // Grass grows in groups, and leaves the middle free, where figures stand.
            if (noise.Fractal(x / (150 * unit), y / (60 * unit) + 90, 2) < .34f - .3f * MathF.Abs(x / view.Width * 2 - 1))
                continue;
            for (var blade = dice.Below(4) + 2; blade > 0; blade--)
            {
                float foot = x + dice.Near(0, size * .4f), bow = dice.Between(-.5f, .6f) * size;
                // The middle point has half the height but only .3 of the bow, so a blade bends
                // more towards its tip.
                Brush.Line(view.Canvas, [new(foot, y), new(foot + bow * .3f, y - size * .5f), new(foot + bow, y - size * dice.Between(.5f, 1))],
                    size * .07f, view.Mood.Ink.Fade(.42f), way => 1 - way * .85f);
            }
        }
    }

    /// <summary>Only the colours of the ground, for floors that are drawn over it.</summary>
    public static void Bed(View view, Stroke stroke, Noise noise)
    {
        var top = view.Y(stroke.Number(0, 72));
        var dark = stroke.Number(1, 26) / 100;
        var unit = view.Height / 1080f;
        var ink = view.Mood.Ink.Mix(Palette.Wash, .45f);
        // The uneven far border depends on the column alone, so it is worked out once and not for
        // each row.
        var border = new float[view.Width];
        for (var x = 0; x < border.Length; x++)
            border[x] = noise.Fractal(x / (190 * unit), 2, 4) * 24 * unit;
        // Starts above the nominal line because the border can push the ground upwards. With a
        // high line this start may be negative, and such rows are skipped before view.Row is asked
        // for them.
        for (var y = (int)(top - 22 * unit); y < view.Height; y++)
        {
            if (y < 0)
                continue;
            var row = view.Row(y);
            var near = (y - top) / (view.Height - top);
            for (var x = 0; x < view.Width; x++)
            {
                // The ground fades in over 34 units: 17 units below the shifted border it covers
                // half.
                var edge = Math.Clamp((y - top + border[x]) / (34 * unit), 0, 1);
                if (edge <= 0)
                    continue;
                // The pattern lies flat on the ground and is seen at a slant, so it gets smaller towards the distance.
                var away = 1.15f / (near + .16f);
                // At the far end, near is 0 and away about 7.2; at the lower edge it is about 1.
                // One step of the pattern across is therefore some 46 pixels wide in the distance
                // and 333 in front, at a height of 1080.
                float u = (x - view.Width / 2f) / (330 * unit) * away, v = away * 3.4f;
                var patch = noise.Fractal(u, v, 4);
                // The fine grain is gone at the far line and has full strength from near = .45 on.
                var grit = noise.At(u * 31, v * 24) * .1f * Math.Min(1, near * 2.2f);
                var tone = Math.Clamp(dark * (.7f + patch * 1.15f + near * .45f) + grit * dark * 2, 0, 1);
                View.Lay(row, x, Mix(view.Mood.Low.Red, ink.Red, tone), Mix(view.Mood.Low.Green, ink.Green, tone), Mix(view.Mood.Low.Blue, ink.Blue, tone), edge);
            }
        }
    }

    /// <summary>
    /// Bytes are widened to int before the subtraction, so a darker target gives a negative
    /// difference and does not wrap round.
    /// </summary>
    private static float Mix(byte from, byte to, float share) => from + (to - from) * share;

    /// <summary>Rocks at the edge of the water. Their line has: across, down, height.</summary>
    public static void Rock(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 8);
        var ink = view.Mood.Ink;
        Wash.Cloud(canvas, x, y, size * 1.9f, size * .16f, ink.Fade(.5f));
        // Side is an offset in sizes, share the part of the full height. Later stones stand in
        // front, so the large one comes first and the smallest last.
        foreach (var (side, share) in new[] { (-.1f, 1f), (.85f, .6f), (-.95f, .5f), (.35f, .36f) })
            Stone(view, dice, x + side * size, y, size * share * dice.Between(.8f, 1), size * share);
    }

    /// <summary>A stone of flat sides: the upper ones are light, the others dark.</summary>
    private static void Stone(View view, Dice dice, float x, float y, float wide, float high)
    {
        var (canvas, ink) = (view.Canvas, view.Mood.Ink);
        // Turns stone units into pixels: across runs from about -1 to 1, up from 0 at the foot to
        // 1 at the top. Each call throws the dice again, so corners are kept in variables and
        // reused; a second call would give another spot and the sides would no longer meet.
        SKPoint At(float across, float up) => new(x + wide * (across + dice.Between(-.06f, .06f)), y - high * (up + dice.Between(-.05f, .05f)));
        SKPoint left = At(-.95f, 0), shoulder = At(-.72f, .55f), top = At(-.22f, 1), flat = At(.3f, .95f), slope = At(.7f, .52f), right = At(1.02f, 0);
        SKPoint edge = At(.08f, .58f), low = At(-.12f, .02f);
        using var whole = Shape.Torn(dice, [left, shoulder, top, flat, slope, right], high * .05f);
        using var body = new SKPaint { IsAntialias = true, Color = view.Mood.Low.Mix(ink, .34f) };
        canvas.DrawPath(whole, body);
        canvas.Save();
        // The clip holds the dark side, the cracks and the damp inside the stone. It is lifted
        // before the outlines, or half their width would be cut off.
        canvas.ClipPath(whole, SKClipOperation.Intersect, true);
        using var shaded = Shape.Torn(dice, [flat, slope, right, low, edge], high * .04f);
        Wash.Fill(canvas, shaded, ink.Fade(.62f), 0, .3f);
        for (var i = 0; i < 14; i++)
        {
            var start = At(dice.Between(-.8f, .5f), dice.Between(.2f, .9f));
            Brush.Line(canvas, [start, new(start.X - wide * .05f, start.Y + high * .16f), new(start.X + wide * .03f, start.Y + high * .34f)],
                high * .022f, ink.Fade(dice.Between(.25f, .6f)), Brush.Leaf);
        }
        // The lowest 40 % darkens towards the foot. DrawPaint fills the whole clip, and Clamp
        // leaves everything higher up untouched.
        using var damp = SKShader.CreateLinearGradient(new(0, y - high * .4f), new(0, y), [ink.WithAlpha(0), ink.Fade(.5f)], SKShaderTileMode.Clamp);
        using var shade = new SKPaint { Shader = damp };
        canvas.DrawPaint(shade);
        canvas.Restore();
        Brush.Line(canvas, [left, shoulder, top], high * .03f, ink.Fade(.7f), way => .4f + .6f * way);
        Brush.Line(canvas, [top, flat, slope, right], high * .03f, ink.Fade(.8f), way => 1 - way * .5f);
        Brush.Line(canvas, [flat, edge, low], high * .022f, ink.Fade(.6f), way => 1 - way * .7f);
    }
}
