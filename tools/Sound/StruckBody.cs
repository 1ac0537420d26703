namespace Mofeng.Sound;

/// <summary>One of the ways in which a struck thing swings.</summary>
/// <param name="Ratio">Its frequency, as a multiple of the note's.</param>
/// <param name="Fade">Seconds until it is 60 dB weaker.</param>
public readonly record struct Mode(double Ratio, double Level, double Fade);

/// <summary>An instrument of wood, skin, bronze, iron or glass that is struck. The modes make the difference.</summary>
/// <param name="Knock">How loud the noise of the blow itself is.</param>
/// <param name="KnockFade">Seconds until that noise has gone.</param>
/// <param name="Dull">0 for a bright noise, near 1 for a dull one.</param>
/// <param name="Drop">By how many semitones a drum's skin sounds higher at the beginning.</param>
public sealed record StruckBody(double Knock, double KnockFade, double Dull, double Drop, params Mode[] Modes) : IInstrument
{
    public void Play(IReadOnlyList<Note> line, Track track, Noise noise)
    {
        foreach (var note in line)
        {
            if (!note.Is(Manner.Roll))
            {
                Strike(note, track, noise);
                continue;
            }
            var strokes = Math.Max(2, (int)Math.Round(note.Length * 10));
            for (var i = 0; i < strokes; i++)
                Strike(note with { Start = note.Start + note.Length * i / strokes, Strength = note.Strength * (0.35 + 0.5 * i / strokes) }, track, noise);
        }
    }

    private void Strike(Note note, Track track, Noise noise)
    {
        var start = Track.At(note.Start);
        foreach (var mode in Modes)
            Swing(note, mode, start, track);

        double held = 0;
        var length = Track.At(KnockFade);
        for (var i = 0; i < length; i++)
        {
            held += (1 - Dull) * (noise.Next() - held);
            track.Add(start + i, Knock * note.Strength * held * Math.Exp(-6.9 * i / length) * Math.Min(1, i / 8.0));
        }
    }

    private void Swing(Note note, Mode mode, int start, Track track)
    {
        var frequency = note.Frequency * mode.Ratio;
        if (frequency > 0.45 * Track.Rate)
            return;

        var fade = note.Is(Manner.Damped) ? Math.Min(mode.Fade, 0.12) : mode.Fade;
        var length = Track.At(fade * 1.15);
        var keep = Math.Exp(-6.9 / (fade * Track.Rate));
        // A hard blow brings out the high modes, a soft one hardly does.
        var level = 0.5 * mode.Level * note.Strength * Math.Pow(Math.Clamp(note.Strength, 0.1, 1.2), 0.35 * (mode.Ratio - 1));
        double sin = 0, cos = level, turnSin = 0, turnCos = 0;
        for (var i = 0; i < length; i++)
        {
            if (i == 0 || (Drop > 0 && i % 16 == 0 && i < Track.Rate / 2))
            {
                var lift = Drop * Math.Exp(-i / (0.045 * Track.Rate));
                var swing = 2 * Math.PI * frequency * Math.Pow(2, lift / 12) / Track.Rate;
                (turnSin, turnCos) = (keep * Math.Sin(swing), keep * Math.Cos(swing));
            }
            (sin, cos) = (sin * turnCos + cos * turnSin, cos * turnCos - sin * turnSin);
            track.Add(start + i, sin * Math.Min(1, (length - i) / 400.0));
        }
    }
}
