using System.Runtime.CompilerServices;

namespace Mofeng.Paint.Ink;

/// <summary>
/// Smooth random values from -1 to 1 for each place. They change about once in each unit. Several of them can be added up to finer ones.
/// </summary>
public sealed class Noise
{
    private static readonly (float Across, float Down)[] Ways = [(1, 1), (1, -1), (-1, 1), (-1, -1), (1.414f, 0), (-1.414f, 0), (0, 1.414f), (0, -1.414f)];

    private readonly byte[] order = new byte[256];

    /// <summary>The slope at each corner of the grid, worked out before, because a picture needs millions of them.</summary>
    private readonly (float Across, float Down)[] slopes = new (float, float)[512];

    public Noise(Dice dice)
    {
        for (var i = 0; i < 256; i++)
            order[i] = (byte)i;
        for (var i = 255; i > 0; i--)
        {
            var j = dice.Below(i + 1);
            (order[i], order[j]) = (order[j], order[i]);
        }
        for (var i = 0; i < slopes.Length; i++)
            slopes[i] = Ways[order[i & 255] & 7];
    }

    public Noise(uint seed) : this(new Dice(seed)) { }

    /// <summary>After so many units the values repeat, for textures without a seam. Both have to be powers of two up to 256.</summary>
    public float At(float x, float y, int across = 256, int down = 256)
    {
        var left = MathF.Floor(x);
        var top = MathF.Floor(y);
        var dx = x - left;
        var dy = y - top;
        int x0 = (int)left & (across - 1), x1 = (x0 + 1) & (across - 1);
        int y0 = (int)top & (down - 1), y1 = (y0 + 1) & (down - 1);
        var u = dx * dx * dx * (dx * (dx * 6 - 15) + 10);
        var v = dy * dy * dy * (dy * (dy * 6 - 15) + 10);
        int west = order[x0], east = order[x1];
        var upper = Slope(west + y0, dx, dy) * (1 - u) + Slope(east + y0, dx - 1, dy) * u;
        var lower = Slope(west + y1, dx, dy - 1) * (1 - u) + Slope(east + y1, dx - 1, dy - 1) * u;
        return upper + (lower - upper) * v;
    }

    /// <summary>Adds finer and finer noise to a coarse one.</summary>
    public float Fractal(float x, float y = .37f, int octaves = 5)
    {
        float sum = 0, weight = .6f;
        for (var i = 0; i < octaves; i++)
        {
            sum += At(x, y) * weight;
            weight *= .5f;
            x = x * 2.03f + 17.17f;
            y = y * 2.03f + 5.31f;
        }
        return sum;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private float Slope(int corner, float x, float y)
    {
        var (across, down) = slopes[corner];
        return x * across + y * down;
    }
}
