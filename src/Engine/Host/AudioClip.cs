namespace Mofeng.Engine.Host;

/// <summary>Sixteen-bit samples, channels interleaved.</summary>
public sealed record AudioClip(string Name, int SampleRate, int Channels, short[] Samples)
{
    /// <summary>A clip that nobody will hear has its length, but no samples.</summary>
    public float Seconds { get; init; } = (float)Samples.Length / Channels / SampleRate;

    /// <summary>Seconds into the piece at which the samples begin.</summary>
    public double Begins { get; private init; }

    /// <summary>The same piece from another place on, and round to there again: a loop without a seam can begin anywhere.</summary>
    public AudioClip From(double place)
    {
        if (Math.Abs(place - Begins) < 0.01 || Seconds == 0)
            return this;
        var samples = new short[Samples.Length];
        if (samples.Length > 0)
        {
            var frames = samples.Length / Channels;
            var first = (int)((((place - Begins) * SampleRate % frames) + frames) % frames) * Channels;
            Samples.AsSpan(first).CopyTo(samples);
            Samples.AsSpan(0, first).CopyTo(samples.AsSpan(samples.Length - first));
        }

        return this with { Samples = samples, Begins = place };
    }
}
