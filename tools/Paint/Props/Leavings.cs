using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Things that are only there during one scene of the story.</summary>
internal static class Leavings
{
    private static readonly SKColor Clay = new(0xB8, 0x9C, 0x78), Glaze = new(0xC8, 0xD4, 0xD0), Petal = new(0xE6, 0x9C, 0xA4), Iron = new(0x5A, 0x60, 0x64), Soot = new(0x2E, 0x2B, 0x2A), CellStraw = Pen.Straw.Mix(Palette.Ink, .12f);

    /// <summary>A pile of bowls, and one more that has been laid on its side.</summary>
    public static void Bowls(Spot spot) => spot.Stand(70, canvas =>
    {
        foreach (var (x, y, stack) in new[] { (-48f, -22f, 3), (-14, -26, 4), (26, -24, 2), (54, -10, 1), (-30, 0, 1), (8, 2, 3) })
            for (var i = 0; i < stack; i++)
                Bowl(canvas, x + i % 2 * 2, y - i * 8, 17, Clay.Mix(Palette.Ink, (x + 60) / 600));
        canvas.Save();
        canvas.Translate(40, 8);
        canvas.RotateDegrees(96);
        Bowl(canvas, 0, 0, 17, Clay);
        canvas.Restore();
    });

    /// <summary>Last year's branch, which is still in flower, and beside it this year's.</summary>
    public static void Vase(Spot spot, int twigs) => spot.Stand(30, canvas =>
    {
        foreach (var (x, y, lean) in new[] { (-34f, -118f, -14f), (32, -132, 12) }.Take(twigs))
        {
            Brush.Line(canvas, [new(0, -50), new(lean, -84), new(x, y)], 5, Pen.DarkWood, Brush.Tail);
            for (var i = 0; i < 8; i++)
                Pen.Oval(canvas, x * (.4f + i * .08f) + spot.Dice.Near(0, 8), -74 - i * 7 + spot.Dice.Near(0, 7), 6.4f, 5.6f, i % 3 == 0 ? Palette.Panel : Petal, 1.4f);
        }
        using var vase = Shape.Smooth([new(-10, -56), new(-8, -44), new(-20, -24), new(-14, 0), new(14, 0), new(20, -24), new(8, -44), new(10, -56)]);
        Pen.Fill(canvas, vase, Glaze, 2.6f);
        Pen.Oval(canvas, 0, -56, 10, 3, Palette.Ink.Fade(.7f), 1.6f);
    });

    /// <summary>Fallen petals that have been swept into a heap with square edges.</summary>
    public static void SquareHeap(Spot spot) => spot.Stand(52, canvas =>
    {
        Pen.Block(canvas, new(-44, -44, 44, -18), 18, Petal.Mix(Palette.Panel, .25f));
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 9; column++)
                Pen.Oval(canvas, -39 + column * 9.7f, -39 + row * 6.4f, 4.4f, 2.8f, (row + column) % 2 == 0 ? Petal : Palette.Panel.Mix(Petal, .35f), 1);
    });

    /// <summary>The same petals, not swept together.</summary>
    public static void Strewn(Spot spot) => spot.Stand(10, canvas =>
    {
        for (var i = 0; i < 46; i++)
            Pen.Oval(canvas, spot.Dice.Near(0, 118), spot.Dice.Near(-20, 46), 4.4f, 2.8f, i % 2 == 0 ? Petal : Palette.Panel.Mix(Petal, .35f), 1);
    });

    /// <summary>Scratched between the petals with the end of a whip: a drum, and the sun that comes after it.</summary>
    public static void DrawnDrum(Spot spot, bool sun)
    {
        Strewn(spot);
        spot.Stand(1, canvas =>
        {
            Ring(canvas, -8, -24, 36, 21);
            Ring(canvas, -8, -24, 11, 6);
            foreach (var side in new[] { -1, 1 })
                Scratch(canvas, new(-8 + side * 24, -8), new(-8 + side * 34, 6));
            if (!sun)
                return;
            using var drum = new SKPath();
            drum.AddOval(new(-48, -48, 32, 0));
            canvas.ClipPath(drum, SKClipOperation.Difference, true);
            Ring(canvas, 32, -46, 25, 15);
            for (var ray = 0; ray < 12; ray++)
            {
                var (down, right) = MathF.SinCos(ray * MathF.PI / 6);
                Scratch(canvas, new(32 + right * 33, -46 + down * 20), new(32 + right * 46, -46 + down * 28));
            }
        });
    }

    private static void Ring(SKCanvas canvas, float x, float y, float wide, float high) =>
        Scratch(canvas, [.. Enumerable.Range(0, 25).Select(i => new SKPoint(x + MathF.Cos(i * MathF.PI / 12) * wide, y + MathF.Sin(i * MathF.PI / 12) * high))]);

    private static void Scratch(SKCanvas canvas, params SKPoint[] way) => Brush.Line(canvas, way, 5, new(0x5E, 0x42, 0x2E), static _ => 1);

    /// <summary>As wide as a cell of the map, so that neighbours share a wall.</summary>
    public const int CellWidth = 124;

    /// <summary>A cell with an open front and a bed inside.</summary>
    public static void Cell(Spot spot) => spot.Stand(56, static canvas =>
    {
        CellBehind(canvas);
        Pen.Block(canvas, new(-40, -32, 40, -18), 10, Palette.Jade.Mix(Palette.Pale, .45f), 2);
        Pen.Oval(canvas, -26, -34, 11, 6, Palette.Panel, 1.6f);
        CellBefore(canvas);
    });

    /// <summary>The inside of that cell, painted behind the person who sits in it.</summary>
    public static void CellBehind(SKCanvas canvas)
    {
        Pen.Rect(canvas, new(-58, -122, 58, 0), new(0x4E, 0x40, 0x34), 2.6f);
        Pen.Fill(canvas, CellStraw, new(-56, 0), new(-50, -32), new(50, -32), new(56, 0));
    }

    public static void CellBefore(SKCanvas canvas)
    {
        foreach (var side in new[] { -1, 1 })
        {
            for (var i = 0; i < 2; i++)
                Pen.Rect(canvas, new(side * (56 - i * 14) - 3, -124, side * (56 - i * 14) + 3, 4), Pen.Wood, 2);
            Pen.Rect(canvas, new(side < 0 ? -60 : 38, -72, side < 0 ? -38 : 60, -65), Pen.DarkWood, 2);
        }
        Pen.Rect(canvas, new(-61, -140, 61, -120), Pen.DarkWood, 2.8f);
        for (var x = -58f; x <= 58; x += 6)
            Pen.Line(canvas, new(x, -140), new(x + MathF.Sin(x) * 2.4f, -115 + MathF.Cos(x * 3) * 3), 5, CellStraw.Mix(Palette.Paper, .12f + .12f * MathF.Sin(x * 2)));
        // The lock hangs on a nail.
        Pen.Oval(canvas, -49, -84, 4, 5, SKColors.Transparent, 2.4f);
        Pen.Rect(canvas, new(-55, -81, -43, -71), Palette.Gold.Mix(Iron, .4f), 2);
    }

    /// <summary>A cup on a low table, and under the cup a black sheet.</summary>
    public static void CupOnSheet(Spot spot) => Cup(spot, true);

    /// <summary>The same table. What lay below the cup is gone.</summary>
    public static void CupAlone(Spot spot) => Cup(spot, false);

    private static void Cup(Spot spot, bool hasSheet) => spot.Stand(46, canvas =>
    {
        foreach (var x in new[] { -34f, 34 })
            Pen.Line(canvas, new(x, -22), new(x, 2), 7, Pen.DarkWood);
        Pen.Block(canvas, new(-44, -48, 44, -22), 7, Pen.DarkWood.Mix(Palette.Cinnabar, .3f));
        if (hasSheet)
        {
            Pen.Fill(canvas, Soot, new(-22, -46), new(24, -44), new(20, -26), new(-26, -28));
            Pen.Line(canvas, new(-16, -32), new(-4, -40), 3, Palette.Panel);
        }
        Bowl(canvas, 2, -34, 11, Glaze);
        Brush.Line(canvas, [new(2, -50), new(7, -60), new(0, -70), new(6, -82)], 3.4f, Palette.Panel.Fade(.7f), Brush.Tail);
    });

    /// <summary>Chests with silver, and some coins beside them.</summary>
    public static void Chests(Spot spot) => spot.Stand(80, canvas =>
    {
        foreach (var (x, y) in new[] { (-38f, -44f), (16, -48), (-54, -8), (-4, -6), (46, -10) })
        {
            Pen.Block(canvas, new(x - 24, y - 22, x + 24, y - 8), 24, Pen.Wood.Mix(new(0x62, 0x54, 0x46), .5f));
            Pen.Line(canvas, new(x - 12, y - 8), new(x - 12, y + 15), 3.4f, Iron);
            Pen.Line(canvas, new(x + 12, y - 8), new(x + 12, y + 15), 3.4f, Iron);
            Pen.Rect(canvas, new(x - 7, y - 4, x + 7, y + 10), Palette.Cinnabar, 1.6f);
            Pen.Rect(canvas, new(x - 3, y, x + 3, y + 6), Palette.Panel, 0);
        }
        foreach (var (x, y) in new[] { (14f, -70f), (24, -66), (6, -66), (66, 6), (76, 2) })
            Pen.Oval(canvas, x, y, 7, 4, new(0xD8, 0xDC, 0xDA), 1.6f);
    });

    /// <summary>An iron hook that a person wears in place of a hand. He lies beside it.</summary>
    public static void Hook(Spot spot) => spot.Stand(30, canvas =>
    {
        Brush.Line(canvas, [new(-26, -4), new(6, -10), new(26, -18), new(30, -32), new(18, -38), new(12, -30)], 12, Palette.Ink, static _ => 1);
        Brush.Line(canvas, [new(-26, -4), new(6, -10), new(26, -18), new(30, -32), new(18, -38), new(12, -30)], 7, Iron.Mix(Palette.Panel, .3f), static _ => 1);
        Pen.Rect(canvas, new(-40, -14, -22, 4), Pen.DarkWood, 2.4f);
    });

    /// <summary>Paints a thing on top of an anvil, which is part of the map's ground, one cell further up.</summary>
    private static void OnAnvil(Spot spot, Action<SKCanvas> paint) => spot.Scene.Stand(spot.Y, canvas =>
    {
        canvas.Save();
        canvas.Translate(spot.X + 46, spot.Y - 156);
        paint(canvas);
        canvas.Restore();
    });

    /// <summary>A piece of iron on the anvil, still hot.</summary>
    public static void IronOnAnvil(Spot spot) => OnAnvil(spot, canvas =>
    {
        Wash.Cloud(canvas, 0, -3, 34, 16, new SKColor(0xFF, 0xA8, 0x4A).Fade(.6f));
        Pen.Rect(canvas, new(-24, -9, 24, 2), new(0xE8, 0x72, 0x2E), 2.4f);
        Pen.Rect(canvas, new(-14, -7, 16, -3), new(0xFF, 0xD0, 0x70), 0);
    });

    public static void HookOnAnvil(Spot spot) => OnAnvil(spot, static canvas =>
    {
        foreach (var (width, colour) in new[] { (12f, Palette.Ink), (7f, Iron.Mix(Palette.Panel, .45f)) })
            Brush.Line(canvas, [new(-30, 0), new(4, -4), new(24, -12), new(28, -26), new(16, -32), new(10, -24)], width, colour, static _ => 1);
    });

    /// <summary>A black blade on the anvil. Its edge still glows.</summary>
    public static void BladeOnAnvil(Spot spot) => OnAnvil(spot, static canvas =>
    {
        Wash.Cloud(canvas, 4, -5, 38, 14, new SKColor(0xFF, 0xA8, 0x4A).Fade(.45f));
        Pen.Fill(canvas, Palette.Ink, new(-18, -6), new(30, -13), new(41, -7), new(32, 2), new(-18, 2));
        Pen.Line(canvas, new(-15, 1), new(32, 1), 2.6f, new(0xFF, 0xB0, 0x58));
        Pen.Line(canvas, new(-34, -2), new(-18, -2), 7, Pen.DarkWood);
    });

    /// <summary>An iron weight on the anvil.</summary>
    public static void WeightOnAnvil(Spot spot) => OnAnvil(spot, Weight);

    public static void Weight(SKCanvas canvas)
    {
        using var weight = Shape.Smooth([new(-17, 3), new(-14, -19), new(-5, -29), new(5, -29), new(14, -19), new(17, 3)]);
        Pen.Fill(canvas, weight, Iron, 2.6f);
        Pen.Oval(canvas, 0, -35, 7, 6, SKColors.Transparent, 3);
    }

    /// <summary>A kite that has come down on the reeds.</summary>
    public static void Kite(Spot spot)
    {
        Plants.Reeds(spot);
        spot.Scene.Stand(spot.Y + 1, canvas =>
        {
            canvas.Save();
            canvas.Translate(spot.X + 4, spot.Y - 118);
            Brush.Line(canvas, [new(-6, 30), new(-22, 52), new(-8, 70), new(-24, 92)], 4, Palette.Cinnabar, static _ => 1);
            canvas.RotateDegrees(18);
            Pen.Fill(canvas, Palette.Cinnabar, new(0, -44), new(34, -6), new(0, 38), new(-34, -6));
            Pen.Line(canvas, new(0, -42), new(0, 36), 2.4f, Pen.DarkWood);
            Pen.Line(canvas, new(-32, -6), new(32, -6), 2.4f, Pen.DarkWood);
            canvas.Restore();
        });
    }

    /// <summary>A blank paper kite, high above the roofs. Its line comes from the right.</summary>
    public static void KiteAloft(Spot spot) => spot.Scene.Stand(spot.Y, canvas =>
    {
        canvas.Save();
        canvas.Translate(spot.X - 40, spot.Y - 178);
        Brush.Line(canvas, [new(4, 6), new(62, 84), new(112, 150), new(146, 206)], 2, Palette.Ink.Fade(.7f), static _ => 1);
        Brush.Line(canvas, [new(-14, 34), new(-30, 52), new(-20, 70), new(-38, 92)], 4, Palette.Ink.Fade(.6f), static _ => 1);
        canvas.RotateDegrees(22);
        using var paper = Shape.Outline([new(0, -46), new(36, -6), new(0, 42), new(-36, -6)]);
        Pen.Fill(canvas, paper, Palette.Panel, 2.6f);
        Pen.Line(canvas, new(0, -44), new(0, 40), 2.4f, Pen.DarkWood);
        Pen.Line(canvas, new(-34, -6), new(34, -6), 2.4f, Pen.DarkWood);
        canvas.Restore();
    });

    /// <summary>Closed crates, one on top of the others.</summary>
    public static void Crates(Spot spot) => spot.Stand(70, canvas =>
    {
        foreach (var (x, y) in new[] { (-31f, 0f), (31, 2), (-6, -48) })
        {
            Pen.Block(canvas, new(x - 29, y - 50, x + 29, y - 36), 36, Pen.Wood);
            for (var i = 1; i < 3; i++)
                Pen.Line(canvas, new(x - 27, y - 36 + i * 12), new(x + 27, y - 36 + i * 12), 2, Pen.DarkWood);
            Pen.Line(canvas, new(x - 25, y - 4), new(x + 25, y - 34), 4, Pen.DarkWood);
        }
    });

    /// <summary>An altar with burning incense, cups of tea and eight sheets of paper.</summary>
    public static void Altar(Spot spot) => Altar(spot, 28);

    /// <summary>The incense has burnt down.</summary>
    public static void ColdAltar(Spot spot) => Altar(spot, 0);

    /// <param name="incense">How much of the sticks is left.</param>
    private static void Altar(Spot spot, float incense) => spot.Stand(86, canvas =>
    {
        Wash.Cloud(canvas, 0, -70, 90, 40, new SKColor(0xFF, 0xC8, 0x6A).Fade(.35f));
        foreach (var x in new[] { -70f, 70 })
            Pen.Rect(canvas, new(x - 5, -46, x + 5, 2), Pen.DarkWood, 2.4f);
        Pen.Block(canvas, new(-84, -78, 84, -42), 20, Pen.DarkWood.Mix(Palette.Cinnabar, .45f));
        for (var i = 0; i < 8; i++)
            Pen.Rect(canvas, new(-72 + i % 4 * 22, -74 + i / 4 * 15, -54 + i % 4 * 22, -62 + i / 4 * 15), Palette.Panel, 1.4f);
        Pen.Oval(canvas, 38, -58, 15, 8, new(0x74, 0x72, 0x5C), 2.2f);
        foreach (var x in new[] { 32f, 38, 44 })
        {
            if (incense == 0)
            {
                Pen.Line(canvas, new(x, -60), new(x, -66), 2.2f, Soot);
                continue;
            }
            Pen.Line(canvas, new(x, -60), new(x, -60 - incense), 2.2f, new(0x9C, 0x4A, 0x36));
            Pen.Oval(canvas, x, -61 - incense, 2.4f, 2.4f, new(0xF2, 0x8A, 0x42), 0);
        }
        if (incense > 0)
            Brush.Line(canvas, [new(38, -92), new(46, -110), new(34, -126), new(44, -146)], 5, Palette.Panel.Fade(.55f), Brush.Tail);
        Bowl(canvas, 68, -52, 9, Glaze);
    });

    /// <summary>Three bowls and one pair of chopsticks, on the lid of the box in which they came.</summary>
    public static void Meal(Spot spot) => spot.Stand(56, canvas =>
    {
        Pen.Block(canvas, new(-50, -36, 50, -8), 8, Pen.DarkWood.Mix(Palette.Cinnabar, .35f));
        foreach (var (x, y) in new[] { (-30f, -20f), (0, -26), (28, -18) })
        {
            Bowl(canvas, x, y, 14, Glaze);
            Brush.Line(canvas, [new(x, y - 14), new(x + 5, y - 24), new(x - 1, y - 34), new(x + 4, y - 44)], 3, Palette.Panel.Fade(.7f), Brush.Tail);
        }
        Pen.Line(canvas, new(-14, -12), new(18, -10), 2.6f, Pen.Straw);
        Pen.Line(canvas, new(-14, -8), new(18, -7), 2.6f, Pen.Straw);
    });

    /// <summary>A table that is laid for five people, with a stool in front.</summary>
    public static void Dinner(Spot spot) => spot.Stand(70, canvas =>
    {
        foreach (var x in new[] { -54f, 54 })
            Pen.Line(canvas, new(x, -30), new(x, 4), 8, Pen.DarkWood);
        Pen.Block(canvas, new(-64, -80, 64, -30), 8, Pen.Wood.Mix(Palette.Paper, .2f));
        foreach (var (x, y) in new[] { (-48f, -54f), (-28, -70), (22, -70), (48, -54) })
        {
            Bowl(canvas, x, y, 10, Glaze);
            Pen.Line(canvas, new(x + 13, y - 9), new(x + 15, y + 3), 1.8f, Pen.DarkWood);
            Pen.Line(canvas, new(x + 16, y - 9), new(x + 18, y + 3), 1.8f, Pen.DarkWood);
        }
        foreach (var (x, y, food) in new[] { (-18f, -52f, new SKColor(0x6E, 0x92, 0x56)), (12, -52, Palette.Panel) })
        {
            Pen.Oval(canvas, x, y, 14, 7, Glaze.Mix(Palette.Paper, .4f), 2);
            for (var i = -1; i <= 1; i++)
                Pen.Rect(canvas, new(x + i * 7 - 3, y - 6, x + i * 7 + 3, y), food, 1.2f);
        }
    });

    public static void OneStool(Spot spot) => spot.Stand(26, canvas => Stool(canvas, 0, 2));

    private static void Stool(SKCanvas canvas, float x, float foot)
    {
        foreach (var leg in new[] { -17f, 17 })
            Pen.Line(canvas, new(x + leg, foot - 16), new(x + leg * 1.15f, foot), 5, Pen.DarkWood);
        Pen.Oval(canvas, x, foot - 19, 25, 8, Pen.Straw.Mix(Palette.Paper, .15f), 2.4f);
    }

    /// <summary>A table with a stroke of ink on it, which has gone through the paper.</summary>
    public static void SignedTable(Spot spot) => spot.Stand(58, canvas =>
    {
        foreach (var x in new[] { -44f, 44 })
            Pen.Line(canvas, new(x, -30), new(x, 2), 8, Pen.DarkWood);
        Pen.Block(canvas, new(-54, -66, 54, -30), 8, Pen.Wood.Mix(Palette.Paper, .25f));
        Brush.Line(canvas, [new(-10, -56), new(0, -49), new(10, -40)], 15, Palette.Ink.Fade(.8f), Brush.Leaf);
    });

    /// <summary>A flat stone to lie on.</summary>
    public static void WarmStone(Spot spot) => spot.Stand(40, static canvas => Pen.Block(canvas, new(-36, -20, 36, -4), 8, Pen.Granite));

    /// <summary>A closed box with a golden lock.</summary>
    public static void ShutBox(Spot spot) => spot.Stand(52, canvas =>
    {
        Pen.Block(canvas, new(-42, -52, 42, -32), 34, Pen.DarkWood.Mix(Pen.Wood, .35f));
        Pen.Rect(canvas, new(-8, -32, 8, -14), Palette.Gold, 1.8f);
        Pen.Oval(canvas, 0, -24, 2.4f, 3, Palette.Ink, 0);
    });

    /// <summary>The post, leaning. Beside it a ring in the ground shows where a tub stood.</summary>
    public static void LampPost(Spot spot) => Post(spot, 12);

    /// <summary>A post on the dyke with the height marks of a child, and a hook above them.</summary>
    private static void Post(Spot spot, float lean)
    {
        spot.Lie(canvas =>
        {
            using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = new SKColor(0x5A, 0x4C, 0x38).Fade(.7f) };
            canvas.DrawOval(34, 4, 30, 12, rim);
        });
        spot.Stand(26, canvas =>
        {
            canvas.RotateDegrees(lean);
            Pen.Fill(canvas, Palette.Ink, new(-12, 4), new(-11, -126), new(-4, -137), new(3, -127), new(11, -133), new(13, 4));
            Pen.Fill(canvas, Pen.Wood.Mix(Palette.Pale, .4f), new(-9, 1), new(-8, -123), new(-4, -131), new(3, -122), new(8, -127), new(10, 1));
            for (var i = 0; i < 6; i++)
                Pen.Line(canvas, new(-8, -16 - i * 8), new(-1, -16 - i * 8), 2.2f, Palette.Cinnabar);
            Brush.Line(canvas, [new(8, -112), new(26, -115), new(31, -106), new(26, -98), new(20, -102)], 5, Palette.Ink, static _ => 1);
        });
    }

    /// <summary>The same post, upright, with three blocks of stone around its foot.</summary>
    public static void PropUp(Spot spot)
    {
        Post(spot, 0);
        spot.Stand(50, canvas =>
        {
            foreach (var (x, y) in new[] { (-34f, -6f), (34, -6), (0, 6) })
                Pen.Block(canvas, new(x - 24, y - 18, x + 24, y - 6), 15, Pen.Granite.Mix(Palette.Paper, .25f));
        });
    }

    /// <summary>Two footprints, the left one in ink.</summary>
    public static void InkPrint(Spot spot) => spot.Stand(22, canvas =>
    {
        foreach (var (x, colour) in new[] { (-11f, Palette.Ink.Fade(.9f)), (11, new SKColor(0x6E, 0x5A, 0x40).Fade(.7f)) })
        {
            Pen.Oval(canvas, x, -14, 7, 11, colour, 0);
            Pen.Oval(canvas, x, 3, 5.4f, 5, colour, 0);
        }
    });

    /// <summary>The same footprints outside of a gate. They are painted to the left, since the thing's cell is in the middle of the gate.</summary>
    public static void InkPrintOutside(Spot spot) => spot.Lie(canvas =>
    {
        foreach (var (y, colour) in new[] { (-12f, Palette.Ink.Fade(.9f)), (10, new SKColor(0x6E, 0x5A, 0x40).Fade(.9f)) })
        {
            Pen.Oval(canvas, -74, y, 11, 7, colour, 0);
            Pen.Oval(canvas, -92, y, 5, 5.4f, colour, 0);
        }
    });

    /// <summary>A ladder that lies on a person's shoulder with its other end.</summary>
    public static void CarriedLadder(Spot spot) => spot.Stand(40, canvas =>
    {
        foreach (var aside in new[] { 0f, 17 })
        {
            Pen.Line(canvas, new(-44 + aside, 2), new(88 + aside * .4f, -94 + aside * .5f), 9, Palette.Ink);
            Pen.Line(canvas, new(-44 + aside, 2), new(88 + aside * .4f, -94 + aside * .5f), 5, Pen.Wood);
        }
        for (var i = 0; i < 9; i++)
        {
            float x = -34 + i * 14, y = -5 - i * 10.2f;
            Pen.Line(canvas, new(x, y), new(x + 15 - i, y + 3), 4.4f, Pen.Wood.Mix(Palette.Paper, .3f));
        }
    });

    /// <summary>A stroke written on a table with soup, and the bowl beside it.</summary>
    public static void WetStroke(Spot spot) => spot.Stand(1, static canvas =>
    {
        Brush.Line(canvas, [new(-50, -52), new(-28, -34), new(-2, -14), new(34, -8)], 25, new SKColor(0x3A, 0x30, 0x26).Fade(.72f), static way => way < .72f ? .22f + 1.08f * way : 3.6f * (1 - way));
        Brush.Line(canvas, [new(-30, -38), new(-14, -26), new(2, -17)], 3, Palette.Panel.Fade(.6f), Brush.Leaf);
        Bowl(canvas, 50, -34, 17, Clay);
    });

    private static void Bowl(SKCanvas canvas, float x, float y, float wide, SKColor colour)
    {
        using var bowl = Shape.Smooth([new(x - wide, y - wide * .6f), new(x - wide * .7f, y + wide * .1f), new(x, y + wide * .4f), new(x + wide * .7f, y + wide * .1f), new(x + wide, y - wide * .6f)]);
        Pen.Fill(canvas, bowl, colour, 2);
        Pen.Oval(canvas, x, y - wide * .6f, wide, wide * .3f, colour.Mix(Palette.Panel, .3f), 1.8f);
    }
}
