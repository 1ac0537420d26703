using Mofeng.Paint.Ink;

namespace Mofeng.Paint.Landscape;

/// <summary>The upper outline of a chain of mountains: the peaks that the writer names, made rough by noise.</summary>
internal static class Crest
{
    public static Peak[] Random(Dice dice) =>
        [.. Enumerable.Range(0, 7).Select(i => new Peak(i * 16 + dice.Between(-5, 9), dice.Between(14, 34), 0))];

    /// <summary>Lower and narrower peaks in front of the given ones.</summary>
    /// <param name="forward">How near to the viewer they are, from 0 to 1. Nearer ones are lower.</param>
    public static Peak[] Shoulders(Dice dice, Peak[] peaks, float forward) =>
    [
        .. peaks.Select(peak => new Peak(
            peak.X + dice.Between(-1, 1) * (1.5f + Breadth(peak) * .9f),
            peak.Height * (1 - forward * .8f) * dice.Between(.62f, 1),
            Breadth(peak) * dice.Between(.35f, .75f))),
    ];

    private static float Breadth(Peak peak) => peak.Width > 0 ? peak.Width : 3.5f + peak.Height * .16f;

    public static float[] Line(View view, Dice dice, Noise noise, Peak[] peaks, float foot, float depth)
    {
        var crest = new float[view.Width];
        var unit = view.Height / 1080f;
        var shapes = peaks.Select(peak => new Mountain(view, dice, peak)).ToArray();
        for (var x = 0; x < crest.Length; x++)
        {
            // The sum of high powers follows the highest peak, but still makes the valleys round.
            var sum = 0f;
            foreach (var shape in shapes)
            {
                var high = shape.At(x + noise.Fractal(x / (120 * unit), 3, 3) * 26 * unit);
                sum += high * high * high;
            }
            var height = MathF.Cbrt(sum);
            var rough = noise.Fractal(x / (150 * unit), 11, 5) * .32f + noise.Fractal(x / (34 * unit), 23, 3) * .04f;
            crest[x] = foot - height * (1 + rough) - (noise.Fractal(x / (46 * unit), 31, 4) * (6 + 6 * depth) + 4) * unit;
        }
        return crest;
    }

    /// <summary>How steep the crest is around each place. What is painted below it bends accordingly.</summary>
    public static float[] Slope(float[] crest, int window)
    {
        var slope = new float[crest.Length];
        for (var x = 0; x < crest.Length; x++)
        {
            int left = Math.Max(0, x - window), right = Math.Min(crest.Length - 1, x + window);
            slope[x] = (crest[right] - crest[left]) / (right - left);
        }
        var smooth = new float[crest.Length];
        var sum = 0f;
        for (var x = -window; x < crest.Length; x++)
        {
            if (x + window < crest.Length)
                sum += slope[x + window];
            if (x - window - 1 >= 0)
                sum -= slope[x - window - 1];
            if (x >= 0)
            {
                var mean = sum / (Math.Min(crest.Length - 1, x + window) - Math.Max(0, x - window) + 1);
                smooth[x] = mean / (1 + mean * mean) * 1.1f;
            }
        }
        return smooth;
    }

    /// <summary>How much of a pixel at the crest is covered, for a smooth edge: less where the crest is steep.</summary>
    public static float[] Sharpness(float[] crest)
    {
        var sharp = new float[crest.Length];
        for (var x = 0; x < crest.Length; x++)
        {
            var rise = (crest[Math.Min(x + 1, crest.Length - 1)] - crest[Math.Max(x - 1, 0)]) / 2;
            sharp[x] = 1 / MathF.Sqrt(1 + rise * rise);
        }
        return sharp;
    }

    private readonly struct Mountain(View view, Dice dice, Peak peak)
    {
        private readonly float middle = view.X(peak.X);
        private readonly float height = view.Y(peak.Height);
        private readonly float left = view.Width * Breadth(peak) / 100 * dice.Between(.8f, 1.25f);
        private readonly float right = view.Width * Breadth(peak) / 100 * dice.Between(.8f, 1.25f);
        private readonly float round = dice.Between(1.25f, 2.1f);

        public float At(float x)
        {
            var away = x < middle ? (middle - x) / left : (x - middle) / right;
            return height * (.82f * MathF.Exp(-MathF.Pow(away, round)) + .18f * MathF.Exp(-away * .45f));
        }
    }
}
