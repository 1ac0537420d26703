/*
 * Reads one sign of number notation, letter by letter, into a Sign. The flag wantsKey tells
 * whether a number is still due: slides, grace and harmonic marks stand before it, all other marks
 * after it. Any letter out of place ends the reading with an exception.
 */
namespace Mofeng.Sound;

/// <summary>One sign in a score: a note, a chord, a rest, or the last note held longer.</summary>
/// <param name="Beats">Its length in beats.</param>
public sealed record Sign(SignKind Kind, double Beats, List<(int Degree, int Octave)> Keys, Manner Manner, double Force);

public enum SignKind
{
    Note,
    Rest,
    Hold,
}

public static class NoteReader
{
    /// <exception cref="FormatException">The text is no note; the message says why.</exception>
    public static Sign Read(string text)
    {
        var keys = new List<(int Degree, int Octave)>();
        var kind = SignKind.Note;
        var manner = Manner.Plain;
        // Marks multiply, so "5_." lasts 0.75 beats and "5!!" has a force of 1.69.
        double beats = 1, force = 1;
        var wantsKey = true;

        foreach (var letter in text)
        {
            switch (letter)
            {
                case >= '1' and <= '7' when wantsKey: keys.Add((letter - '0', 0)); wantsKey = false; break;
                // A rest or a hold adds no key, so marks for octave, force or '+' are refused
                // after it, while '_' and '.' still change its length.
                case '0' when wantsKey && keys.Count == 0: kind = SignKind.Rest; wantsKey = false; break;
                case '-' when wantsKey && keys.Count == 0: kind = SignKind.Hold; wantsKey = false; break;
                case '/' when wantsKey: manner |= Manner.SlideUp; break;
                case '\\' when wantsKey: manner |= Manner.SlideDown; break;
                case '^' when wantsKey: manner |= Manner.Grace; break;
                case 'o' when wantsKey: manner |= Manner.Harmonic; break;
                // Octave marks move only the latest key: "1'+5" raises the 1 and leaves the 5.
                // Manner, length and force belong to the whole chord.
                case '\'' when keys.Count > 0: keys[^1] = (keys[^1].Degree, keys[^1].Octave + 1); break;
                case ',' when keys.Count > 0: keys[^1] = (keys[^1].Degree, keys[^1].Octave - 1); break;
                case '+' when keys.Count > 0: wantsKey = true; break;
                case '_' when !wantsKey: beats /= 2; break;
                case '.' when !wantsKey: beats *= 1.5; break;
                case '~' when keys.Count > 0: manner |= Manner.Vibrato; break;
                case '*' when keys.Count > 0: manner |= Manner.Roll; break;
                case 'x' when keys.Count > 0: manner |= Manner.Damped; break;
                case '!' when keys.Count > 0: force *= 1.3; break;
                case '?' when keys.Count > 0: force *= 0.65; break;
                default: throw new FormatException($"'{text}' is no note: '{letter}' cannot stand there");
            }
        }
        // Catches an empty text, marks without a number, and a chord that ends in '+', such as
        // "1+".
        if (wantsKey)
            throw new FormatException($"'{text}' is no note: it names no number from 0 to 7");
        return new Sign(kind, beats, keys, manner, force);
    }
}
