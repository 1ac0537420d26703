/*
 * Paints upright and flat tabs, each in a plain and a chosen state. All gives the picture's full
 * size as the box, from which Plain and Chosen tear their slip with the dice.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Tabs that look like slips of paper in a book. The chosen one is red and sticks out further.</summary>
internal static class Tabs
{
    private static readonly SKColor Slip = Palette.Paper.Mix(Palette.Gold, .18f);

    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("tab", 80, 132, 16, (canvas, dice) => Plain(canvas, dice, new(0, 0, 80, 132))),
        Piece.Of("tab_on", 96, 132, 16, (canvas, dice) => Chosen(canvas, dice, new(0, 0, 96, 132))),
        Piece.Of("tab_flat", 160, 64, (24, 16), (canvas, dice) => Plain(canvas, dice, new(0, 0, 160, 64))),
        Piece.Of("tab_flat_on", 160, 64, (24, 16), (canvas, dice) => Chosen(canvas, dice, new(0, 0, 160, 64))),
    ];

    private static void Plain(SKCanvas canvas, Dice dice, SKRect box)
    {
        using var slip = Shape.Torn(dice, box, 1.4f);
        using var fill = new SKPaint { IsAntialias = true, Color = Slip };
        canvas.DrawPath(slip, fill);
        canvas.Save();
        canvas.ClipPath(slip, SKClipOperation.Intersect, true);
        // The clip hides the outer half of the 3-pixel line, so the rim stays within the torn edge
        // and is about 1.5 pixels wide.
        Draw.Trace(canvas, slip, 3, Palette.Wash);
        canvas.Restore();
    }

    private static void Chosen(SKCanvas canvas, Dice dice, SKRect box)
    {
        using var slip = Shape.Torn(dice, box, 2);
        Draw.Solid(canvas, slip, Palette.Cinnabar);
        // SKRect is a struct, so this shrinks only the method's own copy, after the slip has been
        // torn from the full box.
        box.Inflate(-6, -6);
        Draw.Frame(canvas, box, 1, Palette.Paper.Fade(.35f));
    }
}
