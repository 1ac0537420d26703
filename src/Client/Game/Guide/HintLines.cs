namespace Mofeng.Client.Game;

/// <summary>Breaks the guide's words into two lines at a comma or a full stop, so that no name is broken and no word stands alone.</summary>
public static class HintLines
{
    /// <summary>The longest line in characters; then in units of the canvas the width of a character, and the room beside the line.</summary>
    private const int Longest = 20, Character = 28, Edges = 60;

    private const string Pauses = "，。！？,";

    /// <param name="words">The text. Words in brackets are coloured later, and the brackets themselves take no room.</param>
    public static string Of(string words)
    {
        if (words.Contains('\n') || Length(words) <= Longest)
            return words;
        var pauses = Enumerable.Range(1, words.Length - 1).Where(at => Pauses.Contains(words[at - 1])).ToList();
        var (longer, pause) = pauses.Select(at => (Math.Max(Length(words[..at]), Length(words[at..])), at)).DefaultIfEmpty().Min();
        return pause == 0 || longer > Longest ? words : words.Insert(pause, "\n");
    }

    /// <summary>How wide a hint has to be for these lines.</summary>
    public static float WidthOf(string lines) => lines.Split('\n').Max(line => Math.Min(Length(line), Longest)) * Character + Edges;

    private static int Length(string words) => words.Count(static one => one is not ('[' or ']'));
}
