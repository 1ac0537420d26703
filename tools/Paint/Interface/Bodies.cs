/*
 * Paints a standing figure twice, from the front and from behind, on pieces of the same size.
 * Paint draws what both views share, then calls Front or Back for the details on top. Most shapes
 * are given for one half only, with x as the distance from the middle line, and Right and Left
 * turn them into places on the canvas. Later layers cover earlier ones, so the order of the calls
 * decides what is seen.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>The body on which the page of meridians shows them, from the front and from behind, like in old medical books.</summary>
internal static class Bodies
{
    /// <summary>
    /// The outline reaches 176 to each side of the middle and down to 856, so it spans x from 54 to
    /// 406 and fits. Anything that widens the figure has to stay within 230 of the middle.
    /// </summary>
    private const int Width = 460, Height = 880;
    private const float Middle = Width / 2f;

    /// <summary>One half of the body's outline: from the middle of the neck along arm and leg, and back to the middle.</summary>
    private static readonly SKPoint[] Side =
    [
        new(15, 112), new(18, 132), new(54, 148), new(92, 160), new(110, 196), new(117, 262), new(126, 324), new(142, 392), new(152, 436),
        new(172, 462), new(176, 488), new(166, 492), new(160, 480), new(164, 512), new(154, 528), new(143, 520), new(136, 484), new(133, 442),
        new(112, 396), new(99, 330), new(88, 268), new(78, 218), new(72, 268), new(62, 330), new(70, 386), new(82, 446), new(80, 530),
        new(68, 610), new(72, 668), new(62, 748), new(48, 812), new(60, 842), new(52, 856), new(28, 856), new(22, 832), new(26, 800),
        new(22, 728), new(27, 664), new(24, 606), new(15, 530), new(5, 452),
    ];

    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("body_front", Width, Height, Border.None, (canvas, dice) => Paint(canvas, dice, Front)),
        Piece.Of("body_back", Width, Height, Border.None, (canvas, dice) => Paint(canvas, dice, Back)),
    ];

    /// <summary>
    /// The details come last because they lie on skin and cloth alike; the belt's ends, for
    /// example, would vanish under trousers painted after them.
    /// </summary>
    private static void Paint(SKCanvas canvas, Dice dice, Action<SKCanvas> details)
    {
        // The right half runs from the neck down to the crotch, and the left half runs back up in
        // reverse, which gives one closed loop without crossings. Its ends at (15, 112) become x =
        // 245 and x = 215, the two sides of the neck.
        SKPoint[] outline = [.. Side.Select(Right), .. Side.Reverse().Select(Left)];
        SKPoint[] head = [new(Middle, 18), new(Middle + 34, 38), new(Middle + 32, 82), new(Middle + 16, 110), new(Middle, 118), new(Middle - 16, 110), new(Middle - 32, 82), new(Middle - 34, 38)];
        Wash.Cloud(canvas, Middle, 450, 225, 440, Palette.Wash.Fade(.12f));
        Skin(canvas, outline);
        // Each pass hands one of the two mirror functions to the same drawing code, so both sides
        // stay alike.
        foreach (var side in (Func<SKPoint, SKPoint>[])[Right, Left])
        {
            using var ear = Shape.Smooth([side(new(30, 58)), side(new(40, 56)), side(new(41, 72)), side(new(34, 84))]);
            Wash.Fill(canvas, ear, Palette.Panel.Mix(Palette.Gold, .1f));
            Draw.Trace(canvas, ear, 2, Palette.Ink.Fade(.85f));
            Brush.Line(canvas, [side(new(158, 516)), side(new(154, 494))], 1.6f, Palette.Ink.Fade(.5f)); // fingers
            Brush.Line(canvas, [side(new(149, 516)), side(new(147, 492))], 1.6f, Palette.Ink.Fade(.5f));
        }

        // The head is painted after body and ears: its chin at 118 covers the top of the neck at
        // 112, and its sides hide the inner parts of the ears.
        Skin(canvas, head);
        Trousers(canvas);
        details(canvas);
    }

    private static void Skin(SKCanvas canvas, SKPoint[] outline)
    {
        using var shape = Shape.Smooth(outline);
        Wash.Fill(canvas, shape, Palette.Panel.Mix(Palette.Gold, .1f), rim: .35f);
        // A closed curve doesn't repeat its first point, so the point is added to close the line.
        // The width factor swings between .24 and 1, about six and a half times. It is .62 at the
        // start and about .56 at the end, so the join hardly shows.
        Brush.Line(canvas, [.. Shape.Curve(outline, 12, closed: true), outline[0]], 4, Palette.Ink.Fade(.9f), static way => .62f + .38f * MathF.Sin(way * 41));
    }

    private static void Trousers(SKCanvas canvas)
    {
        SKPoint[] leg = [new(66, 370), new(80, 410), new(92, 466), new(94, 560), new(88, 604), new(54, 610), new(16, 602), new(10, 540), new(2, 466)];
        // Built like the body's outline. The waist needs no points of its own: the loop closes
        // across it, from 66 on the left to 66 on the right.
        SKPoint[] outline = [.. leg.Select(Right), .. leg.Reverse().Select(Left)];
        using var cloth = Shape.Smooth(outline);
        Wash.Fill(canvas, cloth, Palette.Panel.Mix(Palette.Indigo, .42f), rim: .5f);
        Brush.Line(canvas, [.. Shape.Curve(outline, 12, closed: true), outline[0]], 4, Palette.Ink.Fade(.9f));
        Both(canvas, 2, new(38, 404), new(48, 470), new(50, 570));
        Both(canvas, 1.6f, new(66, 400), new(74, 470), new(76, 560));
        // The belt comes after the cloth and hides its upper edge. It reaches 2 pixels further
        // than the waist on each side and sags by 11 in the middle.
        Brush.Line(canvas, [new(Middle - 68, 376), new(Middle, 387), new(Middle + 68, 376)], 11, Palette.Ink);
    }

    /// <summary>
    /// Paints face, chest and belt ends over the finished figure. Hair goes before the knot, which
    /// sits on top of it.
    /// </summary>
    private static void Front(SKCanvas canvas)
    {
        using var hair = Shape.Smooth([new(Middle, 14), new(Middle + 37, 34), new(Middle + 37, 62), new(Middle + 24, 42), new(Middle, 36), new(Middle - 24, 42), new(Middle - 37, 62), new(Middle - 37, 34)]);
        Draw.Solid(canvas, hair, Palette.Ink);
        Knot(canvas);
        Both(canvas, 2.4f, new(9, 66), new(16, 69), new(23, 66)); // closed eyes
        Both(canvas, 2, new(8, 56), new(17, 53), new(26, 57));
        Brush.Line(canvas, [new(Middle, 70), new(Middle - 3, 82), new(Middle + 2, 84)], 1.6f, Palette.Ink.Fade(.7f));
        Brush.Line(canvas, [new(Middle - 8, 95), new(Middle, 97), new(Middle + 8, 95)], 2.2f, Palette.Cinnabar.Fade(.8f));
        Both(canvas, 1.8f, new(8, 152), new(34, 156), new(62, 150)); // collar bones
        Both(canvas, 1.6f, new(6, 236), new(34, 246), new(62, 226)); // chest
        Brush.Line(canvas, [new(Middle, 176), new(Middle - 1, 260), new(Middle, 330)], 1.4f, Palette.Ink.Fade(.4f));
        // Starts at 388, just under the belt's lowest point at 387, so that it seems to hang from
        // there.
        Brush.Line(canvas, [new(Middle + 4, 388), new(Middle + 14, 424), new(Middle + 9, 458)], 6, Palette.Ink); // the end of the belt
        Brush.Line(canvas, [new(Middle + 2, 388), new(Middle - 6, 420), new(Middle - 4, 440)], 5, Palette.Ink);
        Draw.Ring(canvas, Middle, 346, 3.4f, 1.6f, Palette.Ink.Fade(.7f));
        Both(canvas, 1.6f, new(36, 622), new(47, 630), new(58, 622)); // knees
    }

    private static void Back(SKCanvas canvas)
    {
        // Unlike in front, the hair covers nearly the whole head, down to 112 of 118, so no face
        // is needed.
        using var hair = Shape.Smooth([new(Middle, 14), new(Middle + 37, 36), new(Middle + 33, 80), new(Middle + 14, 108), new(Middle, 112), new(Middle - 14, 108), new(Middle - 33, 80), new(Middle - 37, 36)]);
        Draw.Solid(canvas, hair, Palette.Ink);
        Knot(canvas);
        // Ends at 368, just above the trousers, which begin at 370.
        Brush.Line(canvas, [new(Middle, 130), new(Middle - 2, 220), new(Middle + 1, 300), new(Middle, 368)], 2, Palette.Ink.Fade(.55f));
        Both(canvas, 1.8f, new(22, 176), new(46, 212), new(40, 248), new(20, 250)); // shoulder blades
        Both(canvas, 1.6f, new(34, 612), new(46, 606), new(58, 612));
        Both(canvas, 1.5f, new(48, 650), new(50, 700), new(44, 740));
    }

    /// <summary>
    /// Shared by both views. The pin is drawn over the knot and sticks out on both sides, 24 from
    /// the middle against the knot's 15.
    /// </summary>
    private static void Knot(SKCanvas canvas)
    {
        using var knot = Shape.Smooth([new(Middle, -1), new(Middle + 15, 8), new(Middle + 10, 22), new(Middle - 10, 22), new(Middle - 15, 8)]);
        Draw.Solid(canvas, knot, Palette.Ink);
        Brush.Line(canvas, [new(Middle - 24, 16), new(Middle + 24, 12)], 4, Palette.Gold.Mix(Palette.Ink, .2f));
    }

    /// <summary>
    /// Draws a line and its mirror image. The points are distances from the middle, not places on
    /// the canvas: x = 9 is painted at 239 and at 221.
    /// </summary>
    private static void Both(SKCanvas canvas, float width, params SKPoint[] line)
    {
        Brush.Line(canvas, [.. line.Select(Right)], width, Palette.Ink.Fade(.6f));
        Brush.Line(canvas, [.. line.Select(Left)], width, Palette.Ink.Fade(.6f));
    }

    private static SKPoint Right(SKPoint point) => new(Middle + point.X, point.Y);

    private static SKPoint Left(SKPoint point) => new(Middle - point.X, point.Y);
}
