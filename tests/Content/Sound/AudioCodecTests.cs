/*
 * Sends made-up sound through AudioCodec and back, and checks that it stays close to what went in,
 * that extreme jumps keep their sign, and that damaged data is refused. Decode writes into an
 * array that the caller provides, so each test makes one first.
 */
using Mofeng.Engine.Archives;

namespace Mofeng.Tests.Content.Sound;

public class AudioCodecTests
{
    [Theory]
    [InlineData(1, 32000)]
    [InlineData(2, 32000)]
    [InlineData(2, 33)]
    [InlineData(1, 0)]
    public void Gives_back_nearly_what_it_took(int channels, int frames)
    {
        var info = new AudioInfo(32000, channels, frames, true);
        var samples = Tone(info);
        var data = AudioCodec.Encode(info, samples);
        var back = new short[info.Samples];
        AudioCodec.Decode(data, back);

        Assert.Equal(info, AudioCodec.ReadInfo(data));
        double signal = samples.Sum(sample => (double)sample * sample), noise = samples.Zip(back, (a, b) => Math.Pow(a - b, 2)).Sum();
        // The noise may have a thousandth of the signal's energy, which is 30 dB. Without frames
        // both sums are 0 and the check holds.
        Assert.True(noise * 1000 <= signal, $"only {10 * Math.Log10(signal / noise):F1} dB between sound and noise");
    }

    [Fact]
    public void Follows_the_loudest_jumps_without_turning_over()
    {
        var info = new AudioInfo(32000, 1, 4000, false);
        var samples = Enumerable.Range(0, info.Frames).Select(i => i / 50 % 2 == 0 ? short.MaxValue : short.MinValue).ToArray();
        var back = new short[info.Frames];
        AudioCodec.Decode(AudioCodec.Encode(info, samples), back);
        // The wave jumps every 50 samples. The first 11 after each jump are left out, so the codec
        // has time to follow.
        Assert.All(Enumerable.Range(0, info.Frames).Where(i => i % 50 > 10), i => Assert.Equal(Math.Sign((int)samples[i]), Math.Sign((int)back[i])));
    }

    [Fact]
    public void Refuses_damaged_data()
    {
        var info = new AudioInfo(32000, 2, 100, false);
        var data = AudioCodec.Encode(info, Tone(info));
        // Cloned, because the change below would otherwise spoil data itself.
        var longer = (byte[])data.Clone();
        longer[4] += 30;
        foreach (var bad in new[] { data[..^1], data[..5], longer, new byte[40] })
        {
            Assert.Throws<InvalidDataException>(() => AudioCodec.Decode(bad, new short[10000]));
        }
    }

    /// <summary>
    /// Channels alternate, so i / Channels is the frame and i % Channels shifts the second tone to
    /// make them differ. The peak stays below 9000 * 1.3 + 2000 = 13700, which fits a short.
    /// </summary>
    private static short[] Tone(AudioInfo info) => Enumerable.Range(0, info.Samples)
        .Select(i => (short)(9000 * Math.Sin(i / info.Channels * 0.06) * (1 + 0.3 * Math.Sin(i * 0.0007)) + 2000 * Math.Sin(i / info.Channels * 0.31 + i % info.Channels)))
        .ToArray();
}
