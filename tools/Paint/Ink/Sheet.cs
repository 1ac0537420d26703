/*
 * Makes bitmaps in one pixel format, either through a canvas or pixel by pixel. WithoutTop and
 * Compute work on the raw bytes, so they depend on the four premultiplied bytes per pixel that
 * Info sets. The caller disposes the bitmap it gets back.
 */
using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>An empty, transparent picture to paint on.</summary>
public static class Sheet
{
    public static SKImageInfo Info(int width, int height) =>
        new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    public static SKBitmap Paint(int width, int height, Action<SKCanvas> painter)
    {
        var sheet = new SKBitmap(Info(width, height));
        sheet.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(sheet);
        painter(canvas);
        canvas.Flush();
        return sheet;
    }

    /// <summary>Cuts off the empty rows above the painted part.</summary>
    public static SKBitmap WithoutTop(SKBitmap sheet)
    {
        // An empty pixel is four zero bytes, so the first other byte lies in the first painted
        // row: byte 8000 at 400 bytes a row gives row 20. A wholly empty sheet gives -1 / 400 = 0
        // and is returned as it is.
        var first = sheet.GetPixelSpan().IndexOfAnyExcept((byte)0) / sheet.RowBytes;
        if (first <= 0)
            return sheet;
        // The old sheet is disposed once its copy is painted, so callers must go on with the
        // returned bitmap only.
        using (sheet)
            return Paint(sheet.Width, sheet.Height - first, canvas => canvas.DrawBitmap(sheet, 0, -first));
    }

    /// <summary>A picture for which a function gives the colour of each pixel.</summary>
    public static SKBitmap Compute(int width, int height, Func<int, int, SKColor> pixel)
    {
        var sheet = new SKBitmap(Info(width, height));
        var bytes = sheet.GetPixelSpan();
        var at = 0;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var colour = pixel(x, y);
                // Premul wants colour already multiplied by alpha: red 200 at alpha 128 is stored
                // as 100.
                bytes[at++] = (byte)(colour.Red * colour.Alpha / 255);
                bytes[at++] = (byte)(colour.Green * colour.Alpha / 255);
                bytes[at++] = (byte)(colour.Blue * colour.Alpha / 255);
                bytes[at++] = colour.Alpha;
            }
        return sheet;
    }
}
