namespace Mofeng.Sound;

/// <summary>How a note is played. What a mark does depends on the instrument.</summary>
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
/// <param name="Pitch">In semitones. 69 is the A of 440 Hz.</param>
/// <param name="Step">Semitones up to the next note of the scale. Ornaments use it.</param>
public readonly record struct Note(
    double Start, double Length, double Pitch, double Strength, double Step, Manner Manner)
{
    public double Frequency => FrequencyOf(Pitch);

    public bool Is(Manner manner) => (Manner & manner) != 0;

    public static double FrequencyOf(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);
}

/// <param name="Volume">1 for a solo voice.</param>
/// <param name="Pan">-1 is left, 1 is right.</param>
public sealed record Voice(string Name, IInstrument Instrument, double Volume, double Pan, List<Note> Notes);

/// <param name="Room">How much of the sound gets the echo of the room, from 0 to 1.</param>
/// <param name="Level">The loudness that the finished piece gets, in LUFS.</param>
public sealed record Score(
    string Name, int Seed, double Seconds, bool Loop, double Room, double Level, IReadOnlyList<Voice> Voices);
