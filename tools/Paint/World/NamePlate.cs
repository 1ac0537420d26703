using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>The name of a place, on a strip that makes it readable on the world map.</summary>
public static class NamePlate
{
    public const int Width = 192, Height = 52;

    private const float Letter = 31;

    /// <param name="kind">1 for places of the main story, 2 for other ones, 3 for schools. Any other number looks like 1.</param>
    public static SKBitmap Paint(string name, int kind) => Sheet.Paint(Width, Height, canvas =>
    {
        var dice = Dice.For(name);
        var half = MathF.Min(Width / 2f - 3, name.Length * Letter * .52f + 17);
        var box = new SKRect(Width / 2f - half, 5, Width / 2f + half, Height - 5);
        var (ground, ink) = kind switch
        {
            2 => (Palette.Panel, Palette.Ink),
            3 => (Palette.Jade.Mix(Palette.Ink, .45f), Palette.Panel),
            _ => (Palette.Ink, Palette.Panel),
        };
        using (var shade = Shape.Torn(dice, box, 2))
        {
            shade.Transform(SKMatrix.CreateTranslation(1, 2.5f));
            using var soft = new SKPaint { IsAntialias = true, Color = Palette.Ink.Fade(.4f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2) };
            canvas.DrawPath(shade, soft);
            soft.MaskFilter.Dispose();
        }
        using (var strip = Shape.Torn(dice, box, 3))
            Draw.Solid(canvas, strip, ground);
        if (kind == 2)
        {
            box.Inflate(-4.5f, -4.5f);
            Draw.Frame(canvas, box, 1.2f, Palette.Wash.Fade(.8f));
        }
        Seals.Write(canvas, name, Width / 2f, Height / 2f, Letter, ink);
    });
}
