namespace Mofeng.Engine.Typesetting;

/// <summary>Where a line may end: between Chinese characters, but no mark is torn from the word it belongs to.</summary>
public static class LineBreaks
{
    private const string NeverFirst = "。，！？”’》、；：）〉」』】〕…—·％%,.!?;:)]}~～";
    private const string NeverLast = "（《“‘〈「『【〔([{#￥$";

    private const int FewestSigns = 2;

    public static bool IsAllowed(int before, int after)
    {
        if (after == ' ')
            return false; // a space never begins a line: it stays at the end of the one before, outside the edge
        if (Contains(NeverFirst, after) || Contains(NeverLast, before))
            return false;
        return before == ' ' || StandsAlone(before) || StandsAlone(after);
    }

    /// <summary>Whether the line has fewer than two signs besides punctuation. Such a last line looks forgotten.</summary>
    public static bool IsLonely(string line) => line.Count(static sign => IsSign(sign)) < FewestSigns;

    /// <inheritdoc cref="IsLonely(string)"/>
    public static bool IsLonely(ReadOnlySpan<Letter> line)
    {
        var signs = 0;
        foreach (ref readonly var letter in line)
            if (IsSign(letter.Codepoint))
                signs++;
        return signs < FewestSigns;
    }

    private static bool IsSign(int codepoint) => codepoint > ' ' && !Contains(NeverFirst, codepoint) && !Contains(NeverLast, codepoint);

    /// <summary>Chinese characters and marks; Latin letters and digits keep together instead.</summary>
    private static bool StandsAlone(int codepoint) => codepoint >= 0x2E80 || codepoint is >= 0x2010 and <= 0x2027;

    private static bool Contains(string marks, int codepoint) => codepoint <= char.MaxValue && marks.Contains((char)codepoint);
}
