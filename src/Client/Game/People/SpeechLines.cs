using Mofeng.Engine.Typesetting;

namespace Mofeng.Client.Game;

/// <summary>Breaks spoken words into rows for the speech box, where a reader would pause.</summary>
public static class SpeechLines
{
    /// <summary>
    /// In characters: the width of a full row, and the width of the longest one. A row may be longer than full if only a few characters
    /// would be left for the next.
    /// </summary>
    public const int Width = 11, Longest = 14;

    private const string Pauses = "，。！？…：；、’—";

    /// <summary>No row begins with one of these.</summary>
    private const string Closing = Pauses + "）";

    /// <param name="line">The words as in the tables: "$" begins a new row, and tags for colours are not counted.</param>
    public static string Of(string line) => string.Join('\n', line.Split('$').Select(Break));

    private static string Break(string row)
    {
        int[] places = [.. PlacesShown(row)];
        var shown = string.Concat(places.Select(at => row[at]));
        foreach (var start in Starts(shown).Reverse())
            row = row.Insert(places[start], "\n");
        return row;
    }

    private static IEnumerable<int> PlacesShown(string row)
    {
        var isTag = false;
        for (var i = 0; i < row.Length; i++)
        {
            isTag |= row[i] == '<';
            if (!isTag)
                yield return i;
            isTag &= row[i] != '>';
        }
    }

    /// <summary>Where the rows after the first one begin.</summary>
    private static IEnumerable<int> Starts(string text)
    {
        for (var start = 0; text.Length - start > Width;)
        {
            var rest = text[start..];
            var end = EndOfRow(rest);
            if (rest.Length <= Longest && LineBreaks.IsLonely(rest[end..]))
                yield break;
            yield return start += end;
        }
    }

    /// <summary>The end of a row: after punctuation if both rows then fit, otherwise where the row is full.</summary>
    private static int EndOfRow(string text)
    {
        var breaths = Enumerable.Range(1, Width).Reverse().Where(at => Pauses.Contains(text[at - 1]) && !Closing.Contains(text[at])).ToArray();
        var end = Array.Find(breaths, at => text.Length - at <= Width);
        if (end == 0)
            end = text.Length <= 2 * Width ? Width : breaths.FirstOrDefault(Width);
        while (Closing.Contains(text[end]))
            end--;
        return end;
    }
}
