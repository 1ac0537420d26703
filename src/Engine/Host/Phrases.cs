namespace Mofeng.Engine.Host;

/// <summary>
/// Hears where in a piece somebody plays. In its pauses river and wind sound on, and now and then a single note, so they are not silent, only
/// quieter than the rest.
/// </summary>
internal static class Phrases
{
    private const int StepsInSecond = 10;

    /// <summary>In seconds. A phrase begins within a breath, and sounds on for longer than a single note.</summary>
    private const int Breath = 1, Phrase = 5;

    /// <summary>Where the music has a smaller share of the piece's usual power, nobody plays.</summary>
    private const double LeastPower = 0.4;

    /// <returns>This frame, if somebody plays on there. If not, one that is at most a breath before the next phrase.</returns>
    public static int Next(ReadOnlySpan<short> samples, int channels, int sampleRate, int frame)
    {
        var step = sampleRate / StepsInSecond;
        var power = new double[samples.Length / channels / step];
        for (var i = 0; i < power.Length; i++)
            foreach (var sample in samples.Slice(i * step * channels, step * channels))
                power[i] += sample * sample;

        var least = LeastPower * power.Sum() / power.Length;
        var here = frame / step;
        for (var later = 0; later < power.Length; later++)
            if (IsLoud(here + later, Breath) && IsLoud(here + later, Phrase))
                return later == 0 ? frame : (here + later) % power.Length * step;
        return frame;

        bool IsLoud(int from, int seconds) => Enumerable.Range(from, seconds * StepsInSecond).Average(i => power[i % power.Length]) >= least;
    }
}
