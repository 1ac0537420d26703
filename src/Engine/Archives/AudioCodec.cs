using System.Buffers.Binary;

namespace Mofeng.Engine.Archives;

/// <param name="Frames">Samples of one channel.</param>
public readonly record struct AudioInfo(int Rate, int Channels, int Frames, bool Loop)
{
    public int Samples => Frames * Channels;
}

/// <summary>
/// Packs 16-bit sound to a fifth of its size. Each sample is guessed from the four before it, and only the difference between the guess and
/// the real sample is stored, in 3 bits. Twenty such differences and the scale they share fill one 64-bit word. The method, its steps and
/// its first guess are those of QOA, the "Quite OK Audio" format; only the header is our own.
/// </summary>
public static class AudioCodec
{
    private const int Header = 12;
    private const int Slice = 20;
    private const int Scales = 16;

    private static readonly int[] _levels = MakeLevels();

    public static byte[] Encode(AudioInfo info, ReadOnlySpan<short> samples)
    {
        if (samples.Length != info.Samples)
            throw new ArgumentException("The samples are not as many as the info says.", nameof(samples));
        var data = new byte[SizeOf(info)];
        BinaryPrimitives.WriteInt32LittleEndian(data, info.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(4), info.Frames);
        data[8] = (byte)info.Channels;
        data[9] = info.Loop ? (byte)1 : (byte)0;

        var guesses = Guesses(info.Channels);
        var at = Header;
        for (var frame = 0; frame < info.Frames; frame += Slice)
        {
            for (var channel = 0; channel < info.Channels; channel++, at += 8)
            {
                var word = BestSlice(ref guesses[channel], samples[(frame * info.Channels + channel)..], info.Channels, Math.Min(Slice, info.Frames - frame));
                BinaryPrimitives.WriteUInt64LittleEndian(data.AsSpan(at), word);
            }
        }
        return data;
    }

    /// <exception cref="InvalidDataException">The data is damaged or no packed sound.</exception>
    public static AudioInfo ReadInfo(ReadOnlySpan<byte> data)
    {
        if (data.Length < Header)
            throw new InvalidDataException("The sound is cut off.");
        var info = new AudioInfo(BinaryPrimitives.ReadInt32LittleEndian(data), data[8], BinaryPrimitives.ReadInt32LittleEndian(data[4..]), data[9] == 1);
        if (info.Rate <= 0 || info.Channels is < 1 or > 2 || info.Frames < 0 || SizeOf(info) != data.Length)
            throw new InvalidDataException("The sound is damaged.");
        return info;
    }

    /// <param name="samples">Takes <see cref="AudioInfo.Samples"/> samples, the channels interleaved.</param>
    public static void Decode(ReadOnlySpan<byte> data, Span<short> samples)
    {
        var info = ReadInfo(data);
        samples = samples[..info.Samples];
        var guesses = Guesses(info.Channels);
        var at = Header;
        for (var frame = 0; frame < info.Frames; frame += Slice)
        {
            for (var channel = 0; channel < info.Channels; channel++, at += 8)
            {
                ref var guess = ref guesses[channel];
                var word = BinaryPrimitives.ReadUInt64LittleEndian(data[at..]);
                var scale = (int)(word & 15) * 8;
                word >>= 4;
                var end = Math.Min(frame + Slice, info.Frames) * info.Channels;
                for (var i = frame * info.Channels + channel; i < end; i += info.Channels, word >>= 3)
                {
                    samples[i] = guess.Learn(guess.Next, _levels[scale + (int)(word & 7)]);
                }
            }
        }
    }

    private static long SizeOf(AudioInfo info) => Header + ((long)info.Frames + Slice - 1) / Slice * info.Channels * 8;

    private static ulong BestSlice(ref Guess guess, ReadOnlySpan<short> samples, int stride, int count)
    {
        var least = long.MaxValue;
        ulong best = 0;
        var after = guess;
        for (var scale = 0; scale < Scales; scale++)
        {
            var trial = guess;
            var word = (ulong)scale;
            long error = 0;
            for (var i = 0; i < count && error < least; i++)
            {
                var next = trial.Next;
                var sample = samples[i * stride];
                var code = Nearest(scale, sample - next);
                word |= (ulong)code << (4 + 3 * i);
                long miss = sample - trial.Learn(next, _levels[scale * 8 + code]);
                error += miss * miss;
            }
            if (error >= least)
                continue;
            (least, best, after) = (error, word, trial);
        }
        guess = after;
        return best;
    }

    private static int Nearest(int scale, int rest)
    {
        var size = Math.Abs(rest);
        var row = scale * 8;
        var code = 0;
        while (code < 6 && 2 * size > _levels[row + code] + _levels[row + code + 2])
            code += 2;
        return rest < 0 ? code + 1 : code;
    }

    /// <summary>Eight differences for each scale: four sizes, each upwards and downwards.</summary>
    private static int[] MakeLevels()
    {
        int[] sizes = [3, 10, 18, 28], scales = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];
        return scales.SelectMany(scale => sizes.SelectMany(size => new[] { (scale * size + 2) / 4, -(scale * size + 2) / 4 })).ToArray();
    }

    private static Guess[] Guesses(int channels) => Enumerable.Repeat(Guess.First, channels).ToArray();

    /// <summary>
    /// Guesses the next sample from the last four (h1 to h4) and how much each counts (w1 to w4). Each wrong guess corrects the weights.
    /// </summary>
    private struct Guess
    {
        // The first guess continues the line through the last two samples.
        public static readonly Guess First = new() { w3 = -(1 << 13), w4 = 1 << 14 };

        private int h1, h2, h3, h4, w1, w2, w3, w4;

        public readonly int Next => (h1 * w1 + h2 * w2 + h3 * w3 + h4 * w4) >> 13;

        public short Learn(int next, int rest)
        {
            var sample = (short)Math.Clamp(next + rest, short.MinValue, short.MaxValue);
            var shift = rest >> 4;
            w1 += h1 < 0 ? -shift : shift;
            w2 += h2 < 0 ? -shift : shift;
            w3 += h3 < 0 ? -shift : shift;
            w4 += h4 < 0 ? -shift : shift;
            (h1, h2, h3, h4) = (h2, h3, h4, sample);
            return sample;
        }
    }
}
