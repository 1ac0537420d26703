using System.Runtime.InteropServices;

namespace Mofeng.Engine.Host;

/// <summary>
/// Sixteen-bit sound that stays packed until it is handed to the sound card. Unpacked songs would be the largest things in memory,
/// and as garbage lie there for minutes after they have ended.
/// </summary>
/// <param name="Frames">Samples of one channel.</param>
/// <param name="Unpack">Writes all samples, channels interleaved. Called on any thread.</param>
public sealed record AudioClip(string Name, int SampleRate, int Channels, int Frames, AudioClip.Unpacker Unpack)
{
    public delegate void Unpacker(Span<short> samples);

    public float Seconds => (float)Frames / SampleRate;

    /// <summary>Seconds into the piece at which it begins.</summary>
    public double Begins { get; private init; }

    /// <summary>The same piece from another place on, and round to there again: a loop without a seam can begin anywhere.</summary>
    public AudioClip From(double place) => Math.Abs(place - Begins) < 0.01 || Frames == 0 ? this : this with { Begins = place };

    /// <param name="samples">Room for all frames in all channels.</param>
    public void CopyTo(Span<short> samples)
    {
        Unpack(samples);
        if (Begins == 0 || Frames == 0)
            return;
        var first = (int)(((Begins * SampleRate % Frames) + Frames) % Frames);
        if (Channels == 2)
            Turn(MemoryMarshal.Cast<short, int>(samples), first);
        else
            Turn(samples, first);
    }

    /// <summary>Moves what stands before the new beginning behind the rest, without room for a second copy.</summary>
    private static void Turn<T>(Span<T> frames, int first)
    {
        frames[..first].Reverse();
        frames[first..].Reverse();
        frames.Reverse();
    }
}
