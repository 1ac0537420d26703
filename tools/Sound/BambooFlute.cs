namespace Mofeng.Sound;

/// <summary>A flute. The player blows one breath over many notes, so a whole line is one tone whose pitch and strength change.</summary>
/// <param name="Partials">Strength of each partial when the player blows with full force.</param>
/// <param name="Air">How much of the breath can be heard besides the tone.</param>
public sealed record BambooFlute(double[] Partials, double Air) : IInstrument
{
    private const int Step = 16;
    private const double Release = 0.3;

    /// <summary>After a note of so many seconds the player breathes in. Phrases of songs end with such notes.</summary>
    private const double Long = 1.2;

    public void Play(IReadOnlyList<Note> line, Track track, Noise noise)
    {
        var breath = new Breath(this, track, noise);
        var flowed = false;
        for (var i = 0; i < line.Count; i++)
        {
            var note = line[i];
            var next = i + 1 < line.Count ? line[i + 1].Start : double.MaxValue;
            var flows = next - (note.Start + note.Length) < 0.03 && note.Length < Long;
            breath.Blow(note, flowed, flows, Track.At(note.Start), Track.At(flows ? next : Math.Min(next, note.Start + note.Length + Release)));
            flowed = flows;
        }
    }

    private sealed class Breath(BambooFlute flute, Track track, Noise noise)
    {
        /// <summary>How much of the noise of the breath is collected around the note, from 0 to 1.</summary>
        private const double Bore = 0.985;

        private double _phase, _pitch, _power, _drift, _y1, _y2, _hiss;

        public void Blow(Note note, bool tied, bool flows, int from, int to)
        {
            if (!tied)
                _pitch = Aim(note, 0);
            double swing = 0, narrow = 0, glow = 0, power = _power, rise = 0;
            for (var i = from; i < to; i++)
            {
                if ((i - from) % Step == 0)
                {
                    var time = (i - from) / (double)Track.Rate;
                    _pitch += 0.06 * (Aim(note, time) - _pitch);
                    _drift += 0.004 * (noise.Next() - _drift);
                    power = _power;
                    _power += 0.014 * (Force(note, tied, flows, time) - _power);
                    rise = (_power - power) / Step;
                    swing = 2 * Math.PI * Note.FrequencyOf(_pitch + _drift * 1.5) / Track.Rate;
                    narrow = 2 * Bore * Math.Cos(swing);
                    glow = tied ? 1 : 1 + 2.5 * Math.Exp(-time / 0.05);
                }
                power += rise;
                _phase += swing;
                var tone = Tone(power, swing);
                var air = noise.Next();
                (_y2, _y1) = (_y1, 0.03 * air + narrow * _y1 - Bore * Bore * _y2);
                _hiss += 0.35 * (air - _hiss);
                track.Add(i, 0.3 * power * (tone + flute.Air * glow * (0.8 * _y1 + 0.12 * _hiss)));
            }
        }

        private static double Aim(Note note, double time)
        {
            var pitch = note.Pitch;
            if (note.Is(Manner.SlideUp) && time < 0.13)
                pitch -= 2 * (1 - time / 0.13);
            if (note.Is(Manner.SlideDown) && time < 0.15)
                pitch += note.Step * (1 - time / 0.15);
            if (note.Is(Manner.Grace) && time < 0.075)
                pitch += note.Step;
            if (note.Is(Manner.Roll) && time % 0.15 > 0.075)
                pitch += note.Step;
            return pitch + Sway(note, time) * 0.13;
        }

        private static double Sway(Note note, double time)
        {
            var depth = Math.Clamp((time - 0.4) / 0.8, 0, 1) * (note.Is(Manner.Vibrato) ? 1.5 : 0.7);
            return depth * Math.Sin(2 * Math.PI * (4.5 + 0.25 * Math.Min(time, 2)) * time);
        }

        private static double Force(Note note, bool tied, bool flows, double time)
        {
            if (!flows && time > note.Length - Math.Min(0.17, 0.2 * note.Length))
                return 0;
            var along = Math.Clamp(time / note.Length, 0, 1);
            var swell = note.Length < 0.7 ? 0.9 : 0.78 + 0.3 * Math.Sin(Math.PI * Math.Pow(along, 0.8));
            var tongue = tied ? 1 - 0.35 * Math.Exp(-time / 0.025) : 1;
            return note.Strength * swell * tongue * (1 + 0.09 * Sway(note, time));
        }

        private double Tone(double force, double swing)
        {
            // Each sin(kx) is worked out from the two before it, so one call of the sine function is enough for all partials.
            double sum = 0, last = 0, current = Math.Sin(_phase), turn = 2 * Math.Cos(_phase), colour = 1;
            for (var k = 0; k < flute.Partials.Length && swing * (k + 1) < 2.6; k++)
            {
                sum += flute.Partials[k] * colour * current;
                (last, current) = (current, turn * current - last);
                colour *= 0.45 + 0.55 * Math.Min(1, force);
            }
            return sum;
        }
    }
}
