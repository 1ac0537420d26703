using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>White shapes that pages colour, the pad with which the player moves the hero, and the hand that shows where to press.</summary>
internal static class Tints
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("white", 4, 4, Border.None, (canvas, _) => canvas.Clear(SKColors.White)),
        // As large as the page shows it: a smaller disc would get a rough edge when it is enlarged.
        Piece.Of("sun", 520, 520, Border.None, (canvas, dice) =>
        {
            using var disc = Shape.Blob(dice, 260, 260, 252, 252, .012f);
            using var ground = new SKPaint { IsAntialias = true, Color = SKColors.White.Fade(.85f) };
            canvas.DrawPath(disc, ground);
            Wash.Fill(canvas, disc, SKColors.White, .8f, 0);
        }),
        // Its clear rim and pale edge keep a turned line from getting stairs.
        Piece.Of("thread", 24, 12, (8, 0), (canvas, _) => Draw.Fill(canvas, new(0, 3.5f, 24, 8.5f), SKColors.White)),
        Piece.Of("circle", 128, 128, Border.None, (canvas, _) => Draw.Disc(canvas, 64, 64, 63, SKColors.White)),
        Piece.Of("soft", 128, 128, Border.None, (canvas, _) => Wash.Cloud(canvas, 64, 64, 64, 64, SKColors.White)),
        Piece.Of("ripple", 160, 160, Border.None, (canvas, _) =>
        {
            Draw.Ring(canvas, 80, 80, 66, 10, Palette.Gold.Fade(.35f));
            Draw.Ring(canvas, 80, 80, 66, 4, Palette.Gold);
            Draw.Ring(canvas, 80, 80, 52, 1.5f, Palette.Gold.Fade(.7f));
        }),
        Piece.Of("joystick", 240, 240, Border.None, (canvas, dice) =>
        {
            Draw.Disc(canvas, 120, 120, 112, Palette.Panel.Fade(.28f));
            Draw.Ring(canvas, 120, 120, 112, 4, Palette.Ink.Fade(.6f));
            Draw.Ring(canvas, 120, 120, 102, 1, Palette.Ink.Fade(.35f));
        }),
        Piece.Of("joystick_knob", 96, 96, Border.None, (canvas, dice) =>
        {
            using var stone = Shape.Blob(dice, 48, 48, 43, 43, .015f);
            Draw.Solid(canvas, stone, Palette.Ink.Fade(.85f));
            Draw.Ring(canvas, 48, 48, 37, 1.5f, Palette.Gold.Fade(.7f));
        }),
        Piece.Of("finger1", 128, 128, Border.None, (canvas, _) => Finger(canvas, 0)),
        Piece.Of("finger2", 128, 128, Border.None, (canvas, _) => Finger(canvas, 1)),
    ];

    /// <summary>A hand that points to the upper left. The second picture shows it pressing: nearer to the spot and a little smaller.</summary>
    private static void Finger(SKCanvas canvas, int pressed)
    {
        canvas.Translate(pressed == 1 ? 0 : 7, pressed == 1 ? 0 : 8);
        canvas.Scale(pressed == 1 ? .94f : 1, pressed == 1 ? .94f : 1, 30, 22);
        using var hand = Shape.Smooth([
            new(27, 18), new(36, 20), new(56, 44), new(68, 42), new(78, 44), new(88, 48), new(100, 60), new(106, 80),
            new(112, 96), new(96, 112), new(84, 106), new(64, 102), new(48, 90), new(38, 76), new(44, 70), new(56, 74), new(44, 56), new(26, 30)]);
        using var shade = new SKPaint { IsAntialias = true, Color = Palette.Ink.Fade(.35f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        canvas.Save();
        canvas.Translate(3, 5);
        canvas.DrawPath(hand, shade);
        canvas.Restore();
        shade.MaskFilter.Dispose();
        using var skin = new SKPaint { IsAntialias = true, Color = new(0xF6, 0xE0, 0xC4) };
        canvas.DrawPath(hand, skin);
        Draw.Trace(canvas, hand, 3, Palette.Ink);
        foreach (var (x, y) in new[] { (67f, 43f), (78f, 46f), (89f, 50f) })
            Brush.Line(canvas, [new(x, y), new(x - 1, y + 9), new(x + 3, y + 17)], 2.4f, Palette.Ink, way => 1 - way * .6f);
    }
}
