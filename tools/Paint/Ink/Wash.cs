using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>Areas of thinned ink or colour.</summary>
public static class Wash
{
    /// <summary>Fills a shape with thin colour, which is uneven and darker along its edge, as if it had dried there.</summary>
    /// <param name="soft">By how many pixels the edge is blurred. 0 gives a sharp edge.</param>
    /// <param name="rim">How much darker the edge is, from 0 to 1.</param>
    public static void Fill(SKCanvas canvas, SKPath shape, SKColor colour, float soft = 0, float rim = .25f)
    {
        using var blur = soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft) : null;
        using var watery = Grain.Watery(colour);
        using var paint = new SKPaint { IsAntialias = true, Shader = watery, MaskFilter = blur };
        canvas.DrawPath(shape, paint);
        if (rim <= 0)
            return;
        var dark = colour.Mix(Palette.Ink.WithAlpha(colour.Alpha), .35f);
        using var edge = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 3 + soft,
            Color = dark.Fade(rim),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1 + soft),
        };
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        canvas.DrawPath(shape, edge);
        canvas.Restore();
        edge.MaskFilter.Dispose();
    }

    /// <summary>A spot of colour without any edge, for meadows on a map, shadows and light.</summary>
    public static void Cloud(SKCanvas canvas, float x, float y, float wide, float high, SKColor colour)
    {
        using var fade = SKShader.CreateRadialGradient(default, 1,
            [colour, colour.Fade(.72f), colour.Fade(.25f), colour.WithAlpha(0)], [0, .35f, .7f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, IsDither = true };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(wide, high);
        canvas.DrawRect(new(-1, -1, 1, 1), paint);
        canvas.Restore();
    }
}
