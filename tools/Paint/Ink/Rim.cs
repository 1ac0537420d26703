using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>The border of a picture that is laid on another one.</summary>
public static class Rim
{
    private const float Margin = .06f;

    /// <summary>Lets ground and light run out before they reach the border, where they would be cut off straight.</summary>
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
