using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>A band of mist with frayed ends.</summary>
public static class Mist
{
    private const int Coarse = 8;

    /// <summary>
    /// The mist is thickest in the middle of the band, and ends before its edges. To let it cross a whole picture, make the band larger
    /// than that.
    /// </summary>
    public static void Band(SKCanvas canvas, Dice dice, SKRect band, SKColor colour, float strength)
    {
        var noise = new Noise(dice);
        int width = (int)band.Width / Coarse + 2, height = (int)band.Height / Coarse + 2;
        using var veil = Sheet.Compute(width, height, (x, y) =>
        {
            var bell = MathF.Sin(MathF.PI * Math.Clamp((y + .5f) / height + noise.Fractal(x / 26f, 7.7f, 3) * .22f, 0, 1));
            var wisps = .72f + noise.Fractal(x / 30f, y / 7f, 4) * .9f;
            var rim = MathF.Min(1, MathF.Min(y, height - 1 - y) / (height * .22f)) * MathF.Min(1, MathF.Min(x, width - 1 - x) / (width * .12f));
            return colour.Fade(Math.Clamp(bell * bell * wisps * strength, 0, 1) * rim);
        });
        using var image = SKImage.FromBitmap(veil);
        canvas.DrawImage(image, band, new SKSamplingOptions(SKCubicResampler.Mitchell));
    }
}
