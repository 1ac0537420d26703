using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>The edge of a picture that is laid over another one.</summary>
public static class Rim
{
    private const float Margin = .06f;

    /// <summary>Makes ground and light fade out before the edge, where they would otherwise end in a straight line.</summary>
    public static void Fray(SKCanvas canvas, float width, float height)
    {
        foreach (var end in new[] { new SKPoint(width, 0), new SKPoint(0, height) })
        {
            using var fade = SKShader.CreateLinearGradient(default, end,
                [SKColors.Transparent, SKColors.Black, SKColors.Black, SKColors.Transparent], [0, Margin, 1 - Margin, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
            canvas.DrawPaint(paint);
        }
    }
}
