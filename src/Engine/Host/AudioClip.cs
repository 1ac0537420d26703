using System.Runtime.InteropServices;

namespace Mofeng.Engine.Host;

/// <summary>
/// A sound of 16 bits that stays packed until it is handed to the sound card. An unpacked song would be larger than anything else in
/// memory, and would stay there as garbage for minutes after its end.
/// </summary>
/// <param name="Frames">Samples of one channel.</param>
/// <param name="Unpack">Writes all samples, channels interleaved. Called on any thread.</param>
public sealed record AudioClip(string Name, int SampleRate, int Channels, int Frames, AudioClip.Unpacker Unpack)
{
    public delegate void Unpacker(Span<short> samples);

    public float Seconds => (float)Frames / SampleRate;

    /// <summary>Seconds into the piece at which it begins. If that is in a pause, this moves to the next phrase when the sound is unpacked.</summary>
    public double Begins { get; private set; }

    /// <summary>
    /// The same piece, begun at another place, or with the next phrase if nobody plays there; after its end it goes on from its start up to that
    /// place. For loops without a seam.
    /// </summary>
    public AudioClip From(double place) => Math.Abs(place - Begins) < 0.01 || Frames == 0 ? this : this with { Begins = place };

    /// <param name="samples">Room for all frames in all channels.</param>
    public void CopyTo(Span<short> samples)
    {
        Unpack(samples);
        if (Begins == 0 || Frames == 0)
            return;
        var wanted = (int)(((Begins * SampleRate % Frames) + Frames) % Frames);
        var first = Phrases.Next(samples[..(Frames * Channels)], Channels, SampleRate, wanted);
        if (first != wanted)
            Begins = (double)first / SampleRate;
        if (Channels == 2)
            Turn(MemoryMarshal.Cast<short, int>(samples), first);
        else
            Turn(samples, first);
    }

    /// <summary>Moves the frames before the new beginning to the end of the array, without a second copy of the sound.</summary>
    private static void Turn<T>(Span<T> frames, int first)
    {
        frames[..first].Reverse();
        frames[first..].Reverse();
        frames.Reverse();
    }
}
