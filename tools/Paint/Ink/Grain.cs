using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>Textures of ink through which the paper shows. They repeat without a seam, so any area can be filled with them.</summary>
public static class Grain
{
    private const int Size = 256;

    private static readonly SKImage Pooled = Tile(11, 8, 8, (noise, fine) => .9f + noise * .16f + fine * .07f);
    private static readonly SKImage Speckled = Tile(12, 32, 32, (noise, fine) => 1.01f + noise * .05f + MathF.Min(0, fine + .5f) * 1.1f);
    private static readonly SKImage Streaked = Tile(13, 4, 64, (noise, fine) => Math.Clamp(1.02f + noise * 1.1f + fine * .35f, 0, 1));

    /// <summary>Thin ink, darker in some places, where it has dried last.</summary>
    public static SKShader Watery(SKColor colour) => Tint(Pooled, colour, SKMatrix.Identity);

    /// <summary>Thick ink on rough paper: almost solid, with a few grains left out.</summary>
    public static SKShader Thick(SKColor colour) => Tint(Speckled, colour, SKMatrix.Identity);

    /// <summary>The stroke of a brush that runs dry. The streaks lie from left to right, unless they are turned.</summary>
    public static SKShader Dry(SKColor colour, float degrees = 0) => Tint(Streaked, colour, SKMatrix.CreateRotationDegrees(degrees));

    private static SKShader Tint(SKImage grain, SKColor colour, SKMatrix turn)
    {
        using var tile = grain.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), turn);
        using var flat = SKShader.CreateColor(colour);
        return SKShader.CreateCompose(flat, tile, SKBlendMode.DstIn);
    }

    private static SKImage Tile(uint seed, int across, int down, Func<float, float, float> strength)
    {
        var noise = new Noise(seed);
        using var sheet = Sheet.Compute(Size, Size, (x, y) =>
        {
            float u = (float)x / Size, v = (float)y / Size;
            var coarse = noise.At(u * across, v * down, across, down) * .7f
                + noise.At(u * across * 2 + .5f, v * down * 2 + .5f, across * 2, down * 2) * .3f;
            var fine = noise.At(u * 128 + .3f, v * 128 + .7f, 128, 128);
            return SKColors.White.Fade(Math.Clamp(strength(coarse, fine), 0, 1));
        });
        return SKImage.FromBitmap(sheet);
    }
}
