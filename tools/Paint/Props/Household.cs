/*
 * Paints furniture, a wreck, a go board and a row of numbered doors, built up from back to front
 * in callbacks for spot.Stand, with coordinates around zero and negative y pointing up. The desk
 * is the same with and without the account book. Closed doors go through Door, open ones through
 * OpenDoor, which paints the frame and calls back for the view inside a clipped opening. Both
 * repeat the same frame measurements, so a change to one has to be made in the other too.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Furniture and other things of a household that scenes of the story need.</summary>
internal static class Household
{
    /// <summary>The desk without the account book: a person of the scene holds it.</summary>
    public static void Desk(Spot spot) => spot.Stand(44, Desk);

    public static void Ledger(Spot spot) => spot.Stand(44, canvas =>
    {
        Desk(canvas);
        Pen.Fill(canvas, Palette.Panel, new(-24, -40), new(-20, -56), new(26, -56), new(24, -40));
        // The cover lies 2 to the left of the pale shape below it and ends 2 higher at the bottom,
        // which leaves a strip of pages visible on the right and along the lower edge.
        Pen.Fill(canvas, Palette.Indigo.Mix(Palette.Ink, .35f), new(-26, -42), new(-22, -60), new(24, -60), new(22, -42));
        Pen.Rect(canvas, new(-16, -57, -4, -46), Palette.Panel, 1.4f);
        for (var i = 0; i < 4; i++)
            Pen.Line(canvas, new(21, -58 + i * 4.5f), new(25, -58 + i * 4.5f), 1.6f, Palette.Panel);
    });

    private static void Desk(SKCanvas canvas) => Pen.Block(canvas, new(-42, -46, 42, -26), 24, Pen.Wood);

    /// <summary>A desk with an ink stone and eight brushes that have never been dipped into ink.</summary>
    public static void WritingDesk(Spot spot) => spot.Stand(60, canvas =>
    {
        foreach (var x in new[] { -50f, 50 })
            Pen.Line(canvas, new(x, -32), new(x, 2), 8, Pen.DarkWood);
        Pen.Block(canvas, new(-62, -62, 62, -32), 8, Pen.Wood);
        Pen.Oval(canvas, 34, -48, 20, 9, Palette.Ink.Mix(Palette.Wash, .3f), 2.2f);
        Pen.Oval(canvas, 34, -48, 9, 4, Pen.Wood, 1.6f);
        foreach (var x in new[] { -56f, 10 })
            Pen.Line(canvas, new(x, -112), new(x, -54), 5, Pen.DarkWood);
        Pen.Line(canvas, new(-60, -110), new(14, -110), 6, Pen.DarkWood);
        for (var i = 0; i < 8; i++)
        {
            // Runs from -48 to 2.4 for the eight brushes, which keeps them between the posts at
            // -56 and 10. A ninth would hang at 9.6, in front of the right post.
            var x = -48 + (i * 7.2f);
            Pen.Line(canvas, new(x, -107), new(x, -82), 2.4f, Pen.Straw);
            Pen.Line(canvas, new(x, -82), new(x, -70), 4.4f, Palette.Panel);
        }
    });

    public static void Tea(Spot spot) => spot.Stand(46, canvas =>
    {
        Pen.Rect(canvas, new(-11, -30, 11, 2), Pen.Granite.Mix(Palette.Ink, .25f), 2.6f);
        Pen.Oval(canvas, 0, -34, 44, 15, Pen.Granite.Mix(Palette.Paper, .35f), 2.8f);
        using var cup = Shape.Smooth([new(-13, -58), new(-10, -42), new(-4, -38), new(4, -38), new(10, -42), new(13, -58)]);
        Pen.Fill(canvas, cup, new(0xDD, 0xE6, 0xDC), 2.4f);
        // The surface of the tea has the half width 13 and the height -58 of the cup's upper
        // corners. If the cup changes, this has to follow.
        Pen.Oval(canvas, 0, -58, 13, 4.4f, new(0x9A, 0x7C, 0x48), 2);
        Pen.Oval(canvas, 10, -57, 2.6f, 2, Palette.Cinnabar, 0);
    });

    /// <summary>A boat that has lain in the mud for twenty years.</summary>
    public static void Wreck(Spot spot) => spot.Stand(92, canvas =>
    {
        canvas.Save();
        canvas.RotateDegrees(-12);
        using (var hull = Shape.Smooth([new(-98, -34), new(-66, 2), new(0, 14), new(62, 6), new(104, -44), new(56, -26), new(0, -20), new(-58, -22)]))
            Pen.Fill(canvas, hull, new(0x62, 0x54, 0x46), 3);
        using (var inside = Shape.Smooth([new(-80, -27), new(-50, -12), new(0, -7), new(52, -14), new(82, -34), new(48, -22), new(0, -16), new(-52, -18)]))
            Pen.Fill(canvas, inside, Palette.Ink.Mix(Palette.Wash, .3f), 2);
        // The ribs lean outwards and get shorter towards the ends: the middle one reaches -40, the
        // outermost ones -32.
        for (var i = -2; i <= 2; i++)
            Brush.Line(canvas, [new(i * 27, 8), new(i * 28, -12), new(i * 30, -40 + Math.Abs(i) * 4)], 6, new SKColor(0x74, 0x64, 0x50));
        // Ends the tilt before the mud is painted, so that the mud is placed in level coordinates.
        // Its patches rise by 3 for every 24 to the right, since the turn by -12 degrees lifts the
        // right end of the hull.
        canvas.Restore();
        for (var i = 0; i < 7; i++)
        {
            using var mud = Shape.Blob(spot.Dice, -78 + i * 24, 8 - i * 3, 24, 11, .2f);
            Wash.Fill(canvas, mud, new SKColor(0x93, 0x84, 0x64), 1, .4f);
        }
    });

    /// <summary>A table laid for three people, with bowls over the food to keep it warm.</summary>
    /// <param name="dishes">Where the dishes stand, beginning with those at the back.</param>
    public static void Table(Spot spot, params SKPoint[] dishes) => spot.Stand(58, canvas =>
    {
        foreach (var x in new[] { -44f, 44 })
            Pen.Line(canvas, new(x, -34), new(x, 2), 8, Pen.DarkWood);
        Pen.Block(canvas, new(-54, -64, 54, -34), 8, Pen.Wood.Mix(Palette.Paper, .2f));
        // Bowls are painted in the order given, so a later one covers an earlier one. Their
        // positions have to fall on the table top, about -64 to -34; without dishes the table
        // stays bare.
        foreach (var dish in dishes)
        {
            var (x, y) = (dish.X, dish.Y);
            using var bowl = Shape.Smooth([new(x - 13, y + 4), new(x - 9, y - 8), new(x, y - 11), new(x + 9, y - 8), new(x + 13, y + 4)]);
            Pen.Fill(canvas, bowl, new(0xC8, 0xD4, 0xD0), 2.2f);
        }
        foreach (var (x, colour) in new[] { (-42f, Pen.DarkWood), (0f, Pen.DarkWood.Mix(Palette.Pale, .5f)), (40f, new SKColor(0xC8, 0x6A, 0x4A)) })
        {
            // The pairs at -42 and 40 rise from -44 to -60. For the middle pair 20 is added, so it
            // runs from -44 down to -40 and looks much shorter. Comparing with 0 is exact, as x
            // comes straight from the list.
            Pen.Line(canvas, new(x - 3, -44), new(x + 1, -60 + (x == 0 ? 20 : 0)), 2.2f, colour);
            Pen.Line(canvas, new(x + 2, -44), new(x + 6, -60 + (x == 0 ? 20 : 0)), 2.2f, colour);
        }
    });

    /// <summary>One of eight doors that stand in a row without a house. The number above it tells which.</summary>
    public static void Door(Spot spot, string number) => spot.Stand(48, canvas =>
    {
        var lacquer = Pen.DarkWood.Mix(Palette.Cinnabar, .25f);
        Pen.Rect(canvas, new(-40, -128, 40, 2), Pen.DarkWood, 2.8f);
        foreach (var side in new[] { -1, 1 })
        {
            // The side mirrors the leaf: -1 gives -33 to -1, and 1 gives 1 to 33. A gap of 2
            // remains in the middle, through which the darker frame shows.
            Pen.Rect(canvas, new(side * 17 - 16, -118, side * 17 + 16, 0), lacquer, 2.2f);
            Pen.Rect(canvas, new(side * 17 - 10, -110, side * 17 + 10, -74), lacquer.Mix(Palette.Paper, .2f), 1.6f);
            Pen.Oval(canvas, side * 6, -56, 4, 5, Palette.Gold, 1.6f);
        }
        Pen.Rect(canvas, new(-48, -138, 48, -124), Pen.Wood, 2.6f);
        Pen.Rect(canvas, new(-13, -152, 13, -126), Palette.Panel, 2.2f);
        Pen.Write(canvas, number, 0, -139, 19, Palette.Ink);
    });

    /// <summary>One of the eight doors, open. There is no house behind it, only what <paramref name="behind"/> paints.</summary>
    /// <param name="behind">Paints what one sees through it, 68 wide and 118 high above the threshold.</param>
    private static void OpenDoor(Spot spot, string number, Action<SKCanvas> behind) => spot.Stand(48, canvas =>
    {
        var lacquer = Pen.DarkWood.Mix(Palette.Cinnabar, .25f);
        Pen.Rect(canvas, new(-40, -128, 40, 2), Pen.DarkWood, 2.8f);
        canvas.Save();
        // Whatever the callback paints is cut off at the opening, so it may reach beyond the
        // edges. A clip can only be widened again by Restore, which must come before the leaves,
        // because they lie outside of it. Restore also undoes any shift or turn that the callback
        // leaves behind.
        canvas.ClipRect(new(-34, -118, 34, 0));
        behind(canvas);
        canvas.Restore();
        foreach (var side in new[] { -1, 1 })
        {
            // The outer edge of the open leaf lies lower than the hinge side, at the top and at
            // the bottom, so the leaf seems to swing towards the viewer.
            Pen.Fill(canvas, Palette.Ink, new(side * 34, -122), new(side * 64, -112), new(side * 64, 14), new(side * 34, 3));
            Pen.Fill(canvas, lacquer, new(side * 36, -119), new(side * 62, -109), new(side * 62, 11), new(side * 36, 1));
            Pen.Oval(canvas, side * 57, -50, 3, 5, Palette.Gold, 1.6f);
        }
        Pen.Rect(canvas, new(-48, -138, 48, -124), Pen.Wood, 2.6f);
        Pen.Rect(canvas, new(-13, -152, 13, -126), Palette.Panel, 2.2f);
        Pen.Write(canvas, number, 0, -139, 19, Palette.Ink);
    });

    public static void DoorToWall(Spot spot) => OpenDoor(spot, "一", static canvas =>
    {
        var stone = Pen.Granite.Mix(Palette.Paper, .1f);
        Pen.Rect(canvas, new(-34, -118, 34, 0), stone, 0);
        for (var row = 0; row < 7; row++)
        {
            Pen.Line(canvas, new(-34, -row * 17), new(34, -row * 17), 2, stone.Mix(Palette.Ink, .4f));
            // Odd rows start 14 further right, which is half a stone: joints at -30, -2 and 26 in
            // even rows, at -16 and 12 in odd ones. The seven rows of 17 reach 119 high, just
            // enough for the opening of 118.
            for (var x = row % 2 * 14 - 30; x < 34; x += 28)
                Pen.Line(canvas, new(x, -row * 17), new(x, -row * 17 - 17), 2, stone.Mix(Palette.Ink, .4f));
        }
        for (var i = 0; i < 3; i++)
            Pen.Write(canvas, "下一扇"[i].ToString(), 0, -88 + i * 24, 21, Palette.Ink);
    });

    public static void DoorToHand(Spot spot) => OpenDoor(spot, "四", static canvas =>
    {
        Pen.Rect(canvas, new(-34, -118, 34, 0), new(0x2E, 0x26, 0x22), 0);
        Pen.Fill(canvas, Palette.Jade.Mix(Palette.Ink, .3f), new(-36, -82), new(-6, -74), new(-6, -48), new(-36, -40));
        var skin = new SKColor(0xF0, 0xD0, 0xAE);
        Pen.Oval(canvas, 3, -61, 11, 10, skin, 2);
        for (var i = 0; i < 4; i++)
            Pen.Oval(canvas, 18, -72 + i * 7, 9, 3.6f, skin, 1.6f);
        Pen.Oval(canvas, 4, -74, 3.6f, 8, skin, 1.6f);
    });

    public static void DoorToPicture(Spot spot) => OpenDoor(spot, "七", static canvas =>
    {
        Pen.Rect(canvas, new(-34, -118, 34, 0), Palette.Panel, 0);
        Pen.Rect(canvas, new(-10, -76, 10, -42), Palette.Pale, 2);
        foreach (var side in new[] { -1, 1 })
        {
            Pen.Line(canvas, new(side * 32, -112), new(side * 10, -76), 2.4f, Palette.Ink);
            Pen.Line(canvas, new(side * 32, -6), new(side * 10, -42), 2.4f, Palette.Ink);
            // The strokes follow the slanting lines of ceiling and floor, which climb about 1.6
            // for each step sideways from the far wall at 10. At 16 that gives 9.6 more than the
            // wall's half height of 17, so the stroke runs from -85.6 to -32.4 around the middle
            // at -59.
            foreach (var x in new[] { 16f, 23 })
                Pen.Line(canvas, new(side * x, -59 - (x - 10) * 1.6f - 17), new(side * x, -59 + (x - 10) * 1.6f + 17), 2.4f, Palette.Cinnabar);
        }
        Pen.Rect(canvas, new(-32, -116, 32, -2), SKColors.Transparent, 3);
        Pen.Rect(canvas, new(20, -18, 28, -9), Palette.Cinnabar, 0);
    });

    /// <summary>The eighth door, the only one with a house behind it. It is painted as far back as the wall of that house.</summary>
    public static void LastDoor(Spot spot) => Door(spot with { Y = spot.Y - 84 }, "八");

    /// <summary>A board with an unfinished game of go.</summary>
    /// <param name="stones">How many stones lie on it. With fewer stones the last ones of the list are missing.</param>
    public static void Chessboard(Spot spot, int stones) => spot.Stand(52, canvas =>
    {
        foreach (var x in new[] { -32f, 32 })
            Pen.Rect(canvas, new(x - 5, -26, x + 5, 2), Pen.DarkWood, 2.2f);
        Pen.Block(canvas, new(-46, -68, 46, -26), 10, Pen.Wood.Mix(Palette.Paper, .35f));
        for (var i = 0; i < 7; i++)
        {
            Pen.Line(canvas, new(-36 + i * 12, -64), new(-36 + i * 12, -30), 1.4f, Palette.Ink.Fade(.7f));
            Pen.Line(canvas, new(-36, -64 + i * 5.7f), new(36, -64 + i * 5.7f), 1.4f, Palette.Ink.Fade(.7f));
        }
        (int Column, int Row)[] places = [(4, 2), (2, 2), (3, 3), (5, 4), (1, 4), (2, 1), (4, 4), (1, 1), (5, 1), (3, 5), (2, 4), (5, 3), (1, 2), (4, 1)];
        // The colour follows from the place in the list, dark for even and pale for odd, so
        // removing an entry in the middle swaps the colours after it. The first stone, at (4, 2),
        // lands on x 12 and y -52.6. There are 14 places; a higher count runs past the array and
        // throws, and 0 leaves the board empty.
        for (var i = 0; i < stones; i++)
            Pen.Oval(canvas, -36 + places[i].Column * 12, -64 + places[i].Row * 5.7f, 5.4f, 3.8f, i % 2 == 0 ? Palette.Ink : Palette.Panel, 1.6f);
    });
}
