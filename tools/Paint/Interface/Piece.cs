using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>How many pixels at each side keep their size when a page stretches the picture. None: the whole picture is scaled.</summary>
public readonly record struct Border(int Left, int Top, int Right, int Bottom)
{
    public static readonly Border None = default;

    public static implicit operator Border(int all) => new(all, all, all, all);

    public static implicit operator Border((int Sides, int Ends) border) => new(border.Sides, border.Ends, border.Sides, border.Ends);
}

/// <summary>One picture that page templates use by its name.</summary>
public sealed record Piece(string Name, int Width, int Height, Border Border, Func<SKBitmap> Paint)
{
    /// <summary>A picture whose random numbers depend only on its name. So it does not change when another one does.</summary>
    public static Piece Of(string name, int width, int height, Border border, Action<SKCanvas, Dice> painter) =>
        new(name, width, height, border, () => Sheet.Paint(width, height, canvas => painter(canvas, Dice.For(name))));
}
