using Mofeng.Engine.Draw;
using SkiaSharp;

namespace Mofeng.Paint;

/// <summary>A picture that can be painted when its archive needs it.</summary>
/// <param name="Recipe">Differs whenever the picture would.</param>
/// <param name="Opaque">Large and without transparency: worth a smaller coding.</param>
/// <param name="Seconds">About how long it takes a painter; only the order of work and the time that is told hang on it.</param>
public sealed record Picture(string Name, string Recipe, Func<SKBitmap> Paint, Border Border = default, bool Opaque = false, double Seconds = .01);
