/*
 * Draws roadside props as lists of pen strokes in fixed coordinates. A public method hands
 * spot.Stand a callback, and the callback paints on the canvas it receives, with y near 0 at the
 * foot and negative y going up. Later strokes cover earlier ones, so the order of calls decides
 * what lies in front. Left and Right share Guidepost and differ only in the sign they pass. Board
 * and Guidepost also take values from spot.Dice, while the bell and the ferry use constants alone.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;

namespace Mofeng.Paint.Props;

/// <summary>Signposts, landing places and notice boards.</summary>
internal static class Signs
{
    public static void Left(Spot spot) => Guidepost(spot, -1);

    public static void Right(Spot spot) => Guidepost(spot, 1);

    /// <summary>The bell at a landing place. The hero strikes it to call the ferry.</summary>
    public static void HangingBell(Spot spot) => spot.Stand(34, canvas =>
    {
        Pen.Line(canvas, new(-30, 0), new(-26, -96), 7, Pen.DarkWood);
        Pen.Line(canvas, new(30, 0), new(26, -96), 7, Pen.DarkWood);
        Pen.Line(canvas, new(-40, -90), new(40, -90), 8, Pen.Wood);
        // The cord runs from the beam at -88 to -76, two units past the crown of the bell at -78.
        // The bell is filled afterwards and hides that end.
        Pen.Line(canvas, new(0, -88), new(0, -76), 4, Palette.Cinnabar);
        using var bell = Shape.Smooth([new(-20, -28), new(-16, -52), new(-11, -72), new(0, -78), new(11, -72), new(16, -52), new(20, -28), new(0, -24)]);
        Pen.Fill(canvas, bell, new(0xB4, 0x92, 0x50), 2.8f);
        Pen.Line(canvas, new(-16, -48), new(16, -48), 2, Palette.Ink.Fade(.6f));
        Pen.Line(canvas, new(-18, -36), new(18, -36), 2, Palette.Ink.Fade(.6f));
        Pen.Line(canvas, new(-9, -66), new(-12, -40), 3, Palette.Panel.Fade(.5f));
        Pen.Line(canvas, new(36, -88), new(40, -44), 2, Pen.Straw);
        // The striker starts at -46, above the end of its string at -44, so no gap shows between
        // them.
        Pen.Rect(canvas, new(36, -46, 45, -22), Pen.Wood);
    });

    /// <summary>A notice board with portraits and letters, under a little roof.</summary>
    public static void Board(Spot spot) => spot.Stand(70, canvas =>
    {
        Pen.Line(canvas, new(-56, 2), new(-56, -112), 9, Pen.DarkWood);
        Pen.Line(canvas, new(56, 2), new(56, -112), 9, Pen.DarkWood);
        Pen.Rect(canvas, new(-54, -106, 54, -30), Pen.Wood, 3);
        foreach (var (x, y, turn, face) in new[] { (-32f, -70f, -3f, true), (2, -66, 2, false), (34, -72, -1, true) })
        {
            // Each notice is drawn around its own origin, then moved and turned. Without Save and
            // Restore the second notice would start from the place and angle of the first.
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            Pen.Rect(canvas, new(-14, -24, 14, 26), Palette.Panel.Mix(Palette.Gold, spot.Dice.Between(0, .25f)), 1.8f);
            if (face)
            {
                Pen.Oval(canvas, 0, -7, 7, 8.5f, Palette.Paper.Mix(Palette.Pale, .25f), 1.6f);
                Pen.Line(canvas, new(-6, -14), new(6, -14), 4, Palette.Ink);
                Pen.Line(canvas, new(-8, 10), new(8, 10), 2, Palette.Ink.Fade(.7f));
                Pen.Line(canvas, new(-8, 17), new(5, 17), 2, Palette.Ink.Fade(.7f));
            }
            else
            {
                // Columns run from right to left and grow longer: x is 8, 2.6, -2.8, -8.2 and the
                // lower ends are 12, 14, 16, 18. The red seal comes after them and covers the foot
                // of the last one.
                for (var column = 0; column < 4; column++)
                    Pen.Line(canvas, new(8 - column * 5.4f, -16), new(8 - column * 5.4f, 12 + column * 2), 2, Palette.Ink.Fade(.7f));
                Pen.Rect(canvas, new(-11, 12, -3, 20), Palette.Cinnabar, 0);
            }
            canvas.Restore();
        }
        new Roof(-76, 76, -148, -106).Tiled(canvas, spot.Dice, new(0x68, 0x72, 0x76));
    });

    /// <summary>A ferry whose boat is away at the moment: a post with a sign, oars and a rope.</summary>
    public static void Ferry(Spot spot) => spot.Stand(56, canvas =>
    {
        Pen.Line(canvas, new(0, 2), new(0, -128), 9, Pen.DarkWood);
        Pen.Line(canvas, new(-4, -118), new(44, -122), 6, Pen.DarkWood);
        Pen.Line(canvas, new(16, -118), new(16, -108), 2, Palette.Ink);
        Pen.Line(canvas, new(38, -118), new(38, -108), 2, Palette.Ink);
        Pen.Rect(canvas, new(8, -108, 46, -64), Pen.Wood.Mix(Palette.Paper, .3f), 2.6f);
        // The sign is placed at the middle of its panel: (8 + 46) / 2 = 27 and (-108 - 64) / 2 =
        // -86. Move both together.
        Pen.Write(canvas, "渡", 27, -86, 36, Palette.Ink);
        foreach (var (x, lean) in new[] { (-30f, 18f), (-16, 12) })
        {
            Pen.Line(canvas, new(x, 0), new(x + lean, -98), 5, Pen.Straw.Mix(Pen.Wood, .5f));
            Pen.Fill(canvas, Pen.Wood, new(x - 8, 2), new(x - 5, -30), new(x + 9, -32), new(x + 7, 2));
        }
        // Four rings are stacked from the ground up, at y -2, -7, -12 and -17, each one narrower
        // by 1. Odd rings are darker, so the turns stay distinct. The dark oval after the loop is
        // the hollow on top.
        for (var i = 0; i < 4; i++)
            Pen.Oval(canvas, 28, -2 - i * 5, 21 - i, 8, Pen.Straw.Mix(Palette.Ink, i % 2 * .15f), 1.8f);
        Pen.Oval(canvas, 28, -19, 9, 3.4f, Pen.DarkWood, 1);
    });

    private static void Guidepost(Spot spot, int side) => spot.Stand(30, canvas =>
    {
        Pen.Line(canvas, new(0, 2), new(1, -112), 10, Pen.DarkWood);
        // Mirrors everything drawn from here on, and nothing restores it. With side -1 the tip of
        // the upper arm, at 60 + 4 = 64, lands on -64. The post is drawn before this and keeps its
        // slight lean to the right.
        canvas.Scale(side, 1);
        foreach (var (y, reach, colour) in new[] { (-94f, 60f, Pen.Wood.Mix(Palette.Paper, .3f)), (-62, 42, Pen.Wood.Mix(Palette.Paper, .12f)) })
        {
            using var arm = Shape.Outline([new(-24, y - 13), new(reach - 14, y - 15), new(reach + 4, y), new(reach - 14, y + 14), new(-24, y + 12)]);
            Pen.Fill(canvas, arm, colour, 2.8f);
            // The longer arm has room for three marks, at x -10, 7 and 24; the shorter one gets
            // the first two.
            for (var i = 0; i < (reach > 50 ? 3 : 2); i++)
            {
                var x = -10 + i * 17;
                Pen.Line(canvas, new(x - 5, y - 4), new(x + 5, y - 5), 3, Palette.Ink.Fade(.8f));
                Pen.Line(canvas, new(x, y - 8), new(x - 1, y + 7), 3, Palette.Ink.Fade(.8f));
                Pen.Line(canvas, new(x - 5, y + 5), new(x + 5, y + 4), 2.4f, Palette.Ink.Fade(.8f));
            }
        }
        Pen.Line(canvas, new(1, -110), new(-14, -98), 3, Palette.Cinnabar);
        Pen.Line(canvas, new(1, -110), new(-8, -88), 3, Palette.Cinnabar);
        foreach (var x in new[] { -13f, 12 })
        {
            using var stone = Shape.Blob(spot.Dice, x, 0, 12, 8, .2f);
            Pen.Fill(canvas, stone, Pen.Granite, 2.2f);
        }
    });
}
