/*
 * Draws single buildings and props from simple shapes at fixed coordinates around a foot near the
 * origin, with negative y going up. Each public method leads to Spot.Stand with a number and a
 * callback, and the callback does the painting. Statements run from back to front, so their order
 * decides what covers what: posts come before the roof that hides their tops, and signs come after
 * it. Roofs and mud draw chance from spot.Dice, so a call added before them can change their
 * shapes.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Places where the hero can do something: fish, brew medicine, help people.</summary>
internal static class Workplaces
{
    /// <summary>A stone to sit on with a fishing rod and a basket.</summary>
    public static void FishingSeat(Spot spot) => Seat(spot, hasRod: true);

    /// <summary>The same stone after the river has taken the rod.</summary>
    public static void SeatWithoutRod(Spot spot) => Seat(spot, hasRod: false);

    private static void Seat(Spot spot, bool hasRod) => spot.Stand(62, canvas =>
    {
        using var stone = Shape.Smooth([new(-44, 4), new(-40, -20), new(-10, -28), new(26, -24), new(38, 4)]);
        Pen.Fill(canvas, stone, Pen.Granite.Mix(Palette.Panel, .3f), 3);
        Brush.Line(canvas, [new(-28, -18), new(-4, -22), new(20, -18)], 4, SKColors.White.Fade(.6f), Brush.Leaf);
        if (hasRod)
        {
            // The rod ends at (-46, -124), where the fishing line begins, and that line ends at
            // (-58, -14), inside the float. Move these points together. The width factor falls to
            // .3 as way reaches 1, which thins the rod towards its tip.
            Brush.Line(canvas, [new(30, 0), new(4, -70), new(-46, -124)], 5, Pen.Straw.Mix(Palette.Ink, .25f), way => 1 - way * .7f);
            Brush.Line(canvas, [new(-46, -124), new(-60, -70), new(-58, -14)], 1.4f, Palette.Ink.Fade(.7f));
            Pen.Oval(canvas, -58, -12, 3.6f, 5, Palette.Cinnabar, 1);
        }

        using var basket = Shape.Smooth([new(38, -28), new(34, -6), new(44, 6), new(62, 6), new(72, -6), new(68, -28)]);
        Pen.Fill(canvas, basket, Pen.Straw, 2.6f);
        // The bands lie at y = -22, -15, -8 and -1, within the basket's height of -28 to 6.
        for (var i = 0; i < 4; i++)
            Pen.Line(canvas, new(38, -22 + i * 7), new(68, -22 + i * 7), 1.6f, Pen.Wood);
        Pen.Oval(canvas, 53, -29, 15, 5, Pen.Wood, 1.8f);
    });

    /// <summary>An old furnace. Half a brick takes the place of a missing foot.</summary>
    public static void Furnace(Spot spot) => spot.Stand(56, canvas =>
    {
        SKColor bronze = new(0x7E, 0x82, 0x62);
        // The legs come before the pot, whose bottom at -22 hides their upper ends.
        Pen.Line(canvas, new(-30, 2), new(-26, -34), 11, bronze.Mix(Palette.Ink, .45f));
        Pen.Line(canvas, new(2, 6), new(2, -30), 11, bronze.Mix(Palette.Ink, .35f));
        Pen.Rect(canvas, new(22, -10, 44, 3), new(0xA8, 0x5A, 0x44), 2.4f);
        // This leg ends at -12 because the brick below it reaches up to -10; the first leg goes
        // down to 2.
        Pen.Line(canvas, new(32, -12), new(28, -34), 11, bronze.Mix(Palette.Ink, .45f));
        using var pot = Shape.Smooth([new(-44, -70), new(-48, -46), new(-28, -22), new(28, -22), new(48, -46), new(44, -70)]);
        Pen.Fill(canvas, pot, bronze, 3);
        Pen.Oval(canvas, 0, -40, 15, 9, new(0xE6, 0x7A, 0x30), 2.2f);
        Pen.Oval(canvas, 0, -39, 8, 5, new(0xFF, 0xDA, 0x80), 0);
        // The rim is slightly wider than the pot's top edge, 45 against 44, and covers it. The lid
        // follows, so that it sits on the rim.
        Pen.Oval(canvas, 0, -70, 45, 11, bronze.Mix(Palette.Panel, .3f), 2.8f);
        using var lid = Shape.Smooth([new(-32, -72), new(-22, -96), new(0, -104), new(22, -96), new(32, -72), new(0, -66)]);
        Pen.Fill(canvas, lid, bronze.Mix(Palette.Panel, .12f), 2.8f);
        Pen.Oval(canvas, 0, -108, 8, 7, Palette.Gold, 2.2f);
        foreach (var side in new[] { -1, 1 })
            Pen.Line(canvas, new(side * 46, -66), new(side * 56, -82), 7, bronze.Mix(Palette.Ink, .3f));
    });

    /// <summary>A pavilion with a table, open to all sides.</summary>
    public static void Pavilion(Spot spot) => spot.Stand(84, canvas =>
    {
        Pen.Block(canvas, new(-74, -18, 74, -2), 10, Pen.Granite.Mix(Palette.Paper, .35f));
        Pen.Rect(canvas, new(-24, -46, 24, -40), Pen.Wood, 2.4f);
        Pen.Line(canvas, new(0, -40), new(0, -14), 7, Pen.DarkWood);
        // The cup and the box end at about -46, the upper edge of the table, and so must move with
        // it.
        Pen.Oval(canvas, -8, -50, 6, 5, Palette.Panel, 1.6f);
        Pen.Rect(canvas, new(4, -52, 16, -46), Palette.Cinnabar, 1.6f);
        // The pillars reach up to -104, a little beyond the roof's lower edge at -100, so that no
        // gap shows between them.
        foreach (var x in new[] { -62f, 62 })
            Pen.Rect(canvas, new(x - 5, -104, x + 5, -12), new(0x9A, 0x3C, 0x2E), 2.4f);
        Pen.Line(canvas, new(-60, -34), new(-34, -34), 5, Pen.Wood);
        Pen.Line(canvas, new(60, -34), new(34, -34), 5, Pen.Wood);
        new Roof(-90, 90, -166, -100).Tiled(canvas, spot.Dice, new(0x68, 0x72, 0x76));
        // Painted after the roof, because the board hangs across its lower edge. The writing is
        // centred at -99, halfway between -108 and -90.
        Pen.Rect(canvas, new(-26, -108, 26, -90), Palette.Ink, 2);
        Pen.Write(canvas, "乡约", 0, -99, 17, Palette.Gold);
    });

    /// <summary>
    /// An open hut with a stove, a stack of bowls and steam under a thatched roof. The posts end at
    /// -112, behind the roof's edge at -106.
    /// </summary>
    public static void Kitchen(Spot spot) => spot.Stand(80, canvas =>
    {
        foreach (var x in new[] { -68f, 68 })
            Pen.Line(canvas, new(x, 2), new(x, -112), 7, Pen.DarkWood);
        Pen.Block(canvas, new(-40, -34, 24, -20), 22, new(0x8A, 0x6A, 0x5A));
        Pen.Oval(canvas, -8, -36, 32, 12, Palette.Ink, 2.4f);
        Pen.Oval(canvas, -8, -38, 25, 8, Palette.Panel, 1.4f);
        for (var i = 0; i < 3; i++)
            Pen.Oval(canvas, 46, -4 - i * 6, 12, 5, Palette.Paper, 1.8f);
        // The steam rises in three puffs before the roof is painted, so that the thatch covers
        // what drifts too high.
        foreach (var (x, y, size) in new[] { (-14f, -58f, 16f), (0, -78, 20), (-8, -96, 14) })
            Wash.Cloud(canvas, x, y, size, size, Palette.Panel.Fade(.75f));
        new Roof(-86, 86, -156, -106).Thatched(canvas, spot.Dice, Pen.Straw.Mix(Palette.Pale, .3f));
        Slip(canvas, "粥", 62, -78);
    });

    public static void Shed(Spot spot) => spot.Stand(84, canvas =>
    {
        foreach (var x in new[] { -68f, 68 })
            Pen.Line(canvas, new(x, 2), new(x, -112), 8, Pen.DarkWood);
        Pen.Block(canvas, new(-56, -22, -8, -8), 14, Pen.Granite.Mix(Palette.Paper, .3f));
        Pen.Block(canvas, new(-44, -48, -14, -34), 13, Pen.Granite.Mix(Palette.Paper, .15f));
        // Each spade leans by its own amount: the first handle goes from x = 18 to 34, the second
        // from 32 to 42. The blade follows the handle and hides its lower end.
        foreach (var (x, lean) in new[] { (18f, 16f), (32, 10) })
        {
            Pen.Line(canvas, new(x, 0), new(x + lean, -82), 5, Pen.Wood);
            Pen.Fill(canvas, new(0x6A, 0x72, 0x76), new(x - 10, 4), new(x - 9, -20), new(x + 10, -22), new(x + 8, 4));
        }
        new Roof(-88, 88, -156, -104).Thatched(canvas, spot.Dice, Pen.Straw.Mix(Pen.Wood, .35f));
        Slip(canvas, "堤", -62, -78);
    });

    /// <summary>The upper part of a flooded shrine, with the dark entrance below its roof.</summary>
    public static void SunkenDoor(Spot spot) => spot.Stand(82, canvas =>
    {
        Pen.Oval(canvas, 0, -22, 56, 30, Palette.Ink, 0);
        Pen.Line(canvas, new(-46, 2), new(-42, -62), 10, new(0x7A, 0x44, 0x36));
        Pen.Line(canvas, new(46, 2), new(42, -62), 10, new(0x7A, 0x44, 0x36));
        // Turns about the origin, not about the roof's middle, so the left side sinks and the
        // right side rises.
        canvas.RotateDegrees(-5);
        new Roof(-84, 84, -118, -52).Tiled(canvas, spot.Dice, new(0x7C, 0x80, 0x72));
        // Undoes the tilt by hand, as nothing was saved. Both angles must stay equal, or the mud
        // would lie askew.
        canvas.RotateDegrees(5);
        // Seven heaps from x = -66 to 66, alternately at y = 6 and 1, bury the feet of the pillars
        // and the lower edge of the entrance.
        for (var i = 0; i < 7; i++)
        {
            using var mud = Shape.Blob(spot.Dice, -66 + i * 22, 6 - i % 2 * 5, 22, 11, .2f);
            Wash.Fill(canvas, mud, new SKColor(0x93, 0x84, 0x64), 1, .4f);
        }
    });

    /// <summary>
    /// Hangs a red sign of 30 by 38 whose middle is (x, y). Callers paint it last, over a post and
    /// the roof's edge.
    /// </summary>
    private static void Slip(SKCanvas canvas, string word, float x, float y)
    {
        Pen.Rect(canvas, new(x - 15, y - 19, x + 15, y + 19), Palette.Cinnabar, 2.4f);
        Pen.Write(canvas, word, x, y, 27, Palette.Panel);
    }
}
