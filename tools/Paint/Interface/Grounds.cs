/*
 * Paints the page background, the dark bar at the top of a page, and a soft shadow that can be
 * stretched around a box. Header and Shadow draw on a canvas that Piece.Of supplies, while
 * Background makes its own bitmap.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Backgrounds of whole pages.</summary>
internal static class Grounds
{
    public static IEnumerable<Piece> All() =>
    [
        new("paper", 1920, 1080, Border.None, Background),
        Piece.Of("header", 1920, 96, Border.None, Header),
        Piece.Of("shadow", 160, 160, 64, Shadow),
    ];

    private static SKBitmap Background()
    {
        var sheet = Paper.Ground(1920, 1080, 2);
        using var canvas = new SKCanvas(sheet);
        // The paper is yellow along its edges.
        using var rim = SKShader.CreateRadialGradient(new(960, 500), 1250,
            [Palette.Wash.WithAlpha(0), Palette.Wash.WithAlpha(0), Palette.Wash.Fade(.13f)], [0, .55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = rim };
        canvas.DrawPaint(paint);
        // The bitmap is not disposed here, since it now belongs to the caller.
        return sheet;
    }

    private static void Header(SKCanvas canvas, Dice dice)
    {
        // Left, top and right lie 12 pixels outside the canvas, so just the lower edge looks torn.
        using var bar = Shape.Torn(dice, new SKRect(-12, -12, 1932, 93), 4);
        Draw.Solid(canvas, bar, Palette.Ink);
        using var sheen = Grain.Dry(Palette.Paper.Fade(.035f));
        using var paint = new SKPaint { Shader = sheen };
        canvas.Save();
        canvas.ClipPath(bar, SKClipOperation.Intersect, true);
        canvas.DrawPaint(paint);
        Draw.Fill(canvas, new(0, 84, 1920, 85), Palette.Gold.Fade(.35f));
        canvas.Restore();
    }

    private static void Shadow(SKCanvas canvas, Dice dice)
    {
        using var paint = new SKPaint { Color = new SKColor(0x1C, 0x14, 0x0C, 0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 15) };
        // With a border of 64 a middle of 32 pixels stretches, and the blurred corners keep their
        // size.
        canvas.DrawRoundRect(new(38, 38, 122, 122), 6, 6, paint);
        paint.MaskFilter.Dispose();
    }
}
