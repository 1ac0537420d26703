namespace Mofeng.Sound;

/// <summary>Plays a score: all voices together, with the echo of the room, at the wanted loudness.</summary>
public static class Studio
{
    private const double Ceiling = 0.97;
    private const double Knee = 0.7;

    /// <summary>In decibels: how much louder than the whole piece its loudest moment may be.</summary>
    private const double Swell = 7;

    public static Clip Record(Score score)
    {
        var length = Track.At(score.Seconds);
        float[] left = new float[length], right = new float[length];
        var runUp = 0;
        foreach (var voice in score.Voices)
        {
            var track = new Track(length, score.Loop);
            runUp = track.RunUp;
            voice.Instrument.Play(voice.Notes, track, Noise.For(score.Seed, voice.Name));
            var side = (voice.Pan + 1) * Math.PI / 4;
            float toLeft = (float)(voice.Volume * Math.Cos(side)), toRight = (float)(voice.Volume * Math.Sin(side));
            for (var i = 0; i < length; i++)
            {
                left[i] += toLeft * track.Samples[i];
                right[i] += toRight * track.Samples[i];
            }
        }

        Hall.Fill(left, right, score.Room, runUp);
        TakeRumble(left, runUp);
        TakeRumble(right, runUp);
        var gain = Math.Pow(10, (score.Level - Weigh(left, right, score.Loop)) / 20);
        return new Clip(Track.Rate, 2, Finish(left, right, gain, score.Loop), score.Loop);
    }

    /// <summary>Much silence makes the average loudness low. The single notes must not become too loud for that reason.</summary>
    private static double Weigh(float[] left, float[] right, bool loop)
    {
        var moment = Loudness.OfMoment(left, right);
        return loop ? Math.Max(Loudness.OfPiece(left, right), moment - Swell) : moment;
    }

    /// <summary>Takes away everything below 30 Hz. It cannot be heard, and only moves the loudspeaker.</summary>
    private static void TakeRumble(float[] side, int runUp)
    {
        var dry = (float[])side.Clone();
        const double keep = 1 - 2 * Math.PI * 30 / Track.Rate;
        double y = 0, last = 0;
        for (var i = -runUp; i < side.Length; i++)
        {
            double x = dry[i < 0 ? i + side.Length : i];
            y = keep * (y + x - last);
            last = x;
            if (i >= 0)
                side[i] = (float)y;
        }
    }

    private static short[] Finish(float[] left, float[] right, double gain, bool loop)
    {
        var samples = new short[left.Length * 2];
        var fade = Math.Min(left.Length, Track.Rate / 10);
        for (var i = 0; i < left.Length; i++)
        {
            var end = loop ? 1 : Math.Min(1, (left.Length - 1 - i) / (double)fade);
            samples[2 * i] = Round(left[i] * gain * end);
            samples[2 * i + 1] = Round(right[i] * gain * end);
        }
        return samples;
    }

    private static short Round(double value)
    {
        var size = Math.Abs(value);
        if (size > Knee)
            size = Knee + (Ceiling - Knee) * Math.Tanh((size - Knee) / (Ceiling - Knee));
        return (short)Math.Round(Math.CopySign(size, value) * short.MaxValue);
    }
}
