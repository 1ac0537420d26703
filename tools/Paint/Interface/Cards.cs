/*
 * Paints a card in two colourings, both through Paint and without random numbers, and a blurred
 * glow made to lie behind a card of the same size.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>The cards with which the hero fights.</summary>
internal static class Cards
{
    private static readonly SKRect Box = new(0, 0, 184, 224);

    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("card", 184, 224, 20, (canvas, _) => Paint(canvas, Palette.Panel, Palette.Gold)),
        Piece.Of("card_off", 184, 224, 20, (canvas, _) => Paint(canvas, Palette.Paper.Mix(Palette.Pale, .38f), Palette.Ink)),
        Piece.Of("card_glow", 224, 264, 40, (canvas, _) =>
        {
            using var paint = new SKPaint { Color = Palette.Gold, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9) };
            // The canvas is the card's 184 by 224 with 20 pixels more at each side, so this box is
            // exactly where the card lies.
            canvas.DrawRoundRect(new(20, 20, 204, 244), 4, 4, paint);
            paint.MaskFilter.Dispose();
        }),
    ];

    /// <summary>
    /// The ground's inset of 1.5 and radius of 3 match the centre line of the frame, which is 3
    /// wide.
    /// </summary>
    private static void Paint(SKCanvas canvas, SKColor ground, SKColor frame)
    {
        Draw.Fill(canvas, SKRect.Inflate(Box, -1.5f, -1.5f), ground, 3); // below the frame, or it would look out at the corners
        Draw.Frame(canvas, Box, 3, frame, 3);
        Draw.Lattice(canvas, new(8.5f, 8.5f, 175.5f, 215.5f), 6, 1, Palette.Wash.Fade(.5f));
    }
}
