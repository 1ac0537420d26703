namespace Mofeng.Sound;

/// <summary>How loud a piece is for a listener, in LUFS, by the recommendation BS.1770 of the broadcasters.</summary>
public static class Loudness
{
    /// <summary>The loudness of a whole piece, without the silence between phrases.</summary>
    public static double OfPiece(float[] left, float[] right)
    {
        var blocks = Blocks(left, right, 0.4);
        var heard = blocks.Where(power => Decibel(power) > -70).DefaultIfEmpty(1e-12).ToList();
        var floor = Decibel(heard.Average()) - 10;
        return Decibel(heard.Where(power => Decibel(power) > floor).Average());
    }

    /// <summary>The loudness of the loudest tenth of a second, for short sounds.</summary>
    public static double OfMoment(float[] left, float[] right) => Decibel(Blocks(left, right, 0.1).Max());

    private static double Decibel(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    private static List<double> Blocks(float[] left, float[] right, double seconds)
    {
        var hop = Track.At(seconds / 4);
        var hops = new double[(left.Length + hop - 1) / hop + 3];
        foreach (var side in new[] { left, right })
        {
            var ear = new Ear();
            for (var i = 0; i < side.Length; i++)
            {
                var heard = ear.Hear(side[i]);
                hops[i / hop] += heard * heard / hop;
            }
        }
        return Enumerable.Range(0, hops.Length - 3)
            .Select(i => (hops[i] + hops[i + 1] + hops[i + 2] + hops[i + 3]) / 4).ToList();
    }

    /// <summary>Filters that imitate the ear: higher tones count more, and very low ones hardly count.</summary>
    private sealed class Ear
    {
        private static readonly double[] _shelf = Shelf();
        private static readonly double[] _pass = Pass();
        private double _s1, _s2, _p1, _p2;

        public double Hear(double x)
        {
            var y = _shelf[0] * x + _s1;
            _s1 = _shelf[1] * x - _shelf[3] * y + _s2;
            _s2 = _shelf[2] * x - _shelf[4] * y;
            var z = _pass[0] * y + _p1;
            _p1 = _pass[1] * y - _pass[3] * z + _p2;
            _p2 = _pass[2] * y - _pass[4] * z;
            return z;
        }

        private static double[] Shelf()
        {
            const double q = 0.7071752369554196;
            double k = Math.Tan(Math.PI * 1681.974450955533 / Track.Rate), high = Math.Pow(10, 3.999843853973347 / 20);
            double middle = Math.Pow(high, 0.4996667741545416), a = 1 + k / q + k * k;
            return [(high + middle * k / q + k * k) / a, 2 * (k * k - high) / a, (high - middle * k / q + k * k) / a,
                2 * (k * k - 1) / a, (1 - k / q + k * k) / a];
        }

        private static double[] Pass()
        {
            const double q = 0.5003270373238773;
            double k = Math.Tan(Math.PI * 38.13547087602444 / Track.Rate), a = 1 + k / q + k * k;
            return [1, -2, 1, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a];
        }
    }
}
