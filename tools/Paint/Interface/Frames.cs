/*
 * Paints the panels and frames that pages put around their content. The rectangular ones have a
 * border that keeps its size, and their corner ornaments must stay inside it. They are built from
 * Draw alone, with the ground first and the lines over it. The round frame is scaled whole and is
 * the one that uses dice, through Circle.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Panels and frames. Their middles have no texture, since that would be distorted when a page stretches them.</summary>
internal static class Frames
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("panel", 128, 128, 24, (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 128, 128), Palette.Panel.Fade(.9f));
            Draw.Frame(canvas, new(0, 0, 128, 128), 2, Palette.Wash);
            // The notches reach from 9.5 to 16.5, within the border of 24, so they keep their
            // shape when the panel grows.
            Draw.Lattice(canvas, new(9.5f, 9.5f, 118.5f, 118.5f), 7, 1, Palette.Wash.Fade(.55f));
        }),
        Piece.Of("panel_plain", 64, 64, 16, (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 64, 64), Palette.Panel.Fade(.62f));
            Draw.Frame(canvas, new(0, 0, 64, 64), 1, Palette.Wash.Fade(.6f));
        }),
        Piece.Of("panel_dark", 64, 64, 16, (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 64, 64), Palette.Ink.Fade(.97f), 3);
            Draw.Frame(canvas, new(4, 4, 60, 60), 1, Palette.Gold.Fade(.5f));
        }),
        Piece.Of("frame_gold", 64, 64, 16, (canvas, _) =>
        {
            Draw.Frame(canvas, new(0, 0, 64, 64), 3, Palette.Gold);
            Draw.Frame(canvas, new(5, 5, 59, 59), 1, Palette.Gold.Fade(.6f));
        }),
        Piece.Of("frame_map", 160, 160, 24, (canvas, _) =>
        {
            Draw.Frame(canvas, new(0, 0, 160, 160), 6, Palette.Ink);
            // Covers 2.5 to 3.5, the middle of the dark frame, which is 6 wide.
            Draw.Frame(canvas, new(2.5f, 2.5f, 157.5f, 157.5f), 1, Palette.Gold.Fade(.8f));
            Draw.Lattice(canvas, new(8.5f, 8.5f, 151.5f, 151.5f), 8, 1, Palette.Ink.Fade(.55f));
        }),
        Piece.Of("frame_round", 128, 128, Border.None, (canvas, dice) =>
        {
            Circle(canvas, dice, 58, 7, Palette.Ink);
            // This ring and the next lie on the outer and inner edge of the ink ring, which runs
            // from about 54 to 62.
            Draw.Ring(canvas, 64, 64, 61, 1.5f, Palette.Gold);
            Draw.Ring(canvas, 64, 64, 54, 1, Palette.Gold.Fade(.7f));
        }),
    ];

    /// <summary>
    /// The centre is fixed at (64, 64), so this suits a canvas of 128. The random share makes the
    /// line up to about one pixel wider.
    /// </summary>
    private static void Circle(SKCanvas canvas, Dice dice, float radius, float width, SKColor colour)
    {
        using var ring = new SKPath();
        ring.AddCircle(64, 64, radius);
        using var grain = Grain.Thick(colour);
        using var paint = new SKPaint { IsAntialias = true, Shader = grain, Style = SKPaintStyle.Stroke, StrokeWidth = width + dice.Next() };
        canvas.DrawPath(ring, paint);
    }
}
