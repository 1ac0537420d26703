using System.Runtime.InteropServices;
using Mofeng.Paint;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>A picture on its way to the archive.</summary>
internal sealed record Painted(Picture What, SKBitmap Pixels)
{
    private const int LargestIcon = 260;

    public static Painted By(Picture picture) => new(picture, Premultiplied(picture.Paint()));

    public int Width => Pixels.Width;

    public int Height => Pixels.Height;

    public bool IsIcon => Math.Max(Width, Height) <= LargestIcon;

    /// <summary>The part of the picture that is stored on the page.</summary>
    public SKRectI Filled { get; private init; } = Pixels.Info.Rect;

    /// <summary>Leaves the clear edges out. The picture of a person who lifts his arm is large, but most of it is clear.</summary>
    /// <param name="rim">So many pixels of the clear edge stay: the outermost ones are repeated around the picture.</param>
    public Painted WithoutAir(int rim)
    {
        var colours = MemoryMarshal.Cast<byte, uint>(Pixels.GetPixelSpan());
        int left = Width, top = Height, right = 0, bottom = 0;
        for (var y = 0; y < Height; y++)
        {
            var row = colours.Slice(y * Width, Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }

        return left >= right ? this : this with { Filled = SKRectI.Intersect(Pixels.Info.Rect, new SKRectI(left - rim, top - rim, right + rim, bottom + rim)) };
    }

    private static SKBitmap Premultiplied(SKBitmap bitmap)
    {
        if (bitmap.ColorType == SKColorType.Rgba8888 && bitmap.AlphaType is SKAlphaType.Premul or SKAlphaType.Opaque)
            return bitmap;
        var converted = new SKBitmap(new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(converted))
            canvas.DrawBitmap(bitmap, 0, 0);
        bitmap.Dispose();
        return converted;
    }
}
