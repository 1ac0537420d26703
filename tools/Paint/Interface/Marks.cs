/*
 * Paints small signs that sit on other things: a "new" slip, dots, arrows for better and worse, a
 * lock and stars. Dot, Wedge and Icon are shared by variants that differ in colour, direction or
 * outline. Slip and dots get their uneven edges from dice made from the name, so dots of different
 * names may differ slightly in shape, while a given dot stays the same.
 */
using Mofeng.Paint.Icons;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Small signs beside or on top of other things, such as red points.</summary>
internal static class Marks
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("new", 48, 32, Border.None, (canvas, dice) =>
        {
            using var slip = Shape.Torn(dice, new SKRect(0, 0, 48, 32), 1.6f);
            Draw.Solid(canvas, slip, Palette.Cinnabar);
            Seals.Write(canvas, "新", 24, 16, 26, Palette.Panel);
        }),
        Dot("dot", Palette.Cinnabar), Dot("dot_jade", Palette.Jade), Dot("dot_gold", Palette.Gold), Dot("dot_pale", Palette.Pale),
        Piece.Of("better", 28, 28, Border.None, (canvas, _) => Wedge(canvas, Palette.Jade, false)),
        Piece.Of("worse", 28, 28, Border.None, (canvas, _) => Wedge(canvas, Palette.Cinnabar, true)),
        Icon("lock", "padlock", Palette.Wash), Icon("star", "round-star", Palette.Gold), Icon("star_off", "round-star", Palette.Pale.Fade(.4f)),
    ];

    private static Piece Dot(string name, SKColor colour) => Piece.Of(name, 28, 28, Border.None, (canvas, dice) =>
    {
        using var drop = Shape.Blob(dice, 14, 14, 10, 10, .05f);
        // Fill and stroke together make the drop 2 pixels larger all round, from a radius of about
        // 10 to 12, which still fits into the 28 pixels. The coloured drop painted next leaves
        // these 2 pixels as a pale rim.
        using var rim = new SKPaint { IsAntialias = true, Color = Palette.Panel, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 4 };
        canvas.DrawPath(drop, rim);
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(drop, paint);
        Draw.Disc(canvas, 10.5f, 10, 2.2f, SKColors.White.Fade(.35f));
    });

    private static void Wedge(SKCanvas canvas, SKColor colour, bool down)
    {
        if (down)
            canvas.RotateDegrees(180, 14, 14);
        using var wedge = Shape.Outline([new(14, 4), new(25, 23), new(14, 20.5f), new(3, 23)]);
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(wedge, paint);
    }

    private static Piece Icon(string name, string outline, SKColor colour) => Piece.Of(name, 48, 48, Border.None, (canvas, _) =>
        IconPainter.Paint(canvas, outline, new(0, 0, 48, 48), colour));
}
