/*
 * Paints lamps, floating lights and smoke in the colours of the view's mood. A light is built from
 * the back to the front: Glow lays soft light on the picture first, and then the solid parts go
 * over it, so they stand out against it. Lamp and Lanterns share Glow, while Lantern draws only
 * the hanging body for Lamp. Mood.Dark decides how strong the glow is and which colours paper and
 * smoke take.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Lamps and smoke.</summary>
internal static class Lights
{
    /// <summary>A lantern on a post. Its line has: across and down for the post's foot, and the height.</summary>
    public static void Lamp(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 16);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        // The lantern hangs beside the post, not on it. The glow, the arm, the roof and the
        // lantern are all placed from these two values, so they move together.
        float hang = x + size * .2f, top = y - size * .8f;
        Glow(view, canvas, hang, top + size * .14f, size * 1.5f);
        Brush.Line(canvas, [new(x, y), new(x + size * .008f, y - size * .5f), new(x, y - size)], size * .04f, ink, way => 1.1f - way * .3f);
        Brush.Line(canvas, [new(x - size * .07f, y - size * .84f), new(hang, top - size * .04f), new(hang + size * .12f, top - size * .04f)], size * .028f, ink);
        Brush.Line(canvas, [new(x + size * .01f, y - size * .7f), new(x + size * .1f, top - size * .03f)], size * .02f, ink);
        // A small roof over the lantern.
        Houses.Roof(canvas, hang, top - size * .05f, size * .2f, size * .1f, size * .05f, ink, view.Mood.Low);
        Lantern(view, canvas, hang, top + size * .12f, size * .1f, ink);
    }

    /// <summary>Small lights that float on the water. Their line has: across, down, size, how many, and the breadth of the group.</summary>
    public static void Lanterns(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 2);
        var wide = view.X(stroke.Number(4, 60));
        // Sorted by depth, so that nearer lights are painted over farther ones. The sort reads all
        // the random places before the first light is painted. A count of 0 paints nothing.
        var spots = Enumerable.Range(0, (int)stroke.Number(3, 20))
            .Select(_ => (Side: dice.Near(0, .5f), Down: dice.Next())).OrderBy(spot => spot.Down);
        foreach (var (side, down) in spots)
        {
            // Depth sets size, spread and height together. At down 0 a light has .35 of the size
            // and the group half its breadth; at .9 these are 1.25 and 1.4, and the light lies 8.1
            // sizes lower.
            var near = size * (.35f + down);
            float atX = x + side * wide * (.5f + down), atY = y + down * size * 9;
            Glow(view, canvas, atX, atY, near * 3.2f);
            // A tall, narrow cloud below the light is its reflection in the water.
            Wash.Cloud(canvas, atX, atY + near * 1.7f, near * .5f, near * 1.7f, view.Mood.Light.Fade(.5f));
            using var paper = new SKPaint { IsAntialias = true, Color = view.Mood.Light.Mix(SKColors.White, .45f) };
            canvas.DrawRoundRect(new(atX - near * .4f, atY - near * .55f, atX + near * .4f, atY + near * .3f), near * .14f, near * .14f, paper);
            Brush.Line(canvas, [new(atX - near * .62f, atY + near * .28f), new(atX, atY + near * .4f), new(atX + near * .62f, atY + near * .28f)],
                near * .2f, view.Mood.Ink);
        }
    }

    private static void Glow(View view, SKCanvas canvas, float x, float y, float reach)
    {
        // A wide, faint cloud and a small, bright one at about a third of its reach make the light
        // fall off from the middle.
        Wash.Cloud(canvas, x, y, reach, reach, view.Mood.Light.Fade(view.Mood.Dark ? .42f : .25f));
        Wash.Cloud(canvas, x, y, reach * .36f, reach * .36f, view.Mood.Light.Mix(SKColors.White, .35f).Fade(.75f));
    }

    private static void Lantern(View view, SKCanvas canvas, float x, float y, float size, SKColor ink)
    {
        // By day the red paper can be seen, at night the flame in it.
        using var paper = new SKPaint
        {
            IsAntialias = true,
            Color = view.Mood.Dark ? view.Mood.Light.Mix(SKColors.White,
            .35f) : Palette.Cinnabar.Mix(view.Mood.Light, .3f)
        };
        canvas.DrawOval(x, y, size * .78f, size, paper);
        // The ribs bulge with the paper: an outer rib is .24 of the size from the middle line at
        // its ends and .52 at half height. The one at 0 is straight.
        foreach (var rib in (float[])[-.4f, 0, .4f])
            Brush.Line(canvas, [new(x + rib * size * .6f, y - size * .9f), new(x + rib * size * 1.3f, y), new(x + rib * size * .6f, y + size * .9f)],
                size * .07f, Palette.Cinnabar.Fade(.75f));
        using var cap = new SKPaint { IsAntialias = true, Color = ink };
        // The two caps overlap the ends of the oval and the ends of the ribs, so they have to come
        // after both.
        canvas.DrawRect(x - size * .45f, y - size * 1.12f, size * .9f, size * .2f, cap);
        canvas.DrawRect(x - size * .45f, y + size * .92f, size * .9f, size * .18f, cap);
        Brush.Line(canvas, [new(x, y + size), new(x + size * .05f, y + size * 1.7f)], size * .12f, Palette.Cinnabar);
    }

    /// <summary>Smoke from a fireplace. Its line has: across, down, height.</summary>
    public static void Smoke(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var noise = new Noise(dice);
        for (var i = 0; i < 46; i++)
        {
            // Runs from 0 at the fire to 1 at the top. Puffs grow from .02 to .14 of the size and
            // fade from .23 to .03.
            var way = i / 45f;
            var wide = size * (.02f + .12f * way);
            // The sideways drift is multiplied by the height, so the smoke leaves the fire exactly
            // at x and sways more as it rises, leaning to the right.
            Wash.Cloud(canvas, x + (noise.Fractal(way * 2.2f, 4, 2) * .5f + way * .3f) * size * way, y - size * way, wide, wide * .9f,
                (view.Mood.Dark ? view.Mood.Low : SKColors.White.Mix(view.Mood.Ink, .12f)).Fade(.2f * (1 - way) + .03f));
        }
    }
}
