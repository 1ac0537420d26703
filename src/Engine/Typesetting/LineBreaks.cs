using System.Runtime.InteropServices;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Typesetting;

/// <summary>Finds where the lines of a paragraph end: where a reader pauses, as long as the paragraph needs no more lines for it.</summary>
public static class LineBreaks
{
    /// <summary>In a longer paragraph the text only flows, and full lines are easier to read than many that stop early.</summary>
    private const int MostPausing = 5;

    private const int FewestSigns = 2;

    /// <summary>Of a full line: the shortest part of a sentence that gets a line of its own.</summary>
    private const float ShortestPart = 0.25f;

    /// <summary>A little tolerance, because boxes are often made exactly as long as their text.</summary>
    private const float Tolerance = 0.05f;

    /// <summary>Breaks a text before it is known how wide its box will be. Tags are not counted.</summary>
    /// <param name="full">The length of a full line, in characters.</param>
    /// <param name="longest">The last line may be so long if otherwise a single sign would be left for one more.</param>
    public static string Wrap(string text, int full, int longest) =>
        string.Join('\n', text.Split('\n').Select(paragraph => WrapParagraph(paragraph, full, longest)));

    /// <param name="paragraph">Characters without a line break.</param>
    /// <param name="limit">The length of a full line.</param>
    /// <param name="longest">The last line may be so long if otherwise a single sign would be left for one more.</param>
    /// <param name="ends">Takes where each line ends: the place of the character after it.</param>
    internal static void Find(ReadOnlySpan<Letter> paragraph, float limit, float longest, List<int> ends)
    {
        ends.Clear();
        do
            ends.Add(FullLine(paragraph, ends.Count > 0 ? ends[^1] : 0, limit));
        while (ends[^1] < paragraph.Length);

        if (ends.Count is > 1 and <= MostPausing)
            EndAtPauses(paragraph, limit, ends);
        if (ends.Count > 1 && IsLonely(paragraph[ends[^2]..]))
            KeepCompany(paragraph, limit, longest, ends);
    }

    private static string WrapParagraph(string paragraph, int full, int longest)
    {
        var (letters, ends) = (new List<Letter>(), new List<int>());
        RichText.Read(paragraph, isRich: true, Face.Serif, size: 1, letters);
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters))
            letter.Advance = 1;
        Find(CollectionsMarshal.AsSpan(letters), full, longest, ends);
        foreach (var end in ends.SkipLast(1).Reverse())
            paragraph = paragraph.Insert(letters[end].Index, "\n");
        return paragraph;
    }

    /// <summary>The length of a line without spaces at its end, which stand outside the edge.</summary>
    internal static float LengthOf(ReadOnlySpan<Letter> line)
    {
        float length = 0, seen = 0;
        foreach (ref readonly var letter in line)
        {
            length += letter.Advance;
            if (letter.Codepoint != ' ')
                seen = length;
        }

        return seen;
    }

    /// <summary>The end of a line that takes as much as it can.</summary>
    private static int FullLine(ReadOnlySpan<Letter> letters, int start, float limit)
    {
        float length = 0;
        for (var i = start; i < letters.Length; i++)
        {
            length += letters[i].Advance;
            if (length <= limit + Tolerance || letters[i].Codepoint == ' ' || i == start)
                continue;
            var end = i;
            while (end > start && !IsAllowed(letters, end))
                end--;
            return end > start ? end : i; // a word that is longer than any line is cut
        }

        return letters.Length;
    }

    private static void EndAtPauses(ReadOnlySpan<Letter> letters, float limit, List<int> ends)
    {
        Span<int> earliest = stackalloc int[MostPausing];
        var next = letters.Length;
        for (var line = ends.Count - 1; line > 0; line--)
            next = earliest[line] = Math.Min(EarliestStart(letters, next, limit), ends[line - 1]);

        var start = 0;
        for (var line = 0; line < ends.Count - 1; line++)
            start = ends[line] = BestEnd(letters, start, earliest[line + 1], limit, isNextLast: line == ends.Count - 2);
    }

    /// <summary>Where the line that ends at this place can begin at the earliest.</summary>
    private static int EarliestStart(ReadOnlySpan<Letter> letters, int end, float limit)
    {
        var start = end;
        float length = 0;
        var isSeen = false;
        for (var i = end - 1; i > 0; i--)
        {
            isSeen |= letters[i].Codepoint != ' ';
            length += isSeen ? letters[i].Advance : 0;
            if (length > limit + Tolerance)
                break;
            if (IsAllowed(letters, i))
                start = i;
        }

        return start;
    }

    /// <summary>The last of the longest pauses that fit into a line, or its full length if there is none.</summary>
    private static int BestEnd(ReadOnlySpan<Letter> letters, int start, int earliest, float limit, bool isNextLast)
    {
        var full = FullLine(letters, start, limit);
        var (best, longest) = (full, Pause.None);
        for (var end = full; end > start && end >= earliest; end--)
        {
            if (Marks.PauseAfter(letters[start..end]) is var pause && pause > longest && IsAllowed(letters, end)
                && LooksWhole(letters[start..end], pause, limit) && (!isNextLast || LooksWhole(letters[end..], pause, limit)))
                (best, longest) = (end, pause);
        }

        return best;
    }

    /// <summary>A short sentence may have a line of its own. Any other short line looks forgotten.</summary>
    private static bool LooksWhole(ReadOnlySpan<Letter> line, Pause pause, float limit) =>
        !IsLonely(line) && (pause == Pause.Sentence || LengthOf(line) >= limit * ShortestPart);

    /// <summary>A single sign on the last line goes up, or gets some more from the line above, as long as that keeps at least two.</summary>
    private static void KeepCompany(ReadOnlySpan<Letter> letters, float limit, float longest, List<int> ends)
    {
        var above = ends.Count > 2 ? ends[^3] : 0;
        if (LengthOf(letters[above..]) <= longest)
        {
            ends.RemoveAt(ends.Count - 2);
            return;
        }

        var earlier = ends[^2] - 1;
        while (earlier > above && (!IsAllowed(letters, earlier) || IsLonely(letters[earlier..])))
            earlier--;
        if (earlier > above && !IsLonely(letters[above..earlier]) && LengthOf(letters[earlier..]) <= limit)
            ends[^2] = earlier;
    }

    private static bool IsLonely(ReadOnlySpan<Letter> line)
    {
        var signs = 0;
        foreach (ref readonly var letter in line)
            if (Marks.IsSign(letter.Codepoint))
                signs++;
        return signs < FewestSigns;
    }

    /// <summary>Between Chinese characters a line may end anywhere, but no mark is torn from the word it belongs to.</summary>
    private static bool IsAllowed(ReadOnlySpan<Letter> letters, int end)
    {
        int before = letters[end - 1].Codepoint, after = letters[end].Codepoint;
        if (after == ' ')
            return false; // a space never begins a line: it stays at the end of the one before, outside the edge
        if (Marks.NeverBegins(after) || Marks.NeverEnds(before))
            return false;
        return before == ' ' || StandsAlone(before) || StandsAlone(after);
    }

    /// <summary>Chinese characters and marks; Latin letters and digits keep together instead.</summary>
    private static bool StandsAlone(int codepoint) => codepoint >= 0x2E80 || codepoint is >= 0x2010 and <= 0x2027;
}
