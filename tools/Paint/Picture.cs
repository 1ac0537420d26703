using Mofeng.Engine.Draw;
using SkiaSharp;

namespace Mofeng.Paint;

/// <summary>A picture that is painted only when its archive has to be built.</summary>
/// <param name="Recipe">A text that is different whenever the picture would look different. If it has not changed, nothing is painted.</param>
/// <param name="Opaque">Whether it is large and without transparency, so that it can be stored in a smaller format.</param>
/// <param name="Seconds">
/// About how many seconds painting takes. Used only for the order of the work and for the time that the build announces.
/// </param>
public sealed record Picture(string Name, string Recipe, Func<SKBitmap> Paint, Border Border = default, bool Opaque = false, double Seconds = .01);
