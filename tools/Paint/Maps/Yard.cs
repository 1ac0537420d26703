/*
 * Paints the furniture of villages and towns, from wells and carts to a smithy. The table in
 * Things picks a method by name and hands it a Spot, which moves the origin to the place where the
 * thing stands, so heights above the foot are negative. Inside a callback, later shapes cover
 * earlier ones, and the parts are therefore painted from back to front. Smithy, Chimney and
 * NoodleStall also give the scene smoke, and two of them a glow, outside the callback and with
 * heights counted upwards.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Things that stand in villages and towns.</summary>
public static class Yard
{
    /// <summary>A ring of stones with a bell, from where boats and carts take the hero to other places.</summary>
    public static void Landing(Spot spot) => spot.Lie(canvas =>
    {
        // Things.Place sets the origin 22 pixels below the middle of the cell, so a centre at -18
        // brings the ring to 4 pixels below that middle. The same paint serves both ovals, with
        // only its stroke made thinner in between.
        using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = Palette.Jade.Fade(.55f) };
        Wash.Cloud(canvas, 0, -18, 74, 46, Palette.Panel.Fade(.75f));
        canvas.DrawOval(0, -18, 40, 25, ring);
        ring.StrokeWidth = 2;
        canvas.DrawOval(0, -18, 31, 19, ring);
        for (var i = 0; i < 11; i++)
        {
            // The stones stand about 33 degrees apart on an oval of 54 by 34, outside the ring.
            // The first is at (54, -18), and the next ones go round by the front, because y grows
            // downwards.
            var turn = MathF.Tau * i / 11;
            float x = MathF.Cos(turn) * 54, y = MathF.Sin(turn) * 34 - 18;
            using var stone = Shape.Blob(spot.Dice, x, y, 11, 8, .2f);
            Pen.Shadow(canvas, x + 2, y + 5, 11, 6);
            Pen.Fill(canvas, stone, Pen.Granite.Mix(Palette.Paper, spot.Dice.Between(0, .4f)), 2.4f);
        }
    });

    /// <summary>Three broad stone steps up a slope.</summary>
    public static void Stairs(Spot spot) => spot.Lie(canvas =>
    {
        // The loop counts down because the highest step is also the farthest, and the nearer ones
        // must cover it. Each step up is 22 pixels higher, 10 narrower and a little paler.
        for (var i = 2; i >= 0; i--)
            Pen.Block(canvas, new(-56 + i * 5, 2 - i * 22, 56 - i * 5, 16 - i * 22), 9, Pen.Granite.Mix(Palette.Paper, .2f + i * .08f));
    });

    public static void Well(Spot spot) => spot.Stand(60, canvas =>
    {
        Pen.Oval(canvas, 0, 0, 40, 24, Pen.Granite.Mix(Palette.Ink, .25f));
        // This wall joins the lower oval to the rim above it. All three reach 40 pixels to each
        // side, so a change of width must be made in all of them.
        Pen.Rect(canvas, new(-40, -20, 40, 0), Pen.Granite.Mix(Palette.Ink, .18f), 0);
        Pen.Oval(canvas, 0, -20, 40, 23, Pen.Granite.Mix(Palette.Paper, .3f));
        Pen.Oval(canvas, 0, -20, 27, 14, new(0x2F, 0x3E, 0x42));
        Pen.Line(canvas, new(-44, 2), new(-40, -92), 8, Pen.DarkWood);
        Pen.Line(canvas, new(44, 2), new(40, -92), 8, Pen.DarkWood);
        Pen.Line(canvas, new(-46, -82), new(46, -82), 9, Pen.Wood);
        Pen.Line(canvas, new(4, -80), new(4, -34), 2.4f, Pen.Straw);
        // The bucket comes after the rope and hides its end. Its middle is at x = 4, straight
        // below the rope.
        Pen.Rect(canvas, new(-5, -40, 13, -24), Pen.Wood);
    });

    public static void Jars(Spot spot) => spot.Stand(54, canvas =>
    {
        // The jar at the front comes last. Each size scales a jar around the middle of its base,
        // so it grows upwards and sideways while its base stays on y: at 1.1 the shoulders are 37
        // pixels up instead of 34.
        foreach (var (x, y, size) in new[] { (-24f, -14f, 1f), (22, -16, .9f), (0, 2, 1.1f) })
        {
            using var jar = Shape.Smooth([new(x - 13 * size, y - 34 * size), new(x - 21 * size, y - 20 * size), new(x - 12 * size, y), new(x + 12 * size, y), new(x + 21 * size, y - 20 * size), new(x + 13 * size, y - 34 * size)]);
            Pen.Fill(canvas, jar, new SKColor(0x7C, 0x57, 0x43).Mix(Palette.Ink, spot.Dice.Between(0, .35f)), 2.6f);
            Pen.Oval(canvas, x, y - 35 * size, 13 * size, 5 * size, new(0xB8, 0x46, 0x38));
            Pen.Line(canvas, new(x - 10 * size, y - 24 * size), new(x - 9 * size, y - 12 * size), 3, Palette.Panel.Fade(.4f));
        }
    });

    public static void Sacks(Spot spot) => spot.Stand(62, canvas =>
    {
        // This order is not by y: the last sack, at -26, lies on top of the others and would
        // vanish behind them if the list were sorted.
        foreach (var (x, y) in new[] { (-30f, -8f), (28, -10), (0, 4), (-2, -26) })
        {
            using var sack = Shape.Blob(spot.Dice, x, y - 12, 25, 17, .1f);
            Pen.Fill(canvas, sack, new SKColor(0xCC, 0xB7, 0x8D).Mix(Pen.Wood, spot.Dice.Between(0, .35f)), 2.6f);
            Pen.Line(canvas, new(x - 14, y - 14), new(x - 4, y - 9), 2, Palette.Ink.Fade(.4f));
            Pen.Line(canvas, new(x + 18, y - 22), new(x + 24, y - 27), 5, Pen.Straw);
        }
    });

    /// <summary>A store for grain, woven from reed, with a roof of straw.</summary>
    public static void Silo(Spot spot) => spot.Stand(96, canvas =>
    {
        var reed = Pen.Straw.Mix(Pen.Wood, spot.Dice.Between(.25f, .5f));
        using (var body = Shape.Smooth([new(-62, -96), new(-66, -40), new(-60, -4), new(-30, 8), new(0, 11), new(30, 8), new(60, -4), new(66, -40), new(62, -96), new(0, -84)]))
        {
            Pen.Fill(canvas, body, reed, 3);
            // The weave must stay inside the body, but the roof is wider, 92 pixels to each side
            // against 66, so this clip has to be undone before the roof is painted.
            canvas.Save();
            canvas.ClipPath(body, SKClipOperation.Intersect, true);
            for (var row = 0; row < 14; row++)
                for (var column = -5; column <= 5; column++)
                {
                    // The sine crowds the strands towards the sides, as on a round wall: columns 0
                    // and 1 are 19 pixels apart, columns 4 and 5 only 5. Odd rows are shifted by
                    // half a column. Columns beyond 5 would pass a quarter turn and fold back
                    // inwards.
                    float x = MathF.Sin((column + row % 2 * .5f) * .29f) * 68, y = -92 + row * 8 - MathF.Abs(x) * .12f;
                    // Sums of row and column can be negative here, where the remainder is -1 and
                    // not 1, so the test compares with 0.
                    Pen.Line(canvas, new(x - 6, y + 1), new(x + 6, y), 3, (row + column) % 2 == 0 ? Pen.Straw.Mix(Palette.Panel, .3f).Fade(.7f) : Pen.DarkWood.Fade(.4f));
                }
            Wash.Cloud(canvas, 62, -40, 60, 80, Palette.Ink.Fade(.5f));
            Wash.Cloud(canvas, 0, -92, 90, 26, Palette.Ink.Fade(.5f));
            canvas.Restore();
        }
        foreach (var y in new[] { -66f, -22 })
            Brush.Line(canvas, [new(-66, y - 4), new(-34, y + 7), new(0, y + 10), new(34, y + 7), new(66, y - 4)], 5, Pen.DarkWood);
        using var hat = Shape.Smooth([new(-92, -82), new(-48, -124), new(-10, -164), new(0, -172), new(10, -164), new(48, -124), new(92, -82), new(46, -70), new(0, -66), new(-46, -70)]);
        Pen.Fill(canvas, hat, Pen.Straw.Mix(Palette.Pale, .2f), 3);
        // This clip stays on to the end of the callback, and the Restore in Spot.Stand removes it.
        // Anything added below would be cut to the roof as well.
        canvas.ClipPath(hat, SKClipOperation.Intersect, true);
        for (var i = 0; i < 120; i++)
        {
            // Each straw lies on a line from the top of the roof outwards, with way as its
            // direction and from and to as shares of the slope. With way .5 and from .5 it runs
            // from (23, -122) to about (33, -100). At most, to reaches 1.02, and the clip trims
            // the rest.
            float way = spot.Dice.Between(-1, 1), from = spot.Dice.Between(0, .8f), to = from + .22f;
            // To the right of .2 all straws are dark, which puts that side in shade, and the dice
            // are not asked there. Elsewhere they choose between dark and light.
            Pen.Line(canvas, new(way * 92 * from, -172 + 100 * from), new(way * 92 * to, -172 + 100 * to), 2, Pen.Straw.Mix(way > .2f || spot.Dice.Chance(.4f) ? Palette.Ink : Palette.Panel, .42f).Fade(.75f));
        }
    });

    public static void Haystack(Spot spot) => spot.Stand(66, canvas =>
    {
        using var heap = Shape.Smooth([new(-52, 2), new(-44, -40), new(-14, -84), new(6, -92), new(36, -56), new(54, 0), new(0, 12)]);
        Pen.Fill(canvas, heap, Pen.Straw, 2.6f);
        // As on the silo, Spot.Stand takes this clip away after the callback.
        canvas.ClipPath(heap, SKClipOperation.Intersect, true);
        for (var i = 0; i < 150; i++)
        {
            float x = spot.Dice.Near(0, 56), y = spot.Dice.Between(-88, 8);
            // The factor 1.12 makes the straws spread as they fall: one from x = 50 ends at 56,
            // give or take 5.
            Pen.Line(canvas, new(x, y), new(x * 1.12f + spot.Dice.Between(-5, 5), y + 20), 1.8f, Pen.Straw.Mix(spot.Dice.Chance(.5f) ? Palette.Ink : Palette.Panel, .4f).Fade(.75f));
        }
    });

    public static void Herbs(Spot spot) => spot.Stand(66, canvas =>
    {
        // The rear rack comes first, so that the front one can overlap it. Posts, trays and herbs
        // are all placed from y, and moving a rack takes only this number.
        foreach (var y in new[] { -34f, -2 })
        {
            Pen.Line(canvas, new(-46, y + 12), new(-46, y - 16), 5, Pen.DarkWood);
            Pen.Line(canvas, new(46, y + 12), new(46, y - 16), 5, Pen.DarkWood);
            Pen.Oval(canvas, -24, y - 14, 25, 13, Pen.Straw);
            Pen.Oval(canvas, 26, y - 14, 25, 13, Pen.Straw);
            foreach (var x in new[] { -24f, 26 })
                Flora.Clump(canvas, spot.Dice, x, y - 16, 18, 8, new(0xA9, 0xB8, 0x74), new(0x4D, 0x6B, 0x4A), 24);
        }
    });

    public static void Cart(Spot spot) => spot.Stand(78, canvas =>
    {
        // The shaft starts at 40, inside the cart's right edge at 48, so the body painted next
        // hides the joint.
        Pen.Line(canvas, new(40, -30), new(98, -6), 6, Pen.Wood);
        Pen.Block(canvas, new(-56, -52, 48, -24), 14, Pen.Wood);
        for (var x = -46; x < 46; x += 14)
            Pen.Line(canvas, new(x, -51), new(x, -25), 1.8f, Palette.Ink.Fade(.5f));
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 6, Color = Pen.DarkWood };
        canvas.DrawOval(-10, -8, 25, 25, rim);
        for (var i = 0; i < 4; i++)
        {
            // Each line runs right across the hub, so four of them over half a turn make eight
            // spokes. The extra .2 tilts the wheel, so that no spoke is upright or level.
            var turn = MathF.PI * i / 4 + .2f;
            Pen.Line(canvas, new(-10 - MathF.Cos(turn) * 24, -8 - MathF.Sin(turn) * 24), new(-10 + MathF.Cos(turn) * 24, -8 + MathF.Sin(turn) * 24), 3, Pen.DarkWood);
        }
    });

    public static void Logs(Spot spot) => spot.Stand(70, canvas =>
    {
        // The logs are listed from the bottom up and lie 20 pixels apart, which is also their
        // thickness, so each rests on the one below.
        foreach (var (x, y) in new[] { (0f, 0f), (-4, -20), (2, -40) })
        {
            Pen.Rect(canvas, new(x - 56, y - 20, x + 50, y), Pen.Wood.Mix(Palette.Ink, .2f), 2.4f);
            Pen.Oval(canvas, x + 50, y - 10, 8, 10, Pen.Straw, 2.4f);
            Pen.Oval(canvas, x + 50, y - 10, 3, 5, Pen.Wood, 1.2f);
        }
    });

    public static void Stumps(Spot spot) => spot.Stand(60, canvas =>
    {
        // The stumps are sorted by y, the nearest last. The cut is placed at y - high, so a new
        // height moves the top and leaves the foot where it is.
        foreach (var (x, y, high) in new[] { (-30f, -12f, 34f), (30, -8, 50), (0, 6, 26) })
        {
            Pen.Rect(canvas, new(x - 15, y - high, x + 15, y), Pen.Wood.Mix(Palette.Ink, .25f));
            Pen.Oval(canvas, x, y - high, 15, 8, Pen.Straw);
            Pen.Oval(canvas, x, y - high, 7, 3.6f, Pen.Wood, 1);
        }
    });

    /// <summary>A stone table with an unfinished game of go.</summary>
    public static void Table(Spot spot) => spot.Stand(64, canvas =>
    {
        Pen.Block(canvas, new(-62, -14, -40, -4), 12, Pen.Granite);
        Pen.Block(canvas, new(40, -14, 62, -4), 12, Pen.Granite);
        Pen.Rect(canvas, new(-12, -30, 12, 4), Pen.Granite.Mix(Palette.Ink, .3f));
        Pen.Block(canvas, new(-34, -58, 34, -26), 6, Pen.Granite.Mix(Palette.Paper, .4f));
        for (var i = 0; i < 6; i++)
        {
            // Six lines each way span 48 by 24 pixels, five gaps of 9.6 and five of 4.8. The
            // flatter gaps show the board at a slant.
            Pen.Line(canvas, new(-24 + i * 9.6f, -54), new(-24 + i * 9.6f, -30), 1, Palette.Ink.Fade(.6f));
            Pen.Line(canvas, new(-24, -54 + i * 4.8f), new(24, -54 + i * 4.8f), 1, Palette.Ink.Fade(.6f));
        }
        for (var i = 0; i < 12; i++)
            Pen.Oval(canvas, -24 + spot.Dice.Below(6) * 9.6f, -54 + spot.Dice.Below(6) * 4.8f, 3.6f, 2.6f, i % 2 == 0 ? Palette.Ink : SKColors.White, .8f);
    });

    public static void Signpost(Spot spot) => spot.Stand(26, canvas =>
    {
        Pen.Line(canvas, new(0, 0), new(2, -92), 9, Pen.DarkWood);
        Pen.Fill(canvas, Pen.Wood, new(-34, -90), new(28, -94), new(42, -80), new(28, -68), new(-34, -66));
        Pen.Line(canvas, new(-24, -79), new(22, -81), 4, Palette.Ink.Fade(.7f));
    });

    public static void Smithy(Spot spot)
    {
        // Glow and Stir belong to the scene and not to the drawing, so they take the height as a
        // positive number. The smoke's -35 matches the middle of the fire below, and both must
        // move together.
        spot.Glow(26, 190);
        spot.Stand(80, canvas =>
        {
            Pen.Block(canvas, new(-66, -66, -4, -34), 34, new(0x8A, 0x6A, 0x5A));
            Pen.Oval(canvas, -35, -50, 22, 11, new(0xE0, 0x6A, 0x2A));
            Pen.Oval(canvas, -35, -51, 13, 6, new(0xFF, 0xD0, 0x70), 0);
            // The sparks begin 58 pixels up, just above the fire, and rise to 122 at most.
            for (var i = 0; i < 26; i++)
                Pen.Oval(canvas, -35 + spot.Dice.Near(0, 36), -58 - spot.Dice.Between(0, 64), 1.8f, 1.8f, new SKColor(0xF2, 0x8A, 0x32).Fade(spot.Dice.Between(.4f, 1)), 0);
            Pen.Rect(canvas, new(20, -20, 44, 2), Pen.DarkWood);
            Pen.Fill(canvas, new(0x4A, 0x50, 0x55), new(6, -36), new(62, -36), new(50, -22), new(40, -18), new(24, -18));
            Pen.Line(canvas, new(58, -46), new(30, -40), 5, Pen.Wood);
            Pen.Rect(canvas, new(22, -48, 34, -34), new(0x60, 0x66, 0x6A));
        });
        spot.Stir("smoke", -35, 84);
    }

    /// <summary>A chimney for the house whose front is at this place. It stands on the roof.</summary>
    public static void Chimney(Spot spot)
    {
        // This goes past Spot.Stand, which would add a shadow on the ground and use Y as the
        // standing line. The line given here is 150 pixels further down, while the picture is
        // still painted at Y, so the callback has to save, move and restore the canvas itself.
        spot.Scene.Stand(spot.Y + 150, canvas =>
        {
            canvas.Save();
            canvas.Translate(spot.X, spot.Y);
            Pen.Rect(canvas, new(-15, -52, 15, 0), new(0x8C, 0x6E, 0x60), 2.6f);
            for (var row = 0; row < 4; row++)
                Pen.Line(canvas, new(-14, -12 - row * 11), new(14, -12 - row * 11), 1.6f, Palette.Ink.Fade(.4f));
            // The cap is wider than the shaft and hides its upper edge, so it must follow it, and
            // the dark opening must follow the cap.
            Pen.Rect(canvas, new(-20, -60, 20, -50), new(0x74, 0x5C, 0x50), 2.6f);
            Pen.Oval(canvas, 0, -60, 11, 4, Palette.Ink, 0);
            canvas.Restore();
        });
        spot.Stir("smoke", 0, 70);
    }

    /// <summary>A rack with spears and halberds.</summary>
    public static void Racks(Spot spot) => spot.Stand(70, canvas =>
    {
        for (var i = 0; i < 6; i++)
        {
            var x = -45 + i * 18;
            Pen.Line(canvas, new(x, -4), new(x + 5, -104), 4, i % 2 == 0 ? Pen.Wood : new(0x8C, 0x3A, 0x2E));
            // The remainder is taken before the product, so the tips reach 130, 137 and 144 pixels
            // and then start again.
            Pen.Fill(canvas, new(0xC4, 0xCB, 0xCC), new(x, -104), new(x + 7, -130 - i % 3 * 7), new(x + 11, -104));
            Pen.Line(canvas, new(x + 5, -101), new(x + 8, -88), 5, Palette.Cinnabar);
        }
        // The frame comes after the weapons, so that they seem to stand behind its bars.
        Pen.Line(canvas, new(-58, 2), new(-58, -58), 8, Pen.DarkWood);
        Pen.Line(canvas, new(58, 2), new(58, -58), 8, Pen.DarkWood);
        Pen.Line(canvas, new(-62, -48), new(62, -48), 8, Pen.DarkWood);
        Pen.Line(canvas, new(-62, -12), new(62, -12), 8, Pen.DarkWood);
    });

    public static void NoodleStall(Spot spot)
    {
        spot.Glow(60, 150);
        spot.Stand(70, canvas =>
        {
            Pen.Block(canvas, new(-50, -48, 50, -28), 28, Pen.Wood);
            Pen.Oval(canvas, -24, -42, 16, 8, Palette.Ink);
            Pen.Oval(canvas, 16, -42, 10, 5, Palette.Panel);
        });
        // The smoke rises near the dark pot at -24, not from the middle of the stall.
        spot.Stir("smoke", -22, 66);
    }
}
