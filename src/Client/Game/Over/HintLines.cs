namespace Mofeng.Client.Game;

/// <summary>Breaks the words of a step where a reader pauses, so that no name is torn and no last word stands alone.</summary>
public static class HintLines
{
    /// <summary>So many characters fit into a line of the hint.</summary>
    private const int Longest = 20;

    private const string Pauses = "，。！？,";

    /// <param name="words">What stands in brackets is to be coloured; the brackets take no room.</param>
    public static string Of(string words)
    {
        if (words.Contains('\n') || Length(words) <= Longest)
            return words;
        var pause = Enumerable.Range(1, words.Length - 1)
            .FirstOrDefault(at => Pauses.Contains(words[at - 1]) && Length(words[..at]) <= Longest && Length(words[at..]) <= Longest);
        return pause == 0 ? words : words.Insert(pause, "\n");
    }

    private static int Length(string words) => words.Count(static one => one is not ('[' or ']'));
}
