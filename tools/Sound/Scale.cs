using System.Globalization;

namespace Mofeng.Sound;

/// <summary>The scale, written in numbers: 1 is the key note. Most pieces use only 1, 2, 3, 5 and 6.</summary>
public static class Scale
{
    private static readonly int[] _semitones = [0, 2, 4, 5, 7, 9, 11];

    public static double Semitones(int degree) => _semitones[degree - 1];

    /// <summary>Semitones up to the next of these five notes.</summary>
    public static double Step(int degree) => degree switch { 3 or 6 => 3, 4 or 7 => 1, _ => 2 };

    /// <summary>Reads a key such as "D4" or "bB3".</summary>
    public static bool TryKey(string text, out double pitch)
    {
        pitch = 0;
        var shift = text.StartsWith('#') ? 1 : text.StartsWith('b') ? -1 : 0;
        var name = shift == 0 ? text : text[1..];
        var letter = name.Length == 2 ? "C D EF G A B".IndexOf(name[0]) : -1;
        if (letter < 0 || name[0] == ' ' || !int.TryParse(name[1..], NumberStyles.None, CultureInfo.InvariantCulture, out var octave))
            return false;
        pitch = 12 * (octave + 1) + letter + shift;
        return true;
    }
}
