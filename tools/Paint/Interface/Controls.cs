/*
 * Paints switches, check marks, lines, input boxes, arrows and other small signs. Most strokes go
 * through Brush.Line, whose last argument gives the thickness at a point on the way from 0 at the
 * start to 1 at the end. Where two strokes form one sign, the first usually swells towards the
 * joint and the second thins away from it. Toggle, Arrow and Sign hold what variants of one
 * control share.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Small controls such as check boxes, and the lines on which the player writes.</summary>
internal static class Controls
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("toggle_off", 96, 48, Border.None, (canvas, _) => Toggle(canvas, Palette.Pale.Fade(.45f), Palette.Pale, 25)),
        Piece.Of("toggle_on", 96, 48, Border.None, (canvas, _) => Toggle(canvas, Palette.Jade, Palette.Panel, 71)),
        Piece.Of("check_box", 48, 48, Border.None, (canvas, _) =>
        {
            Draw.Fill(canvas, new(6, 6, 42, 42), Palette.Panel.Fade(.8f), 3);
            Draw.Frame(canvas, new(6, 6, 42, 42), 2, Palette.Wash, 3);
        }),
        Piece.Of("check", 48, 48, Border.None, (canvas, _) =>
        {
            // The tick is a short stroke that swells from .45 to 1 and a long one that thins from
            // 1 to .15. It ends at (45, 3), outside the box of check_box, which ends at 42 and
            // begins at 6.
            Brush.Line(canvas, [new(10, 22), new(15, 29), new(20, 36)], 7, Palette.Cinnabar, way => .45f + way * .55f);
            Brush.Line(canvas, [new(19, 37), new(28, 20), new(45, 3)], 8, Palette.Cinnabar, way => 1 - way * .85f);
        }),
        Piece.Of("line", 256, 6, (40, 2), (canvas, _) =>
            Brush.Line(canvas, [new(0, 3.2f), new(128, 2.8f), new(256, 3)], 2.6f, Palette.Wash,
                way => way < .15f ? .5f + way * 3.3f : way > .85f ? .35f + (1 - way) * 4.3f : 1)),
        Piece.Of("rule", 256, 4, (60, 1), (canvas, _) =>
        {
            // The fading ends are .23 of 256, or 58.9 pixels, and so stay within the border of 60.
            // They keep the colour of the wash at alpha 0, so that just the opacity changes.
            using var fade = SKShader.CreateLinearGradient(new(0, 0), new(256, 0),
                [Palette.Wash.WithAlpha(0), Palette.Wash.Fade(.45f), Palette.Wash.Fade(.45f), Palette.Wash.WithAlpha(0)], [0, .23f, .77f, 1],
                    SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fade };
            canvas.DrawRect(0, 1, 256, 1.5f, paint);
        }),
        Piece.Of("input", 96, 64, 16, (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 96, 64), Palette.Panel.Fade(.85f), 2);
            Draw.Frame(canvas, new(0, 0, 96, 64), 1.5f, Palette.Wash.Fade(.75f), 2);
            // Lies over the lowest 3 pixels of the frame as the line to write on.
            Draw.Fill(canvas, new(0, 61, 96, 64), Palette.Wash, 1);
        }),
        Arrow("arrow", 90), Arrow("arrow_right", 0),
        Piece.Of("back", 40, 40, Border.None, (canvas, _) =>
        {
            Brush.Line(canvas, [new(28, 5), new(20, 12), new(11, 20)], 5.5f, Palette.Gold, way => .5f + way * .5f);
            Brush.Line(canvas, [new(11, 19), new(20, 27), new(29, 36)], 5.5f, Palette.Gold, way => 1 - way * .6f);
        }),
        Piece.Of("close", 64, 64, Border.None, (canvas, dice) =>
        {
            using var seal = Shape.Blob(dice, 32, 32, 27, 27, .02f);
            Draw.Solid(canvas, seal, Palette.Ink);
            Draw.Ring(canvas, 32, 32, 24.5f, 1.2f, Palette.Gold.Fade(.8f));
            Brush.Line(canvas, [new(21, 21), new(32, 32), new(44, 43)], 6, Palette.Paper, way => .7f + way * .3f);
            Brush.Line(canvas, [new(43, 20), new(32, 32), new(21, 44)], 6, Palette.Paper, way => 1 - way * .55f);
        }),
        Piece.Of("next", 36, 28, Border.None, (canvas, _) =>
        {
            Brush.Line(canvas, [new(5, 6), new(12, 14), new(18, 22)], 6, Palette.Cinnabar, way => .6f + way * .4f);
            Brush.Line(canvas, [new(18, 22), new(25, 13), new(32, 5)], 6, Palette.Cinnabar, way => 1 - way * .6f);
        }),
        Piece.Of("plus", 48, 48, Border.None, (canvas, _) => Sign(canvas, true)),
        Piece.Of("minus", 48, 48, Border.None, (canvas, _) => Sign(canvas, false)),
    ];

    /// <summary>
    /// The knob's centre is 25 when off and 71 when on, in both cases 21 pixels from the nearer end
    /// of the ground. The radius of 18 is half the ground's height of 36, which makes its ends
    /// round.
    /// </summary>
    private static void Toggle(SKCanvas canvas, SKColor ground, SKColor knob, float at)
    {
        Draw.Fill(canvas, new(4, 6, 92, 42), ground, 18);
        Draw.Frame(canvas, new(4, 6, 92, 42), 2, Palette.Wash, 18);
        Draw.Disc(canvas, at, 25, 16, Palette.Ink.Fade(.3f));
        Draw.Disc(canvas, at, 24, 15, knob);
        Draw.Ring(canvas, at, 24, 14, 1.5f, Palette.Wash);
    }

    /// <summary>
    /// The head is drawn pointing right, with its tip at x = 32. A turn of 90 degrees is clockwise
    /// here, so "arrow" points down.
    /// </summary>
    private static Piece Arrow(string name, float turn) => Piece.Of(name, 40, 40, Border.None, (canvas, dice) =>
    {
        canvas.RotateDegrees(turn, 20, 20);
        using var head = Shape.Smooth([new(12, 8), new(16, 10), new(32, 19), new(32, 21), new(16, 30), new(12, 32), new(11, 20)]);
        Draw.Solid(canvas, head, Palette.Ink);
    });

    /// <summary>
    /// Plus and minus share the ground and the level stroke, so a change to these alters both.
    /// </summary>
    private static void Sign(SKCanvas canvas, bool plus)
    {
        Draw.Fill(canvas, new(2, 2, 46, 46), Palette.Ink, 4);
        Draw.Frame(canvas, new(5, 5, 43, 43), 1, Palette.Gold.Fade(.6f), 2);
        Brush.Line(canvas, [new(13, 25), new(24, 24), new(36, 23)], 5, Palette.Paper, way => .75f + way * .25f);
        if (plus)
            Brush.Line(canvas, [new(24, 12), new(24.5f, 24), new(24, 37)], 5, Palette.Paper, way => 1 - way * .35f);
    }
}
