/*
 * Paints a paper texture from a seed: it works out one square of brightness shifts, repeats that
 * square over the sheet through Sheet.Compute, and draws faint fibres on top. One dice feeds the
 * noise, the grain and the fibres in that order, so an extra draw early on changes all that
 * follows. The caller owns the returned bitmap.
 */
using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>Rice paper: a warm ground with clouds, grain and a few fibres.</summary>
public static class Paper
{
    private const int Tile = 512;

    /// <summary>Paper of any size. It tiles when both sides are multiples of 512.</summary>
    public static SKBitmap Ground(int width, int height, uint seed = 1, SKColor? tone = null)
    {
        var dice = new Dice(seed);
        var noise = new Noise(dice);
        var colour = tone ?? Palette.Paper;
        var shades = new float[Tile * Tile];
        // Each noise repeats after exactly one tile: 4 units of 128 pixels, 64 of 8, 128 of 4 and
        // 256 of 2 all make 512. A divisor and its period have to change together, or seams
        // appear.
        for (var y = 0; y < Tile; y++)
            for (var x = 0; x < Tile; x++)
                shades[y * Tile + x] = noise.At(x / 128f, y / 128f, 4, 4) * 3
                    + noise.At(x / 8f + .5f, y / 8f + .5f, 64, 64) * .7f
                    + noise.At(x / 4f, y / 4f, 128, 128) * .9f
                    + noise.At(x / 2f + .4f, y / 2f + .4f) * 3.4f
                    + dice.Next() * 1.5f;
        var sheet = Sheet.Compute(width, height, (x, y) =>
        {
            // The mask wraps because the tile is a power of two: x = 600 reads column 88.
            var shade = shades[(y & (Tile - 1)) * Tile + (x & (Tile - 1))];
            return new SKColor(Light(colour.Red, shade), Light(colour.Green, shade), Light(colour.Blue, shade * 1.15f), colour.Alpha);
        });
        using var canvas = new SKCanvas(sheet);
        Fibres(canvas, width, height, dice);
        return sheet;
    }

    private static byte Light(byte channel, float shade) => (byte)Math.Clamp(channel + shade, 0, 255);

    private static void Fibres(SKCanvas canvas, int width, int height, Dice dice)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = .8f };
        // One fibre for each 9000 pixels, rounded down: 29 on a sheet of 512 by 512.
        for (var i = width * height / 9000; i > 0; i--)
        {
            var length = dice.Between(10, 46);
            var turn = dice.Between(0, MathF.Tau);
            var bend = turn + dice.Between(-.8f, .8f);
            // Fibres stay away from the edges: one that was cut off there would show where the paper repeats.
            var x = dice.Between(100, width - 100);
            var y = dice.Between(100, height - 100);
            using var fibre = new SKPath();
            fibre.MoveTo(x, y);
            fibre.RQuadTo(MathF.Cos(turn) * length * .5f, MathF.Sin(turn) * length * .5f, MathF.Cos(bend) * length, MathF.Sin(bend) * length);
            paint.Color = Palette.Wash.Fade(dice.Between(.03f, .1f));
            canvas.DrawPath(fibre, paint);
        }
    }
}
