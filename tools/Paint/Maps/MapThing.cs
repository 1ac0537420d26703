using System.Globalization;

namespace Mofeng.Paint.Maps;

/// <summary>
/// A single thing on a map, written as "boat 11,5", "platform 16,9 5x3" or "banner 20,14 red". Whole numbers are the middle of a cell.
/// </summary>
public sealed record MapThing(string Kind, float X, float Y, float Wide, float High, string Colour, string File, int Row)
{
    public const string Landing = "landing", Way = "way";

    /// <summary>A person who walks to and fro in the street. The width is the number of cells for that.</summary>
    public const string Passer = "passer";

    public (int X, int Y) Cell => ((int)MathF.Round(X), (int)MathF.Round(Y));

    public static MapThing? Parse(string kind, string[] words, string file, int row)
    {
        if (words.Length == 0 || !Pair(words[0], ',', out var x, out var y))
            return null;
        float wide = 1, high = 1;
        var colour = "";
        foreach (var word in words.Skip(1))
            if (!Pair(word, 'x', out wide, out high))
                colour = word;
        return new(kind, x, y, wide == 0 ? 1 : wide, high == 0 ? 1 : high, colour, file, row);
    }

    private static bool Pair(string text, char between, out float first, out float second)
    {
        first = second = 0;
        var cut = text.IndexOf(between);
        return cut > 0 && Number(text[..cut], out first) && Number(text[(cut + 1)..], out second);
    }

    private static bool Number(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
