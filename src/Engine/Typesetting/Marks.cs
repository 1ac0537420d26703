namespace Mofeng.Engine.Typesetting;

/// <summary>What comes to its end before a pause, from the shortest pause to the longest.</summary>
internal enum Pause
{
    None,
    Item,
    Clause,
    Sentence,
}

/// <summary>What the marks of a text mean for its lines.</summary>
internal static class Marks
{
    private const string Sentence = "。！？…", Clause = "，；：—", Item = "、";
    private const string Closing = "”’》）〉」』】〕)]}";
    private const string NeverFirst = Sentence + Clause + Item + Closing + "·％%,.!?;:~～";
    private const string NeverLast = "（《“‘〈「『【〔([{#￥$";

    public static bool NeverBegins(int codepoint) => Contains(NeverFirst, codepoint);

    public static bool NeverEnds(int codepoint) => Contains(NeverLast, codepoint);

    public static bool IsSign(int codepoint) => codepoint > ' ' && !NeverBegins(codepoint) && !NeverEnds(codepoint);

    /// <summary>How long a reader pauses after these words. A closing quote belongs to the mark before it.</summary>
    public static Pause PauseAfter(ReadOnlySpan<Letter> words)
    {
        var last = words.Length - 1;
        while (last > 0 && (words[last].Codepoint == ' ' || Contains(Closing, words[last].Codepoint)))
            last--;
        var mark = words[last].Codepoint;
        return Contains(Sentence, mark) ? Pause.Sentence : Contains(Clause, mark) ? Pause.Clause : Contains(Item, mark) ? Pause.Item : Pause.None;
    }

    private static bool Contains(string marks, int codepoint) => codepoint <= char.MaxValue && marks.Contains((char)codepoint);
}
