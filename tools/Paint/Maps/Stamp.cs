using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>A small picture that is painted once and set down many times: a wood has hundreds of trees.</summary>
public sealed class Stamp(SKImage picture, float footX, float footY)
{
    public float Height => footY;

    public static Stamp Paint(int width, int height, float footX, float footY, Action<SKCanvas> painter)
    {
        using var sheet = Sheet.Paint(width, height, painter);
        return new(SKImage.FromBitmap(sheet), footX, footY);
    }

    /// <param name="size">Below 0 turns the picture round.</param>
    public void Set(SKCanvas canvas, float x, float y, float size, SKPaint? paint = null)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size, MathF.Abs(size));
        canvas.DrawImage(picture, -footX, -footY, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }
}
