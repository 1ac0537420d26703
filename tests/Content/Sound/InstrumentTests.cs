/*
 * Plays one note on each listed instrument and measures from the drift of its phase how far it is
 * from the nominal pitch; 8 cents either way are allowed.
 */
using Mofeng.Sound;

namespace Mofeng.Tests.Content.Sound;

public class InstrumentTests
{
    [Theory]
    [InlineData("zheng", 50)]
    [InlineData("zheng", 81)]
    [InlineData("qin", 40)]
    [InlineData("qin", 69)]
    [InlineData("pipa", 74)]
    [InlineData("dizi", 81)]
    [InlineData("bell", 74)]
    [InlineData("glass", 86)]
    public void Sounds_in_tune(string instrument, double pitch)
    {
        var track = new Track(Track.Rate, loop: false);
        Instruments.Find(instrument)!.Play([new Note(0, 0.9, pitch, 0.7, 2, Manner.Plain)], track, new Noise(1));

        // How far the tone runs ahead of a perfect one within 50 ms tells how much too high it is.
        var frequency = Note.FrequencyOf(pitch);
        // The remainder folds the difference into half a turn either way, so a jump of Atan2 from
        // pi to -pi does not count. At 440 Hz, 8 cents are 2.04 Hz, or 0.64 radians in 50 ms.
        var ahead = Math.IEEERemainder(Phase(track, frequency, 0.35) - Phase(track, frequency, 0.3), 2 * Math.PI);
        var cents = 1200 * Math.Log2(1 + ahead / (2 * Math.PI * 0.05 * frequency));
        Assert.InRange(cents, -8, 8);
    }

    private static double Phase(Track track, double frequency, double from)
    {
        double re = 0, im = 0;
        int start = Track.At(from), length = Track.At(0.12);
        for (var i = 0; i < length; i++)
        {
            var value = track.Samples[start + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / length));
            // Time counts from the start of the track, not of the window, so a perfect tone has
            // the same phase in both windows.
            var turn = 2 * Math.PI * frequency * (start + i) / Track.Rate;
            re += value * Math.Cos(turn);
            im -= value * Math.Sin(turn);
        }
        return Math.Atan2(im, re);
    }
}
