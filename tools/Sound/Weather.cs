namespace Mofeng.Sound;

/// <summary>Wind or water during a whole piece. Its slow waves fit exactly into the piece, so that it can repeat.</summary>
/// <param name="Height">The middle frequency of the sound, in hertz.</param>
/// <param name="Bubbles">How many drops and bubbles there are in a second.</param>
/// <param name="Swell">How much the sound gets louder and softer: 1 for surf and gusts of wind, near 0 for a stream.</param>
public sealed record Weather(double Height, double Focus, double SecondsPerWave, double Bubbles, double Swell = 1) : IInstrument
{
    public void Play(IReadOnlyList<Note> line, Track track, Noise noise)
    {
        var breath = noise.Between(0, 1);
        var rush = new float[track.Length];
        for (var i = 0; i < rush.Length; i++)
            rush[i] = (float)noise.Next();

        var waves = Math.Max(1, Math.Round(track.Length / (SecondsPerWave * Track.Rate)));
        double low = 0, band = 0, wave = 0, swing = 0, soft = 0;
        for (var i = -track.RunUp; i < track.Length; i++)
        {
            if (i % 64 == 0)
            {
                var turn = 2 * Math.PI * ((double)i / track.Length + breath);
                wave = 0.5 + 0.2 * (1 - Swell) + Swell * (0.28 * Math.Sin(waves * turn) + 0.17 * Math.Sin((2 * waves + 1) * turn + 1) + 0.1 * Math.Sin((3 * waves + 2) * turn));
                swing = 2 * Math.Sin(Math.PI * Height * Math.Pow(2, 1.4 * (wave - 0.5)) / Track.Rate);
            }
            soft += 0.2 * (rush[i < 0 ? i + track.Length : i] - soft);
            var high = soft - low - band / Focus;
            band += swing * high;
            low += swing * band;
            if (i >= 0)
                track.Samples[i] += (float)(0.9 * wave * wave * band / Math.Sqrt(Focus));
        }

        for (var left = Bubbles * track.Length / Track.Rate; left > 0; left--)
            Bubble(track, noise);
    }

    /// <summary>The sound of a bubble, which gets higher as it rises.</summary>
    private static void Bubble(Track track, Noise noise)
    {
        var start = (int)noise.Between(0, track.Length - 1);
        var length = Track.At(noise.Between(0.02, 0.07));
        var frequency = 380 * Math.Pow(2, noise.Between(0, 2));
        var level = 0.12 * Math.Pow(noise.Between(0.1, 1), 2);
        double phase = 0;
        for (var i = 0; i < length; i++)
        {
            var along = i / (double)length;
            phase += 2 * Math.PI * frequency * (1 + 0.5 * along) / Track.Rate;
            track.Add(start + i, level * Math.Sin(phase) * Math.Exp(-5 * along) * Math.Min(1, i / 30.0) * (1 - along));
        }
    }
}
