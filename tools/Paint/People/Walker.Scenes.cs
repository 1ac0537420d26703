/*
 * Paints people in poses that the walking figure does not cover, and the things they hold with
 * both hands or have at their feet. Paint enters through Rest, which picks a pose and reports
 * whether the whole person is done. Sitting and kneeling go through Sink, which repeats the layers
 * of the standing figure on a lowered canvas, then calls Hold for the hands and Offer for the
 * ground. In these poses the origin lies on the ground between the feet, and negative y points up.
 * The methods share one canvas, so the order of calls decides what covers what.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using Mofeng.Paint.Props;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>What a person does only in one scene of the story: he sits, kneels, lies, sleeps, or holds something with both hands.</summary>
public sealed partial class Walker
{
    /// <summary>
    /// PaintLying works with fixed points inside this size: the feet lie near x = 142, and the head
    /// of a person of size 1 lies near x = 48. Change both together.
    /// </summary>
    public const int LyingWidth = 176, LyingHeight = 84;

    /// <summary>In pixels: by how much the body is lower when a person sits or kneels.</summary>
    private const float Sitting = 27, Kneeling = 19;

    /// <summary>Things that a person carries in front of the belly with both hands.</summary>
    private static readonly string[] Burdens = ["bowl", "chain", "stone", "foodbox", "crate", "box", "plates", "book", "letter", "plaque", "sheet", "portrait", "sole", "blossom", "net", "tub", "cloth"];

    /// <summary>The height at which both hands meet, in pixels; null when they do not.</summary>
    private float? Together =>
        away ? null : person.Has("mouth") ? -82 : person.Has("ladder") ? -58 : person.Has("sleeve") ? -47 : Burdens.Any(person.Has) ? -50 : null;

    /// <summary>Paints the person lying on his back, seen from above, with the head to the left.</summary>
    public void PaintLying()
    {
        // The shadow comes before the canvas is turned, so its numbers are plain picture
        // coordinates and it stays level under the body.
        Wash.Cloud(canvas, 84, 56, 66, 17, Palette.Ink.Fade(.55f));
        canvas.Translate(142, 50);
        canvas.Scale(1, .86f);
        // This turns "up" into "left": the head, 94 above the feet, comes to lie about 94 to the
        // left of them and 6 higher. The flattening by .86 is set before the turn, so it acts on
        // the height of the picture and not on the length of the body.
        canvas.RotateDegrees(-86);
        canvas.Scale(.55f + .45f * person.Size);
        Feet();
        Head(behind: true);
        Sleeve(-1);
        Body();
        Sleeve(1);
        // The blanket has to come after both sleeves, which it covers, and before the front of the
        // head, which stays free above its edge at -67.
        if (person.Has("blanket"))
            tailor.Piece([new(-27, -64), new(0, -67), new(27, -63), new(30, -30), new(28, 7), new(0, 10), new(-28, 7), new(-30, -30)], person.Trim.Mix(Palette.Pale, .4f), box =>
            {
                for (var i = -1; i <= 1; i++)
                    tailor.Fold(2.4f, new(i * 14, -58), new(i * 16 + 3, -24), new(i * 15, 2));
            }, 3.2f);
        Head();
    }

    /// <summary>Paints a woman who sits in an open door, the last one of a row.</summary>
    public void PaintInDoor()
    {
        var lacquer = Pen.DarkWood.Mix(Palette.Cinnabar, .25f);
        // The dark room, the light, the two door leaves, the beam and the sign are painted first,
        // so that the woman stands in front of them.
        canvas.Save();
        canvas.Translate(Width / 2f, Ground);
        Pen.Rect(canvas, new(-44, -128, 44, 4), new(0x3E, 0x30, 0x28), 2.8f);
        Wash.Cloud(canvas, 0, -60, 40, 50, new SKColor(0xFF, 0xC8, 0x6A).Fade(.3f));
        foreach (var side in new[] { -1, 1 })
        {
            // The outer edge of each leaf ends at 14 and the inner one at 2, so both leaves seem
            // to open towards the viewer.
            Pen.Fill(canvas, lacquer, new(side * 42, -124), new(side * 70, -116), new(side * 70, 14), new(side * 42, 2));
            Pen.Oval(canvas, side * 64, -54, 3, 5, Palette.Gold, 1.6f);
        }
        Pen.Rect(canvas, new(-52, -138, 52, -124), Pen.Wood, 2.6f);
        Pen.Rect(canvas, new(-13, -156, 13, -128), Palette.Panel, 2.2f);
        Pen.Write(canvas, "八", 0, -141, 19, Palette.Ink);
        canvas.Restore();
        // Paint moves the origin to (56, 142) by itself. Without the Restore before it, both
        // shifts would add up and the woman would stand at (112, 284).
        Paint();
    }

    /// <summary>Paints a person in a cell without a door. Several cells beside each other look like one house.</summary>
    public void PaintInCell()
    {
        // The cell is painted in two halves with the person between them. Paint leaves the canvas
        // moved and scaled, so it gets its own Save and Restore; otherwise the front half would be
        // shifted and would change with the person's size.
        canvas.Save();
        canvas.Translate(Width / 2f, Ground);
        Leavings.CellBehind(canvas);
        canvas.Restore();
        canvas.Save();
        // The person stands 8 pixels further back than the front edge of the cell.
        canvas.Translate(0, -8);
        Paint();
        canvas.Restore();
        canvas.Translate(Width / 2f, Ground);
        Leavings.CellBefore(canvas);
    }

    /// <summary>A pool of spilt ink around the person's feet.</summary>
    private void Spill()
    {
        // Each entry is a centre and half a width; half the height is .3 of that. The first pool
        // reaches from -42 to 22 across and from -8.6 to 10.6 down. Paint calls this before Feet,
        // so the shoes stand on the ink.
        foreach (var (x, y, wide) in new[] { (-10f, 1f, 32f), (20, 4, 25), (-36, 5, 9), (47, -1, 6) })
        {
            using var pool = new SKPath();
            pool.AddOval(new(x - wide, y - wide * .3f, x + wide, y + wide * .3f));
            tailor.Fill(pool, Palette.Ink);
        }
        Brush.Line(canvas, [new(-24, -2), new(-8, -5), new(6, -3)], 2.4f, Palette.Panel.Fade(.5f), Brush.Leaf);
    }

    /// <summary>The shadow of a person on the ground: head, shoulders and the rest.</summary>
    private void Shade()
    {
        // The outline runs from the feet at x = 8 to the head at x = -103, so the shadow falls to
        // the left. Paint draws it before Rest, and so a sitting person can cast it too.
        using var shade = Shape.Smooth([new(8, -10), new(-44, -15), new(-68, -8), new(-84, -13), new(-103, -7), new(-103, 2), new(-84, 7), new(-68, 3), new(-44, 9), new(8, 9)]);
        tailor.Fill(shade, Palette.Ink.Fade(.6f));
    }

    /// <summary>
    /// Paints a resting person and returns true, or draws nothing and returns false, so that Paint
    /// goes on with the standing figure. The first match wins: a person with both "stool" and
    /// "sits" is painted on the stool. After true, Paint adds nothing more, so each pose has to
    /// paint all that belongs to it.
    /// </summary>
    private bool Rest()
    {
        if (person.Has("window"))
            Lean();
        else if (person.Has("slumps"))
            Slump();
        else if (person.Has("stool"))
            Perch();
        else if (person.Has("sits"))
            Sink(Sitting, [new(-32, -3), new(-29, -14), new(-10, -20), new(10, -20), new(29, -14), new(32, -3), new(14, 3), new(-14, 3)]);
        else if (person.Has("kneels"))
            Sink(Kneeling, [new(-21, 1), new(-23, -12), new(-17, -25), new(0, -28), new(17, -25), new(23, -12), new(21, 1), new(0, 4)]);
        else
            return false;
        return true;
    }

    /// <param name="lap">The shape of everything below the sash.</param>
    /// <param name="seat">The height from which this shape covers the body, in pixels.</param>
    private void Sink(float low, SKPoint[] lap, float seat = -6)
    {
        // The roof is painted at ground level, and then everything else moves up by 24 so that the
        // person sits near its ridge at -28. This shift is not undone here, so the things of Offer
        // go up too.
        if (person.Has("roof"))
        {
            Roof();
            canvas.Translate(0, -24);
        }
        canvas.Save();
        canvas.Translate(0, low);
        Head(behind: true);
        Sleeve(-1);
        canvas.Save();
        // The clip is set on the lowered canvas, so low is taken off again to keep seat a height
        // above the real ground. For sitting, -6 - 27 gives -33, which is -6 on the ground.
        // Without the clip the hem of the lowered body would hang out below the lap.
        canvas.ClipRect(new(-70, -160, 70, seat - low));
        Body();
        canvas.Restore();
        canvas.Restore();

        // Long clothes cover the lap in their own colour. Otherwise the legs show, in the same
        // darkened colour that Feet uses for trousers.
        var cloth = Long ? person.Robe == Robe.Apron ? person.Trim : person.Colour : person.Colour.Mix(Palette.Ink, .42f);
        // The lap is drawn on the canvas that is not lowered, because its points are measured from
        // the ground. Only x grows with the breadth of the person, so the knees keep their height.
        tailor.Piece([.. lap.Select(point => new SKPoint(point.X * broad, point.Y))], cloth, _ =>
        {
            tailor.Fold(2.6f, new(-20 * broad, -10), new(-4, -5), new(10, 0));
            tailor.Fold(2.6f, new(20 * broad, -10), new(6, -6), new(-4, -2));
        }, 3.2f);

        canvas.Save();
        canvas.Translate(0, low);
        // Long things are left out in this pose. The short ones come before the right sleeve, so
        // that the hand closes over them.
        if (Holds && !Gear.IsLong(person.Arm))
            Weapon(Grip, 6, .17f, false);
        Sleeve(1);
        Head();
        // Hold still works on the lowered canvas, so that the burden goes down with the hands.
        Hold();
        canvas.Restore();
        // By now the lowering is undone, and what stands at the feet keeps its place on the
        // ground.
        Offer();
    }

    /// <summary>A person on a stool, with the knees in front and the feet on the ground.</summary>
    private void Perch()
    {
        // The legs of the stool come before the seat, which hides their upper ends.
        foreach (var x in new[] { -19f, 19 })
            Brush.Line(canvas, [new(x, -14), new(x * 1.15f, 2)], 6, Tailor.Line, _ => 1);
        using (var seat = new SKPath())
        {
            seat.AddOval(new(-26, -24, 26, -10));
            tailor.Piece(seat, new(0xA8, 0x82, 0x5A), line: 2.8f);
        }
        if (away)
        {
            // From behind there is no lap to paint, so this branch does not use Sink. It lowers
            // the body by 14 and stacks the layers as Paint does for a person seen from behind.
            canvas.Translate(0, 14);
            Head(behind: true);
            Sleeve(-1);
            Sleeve(1);
            canvas.Save();
            // -24 on the lowered canvas is -10 on the ground, the lower edge of the seat. The
            // clothes cover the seat, and the legs of the stool stay visible.
            canvas.ClipRect(new(-70, -160, 70, -24));
            Body();
            canvas.Restore();
            Head();
            return;
        }
        // The shoes are painted before Sink, so that the edge of the lap falls over them.
        foreach (var x in new[] { -9f, 9 })
        {
            using var shoe = new SKPath();
            shoe.AddOval(new(x - 7, -6, x + 7, 3));
            tailor.Piece(shoe, Palette.Ink.Mix(Palette.Wash, .25f), line: 2.6f);
        }
        // The lap begins at -31 and the body is cut at -22, so they overlap by 9 pixels and no gap
        // opens between them.
        Sink(14, [new(-18, -29), new(-24, -19), new(-20, -4), new(-8, -1), new(0, -5), new(8, -1), new(20, -4), new(24, -19), new(18, -29), new(0, -31)], -22);
    }

    /// <summary>The roof of a house that is buried in mud, on which the person sits.</summary>
    private void Roof()
    {
        tailor.Piece([new(-52, 2), new(-34, -28), new(34, -28), new(52, 2)], new(0x6A, 0x70, 0x70), line: 3.2f);
        // The ribs are 8 pixels apart at the ridge and 12 at the eaves, so they spread with the
        // slope of the roof.
        for (var i = -4; i <= 4; i++)
            tailor.Fold(2.6f, new(i * 8, -26), new(i * 12, 1));
        Brush.Line(canvas, [new(-38, -28), new(38, -28)], 7, Tailor.Line, _ => 1);
        Board(new(0x8E, 0x6E, 0x5C), new(34, -40), new(46, -40), new(46, -12), new(34, -14));
    }

    /// <summary>A woman on her window sill, with the house behind her.</summary>
    private void Lean()
    {
        SKColor wood = new(0x7A, 0x5A, 0x42);
        Board(new(0xDD, 0xD0, 0xB6), new(-46, -118), new(46, -118), new(46, 0), new(-46, 0));
        using (var room = Shape.Outline([new(-36, -112), new(36, -112), new(36, -40), new(-36, -40)]))
            tailor.Fill(room, new(0x4A, 0x38, 0x2C));
        if (person.Has("stove"))
            Wash.Cloud(canvas, 22, -62, 26, 30, new SKColor(0xFF, 0xA8, 0x4A).Fade(.85f));
        canvas.Save();
        // The clip is set before the shift by 6, so it stays with the window. It keeps the body
        // between the posts and above the sill, but its top at -150 lets the hair rise over the
        // frame.
        canvas.ClipRect(new(-36, -150, 36, -36));
        canvas.Translate(0, 6);
        // With "inside" the house is painted without anybody in the window; the arms on the sill
        // are left out below for the same reason.
        if (!person.Has("inside"))
        {
            Head(behind: true);
            Body();
            Head();
        }
        canvas.Restore();
        foreach (var x in new[] { -38f, 38 })
            Brush.Line(canvas, [new(x, -114), new(x, -38)], 6, wood, _ => 1);
        // These are the folded arms. They come after the posts and before the sill, whose board
        // covers their lower edge.
        if (!person.Has("inside"))
            tailor.Piece([new(-30, -46), new(0, -44), new(30, -46), new(28, -36), new(-28, -36)], person.Colour, line: 3.2f);
        Board(wood, new(-50, -38), new(50, -38), new(50, -29), new(-50, -29));
    }

    /// <summary>A board with sharp corners, for things of wood and stone.</summary>
    private void Board(SKColor colour, params ReadOnlySpan<SKPoint> corners)
    {
        using var path = Shape.Outline(corners);
        tailor.Piece(path, colour, line: 3);
    }

    /// <summary>A person who sleeps at a table, with the head on the arms.</summary>
    private void Slump()
    {
        SKColor wood = new(0x9A, 0x74, 0x50);
        // The layers go from back to front: the bent back, the table with its sheet, the arm on it
        // and at last the head. The head must come last because it rests on the arm.
        tailor.Piece([new(-30, -24), new(-30, -48), new(-14, -64), new(8, -60), new(18, -40), new(18, -24)], person.Colour, _ => tailor.Fold(2.6f, new(-20, -54), new(-14, -34)), 3.2f);
        foreach (var x in new[] { -38f, 38 })
            Brush.Line(canvas, [new(x, -28), new(x, 1)], 7, Tailor.Line, _ => 1);
        Board(wood, new(-46, -38), new(46, -38), new(49, -27), new(-49, -27));
        using (var sheet = Shape.Outline([new(-40, -36), new(-16, -36), new(-18, -30), new(-43, -30)]))
        {
            tailor.Fill(sheet, Palette.Panel);
            tailor.Outline(sheet, 2);
        }
        tailor.Piece([new(-24, -48), new(10, -42), new(38, -40), new(38, -32), new(6, -32), new(-26, -36)], person.Colour, line: 3.2f);
        canvas.Save();
        // The Head method is not used, since it puts the head upright at -94. Here it lies at (14,
        // -52), turned by 68 degrees, in the same size as elsewhere.
        canvas.Translate(14, -52);
        canvas.RotateDegrees(68);
        canvas.Scale(HeadSize);
        var head = new Head(canvas, person, .1f, 1.7f);
        head.PaintFront();
        canvas.Restore();
    }

    /// <summary>Paints the thing that both hands hold in front of the person.</summary>
    private void Hold()
    {
        // Only the first match in this chain is painted, so a person shows one burden even when he
        // has several. The separate conditions after the chain add their things to it. A new
        // burden also needs its name in Burdens, or the hands will not meet at it.
        if (person.Has("mouth"))
        {
            if (person.Has("sheet"))
                Board(Palette.Panel, new(-13, -100), new(13, -100), new(13, -76), new(-13, -76));
            // Both sleeves are painted here, after the head, because the hands lie over the mouth.
            // A sheet comes before them, so that the fingers hold its edge.
            Sleeve(1);
            Sleeve(-1);
        }
        else if (person.Has("bowl"))
        {
            Wash.Cloud(canvas, 0, -66, 9, 11, Palette.Panel.Fade(.7f));
            tailor.Piece([new(-12, -60), new(12, -60), new(8, -49), new(-8, -49)], new(0xD8, 0xC6, 0xA6), line: 2.6f);
            Brush.Line(canvas, [new(-11, -60), new(11, -60)], 3, Palette.Panel, _ => 1);
        }
        else if (person.Has("chain"))
        {
            // Both halves start beside the meeting hands at -50 and run out to the ground on
            // either side.
            Chain(new(2, -50), new(16, -34), new(25, -10), new(38, 1), new(54, 3));
            Chain(new(-2, -50), new(-14, -32), new(-21, -12), new(-36, 2), new(-54, 3));
        }
        else if (person.Has("stone"))
        {
            SKColor granite = new(0xB4, 0xAE, 0xA0);
            // The front is a little darker and the slanted top lighter, which makes a block out of
            // two flat boards. The crate below is built in the same way.
            Board(granite.Mix(Palette.Ink, .12f), new(-24, -66), new(22, -67), new(24, -47), new(-23, -45));
            Board(granite.Mix(Palette.Paper, .3f), new(-24, -66), new(-15, -73), new(29, -73), new(22, -67));
        }
        else if (person.Has("crate"))
        {
            SKColor wood = new(0xA0, 0x78, 0x4E);
            Board(wood, new(-25, -66), new(25, -66), new(25, -36), new(-25, -36));
            Board(wood.Mix(Palette.Paper, .25f), new(-25, -66), new(-19, -74), new(31, -74), new(25, -66));
            foreach (var y in new[] { -56f, -46 })
                Brush.Line(canvas, [new(-24, y), new(24, y)], 2.4f, Tailor.Line, _ => 1);
        }
        else if (person.Has("box"))
        {
            Board(new(0x6E, 0x4C, 0x36), new(-23, -62), new(23, -62), new(23, -42), new(-23, -42));
            Board(new(0x8A, 0x62, 0x44), new(-23, -71), new(23, -71), new(23, -61), new(-23, -61));
            Board(Palette.Gold, new(-4, -62), new(4, -62), new(4, -53), new(-4, -53));
        }
        else if (person.Has("letter"))
        {
            Board(Palette.Panel, new(-9, -70), new(9, -70), new(9, -44), new(-9, -44));
            Brush.Line(canvas, [new(0, -67), new(0, -47)], 6, Palette.Cinnabar, static _ => 1);
        }
        else if (person.Has("plaque"))
        {
            Board(new(0xA8, 0x7E, 0x50), new(-11, -72), new(11, -72), new(11, -42), new(-11, -42));
            foreach (var y in new[] { -62f, -52 })
                Brush.Line(canvas, [new(-5, y), new(5, y)], 4.5f, Palette.Ink, static _ => 1);
        }
        else if (person.Has("sheet"))
        {
            Board(Palette.Panel, new(-20, -68), new(20, -68), new(20, -44), new(-20, -44));
            // The strokes stand at -13, -7, -1, 5 and 11. With "blank" the loop ends before its
            // first round and the sheet stays empty.
            for (var x = -13; x <= 13 && !person.Has("blank"); x += 6)
                Brush.Line(canvas, [new(x, -64), new(x, -49)], 2.4f, Palette.Ink, static _ => 1);
        }
        else if (person.Has("portrait"))
        {
            Board(Palette.Panel, new(-16, -78), new(16, -78), new(16, -42), new(-16, -42));
            Pen.Oval(canvas, 0, -60, 7, 9, Palette.Panel, 2.2f);
            Brush.Line(canvas, [new(-7, -64), new(0, -71), new(7, -64)], 6, Palette.Ink, static _ => 1);
            if (person.Has("bearded"))
                Brush.Line(canvas, [new(0, -57), new(0, -44)], 13, Palette.Ink, Brush.Tail);
        }
        else if (person.Has("sole"))
        {
            tailor.Piece([new(-21, -48), new(-17, -58), new(-5, -57), new(9, -63), new(22, -62), new(25, -53), new(16, -45), new(1, -47), new(-13, -42)], Dye.Named("straw").Mix(Palette.Panel, .5f), line: 2.8f);
            // The stitches climb with the slanting sole: the height is -47.2 at x = -14 and -53.6
            // at x = 18.
            foreach (var x in new[] { -14f, -6, 2, 10, 18 })
                Brush.Line(canvas, [new(x - 2, -50 - x * .2f), new(x + 2, -51 - x * .2f)], 2.6f, Palette.Ink, static _ => 1);
            Brush.Line(canvas, [new(18, -55), new(31, -51), new(34, -36)], 1.9f, Palette.Ink, static _ => 1); // a thread hangs out of the sole
        }
        else if (person.Has("cloth"))
        {
            // A torn sleeve that has been sewn on again.
            tailor.Piece([new(-20, -56), new(-4, -60), new(16, -57), new(24, -42), new(21, -24), new(8, -28), new(-6, -22), new(-20, -27), new(-25, -42)], person.Sash.Mix(Palette.Panel, .3f), _ =>
            {
                tailor.Fold(2.4f, new(-9, -54), new(-12, -28));
                tailor.Fold(2.4f, new(9, -54), new(12, -32));
            }, 2.8f);
            Brush.Line(canvas, [new(6, -46), new(19, -60), new(31, -68)], 1.9f, Palette.Ink, static _ => 1);
        }
        else if (person.Has("net"))
            Net();
        else if (person.Has("tub"))
            Tub();
        else if (person.Has("plates"))
        {
            // Four plates from the doors of flooded houses.
            for (var i = 0; i < 4; i++)
            {
                // The plates stand edge to edge at x = -27, -14, -1 and 12. Every second one hangs
                // 4 pixels lower, so the row looks uneven.
                float x = -27 + i * 13, y = -76 + i % 2 * 4;
                Board(new(0x8C, 0x7C, 0x62), new(x, y), new(x + 13, y), new(x + 13, y + 29), new(x, y + 29));
                Brush.Line(canvas, [new(x + 3, y + 25), new(x + 6, y + 15), new(x + 10, y + 24)], 5, new(0x5E, 0x7C, 0x46), Brush.Leaf);
                Brush.Line(canvas, [new(x + 3, y + 5), new(x + 9, y + 7)], 4, new(0x5E, 0x7C, 0x46), Brush.Leaf);
            }
        }
        else if (person.Has("book"))
        {
            Board(new(0x3E, 0x56, 0x66), new(-27, -70), new(27, -70), new(29, -45), new(-29, -45));
            foreach (var side in new[] { -1f, 1 })
            {
                // side mirrors the page, so both halves of the book share the edge at x = 0. The
                // lines of writing stand 6, 12 and 18 pixels from it.
                Board(Palette.Panel, new(0, -69), new(side * 23, -73), new(side * 25, -50), new(0, -47));
                for (var i = 1; i <= 3; i++)
                    Brush.Line(canvas, [new(side * i * 6, -66), new(side * (i * 6 + .6f), -53)], 2.2f, Palette.Ink.Fade(.7f), _ => 1);
            }
        }
        else if (person.Has("ladder"))
        {
            // The rails rise by 22 over a length of 228, about 2 for every 20 pixels, and so each
            // rung is set 2 higher than the one to its left. Change the slope in both places.
            foreach (var high in new[] { 0f, 17 })
                Board(Pen.Wood, new(-114, -60 + high), new(114, -82 + high), new(114, -76 + high), new(-114, -54 + high));
            for (var i = -5; i <= 5; i++)
                Brush.Line(canvas, [new(i * 20, -66 - i * 2), new(i * 20, -50 - i * 2)], 5, Pen.DarkWood, _ => 1);
            // The arms are painted again so that they lie over the ladder, with the hands between
            // its two rails.
            Sleeve(1);
            Sleeve(-1);
        }
        else if (person.Has("foodbox"))
        {
            SKColor lacquer = new(0x8C, 0x3E, 0x30);
            Brush.Line(canvas, [new(-13, -62), new(-12, -78), new(12, -78), new(13, -62)], 4, Tailor.Line, _ => 1);
            // The three boxes are stacked from the bottom. Each is 9 high and they stand 10 apart,
            // which leaves a narrow gap between them.
            foreach (var y in new[] { -45f, -55, -65 })
                Board(lacquer, new(-16, y), new(16, y), new(16, y + 9), new(-16, y + 9));
        }
        else if (person.Has("blossom"))
        {
            // A branch with fresh flowers.
            Brush.Line(canvas, [new(-3, -44), new(1, -60), new(13, -80)], 4, Pen.DarkWood, Brush.Tail);
            foreach (var (x, y) in new[] { (-3f, -61f), (5, -65), (3, -74), (13, -72), (12, -82) })
                Pen.Oval(canvas, x, y, 5, 4.4f, new(0xE7, 0x92, 0x9A), 1.6f);
        }
        if (person.Has("carves"))
            Slab();
        if (person.Has("yoke"))
            Yoke();
        if (person.Has("punt"))
        {
            // The lower end of a boat's pole lies across the knees. Half of a mark is burnt into it.
            Board(Pen.Wood.Mix(Palette.Paper, .3f), new(-55, -33), new(55, -46), new(55, -33), new(-55, -26));
            Brush.Line(canvas, [new(30, -35), new(40, -39), new(51, -37)], 7, Palette.Ink, Brush.Leaf);
        }
        if (person.Has("peeps"))
            CatInSleeve();
        // The place is that of the left hand when it hangs down, (-26, -32) for a breadth of 1.
        // The mallet in the right hand comes from Carry.
        if (person.Arm == Arm.Gong && person.Has("raised"))
            Weapon(new(-17 * broad - 9, -32), 186, .17f, true); // one hand lifts the mallet, the other one holds the gong
        // Holds is false for a dropped thing, so the hand stays empty and the thing is painted
        // here. A cup stands upright at the side; anything else is turned by 87 degrees and lies
        // almost flat before the feet.
        if (person.Has("dropped"))
        {
            var stands = person.Arm == Arm.Cup;
            Weapon(stands ? new(34, 2) : new(5, 5), stands ? 0 : 87, stands ? .2f : .16f, false);
        }
        if (person.Has("leaf"))
            Brush.Line(canvas, [new(-44, -3), new(-35, 1), new(-24, -5)], 9, new(0xC0, 0x7C, 0x34), Brush.Leaf);
        // The place grows with the breadth, so the petal stays on the shoulder of a broad person
        // too.
        if (person.Has("petal"))
            Brush.Line(canvas, [new(-20 * broad, -67), new(-13 * broad, -71)], 6, new(0xE7, 0x92, 0x9A), Brush.Leaf);
    }

    /// <summary>A fishing net that hangs over the knees to the ground, with floats along its edge.</summary>
    private void Net()
    {
        using var net = Shape.Smooth([new(-13, -50), new(13, -50), new(27, -36), new(44, -13), new(24, -9), new(0, -12), new(-24, -9), new(-44, -13), new(-27, -36)]);
        tailor.Fill(net, Dye.Named("straw").Mix(Palette.Ink, .12f).Fade(.55f));
        canvas.Save();
        canvas.ClipPath(net, SKClipOperation.Intersect, true);
        // Every point at the top sends out two cords, 26 to the left and 26 to the right, and
        // their crossings make the mesh. They run past the edge of the net, so the clip has to be
        // in place.
        for (var i = -12; i <= 12; i++)
            foreach (var lean in new[] { -26f, 26 })
                Brush.Line(canvas, [new(i * 7, -54), new(i * 7 + lean, -6)], 1.7f, Palette.Ink.Fade(.75f), static _ => 1);
        // The clip ends here, because the outline and the floats reach beyond the edge of the net.
        canvas.Restore();
        tailor.Outline(net, 2);
        foreach (var (x, y) in new[] { (-41f, -13f), (-28, -9), (-13, -10), (13, -10), (28, -9), (41, -13) })
            Pen.Oval(canvas, x, y, 4.4f, 3, new(0xB0, 0x5C, 0x3C), 1.6f);
        Brush.Line(canvas, [new(2, -47), new(14, -55), new(22, -52)], 3, Pen.Wood, Brush.Leaf);
    }

    /// <summary>A tub in which the person has both hands.</summary>
    private void Tub()
    {
        Board(Pen.Wood, new(-29, -35), new(29, -35), new(24, -12), new(-24, -12));
        // The staves draw together towards the bottom as the tub does: the outer ones go from 22
        // to 18.8.
        for (var i = -2; i <= 2; i++)
            Brush.Line(canvas, [new(i * 11, -33), new(i * 9.4f, -13)], 1.8f, Tailor.Line.Fade(.7f), static _ => 1);
        Brush.Line(canvas, [new(-27, -22), new(27, -22)], 3, Pen.DarkWood, static _ => 1);
        // The water covers the upper edge of the tub and the heads of the staves, and then the
        // washing and the foam are laid on it.
        Pen.Oval(canvas, 0, -36, 29, 8, new(0xB4, 0xC8, 0xC8), 2.6f);
        tailor.Piece([new(-15, -36), new(-8, -46), new(4, -43), new(15, -47), new(19, -36), new(4, -32)], person.Sash.Mix(Palette.Panel, .35f), line: 2.2f);
        foreach (var (x, y) in new[] { (-20f, -37f), (-16, -34), (20, -34) })
            Pen.Oval(canvas, x, y, 3, 2, SKColors.White, .8f);
    }

    /// <summary>A pole over both shoulders, with a basket at each end.</summary>
    private void Yoke()
    {
        foreach (var side in new[] { -1f, 1 })
        {
            var x = side * 49;
            foreach (var rope in new[] { -12f, 12 })
                Brush.Line(canvas, [new(x, -66), new(x + rope, -27)], 1.8f, Tailor.Line, static _ => 1);
            // The fruit comes before the basket, which hides its lower part. The two baskets hold
            // fruit of different colours.
            foreach (var (aside, up) in new[] { (-8f, -30f), (0, -33), (8, -30) })
                Pen.Oval(canvas, x + aside, up, 7, 5.4f, side < 0 ? new(0xD8, 0xB0, 0x70) : new(0x86, 0x9C, 0x5E), 1.6f);
            Board(Dye.Named("straw"), new(x - 17, -28), new(x + 17, -28), new(x + 13, -9), new(x - 13, -9));
            Brush.Line(canvas, [new(x - 15, -19), new(x + 15, -19)], 2, Tailor.Line.Fade(.7f), static _ => 1);
        }
        // The pole comes last and covers the upper ends of the ropes. It is painted twice: the
        // dark line is 2.4 wider than the wooden one and leaves a rim of 1.2 on each side.
        Brush.Line(canvas, [new(-56, -62), new(-26, -71), new(0, -73), new(26, -71), new(56, -62)], 6.4f, Tailor.Line, static _ => 1);
        Brush.Line(canvas, [new(-55, -62), new(-26, -71), new(0, -73), new(26, -71), new(55, -62)], 4, Pen.Wood.Mix(Palette.Paper, .2f), static _ => 1);
    }

    /// <summary>A lamp or an empty chair at the person's feet. It stays on the ground when he kneels down.</summary>
    private void Offer()
    {
        if (person.Has("putdown"))
        {
            Wash.Cloud(canvas, 33, -8, 30, 22, new SKColor(0xFF, 0xC8, 0x6A).Fade(.55f));
            using var lamp = new SKPath();
            lamp.AddOval(new(23, -20, 43, 2));
            tailor.Piece(lamp, new(0xF6, 0xD2, 0x8A), line: 2.4f);
            Brush.Line(canvas, [new(27, -19), new(39, -19)], 4, person.Sash, _ => 1);
            Brush.Line(canvas, [new(27, 1), new(39, 1)], 4, person.Sash, _ => 1);
        }
        if (!person.Has("chair"))
            return;
        var wood = Pen.Wood.Mix(Palette.Paper, .2f);
        Board(wood, new(29, -48), new(53, -48), new(53, -40), new(29, -40));
        // The legs and posts are one line each from the back to the ground. The seat is painted
        // after them and lies in front.
        foreach (var x in new[] { 30f, 52 })
            Brush.Line(canvas, [new(x, -46), new(x, 0)], 4, Pen.DarkWood, _ => 1);
        Board(wood, new(27, -24), new(55, -24), new(55, -16), new(27, -16));
    }

    /// <summary>A stone with many names in front of the person, who is still cutting them.</summary>
    private void Slab()
    {
        SKColor granite = new(0xB4, 0xAE, 0xA0);
        Board(granite, new(-25, -36), new(21, -36), new(23, 3), new(-26, 3));
        Board(granite.Mix(Palette.Paper, .3f), new(-25, -36), new(-20, -43), new(26, -43), new(21, -36));
        // The columns are cut from right to left. The first three get marks at -30, -23, -16 and
        // -9; the last one ends at -20 and gets two, since the work is not done.
        foreach (var (x, end) in new[] { (14f, -4f), (5, -4), (-4, -4), (-13, -20) })
            for (var y = -30f; y < end; y += 7)
                Brush.Line(canvas, [new(x - 2, y), new(x + 2, y + 2)], 2.6f, Palette.Ink.Fade(.7f), _ => 1);
        // The chisel reaches from the left hand, which Sleeve puts at (-8, -56), down to the
        // stone.
        Brush.Line(canvas, [new(-9, -55), new(-12, -38)], 4, Tailor.Line, _ => 1);
    }

    /// <summary>An old white cat that looks out of the sleeves.</summary>
    private void CatInSleeve()
    {
        using var head = Shape.Outline([new(-12, -44), new(-13, -56), new(-12, -66), new(-5, -60), new(5, -60), new(12, -66), new(13, -56), new(12, -44), new(0, -40)]);
        tailor.Piece(head, new(0xF6, 0xF0, 0xE4), line: 2.6f);
        foreach (var x in new[] { -5f, 5 })
            Brush.Line(canvas, [new(x, -55), new(x, -51)], 3, Palette.Ink, _ => 1);
        Brush.Line(canvas, [new(-1.5f, -47), new(1.5f, -47)], 3, Palette.Cinnabar, _ => 1);
    }

    /// <summary>
    /// Paints a chain along a curve through the given points. Later links lie over earlier ones, so
    /// the order of the points matters where they overlap.
    /// </summary>
    private void Chain(params SKPoint[] way)
    {
        var links = Shape.Curve(way, 6.4f);
        for (var i = 0; i < links.Length; i++)
        {
            using var link = new SKPath();
            // Even links lie flat, 10 by 6, and odd ones stand, 6 by 8. The change makes them look
            // hooked into each other.
            link.AddOval(i % 2 == 0 ? new(links[i].X - 5, links[i].Y - 3, links[i].X + 5, links[i].Y + 3) : new(links[i].X - 3, links[i].Y - 4, links[i].X + 3, links[i].Y + 4));
            tailor.Outline(link, 5.4f);
            // The thin grey stroke goes over the dark outline of the same oval, so the iron keeps
            // a dark edge inside and outside.
            using var iron = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, Color = new(0xA4, 0xAA, 0xAC) };
            canvas.DrawPath(link, iron);
        }
    }
}
