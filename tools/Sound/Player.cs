/*
 * Turns the signs that one voice has in a Part into Notes timed in seconds. Play yields them
 * lazily, so the shared _hand is drawn from only as the caller enumerates, and that order decides
 * which lateness and strength a note gets.
 */
namespace Mofeng.Sound;

/// <summary>Makes written notes sound as if a person played them: each comes a little late, and with a different strength.</summary>
public sealed class Player(int seed, string voice, double key, double beatsInBar, double secondsPerBeat)
{
    private const double Stagger = 0.022;
    private readonly Noise _hand = Noise.For(seed, "hand of " + voice);

    public IEnumerable<Note> Play(Part part, double start)
    {
        foreach (var (beat, sign) in part.Of(voice))
        {
            // A rest makes no note, and it draws nothing from _hand either.
            if (sign.Kind != SignKind.Note)
                continue;
            var late = 0.005 * (1 + _hand.Next());
            var strength = 0.72 * sign.Force * Accent(beat) * (1 + 0.06 * _hand.Next());
            // The keys of a chord share one lateness and one strength, but each starts 22 ms after
            // the one before.
            for (var i = 0; i < sign.Keys.Count; i++)
            {
                yield return Note(sign, i, key, start + beat * secondsPerBeat + late + i * Stagger, sign.Beats * secondsPerBeat, strength);
            }
        }
    }

    public static Note Note(Sign sign, int index, double key, double start, double length, double strength)
    {
        var (degree, octave) = sign.Keys[index];
        // With key 62, degree 5 in octave 0 gives 62 + 0 + 7 = 69, the A of 440 Hz.
        return new Note(start, length, key + 12 * octave + Scale.Semitones(degree), strength, Scale.Step(degree), sign.Manner);
    }

    private double Accent(double beat)
    {
        if (beat % beatsInBar < 1e-6)
            return 1.12;
        return Math.Abs(beat - Math.Round(beat)) < 1e-6 ? 1 : 0.9;
    }
}
