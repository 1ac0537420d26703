namespace Mofeng.Engine.Typesetting;

/// <summary>Where a line may end: between Chinese characters, but no mark is torn from the word it belongs to.</summary>
public static class LineBreaks
{
    private const string NeverFirst = "。，！？”’》、；：）〉」』】〕…—·％%,.!?;:)]}~～";
    private const string NeverLast = "（《“‘〈「『【〔([{#￥$";

    public static bool IsAllowed(int before, int after)
    {
        if (after == ' ')
            return false; // spaces hang over the edge of the line that they end
        if (Contains(NeverFirst, after) || Contains(NeverLast, before))
            return false;
        return before == ' ' || StandsAlone(before) || StandsAlone(after);
    }

    /// <summary>Chinese characters and marks; Latin letters and digits keep together instead.</summary>
    private static bool StandsAlone(int codepoint) => codepoint >= 0x2E80 || codepoint is >= 0x2010 and <= 0x2027;

    private static bool Contains(string marks, int codepoint) => codepoint <= char.MaxValue && marks.Contains((char)codepoint);
}
