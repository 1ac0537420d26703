/*
 * Builds red stamps whose signs are cut from a brush font. Stamp lays a torn red ground, a pale
 * frame and the signs, and Wear then eats small gaps into all of it. Both Write methods can also
 * be called from outside, for text centred on a point.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Stamps in red. Their signs are read from top to bottom, and the right column comes first.</summary>
public static class Seals
{
    public static IEnumerable<Piece> All() =>
    [
        Stamp("seal_wulin", 128, 128, "初入", "武林"),
        Stamp("seal_done", 112, 112, "成"), Stamp("seal_win", 112, 112, "胜"),
    ];

    /// <summary>The icon of the program and of its window.</summary>
    public static Piece Icon(int size) => Stamp("seal_icon", size, size, "墨");

    public static void Write(SKCanvas canvas, string text, float x, float y, float size, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        Write(canvas, text, x, y, size, paint);
    }

    /// <summary>
    /// Centres the text by the bounds of its drawn shape, not by the font's line height, so a low
    /// or narrow sign still sits in the middle of its cell. The caller keeps the paint and disposes
    /// of it.
    /// </summary>
    public static void Write(SKCanvas canvas, string text, float x, float y, float size, SKPaint ink)
    {
        using var font = new SKFont(Packages.BrushFace, size) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
        using var shape = font.GetTextPath(text, SKPoint.Empty);
        var box = shape.TightBounds;
        shape.Transform(SKMatrix.CreateTranslation(x - box.MidX, y - box.MidY));
        canvas.DrawPath(shape, ink);
    }

    private static Piece Stamp(string name, int width, int height, params string[] columns) => Piece.Of(name, width, height, Border.None, (canvas, dice) =>
    {
        var box = new SKRect(5, 5, width - 5, height - 5);
        // Torn and Wear share the dice, so swapping these steps gives other edges and gaps.
        using var worn = Shape.Torn(dice, [.. Shape.Curve(Rounded(box, 10), 6, true)], 2.4f);
        Draw.Solid(canvas, worn, Palette.Cinnabar);
        var inner = box;
        inner.Inflate(-5, -5);
        Draw.Frame(canvas, inner, 2, Palette.Panel.Fade(.9f), 6);
        inner.Inflate(-4, -4);
        // The insets 5, 5 and 4 take 14 pixels from each side, so a stamp must be larger than 28.
        // For seal_wulin 100 pixels remain, each of the four cells is 50 wide and high, and the
        // first column is centred at 114 - 25 = 89, the second at 39.
        var wide = inner.Width / columns.Length;
        for (var column = 0; column < columns.Length; column++)
        {
            var high = inner.Height / columns[column].Length;
            for (var row = 0; row < columns[column].Length; row++)
                Write(canvas, columns[column][row].ToString(),
                    inner.Right - wide * (column + .5f), inner.Top + high * (row + .5f), MathF.Min(wide, high) * 1.02f, Palette.Panel);
        }
        Wear(canvas, dice, width, height);
    });

    private static SKPoint[] Rounded(SKRect box, float corner) =>
    [
        new(box.Left + corner, box.Top), new(box.MidX, box.Top), new(box.Right - corner, box.Top), new(box.Right, box.Top + corner),
        new(box.Right, box.MidY), new(box.Right, box.Bottom - corner), new(box.Right - corner, box.Bottom), new(box.MidX, box.Bottom),
        new(box.Left + corner, box.Bottom), new(box.Left, box.Bottom - corner), new(box.Left, box.MidY), new(box.Left, box.Top + corner),
    ];

    /// <summary>Adds small gaps, as if the stamp had not printed everywhere.</summary>
    private static void Wear(SKCanvas canvas, Dice dice, int width, int height)
    {
        // DstOut removes what is already on the canvas according to the alpha of the circle, so
        // the black itself is never seen. That is why Wear has to run last.
        using var gap = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut };
        for (var i = 0; i < 46; i++)
        {
            gap.Color = SKColors.Black.Fade(dice.Between(.2f, .8f));
            canvas.DrawCircle(dice.Next() * width, dice.Next() * height, dice.Between(.3f, 1.3f), gap);
        }
    }
}
