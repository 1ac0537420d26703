/*
 * Draws small props that hint at people: furniture, tools, posters, footprints and sheets of
 * writing. A public method passes a callback to spot.Stand, or to spot.Lie for WayOut, and the
 * callback paints from back to front with negative y going up. The scenes with black sheets are
 * put together from shared helpers: Stone or Board first as the support, then Sheets, then
 * TopSheet if the set is complete. Both sheet helpers end in Strokes, which fits the writing to a
 * common height. Only Bolt and LooseStone take values from spot.Dice.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Traces of people who were here, and things that are ready for people who will come.</summary>
internal static class Traces
{
    /// <summary>
    /// These colours are shared between props. Moss, for example, tints the beam, the rock and the
    /// threshold, so a change here shows in several pictures.
    /// </summary>
    private static readonly SKColor Iron = new(0x55, 0x57, 0x58), Hemp = new(0xC2, 0xA4, 0x6C), Moss = new(0x6E, 0x86, 0x56), Soot = new(0x2A, 0x2B, 0x2E);

    /// <summary>
    /// Sheets and TopSheet both pass this height to Strokes. That keeps stroke 1 in line with
    /// strokes 2 to 8, although they are painted by separate calls.
    /// </summary>
    private const float Crossbar = -98;

    /// <summary>Five stools; one of them has a seat of new straw.</summary>
    public static void Stools(Spot spot) => spot.Stand(56, canvas =>
    {
        // The two front stools, at y 2, come last. Their seats are centred on y -17 and overlap
        // the feet of the stools behind, which end at -14.
        foreach (var (x, y, colour) in new[] { (-34f, -16f, Pen.Wood), (34, -16, Pen.Wood), (0, -24, Pen.Straw), (-20, 2, Pen.Wood), (20, 2, Pen.Wood) })
        {
            // The legs spread from 10 at the seat to 12 at the floor. The seat is drawn after them
            // and hides their upper ends.
            foreach (var leg in new[] { -10f, 10 })
                Pen.Line(canvas, new(x + leg, y - 16), new(x + leg * 1.2f, y + 2), 5, Pen.DarkWood);
            Pen.Oval(canvas, x, y - 19, 16, 7, colour.Mix(Palette.Paper, .15f), 2.4f);
        }
    });

    public static void Packet(Spot spot) => spot.Stand(40, canvas =>
    {
        Pen.Block(canvas, new(-40, -20, 40, -6), 10, Pen.Granite);
        using var paper = Shape.Smooth([new(-21, -14), new(-23, -36), new(-8, -44), new(10, -43), new(23, -34), new(20, -13)]);
        Pen.Fill(canvas, paper, new(0xD8, 0xB8, 0x80), 2.4f);
        Pen.Line(canvas, new(-22, -27), new(21, -26), 2.6f, Palette.Cinnabar);
        Pen.Line(canvas, new(0, -44), new(-1, -14), 2.6f, Palette.Cinnabar);
        // The knot sits at the upper end of the string that runs down the packet, and is drawn
        // last to cover it.
        Pen.Oval(canvas, 0, -46, 5, 3.4f, Palette.Cinnabar, 1.2f);
    });

    /// <summary>The beam that once closed a gate. It leans at a post.</summary>
    public static void Bolt(Spot spot) => spot.Stand(46, canvas =>
    {
        Pen.Rect(canvas, new(12, -104, 30, 2), Pen.DarkWood, 2.8f);
        canvas.Save();
        // The origin moves to the foot of the beam before the turn, so the beam pivots on the
        // ground. Its top, 116 up, shifts right by about 38 and ends near x 14, against the post
        // that starts at 12.
        canvas.Translate(-24, 0);
        canvas.RotateDegrees(19);
        Pen.Rect(canvas, new(-8, -116, 8, 2), Pen.Wood.Mix(Palette.Pale, .4f), 2.8f);
        // The moss is placed before Restore, in the beam's own coordinates, so it leans along with
        // the wood. Its y lies between -100 and -4, inside the beam's length.
        for (var i = 0; i < 9; i++)
            Pen.Oval(canvas, spot.Dice.Near(-2, 5), -spot.Dice.Between(4, 100), spot.Dice.Between(3, 6), 3.4f, Moss, 0);
        canvas.Restore();
    });

    /// <summary>A wet face of rock with something scratched into it, low down.</summary>
    public static void Rock(Spot spot) => spot.Stand(58, canvas =>
    {
        using var rock = Shape.Smooth([new(-50, 4), new(-46, -56), new(-18, -92), new(22, -84), new(46, -46), new(50, 4)]);
        Pen.Fill(canvas, rock, Pen.Granite.Mix(Moss, .35f), 3);
        using var face = Shape.Smooth([new(-34, 0), new(-30, -42), new(-6, -60), new(24, -50), new(32, 0)]);
        Pen.Fill(canvas, face, Pen.Granite.Mix(Palette.Paper, .2f));
        // Writes the signs one below the other, at y -42, -26 and -10. The count 3 has to match
        // the length of the string: a shorter string would throw, a longer one would be cut off.
        for (var i = 0; i < 3; i++)
            Pen.Write(canvas, "不许哭"[i].ToString(), -2, -42 + i * 16, 15, Palette.Ink.Fade(.8f));
    });

    /// <summary>The weight of a steelyard on its counter.</summary>
    public static void Weight(Spot spot) => spot.Stand(46, canvas =>
    {
        Pen.Block(canvas, new(-42, -40, 42, -22), 22, Pen.Wood);
        Pen.Line(canvas, new(-36, -52), new(38, -60), 4, Pen.DarkWood);
        using var weight = Shape.Smooth([new(-13, -29), new(-11, -46), new(-4, -54), new(4, -54), new(11, -46), new(13, -29)]);
        Pen.Fill(canvas, weight, Iron, 2.6f);
        // The fill is transparent, so only the outline shows, as a ring. The bar behind it passes
        // x 0 at about y -56 and stays visible through the ring.
        Pen.Oval(canvas, 0, -58, 6, 5, SKColors.Transparent, 3);
        Pen.Oval(canvas, 12, -29, 5, 2.6f, Palette.Gold, 1.4f);
    });

    /// <summary>A rope between two posts with six knots, the last one loose.</summary>
    public static void Rope(Spot spot) => spot.Stand(60, canvas =>
    {
        foreach (var x in new[] { -50f, 50 })
            Pen.Rect(canvas, new(x - 6, -88, x + 6, 2), Pen.DarkWood, 2.6f);
        SKPoint[] line = [new(-50, -76), new(-28, -62), new(-6, -56), new(16, -57), new(36, -65), new(50, -76)];
        // The constant profile keeps the rope equally thick along its length, unlike the tapering
        // strokes elsewhere.
        Brush.Line(canvas, line, 7, Hemp, _ => 1);
        // Five tight knots follow the sag of the rope: y is -66, -63, -60, -63, -66. The sixth is
        // the larger, paler oval further down, on the end that hangs from the right post.
        for (var i = 0; i < 5; i++)
            Pen.Oval(canvas, -38 + i * 16, -66 + MathF.Abs(i - 2) * -3 + 6, 6.4f, 6, Hemp.Mix(Palette.Ink, .18f), 2);
        Brush.Line(canvas, [new(50, -76), new(58, -50), new(54, -20), new(62, -6)], 6, Hemp, _ => 1);
        Pen.Oval(canvas, 56, -32, 8, 9, Hemp.Mix(Palette.Paper, .25f), 1.6f);
    });

    /// <summary>The threshold of a ruined house, with a small door for the cat.</summary>
    public static void Threshold(Spot spot) => spot.Stand(62, canvas =>
    {
        // The height depends on x. The left post starts at -84; the right one is lowered by 92 *
        // .3 = 27.6 and starts at -56.4, as if broken off.
        foreach (var x in new[] { -46f, 46 })
            Pen.Rect(canvas, new(x - 8, -84 + MathF.Abs(x + 46) * .3f, x + 8, 2), Pen.DarkWood.Mix(Moss, .3f), 2.8f);
        Pen.Block(canvas, new(-54, -34, 54, -26), 28, Pen.Wood.Mix(Moss, .35f));
        using var hole = Shape.Smooth([new(8, 1), new(8, -14), new(18, -21), new(28, -14), new(28, 1)]);
        Pen.Fill(canvas, hole, Palette.Ink, 1.6f);
        // The marks stand at x -34, -25, -16 and -7, all to the left of the cat's hole, which
        // begins at 8.
        for (var i = 0; i < 4; i++)
            Pen.Line(canvas, new(-34 + i * 9, -18), new(-34 + i * 9, -8), 2.2f, Palette.Panel.Fade(.8f));
    });

    /// <summary>
    /// Both public posters go through the private overload; only the flag for the beard differs.
    /// </summary>
    public static void Poster(Spot spot) => Poster(spot, false);

    public static void BeardedPoster(Spot spot) => Poster(spot, true);

    /// <summary>A board that shows how high the river is.</summary>
    public static void Gauge(Spot spot) => spot.Stand(30, canvas =>
    {
        Pen.Rect(canvas, new(-9, -112, 9, 2), Pen.Wood.Mix(Palette.Paper, .25f), 2.8f);
        // Marks are 9 apart, from -12 up to -102. Those at i 0, 5 and 10 are red and cross the
        // board from -7; the others are half as long.
        for (var i = 0; i < 11; i++)
            Pen.Line(canvas, new(i % 5 == 0 ? -7 : 0, -12 - i * 9), new(7, -12 - i * 9), 2.2f, i % 5 == 0 ? Palette.Cinnabar : Palette.Ink);
    });

    /// <summary>A wall from which a block has been pulled. Behind it is straw and no stone.</summary>
    public static void LooseStone(Spot spot) => spot.Stand(52, canvas =>
    {
        Pen.Block(canvas, new(-50, -62, 50, -44), 46, Pen.Granite.Mix(Palette.Ink, .12f));
        Pen.Rect(canvas, new(-22, -34, 20, -4), Palette.Ink.Mix(Pen.Straw, .25f), 2.4f);
        // The straw starts inside the hole and ends between y -4 and 4. The hole stops at -4, so
        // most stalks hang out over the wall.
        for (var i = 0; i < 16; i++)
        {
            var x = spot.Dice.Near(-1, 17);
            Pen.Line(canvas, new(x, -spot.Dice.Between(22, 32)), new(x + spot.Dice.Near(0, 6), -spot.Dice.Between(0, 8) + 4), 2.6f, Pen.Straw);
        }
        // The pulled block is drawn last and lies in front of the wall, to the right of the hole.
        Pen.Block(canvas, new(26, -14, 62, 0), 16, Pen.Granite);
    });

    /// <summary>The block is still in its wall, and something yellow shows around it.</summary>
    public static void ShutStone(Spot spot) => spot.Stand(52, canvas =>
    {
        Pen.Block(canvas, new(-50, -62, 50, -44), 46, Pen.Granite.Mix(Palette.Ink, .12f));
        // The dark gap is larger than the block that goes into it, which leaves a rim of 3 to 4
        // units around the block. Wall, gap, straw and block must keep this order.
        Pen.Rect(canvas, new(-24, -36, 22, -2), Palette.Ink.Mix(Pen.Straw, .25f), 1.6f);
        // The stalks start at y -5, just below the block's lower edge at -6, so they stay visible.
        // They fan out slightly, with steps of 6 at the top and 7 at the bottom.
        for (var i = 0; i < 7; i++)
            Pen.Line(canvas, new(-20 + i * 6, -5), new(-22 + i * 7, 4), 2.2f, Pen.Straw);
        Pen.Rect(canvas, new(-20, -33, 18, -6), Pen.Granite.Mix(Palette.Paper, .12f), 2);
    });

    /// <summary>An old white cat, asleep on a sheet of writing.</summary>
    public static void Cat(Spot spot) => spot.Stand(50, canvas =>
    {
        Pen.Block(canvas, new(-50, -46, 50, -26), 24, Pen.Wood);
        Pen.Fill(canvas, Palette.Panel, new(-40, -30), new(-34, -44), new(42, -44), new(38, -30));
        var fur = new SKColor(0xF0, 0xEA, 0xDE);
        using var tail = Shape.Smooth([new(20, -36), new(34, -40), new(30, -50), new(14, -48), new(-4, -40), new(10, -38)]);
        using var body = Shape.Smooth([new(-24, -36), new(-22, -54), new(-4, -63), new(16, -60), new(28, -46), new(22, -36)]);
        using var head = Shape.Smooth([new(-34, -40), new(-35, -52), new(-37, -64), new(-28, -57), new(-18, -57), new(-10, -64), new(-11, -51), new(-14, -40), new(-24, -36)]);
        // The fills set the depth, not the order in which the shapes are built: the tail lies
        // across the body, and the head covers both.
        Pen.Fill(canvas, body, fur, 2.4f);
        Pen.Fill(canvas, tail, fur.Mix(Palette.Pale, .2f), 2);
        Pen.Fill(canvas, head, fur, 2.4f);
        // The middle point of each eye is lower than its ends, which gives the curve of a closed
        // lid.
        foreach (var x in new[] { -30f, -17 })
            Brush.Line(canvas, [new(x - 3, -48), new(x, -46), new(x + 3, -48)], 1.8f, Palette.Ink);
        Pen.Oval(canvas, -23.5f, -43, 1.8f, 1.3f, Palette.Cinnabar, 0);
        Pen.Rect(canvas, new(-27, -37, -19, -30), Pen.Wood, 1.4f);
    });

    /// <summary>The pipe of the village's head, hung up for his successor, and the key with it.</summary>
    public static void Pipe(Spot spot) => spot.Stand(34, canvas =>
    {
        Pen.Rect(canvas, new(-6, -92, 6, 2), Pen.DarkWood, 2.6f);
        Pen.Line(canvas, new(-22, -84), new(22, -84), 4, Pen.DarkWood);
        Pen.Oval(canvas, -18, -74, 6, 7, Palette.Gold, 2);
        Pen.Line(canvas, new(-18, -67), new(-18, -42), 4, Palette.Gold.Mix(Palette.Ink, .25f));
        // Two short strokes to the right form the bit of the key. The pipe starts after this loop.
        foreach (var y in new[] { -50f, -43 })
            Pen.Line(canvas, new(-18, y), new(-11, y), 4, Palette.Gold.Mix(Palette.Ink, .25f));
        Pen.Line(canvas, new(18, -82), new(24, -34), 5, Pen.Wood.Mix(Palette.Ink, .2f));
        Pen.Oval(canvas, 26, -32, 6, 5, Palette.Gold, 2);
        using var pouch = Shape.Smooth([new(10, -70), new(5, -52), new(12, -46), new(19, -52), new(15, -70)]);
        Pen.Fill(canvas, pouch, Palette.Indigo.Mix(Palette.Ink, .2f), 2);
        // A wisp rises from the bowl, starting at y -40 just above it.
        Brush.Line(canvas, [new(26, -40), new(31, -54), new(25, -66), new(32, -80)], 3, Palette.Pale.Fade(.5f), Brush.Tail);
    });

    /// <summary>Black sheets with white strokes, laid together on a flat stone. One of the eight is missing.</summary>
    public static void SevenSheets(Spot spot) => spot.Stand(66, canvas =>
    {
        // The support has to come first, as it would paint over the sheets. Sheets uses fixed
        // coordinates that fit on the stone as well as on the table.
        Stone(canvas);
        Sheets(canvas);
    });

    public static void EightSheets(Spot spot) => spot.Stand(66, canvas =>
    {
        // Same scene as SevenSheets, with the top sheet and stroke 1 added.
        Stone(canvas);
        Sheets(canvas);
        TopSheet(canvas);
    });

    /// <summary>A long table for many people.</summary>
    public static void LongTable(Spot spot) => spot.Stand(108, Board);

    /// <summary>
    /// Uses the same sheet coordinates as the stone: x -58 to 58 and y -98 to -12 fall within the
    /// table top.
    /// </summary>
    public static void SevenOnTable(Spot spot) => spot.Stand(108, canvas =>
    {
        Board(canvas);
        Sheets(canvas);
    });

    public static void EightOnTable(Spot spot) => spot.Stand(108, canvas =>
    {
        Board(canvas);
        Sheets(canvas);
        TopSheet(canvas);
    });

    /// <summary>The eighth sheet, which is missing above the others.</summary>
    public static void LastSheet(Spot spot) => spot.Stand(30, canvas =>
    {
        Pen.Rect(canvas, new(-24, -34, 24, -2), Soot, 1.4f);
        // The sheet stands alone near the ground here, so it passes its own height instead of
        // Crossbar.
        Strokes(canvas, -9, 1);
    });

    private static void Stone(SKCanvas canvas) => Pen.Block(canvas, new(-66, -128, 66, -8), 10, Pen.Granite);

    private static void Board(SKCanvas canvas)
    {
        // The legs come before the top. The block's edge reaches down to -6 + 10 = 4 and hides
        // their upper part, so they show from 4 to 20.
        foreach (var x in new[] { -98f, 98 })
            Pen.Line(canvas, new(x, -8), new(x, 20), 11, Pen.DarkWood);
        var wood = Pen.Wood.Mix(Palette.Paper, .25f);
        Pen.Block(canvas, new(-110, -132, 110, -6), 10, wood);
        // Three seams divide the top, from -132 to -6, into four planks of 31 or 32 units.
        foreach (var y in new[] { -100f, -69, -38 })
            Pen.Line(canvas, new(-107, y), new(107, y), 1.8f, wood.Mix(Palette.Ink, .3f));
    }

    private static void TopSheet(SKCanvas canvas)
    {
        Pen.Rect(canvas, new(-24, -126, 24, -96), Soot, 1.4f);
        Strokes(canvas, Crossbar, 1);
    }

    private static void Sheets(SKCanvas canvas)
    {
        // The rectangles are laid down before any stroke, because a stroke may run across the edge
        // of one sheet and would be cut if the next were painted over it.
        foreach (var (x, y, wide, high) in new[] { (-56f, -96f, 54f, 42f), (0, -98, 56, 44), (-58, -55, 40, 43), (-19, -54, 38, 42), (18, -56, 40, 44) })
            Pen.Rect(canvas, new(x, y, x + wide, y + high), Soot, 1.4f);
        Strokes(canvas, Crossbar, 2, 3, 4, 5, 6, 7, 8);
    }

    /// <param name="crossbar">How high the upper edge of the second stroke lies.</param>
    private static void Strokes(SKCanvas canvas, float crossbar, params ReadOnlySpan<int> numbers)
    {
        // The point (middle, edge) of the stroke drawing is the anchor that is moved to x 0 and
        // the crossbar height.
        const float size = .21f, middle = 259, edge = 118;
        using var white = new SKPaint { IsAntialias = true, Color = Palette.Panel };
        canvas.Save();
        // The shift is in prop units, so it comes before the scaling. With crossbar -98 it is
        // (-54.39, -122.78), and the anchor (259, 118) then lands on (0, -98).
        canvas.Translate(-middle * size, crossbar - edge * size);
        canvas.Scale(size);
        foreach (var number in numbers)
            Icons.Strokes.PaintAlone(new(canvas, white), number);
        // Without this, a second call such as the one in TopSheet would be shrunk twice.
        canvas.Restore();
    }

    public static void InkSlab(Spot spot) => spot.Stand(44, canvas =>
    {
        Pen.Block(canvas, new(-40, -34, 40, -8), 9, Soot.Mix(Palette.Wash, .25f));
        Pen.Oval(canvas, -4, -21, 28, 9, Palette.Ink, 1.6f);
        Brush.Line(canvas, [new(-24, -22), new(-6, -26), new(12, -23)], 2.4f, Palette.Panel.Fade(.5f), Brush.Leaf);
        // The stick of ink is drawn last, so its lower end stands in front of the dark pool.
        Pen.Line(canvas, new(14, -22), new(24, -52), 9, Palette.Ink);
    });

    public static void Pot(Spot spot) => spot.Stand(48, canvas =>
    {
        // The glow of the fire goes underneath everything; stones and pot then stand in front of
        // it.
        Wash.Cloud(canvas, 0, -6, 40, 16, new SKColor(0xFF, 0x9C, 0x3C).Fade(.6f));
        foreach (var x in new[] { -16f, 0, 16 })
            Pen.Oval(canvas, x, 0, 12, 6, Pen.Granite.Mix(Palette.Ink, .3f), 2.2f);
        using var pot = Shape.Smooth([new(-34, -48), new(-30, -18), new(-12, -6), new(12, -6), new(30, -18), new(34, -48)]);
        Pen.Fill(canvas, pot, Iron.Mix(Palette.Ink, .3f), 2.8f);
        canvas.Save();
        // The turn is about the ground at (0, 0) and not about the lid. It raises the right side
        // and also moves the lid about 6.6 to the left, which opens a gap at the right rim.
        canvas.RotateDegrees(-7);
        Pen.Oval(canvas, 2, -54, 38, 10, Pen.Wood, 2.6f);
        Pen.Rect(canvas, new(-4, -70, 8, -60), Pen.DarkWood, 2);
        canvas.Restore();
        foreach (var x in new[] { -22f, 20 })
            Brush.Line(canvas, [new(x, -64), new(x + 7, -78), new(x - 2, -92), new(x + 6, -108)], 5, Palette.Panel.Fade(.8f), Brush.Tail);
    });

    /// <summary>A stone slab with the two signs 熟了.</summary>
    public static void Slab(Spot spot) => spot.Stand(40, canvas =>
    {
        canvas.Save();
        // Stone and signs share this tilt about the foot, so the writing stays aligned with the
        // slab. The top moves about 11 to the left.
        canvas.RotateDegrees(-6);
        using var stone = Shape.Smooth([new(-24, 2), new(-24, -50), new(-22, -92), new(0, -104), new(22, -92), new(24, -50), new(24, 2)]);
        Pen.Fill(canvas, stone, Pen.Granite.Mix(Palette.Paper, .15f), 2.8f);
        Pen.Write(canvas, "熟", 0, -70, 26, Palette.Ink.Fade(.75f));
        Pen.Write(canvas, "了", 0, -38, 24, Palette.Ink.Fade(.75f));
        canvas.Restore();
    });

    /// <summary>Footprints that lead in one direction.</summary>
    public static void Footprints(Spot spot) => spot.Stand(30, canvas =>
    {
        for (var i = 0; i < 5; i++)
        {
            canvas.Save();
            // Steps go right by 22, and y alternates between -14 and 1 for the two feet.
            canvas.Translate(-44 + i * 22, i % 2 * 15 - 14);
            // The turn of 78 degrees points the larger oval, the sole, to the right, in the
            // direction of the walk.
            canvas.RotateDegrees(78);
            Pen.Oval(canvas, 0, -5, 5, 7.5f, new SKColor(0x6E, 0x5A, 0x40).Fade(.75f), 0);
            Pen.Oval(canvas, 0, 7, 4, 4.4f, new SKColor(0x6E, 0x5A, 0x40).Fade(.75f), 0);
            canvas.Restore();
        }
    });

    /// <summary>Footprints that lead down from the gate; none come back.</summary>
    public static void WayOut(Spot spot) => spot.Lie(canvas =>
    {
        for (var i = 0; i < 6; i++)
        {
            // Feet alternate between x -11 and 11 while y goes from -104 down to 6. The larger
            // oval lies below the smaller one, so the toes point down, away from the gate.
            var (x, y) = (i % 2 == 0 ? -11f : 11f, -104 + i * 22f);
            Pen.Oval(canvas, x, y + 6, 6, 8.5f, new SKColor(0x6E, 0x5A, 0x40).Fade(.8f), 0);
            Pen.Oval(canvas, x, y - 8, 4.6f, 5, new SKColor(0x6E, 0x5A, 0x40).Fade(.8f), 0);
        }
    });

    public static void Chair(Spot spot) => spot.Stand(40, canvas =>
    {
        foreach (var x in new[] { -20f, 20 })
            Pen.Rect(canvas, new(x - 3, -86, x + 3, 0), Pen.DarkWood, 2.2f);
        Pen.Rect(canvas, new(-20, -84, 20, -70), Pen.Wood.Mix(Palette.Paper, .2f), 2.2f);
        Pen.Line(canvas, new(-20, -58), new(20, -58), 4, Pen.DarkWood);
        Pen.Block(canvas, new(-25, -42, 25, -28), 6, Pen.Wood.Mix(Palette.Paper, .2f));
        // The front legs begin at -22, where the seat's edge ends (-28 + 6). They reach down to 3,
        // lower than the back posts at 0, which brings them forward.
        foreach (var x in new[] { -21f, 21 })
            Pen.Line(canvas, new(x, -22), new(x, 3), 5, Pen.DarkWood);
    });

    /// <summary>A pair of polished boots.</summary>
    public static void Boots(Spot spot) => spot.Stand(42, canvas =>
    {
        Pen.Block(canvas, new(-40, -20, 40, -6), 10, Pen.Wood);
        // A boot is 28 wide, from x - 8 to x + 20, and the two are 28 apart, so the toe of the
        // left one just meets the heel of the right one at x 4.
        foreach (var x in new[] { -16f, 12 })
        {
            using var boot = Shape.Outline([new(x - 8, -62), new(x + 8, -62), new(x + 8, -30), new(x + 20, -24), new(x + 20, -14), new(x - 8, -14)]);
            Pen.Fill(canvas, boot, Palette.Ink.Mix(Pen.Wood, .25f), 2.6f);
            Pen.Line(canvas, new(x - 3, -54), new(x - 3, -30), 2.4f, Palette.Panel.Fade(.5f));
        }
    });

    /// <summary>A wanted poster on its board.</summary>
    private static void Poster(Spot spot, bool isBearded) => spot.Stand(40, canvas =>
    {
        foreach (var x in new[] { -22f, 22 })
            Pen.Rect(canvas, new(x - 4, -100, x + 4, 2), Pen.DarkWood, 2.2f);
        Pen.Rect(canvas, new(-30, -102, 30, -32), new(0xE8, 0xD8, 0xB0), 2.4f);
        Pen.Oval(canvas, 0, -68, 14, 17, new(0xF2, 0xDC, 0xC0), 2);
        // The last two points pull the lower edge up to -78 in the middle, which leaves the face
        // free under the hair.
        using var hair = Shape.Smooth([new(-15, -64), new(-16, -82), new(0, -92), new(16, -82), new(15, -64), new(8, -78), new(-8, -78)]);
        Pen.Fill(canvas, hair, Palette.Ink);
        foreach (var x in new[] { -6f, 6 })
            Pen.Line(canvas, new(x - 3, -69), new(x + 3, -69), 2, Palette.Ink);
        if (isBearded)
        {
            using var beard = Shape.Smooth([new(-14, -66), new(-6, -63), new(0, -65), new(6, -63), new(14, -66), new(11, -46), new(0, -36), new(-11, -46)]);
            Pen.Fill(canvas, beard, Palette.Ink);
        }
        // The mouth follows the beard, since the beard covers the same area and would hide it.
        Brush.Line(canvas, [new(-6, -60), new(0, -57), new(6, -60)], 2.2f, Palette.Cinnabar);
        Pen.Rect(canvas, new(14, -46, 26, -36), Palette.Cinnabar.Fade(.8f), 0);
    });
}
