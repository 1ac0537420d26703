/*
 * Paints candles on a stone, a mooring post, a coffin and a cairn in callbacks for spot.Stand,
 * with coordinates around zero and negative y pointing up. What is painted later lies in front,
 * and several methods rely on that to hide where parts join. Both mooring pictures use the same
 * Post and differ in their rope and in whether it comes before or after the post.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Places and things that remind people of the dead.</summary>
internal static class Keepsakes
{
    /// <summary>A flat stone with burning candles, on the river bank.</summary>
    public static void LampStone(Spot spot) => spot.Stand(62, canvas =>
    {
        Pen.Block(canvas, new(-52, -30, 52, -6), 12, Pen.Granite.Mix(Palette.Panel, .2f));
        foreach (var (x, y, high) in new[] { (-34f, -20f, 18f), (-12, -14, 10), (12, -20, 22), (34, -14, 12) })
        {
            // The glow comes first so that it lies behind its own candle. For the first one, 18
            // high on -20, the wax ends at -38, the glow is centred on -44 and the flame reaches
            // from -41 to -53.
            Wash.Cloud(canvas, x, y - high - 6, 20, 20, new SKColor(0xFF, 0xC8, 0x6A).Fade(.55f));
            Pen.Oval(canvas, x, y, 10, 4, new(0xE8, 0xD8, 0xB8), 1.2f);
            Pen.Rect(canvas, new(x - 4, y - high, x + 4, y), new(0xE2, 0xC8, 0xA4), 1.6f);
            using var flame = Shape.Smooth([new(x - 4, y - high - 3), new(x, y - high - 15), new(x + 4, y - high - 3)]);
            Pen.Fill(canvas, flame, new(0xF4, 0x9C, 0x3C), 1.2f);
        }
    });

    /// <summary>A mooring post with a loose end of rope.</summary>
    public static void Mooring(Spot spot) => spot.Stand(36, canvas =>
    {
        Post(canvas);
        Brush.Line(canvas, [new(14, -38), new(40, -14), new(34, 4), new(58, 8)], 5, Pen.Straw.Mix(Palette.Ink, .2f), _ => 1);
        for (var i = -1; i <= 1; i++)
            Pen.Line(canvas, new(58, 8), new(66, 8 + i * 5), 2, Pen.Straw);
    });

    /// <summary>The same post with a taut rope, which holds the boat behind it.</summary>
    public static void MooringInUse(Spot spot) => spot.Stand(36, canvas =>
    {
        // Painted before the post, which hides the rope's lower end at x 12 behind its edge at 13.
        Pen.Line(canvas, new(12, -44), new(62, -118), 5.4f, Pen.Straw);
        Post(canvas);
    });

    private static void Post(SKCanvas canvas)
    {
        Pen.Rect(canvas, new(-13, -72, 13, 2), Pen.Wood.Mix(Palette.Ink, .25f), 3);
        Pen.Oval(canvas, 0, -72, 13, 6, Pen.Straw.Mix(Pen.Wood, .4f), 2.6f);
        // The windings lie between -51 and -34. Both ropes start at that height, so they have to
        // be moved together with them.
        for (var i = 0; i < 3; i++)
            Pen.Line(canvas, new(-15, -48 + i * 7), new(15, -51 + i * 7), 5.4f, Pen.Straw);
    }

    public static void Coffin(Spot spot) => spot.Stand(78, canvas =>
    {
        foreach (var x in new[] { -46f, 40 })
            Pen.Rect(canvas, new(x - 6, -14, x + 6, 4), Pen.DarkWood, 2.4f);
        using var side = Shape.Outline([new(-70, -42), new(64, -38), new(60, -12), new(-66, -10)]);
        Pen.Fill(canvas, side, Pen.Wood.Mix(Palette.Ink, .25f), 3);
        // The lid comes after the side and juts out 4 to 6 beyond it, covering its upper edge.
        using var lid = Shape.Outline([new(-74, -44), new(-60, -66), new(56, -60), new(70, -38)]);
        Pen.Fill(canvas, lid, Pen.Wood.Mix(Palette.Paper, .12f), 3);
        Pen.Line(canvas, new(-58, -54), new(52, -49), 1.8f, Palette.Ink.Fade(.5f));
        Pen.Rect(canvas, new(-10, -36, 10, -18), Palette.Panel, 1.6f);
    });

    /// <summary>A heap of stones where the wind begins, with a rag that shows it.</summary>
    public static void Cairn(Spot spot) => spot.Stand(44, canvas =>
    {
        Pen.Line(canvas, new(2, -40), new(6, -118), 5, Pen.DarkWood);
        using var rag = Shape.Smooth([new(6, -116), new(34, -110), new(62, -120), new(84, -108), new(56, -100), new(30, -92), new(7, -92)]);
        Pen.Fill(canvas, rag, Palette.Cinnabar.Mix(Palette.Pale, .35f), 2.4f);
        // Ordered from the bottom up, so that higher stones rest on lower ones. The last stone,
        // centred on -48, also hides the foot of the pole at -40.
        foreach (var (x, y, size) in new[] { (-22f, -4f, 22f), (20, -4, 23), (0, 2, 18), (-9, -24, 18), (12, -26, 16), (2, -42, 13) })
        {
            using var stone = Shape.Blob(spot.Dice, x, y - 6, size, size * .7f, .15f);
            Pen.Fill(canvas, stone, Pen.Granite.Mix(Palette.Ink, spot.Dice.Between(0, .22f)), 2.6f);
        }
    });
}
