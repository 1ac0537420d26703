/*
 * Paints lamps, fires, banners, graves and ceremonial structures, each from the Spot it is given.
 * Most methods pass a callback to the spot that draws around the point (0, 0), where y is negative
 * above the ground. Within a callback the order is from back to front, since later shapes cover
 * earlier ones. Light is asked for with Glow and moving parts by name with Stir, apart from the
 * painted shape. Cooking builds on Fire, and Altar calls Balustrade for its two railings.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Lamps, fires and banners, and things for prayer and ceremonies.</summary>
public static class Rites
{
    /// <summary>
    /// The lamp hangs from an arm, so its parts share the middle x of 24 and have to move together.
    /// The paper reaches from -113 to -71, and the golden caps lie over both ends of it. The bright
    /// oval is only half as wide as the red one, which leaves red at the sides.
    /// </summary>
    public static void Lantern(Spot spot)
    {
        spot.Glow(86, 230);
        spot.Stand(24, canvas =>
        {
            Pen.Line(canvas, new(0, 0), new(0, -128), 7, Pen.DarkWood);
            Pen.Line(canvas, new(0, -122), new(26, -126), 5, Pen.DarkWood);
            Pen.Line(canvas, new(24, -124), new(24, -112), 2, Palette.Ink);
            Pen.Oval(canvas, 24, -92, 18, 21, new(0xCB, 0x4A, 0x33));
            Pen.Oval(canvas, 24, -92, 9, 20, new SKColor(0xF6, 0xA5, 0x55).Fade(.75f), 1);
            Pen.Rect(canvas, new(15, -115, 33, -110), Palette.Gold, 1.4f);
            Pen.Rect(canvas, new(15, -74, 33, -69), Palette.Gold, 1.4f);
            Pen.Line(canvas, new(24, -68), new(24, -54), 3, Palette.Cinnabar);
        });
    }

    /// <summary>
    /// Only the two crossed logs are painted here. Flame and smoke are named effects, with the
    /// smoke starting at another height than the flame.
    /// </summary>
    public static void Fire(Spot spot)
    {
        spot.Glow(34, 260);
        spot.Stand(50, canvas =>
        {
            Pen.Line(canvas, new(-30, 4), new(26, -12), 9, Pen.DarkWood);
            Pen.Line(canvas, new(30, 4), new(-26, -12), 9, Pen.DarkWood);
        });
        spot.Stir("flame");
        spot.Stir("smoke", 0, 92);
    }

    /// <summary>A fire that has nearly gone out. It lights only its own place.</summary>
    public static void Embers(Spot spot)
    {
        spot.Glow(4, 74);
        spot.Lie(static canvas => Wash.Cloud(canvas, 0, 0, 58, 20, new SKColor(0x2A, 0x26, 0x26).Fade(.7f)));
        spot.Stand(44, canvas =>
        {
            Pen.Line(canvas, new(-30, 4), new(24, -9), 9, new(0x3A, 0x2C, 0x26));
            Pen.Line(canvas, new(30, 4), new(-24, -9), 9, new(0x3A, 0x2C, 0x26));
            // Most of the sixteen sparks are only a few units wide, so they have no ink line,
            // which would hide their colour. A random share between red and yellow sets how hot
            // each one looks.
            for (var i = 0; i < 16; i++)
            {
                float x = spot.Dice.Near(0, 24), y = spot.Dice.Between(-8, 5);
                Pen.Oval(canvas, x, y, spot.Dice.Between(2, 5), spot.Dice.Between(1.4f, 3), new SKColor(0xC8, 0x4A, 0x24).Mix(new(0xFF, 0xB8, 0x5C), spot.Dice.Next()), 0);
            }
        });
        spot.Stir("smoke", 0, 40);
    }

    /// <summary>A fire with a black pot over it.</summary>
    public static void Cooking(Spot spot)
    {
        // The whole fire comes first, with its glow, flame and smoke, and the stand with the pot
        // is a second drawing with its own depth of 40 instead of 50.
        Fire(spot);
        spot.Stand(40, canvas =>
        {
            // Each leg starts 46 from the middle and ends at a tenth of that, so the tops almost
            // meet at 4.6 on either side, where the hook hangs between them.
            foreach (var x in new[] { -46f, 46 })
                Pen.Line(canvas, new(x, 6), new(x * .1f, -152), 6, Pen.DarkWood);
            Pen.Line(canvas, new(0, -146), new(0, -112), 2.6f, Palette.Ink);
            Brush.Line(canvas, [new(-26, -98), new(-14, -114), new(14, -114), new(26, -98)], 3, Palette.Ink, static _ => 1);
            // The body is open at the top as far as the eye is concerned only because of the oval
            // that follows: it lies at the height of the two upper corners, -100, and has their
            // half width of 29.
            using var pot = Shape.Smooth([new(-29, -100), new(-27, -78), new(-12, -66), new(12, -66), new(27, -78), new(29, -100)]);
            Pen.Fill(canvas, pot, new(0x3A, 0x38, 0x38), 2.6f);
            Pen.Oval(canvas, 0, -100, 29, 7, new(0x6E, 0x5C, 0x48), 2.4f);
        });
    }

    /// <summary>
    /// Pole and arm are all that stands still. The cloth is an effect whose name is joined from the
    /// prefix and the spot's dye, so the dye must be spelled as in the effect's name.
    /// </summary>
    public static void Banner(Spot spot)
    {
        spot.Stand(28, canvas =>
        {
            Pen.Line(canvas, new(0, 2), new(0, -206), 7, Pen.DarkWood);
            Pen.Line(canvas, new(-6, -196), new(56, -200), 5, Pen.DarkWood);
        });
        spot.Stir("banner_" + spot.Dye);
    }

    /// <summary>
    /// Works like Banner with a shorter, slightly leaning pole and no arm; the prefix alone decides
    /// which cloth is asked for.
    /// </summary>
    public static void Flag(Spot spot)
    {
        spot.Stand(22, canvas => Pen.Line(canvas, new(0, 2), new(4, -150), 6, Pen.DarkWood));
        spot.Stir("flag_" + spot.Dye);
    }

    public static void Incense(Spot spot)
    {
        spot.Glow(50, 90);
        spot.Stand(52, canvas =>
        {
            Pen.Line(canvas, new(-24, 4), new(-20, -16), 9, new(0x5A, 0x58, 0x48));
            Pen.Line(canvas, new(24, 4), new(20, -16), 9, new(0x5A, 0x58, 0x48));
            using var pot = Shape.Smooth([new(-34, -42), new(-38, -24), new(-18, -6), new(18, -6), new(38, -24), new(34, -42)]);
            Pen.Fill(canvas, pot, new(0x74, 0x72, 0x5C), 2.8f);
            // Two ovals with one middle make the rim: the dark one is smaller by 8 at the sides
            // and 4 above and below, and what remains of the light one is the metal edge. The
            // sticks start inside the dark oval at -44 and carry their glowing tip at -80, just
            // over their upper end.
            Pen.Oval(canvas, 0, -43, 34, 10, new(0x9A, 0x94, 0x78));
            Pen.Oval(canvas, 0, -43, 26, 6, new(0x50, 0x48, 0x3C), 1);
            foreach (var x in new[] { -12, 0, 12 })
            {
                Pen.Line(canvas, new(x, -44), new(x, -78), 2.6f, new(0x9C, 0x4A, 0x36));
                Pen.Oval(canvas, x, -80, 2.6f, 2.6f, new(0xF2, 0x8A, 0x42), 0);
            }
        });
        spot.Stir("smoke", 0, 88);
    }

    /// <summary>
    /// Posts and beam come first, then the bell, whose top lies at -100, below the beam at -108.
    /// The roof is last, so that it covers the ends of the posts, which reach up to -118.
    /// </summary>
    public static void Bell(Spot spot) => spot.Stand(64, canvas =>
    {
        Pen.Line(canvas, new(-50, 4), new(-46, -118), 10, new(0x8C, 0x3A, 0x2E));
        Pen.Line(canvas, new(50, 4), new(46, -118), 10, new(0x8C, 0x3A, 0x2E));
        Pen.Line(canvas, new(-50, -108), new(50, -108), 9, Pen.DarkWood);
        using var bell = Shape.Smooth([new(-26, -26), new(-21, -62), new(-14, -92), new(0, -100), new(14, -92), new(21, -62), new(26, -26), new(0, -20)]);
        Pen.Fill(canvas, bell, new(0x7C, 0x82, 0x68), 3);
        Pen.Line(canvas, new(-21, -54), new(21, -54), 2.4f, Palette.Ink.Fade(.6f));
        Pen.Line(canvas, new(-23, -40), new(23, -40), 2.4f, Palette.Ink.Fade(.6f));
        new Roof(-72, 72, -158, -116).Tiled(canvas, spot.Dice, new(0x68, 0x72, 0x76));
    });

    public static void Drum(Spot spot) => spot.Stand(56, canvas =>
    {
        Pen.Line(canvas, new(-34, 4), new(20, -34), 8, Pen.DarkWood);
        Pen.Line(canvas, new(34, 4), new(-20, -34), 8, Pen.DarkWood);
        // The body is set 8 to the right of the skin and is a little larger. The skin covers its
        // left part, and a strip 12 wide stays in view on the right, which gives the drum its
        // depth.
        Pen.Oval(canvas, 5, -58, 44, 44, new(0x7E, 0x30, 0x26), 3);
        Pen.Oval(canvas, -3, -58, 40, 41, new(0xE6, 0xD6, 0xB4), 3);
        Pen.Oval(canvas, -3, -58, 15, 16, Palette.Cinnabar.Fade(.75f), 1.4f);
        // Fourteen steps of .449 make 6.29, about one full turn, so the nails are evenly spaced.
        // Their radii of 37 and 38 keep them just inside the edge of the skin; another count needs
        // another step.
        for (var i = 0; i < 14; i++)
            Pen.Oval(canvas, -3 + MathF.Cos(i * .449f) * 37, -58 + MathF.Sin(i * .449f) * 38, 2, 2, Palette.Ink, 0);
    });

    /// <summary>A stone lion that sits upright, with a paw on a ball and a curly mane.</summary>
    public static void Lion(Spot spot) => spot.Stand(50, canvas =>
    {
        // The three tones come from one stone: light for face and paws, middle for the body, dark
        // for tail, ball and mane. The drawing goes from the tail forward to the teeth, and moving
        // a part in that order would put it behind or before its neighbours.
        SKColor lit = Pen.Granite.Mix(Palette.Paper, .42f), stone = Pen.Granite.Mix(Palette.Paper, .18f), dark = Pen.Granite.Mix(Palette.Ink, .2f);
        Pen.Block(canvas, new(-40, -34, 40, -14), 22, Pen.Granite);
        Pen.Line(canvas, new(-30, 0), new(30, 0), 2, Palette.Ink.Fade(.4f));
        using (var tail = Shape.Smooth([new(26, -30), new(44, -48), new(36, -74), new(28, -58), new(20, -44)]))
            Pen.Fill(canvas, tail, dark, 2.6f);
        using (var body = Shape.Smooth([new(-22, -24), new(-26, -56), new(-18, -88), new(14, -88), new(28, -58), new(34, -24), new(6, -20)]))
            Pen.Fill(canvas, body, stone, 3);
        Brush.Line(canvas, [new(18, -60), new(10, -42), new(18, -24)], 3, Palette.Ink.Fade(.6f), Brush.Tail);
        foreach (var x in new[] { -16f, 4 })
        {
            Pen.Rect(canvas, new(x - 7, -56, x + 7, -24), lit, 2.4f);
            Pen.Oval(canvas, x - 1, -24, 10, 6, lit, 2.4f);
        }
        Pen.Oval(canvas, -26, -28, 11, 10, dark, 2.6f);
        Brush.Line(canvas, [new(-34, -30), new(-26, -26), new(-18, -30)], 1.8f, Palette.Ink.Fade(.6f));
        // The mane: rows of curls around a broad, flat face.
        for (var row = 0; row < 2; row++)
            for (var i = 0; i < 9; i++)
            {
                // The angle runs from .86 to 2.14 times pi. As y grows downwards, this goes over
                // the head from the left to the right, with i = 4 straight above at 1.5, and both
                // ends a little below the middle.
                var turn = MathF.PI * (.86f + i * .16f);
                // The second row is smaller by 8 and 7, so it lies inside the first. The two end
                // curls are lowered by 14 to hang beside the cheeks, and the face painted
                // afterwards covers the inner edge of the mane.
                float x = -6 + MathF.Cos(turn) * (32 - row * 8), y = -92 + MathF.Sin(turn) * (29 - row * 7) + (i is 0 or 8 ? 14 : 0);
                Pen.Oval(canvas, x, y, 7.4f, 7, dark.Mix(lit, row * .35f), 2);
                Pen.Oval(canvas, x, y, 2.6f, 2.4f, dark, 1.2f);
            }
        using (var face = Shape.Smooth([new(-27, -102), new(-20, -114), new(-6, -110), new(8, -114), new(15, -102), new(14, -82), new(4, -70), new(-16, -70), new(-26, -82)]))
            Pen.Fill(canvas, face, lit, 2.6f);
        foreach (var side in new[] { -1, 1 })
        {
            // The face is built around x = -6, not 0. The eyes are 10 from that line but the
            // pupils only 9, so both look slightly inwards; the brows rise by 3 towards the
            // outside.
            Pen.Oval(canvas, -6 + side * 10, -96, 5.4f, 5, SKColors.White.Mix(lit, .3f), 2);
            Pen.Oval(canvas, -6 + side * 9, -95, 2.2f, 2.6f, Palette.Ink, 0);
            Pen.Line(canvas, new(-6 + side * 3, -103), new(-6 + side * 17, -106), 4, dark);
        }
        Pen.Oval(canvas, -6, -86, 8, 5, stone, 2);
        Pen.Fill(canvas, new(0x6E, 0x3A, 0x30), new(-18, -80), new(6, -80), new(2, -72), new(-14, -72));
        // The teeth hang from the mouth's upper edge at -80 and end at -74, still inside the
        // mouth, which reaches down to -72.
        foreach (var x in new[] { -15f, 3 })
            Pen.Fill(canvas, Palette.Panel, new(x - 2.4f, -80), new(x + 2.4f, -80), new(x, -74));
    });

    /// <summary>A large rock that one blow of a sword has cut in two, down to the ground.</summary>
    public static void Cleft(Spot spot) => spot.Stand(96, canvas =>
    {
        // These two points are the ends of the cut on the left half, and the list starts and ends
        // with them so that the closing side of the shape is the cut itself.
        SKPoint top = new(16, -112), foot = new(-6, 8);
        SKPoint[] left = [top, new(-8, -118), new(-40, -104), new(-54, -80), new(-76, -66), new(-84, -34), new(-94, -10), new(-88, 6), foot];
        // The first and last points are the cut on this half. The pale strip at the end is built
        // from both, so a point put before the first or after the last would pull the strip away
        // from the cut.
        SKPoint[] right = [new(27, -108), new(46, -104), new(58, -82), new(80, -64), new(86, -36), new(98, -14), new(92, 8), new(4, 12)];
        foreach (var (half, tone) in new[] { (left, .34f), (right, .1f) })
        {
            using var block = Shape.Outline(half);
            Pen.Fill(canvas, block, Pen.Granite.Mix(Palette.Paper, tone));
            canvas.Save();
            // Shades, strokes and moss are thrown over more than the half, and the clip cuts off
            // what falls outside. The ink edge waits until the clip is gone, or the outer half of
            // its line would be lost.
            canvas.ClipPath(block, SKClipOperation.Intersect, true);
            // The comparison asks whether this is the same array, not one with equal points. It
            // sends the shade to about x = -4 on the left half and to about 87 on the right, away
            // from the cut.
            for (var i = 0; i < 5; i++)
                Wash.Cloud(canvas, half[0].X + spot.Dice.Near(half == left ? -20 : 60, 40), spot.Dice.Between(-40, 12), 46, 34, Palette.Mountain.Fade(.3f));
            for (var i = 0; i < 46; i++)
            {
                float x = spot.Dice.Between(-90, 94), y = -spot.Dice.Between(6, 106), length = spot.Dice.Between(10, 34);
                // The end moves by 6 % of x, so strokes lean outwards with distance from the
                // middle: by 5.4 to the left at -90, and hardly at all near 0.
                Brush.Line(canvas, [new(x, y), new(x + x * .02f, y + length * .5f), new(x + x * .06f, y + length)], spot.Dice.Between(1.4f, 4.4f), Palette.Mountain.Fade(spot.Dice.Between(.2f, .5f)), Brush.Tail);
            }
            // Corners higher than 60 above the ground get a patch of moss. That is five on the
            // left and four on the right, the lowest of them at -64.
            foreach (var corner in half.Where(corner => corner.Y < -60))
                Wash.Cloud(canvas, corner.X, corner.Y + 2, 26, 13, new SKColor(0x6F, 0x87, 0x62).Fade(.6f));
            canvas.Restore();
            Pen.Edge(canvas, block, 3);
        }
        // The cut sides are paler than the old surface.
        Pen.Fill(canvas, Palette.Panel, right[0], new(31, -104), new(10, 10), right[^1]);
    });

    /// <summary>Stones with names.</summary>
    public static void Tablets(Spot spot) => spot.Stand(76, canvas =>
    {
        for (var i = 0; i < 4; i++)
        {
            // The stones stand 36 apart and are 28 wide, which leaves gaps of 8. Every other one
            // is 10 nearer to the viewer, as y alternates between -8 and 2.
            float x = -54 + i * 36, y = i % 2 * 10 - 8, high = spot.Dice.Between(62, 90);
            using var stone = Shape.Smooth([new(x - 14, y), new(x - 14, y - high * .5f), new(x - 13, y - high), new(x, y - high - 10), new(x + 13, y - high), new(x + 14, y - high * .5f), new(x + 14, y)]);
            Pen.Fill(canvas, stone, Pen.Granite.Mix(Palette.Ink, spot.Dice.Between(0, .25f)), 2.8f);
            // Six rows 9 apart reach 59 above the foot. The lowest stone has its shoulders at 62,
            // so the signs fit on all of them; more rows or a smaller height would run over the
            // top.
            for (var row = 0; row < 6; row++)
                for (var column = -1; column <= 1; column++)
                    Pen.Line(canvas, new(x + column * 7 - 2, y - 14 - row * 9), new(x + column * 7 + 2, y - 13 - row * 9), 2.2f, Palette.Ink.Fade(.5f));
        }
    });

    /// <summary>A grave with a plain board. The grass on it is short.</summary>
    public static void Grave(Spot spot) => spot.Stand(58, canvas =>
    {
        // The board is painted before the mound, which then hides its lower end at -14, so that it
        // seems to stand in the earth. Its four short strokes of writing end at about -37, above
        // the top of the mound.
        Pen.Rect(canvas, new(-13, -92, 13, -14), Pen.Wood.Mix(Palette.Paper, .25f), 2.8f);
        for (var i = 0; i < 4; i++)
            Pen.Line(canvas, new(-5, -80 + i * 14), new(5, -79 + i * 14), 3, Palette.Ink.Fade(.75f));
        using var mound = Shape.Smooth([new(-54, 6), new(-42, -20), new(-8, -36), new(30, -28), new(54, 6)]);
        Pen.Fill(canvas, mound, new(0x86, 0x80, 0x5C), 2.8f);
        // Blades gather around the middle, and their roots lie between the ground and 20 below the
        // highest grass line, so they stay low on the mound.
        for (var i = 0; i < 30; i++)
        {
            float x = spot.Dice.Near(0, 46), y = -spot.Dice.Between(0, 24);
            Brush.Line(canvas, [new(x, y + 4), new(x + 2, y - 9)], 2.6f, new SKColor(0x5C, 0x74, 0x4C).Fade(.9f), Brush.Tail);
        }
    });

    /// <summary>A low stone stage for fencers. On it a ring is painted with one stroke of a broad brush.</summary>
    public static void Platform(Spot spot) => spot.Lie(canvas =>
    {
        // Half of the spot's size in cells, less 8, so that the stage ends before the edge of its
        // cells. The lid is raised by 22, and the shadow and the front of 17 use the space below
        // it.
        float wide = spot.Wide * MapView.Cell / 2 - 8, high = spot.High * MapView.Cell / 2 - 8;
        SKRect lid = new(-wide, -22 - high, wide, -22 + high);
        Wash.Cloud(canvas, 16, 0, wide * 1.16f, high * 1.2f, Palette.Ink.Fade(.5f));
        Pen.Block(canvas, lid, 17, Pen.Granite.Mix(Palette.Paper, .42f), 3);
        // One slab for each cell of the spot, stretched to fill the lid exactly.
        var slab = new SKSize(lid.Width / spot.Wide, lid.Height / spot.High);
        for (var row = 0; row < spot.High; row++)
            for (var column = 0; column < spot.Wide; column++)
            {
                var stone = SKRect.Create(lid.Left + column * slab.Width, lid.Top + row * slab.Height, slab.Width, slab.Height);
                Pen.Rect(canvas, stone, (spot.Dice.Chance(.5f) ? Palette.Panel : Palette.Pale).Fade(spot.Dice.Between(.03f, .16f)), 0);
                // Only the upper and left sides are drawn, so a joint between two slabs gets one
                // line and not two. The outer right and lower sides have the edge of the block
                // already.
                Pen.Line(canvas, new(stone.Left, stone.Top), new(stone.Right, stone.Top), 2, Palette.Wash.Fade(.32f));
                Pen.Line(canvas, new(stone.Left, stone.Top), new(stone.Left, stone.Bottom), 2, Palette.Wash.Fade(.32f));
            }
        SKRect rim = new(lid.Left + 13, lid.Top + 13, lid.Right - 13, lid.Bottom - 13);
        // The fill is transparent and leaves the slabs in view; the call is there for its ink
        // line.
        Pen.Rect(canvas, rim, SKColors.Transparent, 2);
        foreach (var (x, y) in new[] { (rim.Left, rim.Top), (rim.Right, rim.Top), (rim.Left, rim.Bottom), (rim.Right, rim.Bottom) })
            Pen.Rect(canvas, new(x - 6, y - 6, x + 6, y + 6), Pen.Granite.Mix(Palette.Ink, .2f), 2);
        var reach = MathF.Min(wide, high) * .74f;
        // The angle goes from -2.2 to 4.3. That is 6.5, a little more than a full turn of 6.28, so
        // the end of the stroke passes its beginning.
        var ring = Enumerable.Range(0, 26).Select(i => -2.2f + i * 6.5f / 25)
            .Select(turn => new SKPoint(MathF.Cos(turn) * reach * (1.27f + turn * .012f), -22 + MathF.Sin(turn) * reach * (.97f + turn * .012f))).ToArray();
        // The last function gives .45 at way 0, about .93 at .11 and .38 at 1: the brush lands,
        // presses down quickly and then thins out.
        Brush.Stroke(canvas, spot.Dice, ring, MathF.Min(30, reach * .2f), Palette.Cinnabar.Fade(.66f), .5f, way => MathF.Min(1, .45f + way * 5) * (1 - way * .62f));
    });

    /// <summary>Stone steps between railings, leading up to the hall behind them. A carpet for guests lies on them.</summary>
    public static void Altar(Spot spot) => spot.Lie(canvas =>
    {
        const int steps = 14;
        const float narrower = 2.6f, runner = 52;
        float wide = spot.Wide * MapView.Cell / 2 - 18, high = spot.High * MapView.Cell, foot = high * .5f - 26, rise = high / steps;
        // Half of the width at a height y. At the foot it is wide, and each step up takes 2.6 off,
        // so after 14 steps 36.4 is missing on each side and the stairs seem to go away from the
        // viewer.
        float Half(float y) => wide - (foot - y) / rise * narrower;
        SKColor tread = Pen.Granite.Mix(Palette.Panel, .52f), riser = Pen.Granite.Mix(Palette.Ink, .2f);
        Wash.Cloud(canvas, 24, foot + 4, wide * 1.15f, 56, Palette.Ink.Fade(.5f));
        // Counts from the top step down to the foot, where the last one ends exactly. The upper 56
        // % of each is the tread and the rest its front.
        for (var i = 0; i < steps; i++)
        {
            float top = foot - high + i * rise, edge = top + rise * .56f, half = Half(top);
            Pen.Rect(canvas, new(-half, top, half, edge), tread.Mix(Palette.Panel, spot.Dice.Between(0, .16f)), 0);
            Pen.Rect(canvas, new(-half, edge, half, top + rise), riser, 0);
            // The edge of each step is light, and the next one below it lies in its shadow.
            Pen.Line(canvas, new(-half, edge), new(half, edge), 2.4f, Palette.Panel.Fade(.9f));
            Pen.Line(canvas, new(-half, top + rise), new(half, top + rise), 2.2f, Palette.Ink.Fade(.55f));
            Wash.Cloud(canvas, 0, top + 2, half, 5, Palette.Ink.Fade(.22f));
            // The first joint is 50 to 130 from the left end and the next ones 110 to 170 apart,
            // drawn anew for each step, so joints seldom line up. The step has to stay above zero
            // for the loop to end.
            for (var x = -half + spot.Dice.Between(50, 130); x < half; x += spot.Dice.Between(110, 170))
                Pen.Line(canvas, new(x, top + 2), new(x, top + rise), 1.6f, Palette.Ink.Fade(.26f));
            // The carpet comes after joints and shadows and covers them. It keeps its half width
            // of 52 on all steps, while the stone narrows.
            Pen.Rect(canvas, new(-runner, top, runner, edge), new SKColor(0xB8, 0x42, 0x30), 0);
            Pen.Rect(canvas, new(-runner, edge, runner, top + rise), new SKColor(0x7E, 0x2A, 0x22), 0);
            foreach (var side in new[] { -1, 1 })
            {
                Pen.Line(canvas, new(side * (runner - 8), top), new(side * (runner - 8), edge), 4, Palette.Gold);
                Pen.Line(canvas, new(side * (runner - 8), edge), new(side * (runner - 8), top + rise), 4, Palette.Gold.Mix(Palette.Ink, .4f));
            }
        }
        // The railings come after the last step, as they stand on the stairs' edge. They receive
        // Half itself, so they follow the same narrowing.
        foreach (var side in new[] { -1, 1 })
            Balustrade(canvas, side, foot, high, Half);
    });

    private static void Balustrade(SKCanvas canvas, int side, float foot, float high, Func<float, float> half)
    {
        const int posts = 5;
        SKColor stone = Pen.Granite.Mix(Palette.Paper, .5f), dark = Pen.Granite.Mix(Palette.Ink, .16f);
        // Post 0 stands at the foot and post 4 a full height further up, with a quarter of the
        // height between neighbours. Each is 6 outside the stairs' edge at its height and 8 lower.
        SKPoint At(int post) => new(side * (half(foot - high * post / (posts - 1)) + 6), foot - high * post / (posts - 1) + 8);
        // The farthest post comes first, so that nearer ones cover it.
        for (var post = posts - 1; post >= 0; post--)
        {
            var at = At(post);
            // Each post but the farthest has a wall and a rail up to the one behind it, which
            // makes four for five posts. They are painted before the post itself, which hides
            // their lower ends.
            if (post < posts - 1)
            {
                var above = At(post + 1);
                using var wall = Shape.Outline([new(above.X - 10, above.Y - 40), new(above.X + 10, above.Y - 40), new(at.X + 10, at.Y - 2), new(at.X - 10, at.Y - 2)]);
                Pen.Fill(canvas, wall, dark, 2.6f);
                using var rail = Shape.Outline([new(above.X - 12, above.Y - 44), new(above.X + 12, above.Y - 44), new(at.X + 12, at.Y - 40), new(at.X - 12, at.Y - 40)]);
                Pen.Fill(canvas, rail, stone, 2.6f);
            }
            Pen.Rect(canvas, new(at.X - 17, at.Y - 56, at.X + 17, at.Y), stone, 2.8f);
            Pen.Rect(canvas, new(at.X - 9, at.Y - 46, at.X + 9, at.Y - 10), dark.Fade(.45f), 1.4f);
            Pen.Rect(canvas, new(at.X - 20, at.Y - 62, at.X + 20, at.Y - 54), stone.Mix(Palette.Panel, .4f), 2.4f);
            Pen.Oval(canvas, at.X, at.Y - 74, 14, 14, stone.Mix(Palette.Panel, .3f), 2.8f);
            Pen.Oval(canvas, at.X - 4, at.Y - 78, 4, 4, Palette.Panel.Fade(.8f), 0);
        }
    }

    public static void Lighthouse(Spot spot)
    {
        spot.Glow(190, 620);
        spot.Glow(190, 200);
        // This goes to the scene directly and not through the spot, so the callback moves the
        // canvas to the spot itself and has to restore it afterwards.
        spot.Scene.Stand(spot.Y + 40, canvas =>
        {
            canvas.Save();
            canvas.Translate(spot.X, spot.Y);
            for (var floor = 0; floor < 3; floor++)
            {
                // The floors have half widths of 92, 76 and 60 and stand at 20, -62 and -144. A
                // wall is 84 high and the step 82, so they overlap by 2. Going upwards, each floor
                // covers the middle of the roof below it.
                float half = 92 - floor * 16, foot = 20 - floor * 82;
                Pen.Rect(canvas, new(-half, foot - 84, half, foot), floor == 2 ? new(0xF8, 0xD0, 0x7C) : Pen.Plaster.Mix(Palette.Pale, .2f), 3);
                for (var i = -1; i <= 1; i++)
                    Pen.Rect(canvas, new(i * half * .55f - 9, foot - 50, i * half * .55f + 9, foot - 18), new(0xF4, 0xB9, 0x5C));
                new Roof(-half - 32, half + 32, foot - 112, foot - 66).Tiled(canvas, spot.Dice, new(0x5E, 0x70, 0x72));
            }
            // The mast starts at -256, the upper limit of the third roof: -144 - 112. Other floor
            // sizes need another start here.
            Pen.Line(canvas, new(0, -256), new(0, -300), 6, Palette.Gold);
            Pen.Oval(canvas, 0, -280, 10, 10, Palette.Gold);
            canvas.Restore();
        });
    }
}
