/*
 * Paints piles and single pieces of raw material in callbacks handed to spot.Stand, with
 * coordinates around zero and negative y pointing up. Later shapes cover earlier ones, so the
 * order of the calls decides what lies in front. Ore and Coal share Pile and differ in colour and
 * glint, while Iron and Timber end with Mud over their foot. The variation comes from spot.Dice,
 * so an extra draw in between can change the look of what follows.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Heaps of material, some of which the hero can pick up.</summary>
internal static class Heaps
{
    /// <summary>
    /// Rows run from the bottom up, each with its number of stones and its height, because upper
    /// rows have to be painted later to cover the lower ones. Many gives 4 + 3 + 2 = 9 stones,
    /// Three gives 2 + 1 = 3.
    /// </summary>
    private static readonly (int Count, float Y)[] Many = [(4, -2), (3, -24), (2, -42)], Three = [(2, -2), (1, -24)];

    public static void Ore(Spot spot) => spot.Stand(66, canvas => Ore(canvas, spot.Dice, Many));

    /// <summary>Three lumps of ore that a person keeps for another one, with a weight on top.</summary>
    public static void KeptOre(Spot spot) => spot.Stand(40, canvas =>
    {
        Ore(canvas, spot.Dice, Three);
        // Moves the origin onto the heap. The weight reaches down to 3, so it ends at -47 and
        // overlaps the top stone, whose centre is near -36. The shift is not undone here, so
        // anything added after it would move as well.
        canvas.Translate(0, -50);
        Leavings.Weight(canvas);
    });

    public static void Coal(Spot spot) => spot.Stand(66, canvas =>
        Pile(canvas, spot.Dice, Many, new(0x3A, 0x38, 0x3A), (x, y) => Pen.Line(canvas, new(x - 4, y + 1), new(x + 3, y - 2), 2, new SKColor(0xC8, 0xD2, 0xD8).Fade(.8f))));

    /// <summary>Cut stones for the dyke, with the marks of the chisel.</summary>
    public static void Blocks(Spot spot) => spot.Stand(72, canvas =>
    {
        foreach (var (x, y) in new[] { (-30f, -2f), (30, -2), (-4, -34) })
        {
            Pen.Block(canvas, new(x - 29, y - 30, x + 29, y - 14), 18, Pen.Granite.Mix(Palette.Paper, spot.Dice.Between(.1f, .4f)));
            for (var i = 0; i < 5; i++)
                Pen.Line(canvas, new(x - 20 + i * 9, y - 8), new(x - 17 + i * 9, y - 1), 1.6f, Palette.Ink.Fade(.4f));
        }
    });

    /// <summary>An iron beam of the old sluice, half in the mud.</summary>
    public static void Iron(Spot spot) => spot.Stand(66, canvas =>
    {
        SKColor iron = new(0x55, 0x60, 0x66), rust = new(0x9A, 0x56, 0x34);
        // The dark shape is a little larger than the iron one painted over it, and what stays
        // visible of it is the outline.
        Pen.Fill(canvas, Palette.Ink, new(-42, 2), new(28, -76), new(50, -58), new(-14, 6));
        Pen.Fill(canvas, iron, new(-36, 0), new(29, -71), new(45, -58), new(-18, 3));
        for (var i = 0; i < 6; i++)
            Wash.Cloud(canvas, -24 + i * 12, -8 - i * 11, 9, 8, rust.Fade(.7f));
        Pen.Line(canvas, new(-28, -4), new(30, -67), 2.4f, new SKColor(0xC4, 0xD0, 0xD4).Fade(.6f));
        foreach (var (x, y) in new[] { (30f, -60f), (8, -36) })
            Pen.Oval(canvas, x, y, 4.4f, 4, Palette.Ink, 1);
        Mud(canvas, spot.Dice, -20, 0, 44);
    });

    public static void Timber(Spot spot) => spot.Stand(74, canvas =>
    {
        foreach (var (x, y, turn) in new[] { (-8f, -24f, -14f), (10, -6, 6) })
        {
            canvas.Save();
            // Shifting before turning makes the log turn about its own (x, y). Save and Restore
            // keep the turns from adding up, so the second log and the mud start from the
            // untouched origin.
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            Pen.Rect(canvas, new(-58, -12, 54, 10), new SKColor(0x5C, 0x4A, 0x3C), 2.6f);
            for (var i = 0; i < 5; i++)
                Pen.Line(canvas, new(-50 + i * 8, -7 + i * 3), new(44 - i * 5, -7 + i * 3), 1.4f, Palette.Ink.Fade(.5f));
            Pen.Oval(canvas, 54, -1, 8, 11, new(0xA0, 0x84, 0x62), 2.4f);
            Wash.Cloud(canvas, -30, 0, 22, 10, new SKColor(0x62, 0x7C, 0x54).Fade(.7f));
            canvas.Restore();
        }
        Mud(canvas, spot.Dice, -34, 6, 40);
    });

    /// <summary>Stones of which ink stones are made.</summary>
    public static void Inkstone(Spot spot) => spot.Stand(62, canvas =>
    {
        foreach (var (x, y, wide, high) in new[] { (-24f, -8f, 30f, 48f), (22, -10, 28, 34), (2, 2, 32, 22) })
        {
            using var slab = Shape.Smooth([new(x - wide * .8f, y), new(x - wide * .7f, y - high * .7f), new(x - wide * .1f, y - high), new(x + wide * .7f, y - high * .8f), new(x + wide * .85f, y)]);
            Pen.Fill(canvas, slab, new SKColor(0x3E, 0x46, 0x50).Mix(Palette.Ink, spot.Dice.Between(0, .4f)), 2.8f);
            Brush.Line(canvas, [new(x - wide * .4f, y - high * .62f), new(x, y - high * .8f), new(x + wide * .4f, y - high * .66f)], 3.4f, new SKColor(0xA8, 0xB8, 0xC4).Fade(.7f), Brush.Leaf);
        }
        Pen.Oval(canvas, 4, 8, 40, 7, Palette.Ink.Fade(.6f), 0);
    });

    private static void Ore(SKCanvas canvas, Dice dice, (int Count, float Y)[] rows) =>
        Pile(canvas, dice, rows, new(0x9A, 0x84, 0x70), (x, y) => Pen.Oval(canvas, x, y, 3.4f, 2.6f, new(0xE0, 0x9A, 0x4A), 1));

    private static void Pile(SKCanvas canvas, Dice dice, (int Count, float Y)[] rows, SKColor colour, Action<float, float> glint)
    {
        foreach (var (count, y) in rows)
            for (var i = 0; i < count; i++)
            {
                // Centres the row on zero with 30 between stones: -45, -15, 15, 45 for four and
                // -30, 0, 30 for three, so that a row lies over the gaps of the one below. With 2
                // instead of 2f, integer division would push rows of an even count 15 to the
                // right.
                float x = (i - (count - 1) / 2f) * 30 + dice.Near(0, 5), own = y + dice.Near(0, 4);
                using var stone = Shape.Blob(dice, x, own - 12, 20, 16, .16f);
                Pen.Fill(canvas, stone, colour.Mix(dice.Chance(.5f) ? Palette.Ink : Palette.Pale, dice.Between(0, .3f)), 2.8f);
                Brush.Line(canvas, [new(x - 10, own - 18), new(x, own - 23), new(x + 8, own - 19)], 2.6f, Palette.Panel.Fade(.4f), Brush.Leaf);
                for (var spark = 0; spark < 2; spark++)
                    glint(x + dice.Near(0, 11), own - 11 + dice.Near(0, 8));
            }
    }

    private static void Mud(SKCanvas canvas, Dice dice, float x, float y, float wide)
    {
        using var mud = Shape.Blob(dice, x, y + 4, wide, 10, .2f);
        Wash.Fill(canvas, mud, new SKColor(0x8A, 0x7A, 0x5C), 1, .4f);
    }
}
