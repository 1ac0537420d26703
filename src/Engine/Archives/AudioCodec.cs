using System.Runtime.InteropServices;

namespace Mofeng.Engine.Archives;

/// <summary>Sound samples as archives store them.</summary>
public static class AudioCodec
{
    // Archive.cs calls Decode(coded, channels, samplesInAll) and the builder Encode(samples, channels); keep these two forms.
    public static byte[] Encode(ReadOnlySpan<short> samples, int channels) => MemoryMarshal.AsBytes(samples).ToArray();

    public static short[] Decode(ReadOnlySpan<byte> coded, int channels, int sampleCount) =>
        MemoryMarshal.Cast<byte, short>(coded)[..sampleCount].ToArray();
}
