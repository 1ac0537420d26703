/*
 * Turns the text list of short sounds into scores. Split cuts it at the lines that begin with
 * "sound " and passes over whatever stands before the first of them. Read takes one such piece
 * together with its line number, reads the head line and lets Layer make a voice from each line
 * below it.
 */
namespace Mofeng.Sound;

/// <summary>Reads the list of short sounds. The first lines of that file explain its columns.</summary>
public static class EffectReader
{
    private const double Key = 62;

    /// <summary>Cuts the list into single sounds. After a change in one of them, the others need not be made again.</summary>
    public static IEnumerable<(string Name, string Text, int Line)> Split(string text)
    {
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length;)
        {
            var first = i++;
            if (!lines[first].StartsWith("sound ", StringComparison.Ordinal))
                continue;
            while (i < lines.Length && !lines[i].StartsWith("sound ", StringComparison.Ordinal))
                i++;
            // Trim removes a carriage return left by the split at '\n'. A head without a name
            // gives an empty one.
            var name = lines[first].Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(1)?.Trim() ?? "";
            yield return (name, string.Join('\n', lines[first..i]), first + 1);
        }
    }

    public static Score Read(string file, string text, int firstLine)
    {
        var lines = SourceLine.Of(file, text, firstLine).ToList();
        var head = lines[0];
        var seconds = head.Number(2, 0.05, 10);
        double level = head.Number(3, -40, -6), room = head.Number(4, 0, 1);
        var voices = lines.Skip(1).Select((line, i) => Layer(line, i)).ToList();
        if (voices.Count == 0)
            throw head.Fault(0, "this sound has no layer");
        return new Score(head[1], 1, seconds, false, room, level, voices);
    }

    /// <summary>
    /// All keys of a chord become notes with the same start, length and strength. The strength is
    /// written in percent, so 80 becomes 0.8. The index keeps the names of two layers with one
    /// instrument apart, as in "block 0" and "block 1".
    /// </summary>
    private static Voice Layer(SourceLine line, int index)
    {
        var instrument = line.Instrument(0);
        var sign = line.Sign(1);
        if (sign.Kind != SignKind.Note)
            throw line.Fault(1, "a layer needs a note");
        double start = line.Number(2, 0, 10), length = line.Number(3, 0.01, 10), strength = line.Number(4, 1, 150) / 100;
        var notes = sign.Keys.Select((_, i) => Player.Note(sign, i, Key, start, length, strength)).ToList();
        return new Voice($"{line[0]} {index}", instrument, 1, 0, notes);
    }
}
