namespace Mofeng.Sound;

/// <summary>How a note is played; what a mark means depends on the instrument.</summary>
[Flags]
public enum Manner
{
    Plain = 0,
    SlideUp = 1,
    SlideDown = 2,
    Grace = 4,
    Harmonic = 8,
    Vibrato = 16,
    Roll = 32,
    Damped = 64,
}

/// <param name="Start">Seconds from the beginning of the piece.</param>
/// <param name="Pitch">Semitones, 69 being the A of 440 Hz.</param>
/// <param name="Step">Semitones to the next note of the scale above; ornaments use it.</param>
public readonly record struct Note(
    double Start, double Length, double Pitch, double Strength, double Step, Manner Manner)
{
    public double Frequency => FrequencyOf(Pitch);

    public bool Is(Manner manner) => (Manner & manner) != 0;

    public static double FrequencyOf(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);
}

/// <param name="Volume">1 is a solo voice.</param>
/// <param name="Pan">-1 left, 1 right.</param>
public sealed record Voice(string Name, IInstrument Instrument, double Volume, double Pan, List<Note> Notes);

/// <param name="Room">How much of the sound goes through the hall, 0 to 1.</param>
/// <param name="Level">Loudness the finished clip is brought to, in LUFS.</param>
public sealed record Score(
    string Name, int Seed, double Seconds, bool Loop, double Room, double Level, IReadOnlyList<Voice> Voices);
