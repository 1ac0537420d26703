/*
 * Paints the dark and the daylight of maps under the ground. Close computes a small sheet, one
 * pixel for 12 of the map, and stretches it over the canvas, so it must run after whatever it
 * should cover. Shaft works without it and lays beams over a pool of light.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>On maps under the ground, everything far from the paths is covered with rock.</summary>
internal static class Vault
{
    /// <summary>The thing of a map through which daylight falls in.</summary>
    public const string Hole = "hole";

    private const int Broad = 12;

    public static void Close(SKCanvas canvas, MapView view, Dice dice)
    {
        var paths = new Distance(view);
        var noise = new Noise(dice);
        const float cell = (float)Broad / MapView.Cell;
        using var sheet = Sheet.Compute(view.Width / Broad, view.Height / Broad, (x, y) =>
        {
            // Without noise, the rock begins at a distance of .75 and is densest from 2.25 on. The
            // noise moves this border in and out.
            var dark = (paths.At(x * cell, y * cell) + noise.Fractal(x * cell * .8f, y * cell * .8f, 3) * .5f - .75f) / 1.5f;
            return new SKColor(0x12, 0x10, 0x0F).Fade(Math.Clamp(dark, 0, 1) * .96f);
        });
        using var image = SKImage.FromBitmap(sheet);
        canvas.DrawImage(image, new SKRect(0, 0, view.Width, view.Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    /// <summary>A ray of daylight through a hole in the roof.</summary>
    public static void Shaft(SKCanvas canvas, SKPoint foot)
    {
        SKColor day = new(0xD8, 0xE2, 0xDC);
        canvas.Save();
        canvas.Translate(foot.X, foot.Y);
        Wash.Cloud(canvas, 6, 6, 170, 66, day.Fade(.42f));
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12);
        foreach (var (left, right, strength) in new[] { (-100f, 100f, .2f), (-76, -14, .2f), (10, 80, .16f) })
        {
            using var beam = Shape.Outline([new(left * .4f - 190, -760), new(right * .4f - 190, -760), new(right, 8), new(left, 8)]);
            // The ray is clear from -620 upwards, so its cut end at -760 does not show. It is
            // strongest at about -336 and weakens towards the ground.
            using var fade = SKShader.CreateLinearGradient(new(0, -620), new(0, 10), [day.WithAlpha(0), day.Fade(strength), day.Fade(strength * .7f)], [0, .45f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = fade, MaskFilter = soft };
            canvas.DrawPath(beam, paint);
        }
        canvas.Restore();
    }
}
