using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Icons;

/// <summary>Paints an outline in ink, so that it looks as if the paper had soaked it up.</summary>
public static class IconPainter
{
    /// <summary>A share of the side that stays empty around the silhouette.</summary>
    private const float Margin = .04f;

    public static SKBitmap Paint(string outline, int size, SKColor colour) =>
        Sheet.Paint(size, size, canvas => Paint(canvas, outline, new(0, 0, size, size), colour));

    public static void Paint(SKCanvas canvas, string outline, SKRect box, SKColor colour)
    {
        if (Drawings.Has(outline))
        {
            Draw(canvas, outline, box, colour);
            return;
        }
        using var shape = IconOutlines.Get(outline);
        var scale = box.Width * (1 - 2 * Margin) / IconOutlines.Side;
        shape.Transform(SKMatrix.CreateScaleTranslation(scale, scale, box.Left + box.Width * Margin, box.Top + box.Height * Margin));
        // Makes thin lines a little wider, so that they stay clear in small icons.
        using var grain = Grain.Thick(colour);
        using var ink = new SKPaint
        {
            IsAntialias = true,
            Shader = grain,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = MathF.Max(.5f, box.Width / 110),
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(shape, ink);
    }

    private static void Draw(SKCanvas canvas, string name, SKRect box, SKColor colour)
    {
        // Drawn on a layer of its own: gaps in the drawing would otherwise cut holes into what is painted below.
        canvas.SaveLayer();
        var scale = box.Width * (1 - 2 * Margin) / IconOutlines.Side;
        canvas.Translate(box.Left + box.Width * Margin, box.Top + box.Height * Margin);
        canvas.Scale(scale);
        using var ink = new SKPaint { IsAntialias = true, Color = colour };
        Drawings.Paint(canvas, name, ink);
        canvas.Restore();
    }
}
