/*
 * Builds plucked notes from a delay loop and adds them to the track. Play sends a rolled note
 * through Roll, which breaks it into strokes, and any other straight to Pluck. Pluck has Excite
 * shape one period of sound, then lets Run send it twice round a loop with slightly different
 * tuning and decay. The body colours the whole track, so that step has to come once, after the
 * last note.
 */
namespace Mofeng.Sound;

/// <summary>
/// A plucked string. The pluck goes round in a loop, and with each round it gets weaker, the high partials more than the low ones.
/// </summary>
/// <param name="Ring">Seconds until the A below middle C is 60 dB weaker.</param>
/// <param name="Shine">Seconds until the partials around 3 kHz are 60 dB weaker.</param>
/// <param name="Place">Where the string is plucked, as a share of its length.</param>
/// <param name="Nail">How much of the player's nail can be heard, from 0 to 1.</param>
public sealed record PluckedString(double Ring, double Shine, double Place, double Nail, ResonantBody Body) : IInstrument
{
    /// <summary>
    /// Must be a power of two, because positions are wrapped with the mask Line - 1. The longest
    /// delay, in samples, has to fit inside it.
    /// </summary>
    private const int Line = 2048;
    private const double RollsPerSecond = 11;

    public void Play(IReadOnlyList<Note> line, Track track, Noise noise)
    {
        foreach (var note in line)
        {
            if (note.Is(Manner.Roll))
                Roll(note, track, noise);
            else
                Pluck(note, track, noise);
        }
        Body.Colour(track);
    }

    private void Roll(Note note, Track track, Noise noise)
    {
        // A roll of one second has 11 strokes, and even a very short one has two.
        var strokes = Math.Max(2, (int)Math.Round(note.Length * RollsPerSecond));
        for (var i = 0; i < strokes; i++)
        {
            var swell = 0.55 + 0.35 * Math.Sin(Math.PI * (i + 0.5) / strokes);
            // Only the vibrato is kept, as a slide or grace would otherwise begin anew with every
            // stroke. The first stroke stays exactly on the note's start, while the others stray a
            // little.
            var stroke = note with
            {
                Start = note.Start + note.Length * i / strokes + (i == 0 ? 0 : noise.Next() * 0.004),
                Strength = note.Strength * (i == 0 ? 0.9 : swell + noise.Next() * 0.05),
                Manner = note.Manner & Manner.Vibrato,
            };
            Pluck(stroke, track, noise);
        }
    }

    /// <summary>
    /// The written length of the note is not used here: the string sounds on for as long as its
    /// ring lasts.
    /// </summary>
    private void Pluck(Note note, Track track, Noise noise)
    {
        var pitch = note.Pitch + (note.Is(Manner.Harmonic) ? 12 : 0);
        var frequency = Note.FrequencyOf(pitch);
        // Strings up to 220 Hz get the full Ring and higher ones less: at 880 Hz it is 0.25 to the
        // power of 0.35, about 0.62 of it.
        var ring = Ring * Math.Pow(Math.Min(1, 220 / frequency), 0.35);
        if (note.Is(Manner.Damped))
            ring = 0.18;
        if (note.Is(Manner.Harmonic))
            ring *= 1.2;
        var pluck = Excite(note, frequency, noise);

        // A string swings in two directions. One of them moves the body of the instrument more and ends sooner, and together they get
        // slowly louder and softer.
        Run(note, pitch, ring, 0.72, 0, pluck, track);
        // At 440 Hz, 0.012 semitones are about 0.3 Hz, so the two loops need some 3.3 seconds to
        // drift once through loud and soft.
        Run(note, pitch, ring * 0.45, 0.4, 0.012, pluck, track);
    }

    private double[] Excite(Note note, double frequency, Noise noise)
    {
        var period = (int)(Track.Rate / frequency);
        // More nail makes the bump of the finger shorter, but never under 3 samples, which also
        // keeps the division by width valid.
        var width = Math.Max(3, period * (0.09 - 0.09 * Nail));
        var raw = new double[period];
        for (var i = 0; i < period; i++)
        {
            var finger = i < 2 * width ? 0.5 - 0.5 * Math.Cos(Math.PI * i / width) : 0;
            raw[i] = finger * (1 - 0.5 * Nail) + noise.Next() * Nail * 0.55;
        }

        // A stronger note or more nail lowers this value, which lets more high partials through
        // the two filters below.
        var soft = note.Is(Manner.Harmonic) ? 0.85 : Math.Clamp(0.95 - 0.4 * note.Strength - 0.5 * Nail, 0.1, 0.85);
        var place = Math.Max(1, (int)(period * Place));
        var pluck = new double[period];
        double held = 0, round = 0, mean = 0;
        for (var i = 0; i < period; i++)
        {
            // Taking away the same wave shifted by the plucking place removes the partials that
            // have a node there: with Place 0.2, the fifth. The index wraps round because the
            // period is treated as a closed loop.
            held += (1 - soft) * (raw[i] - raw[(i + period - place) % period] - held);
            round += (1 - soft) * (held - round);
            pluck[i] = round;
            mean += round / period;
        }

        double energy = 0;
        for (var i = 0; i < period; i++)
        {
            // A constant offset would go round the loop with hardly any loss, so it is taken out
            // before the level is measured.
            pluck[i] -= mean;
            energy += pluck[i] * pluck[i] / period;
        }
        // Brings the root mean square to 0.25 times the strength, whatever the filters left. The
        // tiny addend prevents a division by zero.
        var gain = 0.25 * note.Strength / Math.Sqrt(energy + 1e-9);
        for (var i = 0; i < period; i++)
            pluck[i] *= gain;
        return pluck;
    }

    private void Run(Note note, double pitch, double ring, double level, double detune, double[] pluck, Track track)
    {
        var frequency = Note.FrequencyOf(pitch);
        // The loop goes round frequency * ring times in ring seconds, and this factor multiplies
        // up to 0.001, which is 60 dB, over them.
        var keep = Math.Pow(10, -3 / (frequency * ring));
        var loss = Math.Clamp(6.9 / Math.Min(Shine, ring) / frequency / 0.168, 0.0005, 0.24);
        // Solves smear * (1 - smear) = loss. The upper limit of 0.24 above keeps the root real;
        // there smear is 0.4.
        var smear = (1 - Math.Sqrt(1 - 4 * loss)) / 2;

        var start = Track.At(note.Start);
        var length = Track.At(Math.Min(ring * 1.15, 9));
        var fade = Math.Min(length / 4, Track.Rate / 20);
        var line = new double[Line];
        double before = 0, delay = 0, change = 0;
        for (var i = 0; i < length; i++)
        {
            if (i % 32 == 0)
            {
                // The bend is worked out only every 32 samples, for the end of the block, and the
                // delay moves there in equal steps. Mixing in the sample before delays the loop by
                // about smear samples, so that much is subtracted to stay in tune.
                var next = Delay(note, pitch + detune, (i + 32) / (double)Track.Rate) - smear;
                if (i == 0)
                    delay = Delay(note, pitch + detune, 0) - smear;
                change = (next - delay) / 32;
            }
            delay += change;

            var heard = Read(line, i - delay);
            var value = keep * ((1 - smear) * heard + smear * before);
            before = heard;
            if (i < pluck.Length)
                value += pluck[i];
            line[i & (Line - 1)] = value;
            track.Add(start + i, level * value * Math.Min(1, (length - i) / (double)fade));
        }
    }

    private static double Delay(Note note, double pitch, double time)
    {
        // Sums all bends in semitones and turns the result into a period in samples. A hard pluck
        // starts a little sharp and settles within a fraction of a second.
        var bend = 0.07 * note.Strength * Math.Exp(-time / 0.06);
        if (note.Is(Manner.SlideUp))
            bend -= 2 * Fall(time, 0.05, 0.17);
        if (note.Is(Manner.SlideDown))
            bend += note.Step * Fall(time, 0.05, 0.19);
        if (note.Is(Manner.Grace))
            bend += note.Step * Fall(time, 0.07, 0.1);
        // The vibrato sets in after 0.18 seconds and only raises the pitch, by at most 0.22
        // semitones.
        if (note.Is(Manner.Vibrato))
            bend += 0.22 * (1 - Fall(time, 0.18, 0.5)) * Math.Exp(-time / 2.5) * (0.5 - 0.5 * Math.Cos(2 * Math.PI * 5.1 * (time - 0.18)));
        return Track.Rate / Note.FrequencyOf(pitch + bend);
    }

    /// <summary>1 until <paramref name="from"/>, then smoothly to 0.</summary>
    private static double Fall(double time, double from, double to)
    {
        var x = Math.Clamp((time - from) / (to - from), 0, 1);
        return 1 - x * x * (3 - 2 * x);
    }

    private static double Read(double[] line, double at)
    {
        // Draws a cubic curve through the four samples around the position; when d is 0 it gives
        // line[whole] exactly. The mask also turns the negative positions at the start into valid
        // ones, such as -5 into 2043. A delay under 2 samples would reach slots not yet written.
        var whole = (int)Math.Floor(at);
        var d = at - whole;
        const int mask = Line - 1;
        double up = d + 1, down = d - 1, far = d - 2, outer = d / 6, inner = up * far / 2;
        return inner * (down * line[whole & mask] - d * line[(whole + 1) & mask])
            + outer * down * (up * line[(whole + 2) & mask] - far * line[(whole - 1) & mask]);
    }
}
