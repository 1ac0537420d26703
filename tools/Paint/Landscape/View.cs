using System.Globalization;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>The picture that is being painted, and what all parts of it need to know.</summary>
internal sealed class View(Scene scene, SKBitmap sheet, SKCanvas canvas)
{
    public SKBitmap Sheet { get; } = sheet;
    public SKCanvas Canvas { get; } = canvas;
    public Mood Mood { get; } = scene.Mood;
    public int Width { get; } = sheet.Width;
    public int Height { get; } = sheet.Height;

    /// <summary>Pixels for a percentage of the width.</summary>
    public float X(float percent) => Width * percent / 100;

    /// <summary>Pixels for a percentage of the height. Sizes are also percentages of the height.</summary>
    public float Y(float percent) => Height * percent / 100;

    /// <summary>The same line always gets the same random numbers, whatever is painted before it.</summary>
    public Dice Dice(Stroke stroke)
    {
        var line = string.Join(' ', stroke.Numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)).Prepend(stroke.Kind));
        return new(scene.Seed * 7919 + Ink.Dice.For(line).Roll());
    }

    /// <summary>The first three numbers of a line, in pixels: across, down, height.</summary>
    public (SKCanvas Canvas, Dice Dice, float X, float Y, float Size) Place(Stroke stroke, float height) =>
        (Canvas, Dice(stroke), X(stroke.Number(0, 50)), Y(stroke.Number(1, 80)), Y(stroke.Number(2, height)));

    public Span<byte> Row(int y) => Sheet.GetPixelSpan().Slice(y * Sheet.RowBytes, Width * 4);

    /// <summary>Lays a colour over one pixel of a row, covering so much of it.</summary>
    public static void Lay(Span<byte> row, int x, float red, float green, float blue, float cover)
    {
        var pixel = row.Slice(x * 4, 4);
        var rest = 1 - cover;
        pixel[0] = (byte)(pixel[0] * rest + red * cover + .5f);
        pixel[1] = (byte)(pixel[1] * rest + green * cover + .5f);
        pixel[2] = (byte)(pixel[2] * rest + blue * cover + .5f);
        pixel[3] = (byte)(pixel[3] * rest + 255 * cover + .5f);
    }
}
