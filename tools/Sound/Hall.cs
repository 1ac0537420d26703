/*
 * Adds an echo to both channels in place. Each input sample is first smeared by four short delays
 * per side, then fed into eight long delay lines whose outputs are dulled, weakened, mixed and
 * written back. The right channel must be at least as long as the left, which sets the loop.
 */
namespace Mofeng.Sound;

/// <summary>The echo of a room. Eight echoes of different lengths feed each other, until no single one can be heard.</summary>
public static class Hall
{
    private const double Fade = 2.1;
    private const double Dull = 0.38;
    private static readonly int[] Lengths = [1129, 1327, 1493, 1697, 1877, 2053, 2251, 2437];
    private static readonly int[] Smear = [107, 211, 379, 613, 113, 223, 367, 641];

    public static void Fill(float[] left, float[] right, double amount, int runUp)
    {
        var lines = Lengths.Select(length => new double[length]).ToArray();
        // A longer line loses more on each pass, so all fade equally fast, to a thousandth after
        // Fade seconds.
        var keep = Lengths.Select(length => Math.Pow(10, -3.0 * length / (Fade * Track.Rate))).ToArray();
        var smear = Smear.Select(length => new double[length]).ToArray();
        double[] held = new double[8], now = new double[8];
        float[] dryLeft = (float[])left.Clone(), dryRight = (float[])right.Clone();

        // The run-up plays the last runUp samples without output, so the start already carries the
        // echo of the end, as a loop needs. It must not exceed the length of the clip: with 1000
        // samples and a run-up of 300, reading begins at sample 700.
        for (var i = -runUp; i < left.Length; i++)
        {
            var at = i < 0 ? i + left.Length : i;
            var clock = i + runUp;
            double inLeft = dryLeft[at], inRight = dryRight[at];
            for (var k = 0; k < 4; k++)
            {
                inLeft = Spread(smear[k], inLeft, clock);
                inRight = Spread(smear[k + 4], inRight, clock);
            }

            for (var k = 0; k < 8; k++)
            {
                // This cell was written Lengths[k] samples ago; it must be read before the end of
                // this step overwrites it.
                held[k] += (1 - Dull) * (lines[k][clock % Lengths[k]] - held[k]);
                now[k] = held[k] * keep[k];
            }
            if (i >= 0)
            {
                left[i] += (float)(amount * (now[0] + now[2] - now[4] + now[6]));
                right[i] += (float)(amount * (now[1] - now[3] + now[5] + now[7]));
            }
            Mix(now);
            for (var k = 0; k < 8; k++)
                lines[k][clock % Lengths[k]] = now[k] + 0.5 * (k % 2 == 0 ? inLeft : inRight);
        }
    }

    /// <summary>
    /// Spreads a click over time but keeps all frequencies equally strong: a 1 comes out as -0.6 at
    /// once, then as 0.64 one line length later.
    /// </summary>
    private static double Spread(double[] line, double value, int clock)
    {
        ref var cell = ref line[clock % line.Length];
        var old = cell;
        cell = value + 0.6 * old;
        return old - 0.6 * cell;
    }

    /// <summary>
    /// Adds and subtracts pairs at distances 1, 2 and 4, so every line reaches every other. The
    /// last factor is 1 / √8, which keeps the energy the same; a larger one could make the echo
    /// grow without end.
    /// </summary>
    private static void Mix(double[] v)
    {
        for (var half = 1; half < 8; half *= 2)
        {
            for (var k = 0; k < 8; k++)
            {
                if ((k & half) != 0)
                    continue;
                (v[k], v[k + half]) = (v[k] + v[k + half], v[k] - v[k + half]);
            }
        }
        for (var k = 0; k < 8; k++)
            v[k] *= 0.35355339059327373;
    }
}
