using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// A small picture that is painted when it is first needed, and then put on the map many times: a wood has hundreds of trees.
/// </summary>
public sealed class Stamp(int width, int height, float footX, float footY, Action<SKCanvas> painter)
{
    private readonly Lazy<SKImage> picture = new(() =>
    {
        using var sheet = Sheet.Paint(width, height, painter);
        return SKImage.FromBitmap(sheet);
    });

    public float Height => footY;

    /// <param name="size">1 for its own size. Below 0 it is mirrored.</param>
    public void Set(SKCanvas canvas, float x, float y, float size, SKPaint? paint = null)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size, MathF.Abs(size));
        canvas.DrawImage(picture.Value, -footX, -footY, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }
}
