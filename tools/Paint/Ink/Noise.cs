using System.Runtime.CompilerServices;

namespace Mofeng.Paint.Ink;

/// <summary>Smooth noise from -1 to 1 with a feature about every whole number, and fractal sums of it.</summary>
public sealed class Noise
{
    private readonly byte[] order = new byte[512];

    public Noise(Dice dice)
    {
        for (var i = 0; i < 256; i++)
            order[i] = (byte)i;
        for (var i = 255; i > 0; i--)
        {
            var j = dice.Below(i + 1);
            (order[i], order[j]) = (order[j], order[i]);
        }
        order.AsSpan(0, 256).CopyTo(order.AsSpan(256));
    }

    public Noise(uint seed) : this(new Dice(seed)) { }

    /// <summary>The periods say where the noise repeats, for textures that tile: powers of two up to 256.</summary>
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
        var upper = Slope(order[order[x0] + y0], dx, dy) * (1 - u) + Slope(order[order[x1] + y0], dx - 1, dy) * u;
        var lower = Slope(order[order[x0] + y1], dx, dy - 1) * (1 - u) + Slope(order[order[x1] + y1], dx - 1, dy - 1) * u;
        return upper + (lower - upper) * v;
    }

    /// <summary>Coarse shapes with ever finer ones on top of them.</summary>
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
    private static float Slope(int corner, float x, float y) => (corner & 7) switch
    {
        0 => x + y,
        1 => x - y,
        2 => y - x,
        3 => -x - y,
        4 => x * 1.414f,
        5 => x * -1.414f,
        6 => y * 1.414f,
        _ => y * -1.414f,
    };
}
