using System.Text.RegularExpressions;

namespace Mofeng.Content.Generate;

/// <summary>What people say: one writing for men and women, broken where a reader would breathe.</summary>
public static partial class Lines
{
    /// <summary>Most characters that fit beside each other in a speech box.</summary>
    public const int Width = 11;

    private const string Breath = "，。！？…：；、’—";

    /// <summary>No row begins with one of these.</summary>
    private const string Closing = Breath + "）";

    public static void Add(Book book, string table, string id, string speaker, string text) =>
        book.Add(table, "SERIAL", id, "NPCID", speaker, "KUANG", speaker == "0" ? 0 : 1, "TEXT_MAN", For(text, 1), "TEXT_WOMEN", For(text, 2));

    /// <summary>{小子|丫头} becomes the first or second word.</summary>
    private static string For(string text, int hero) => Break(HeroWords().Replace(text, choice => choice.Groups[hero].Value));

    /// <summary>Puts "$" where the box begins a new row, besides those that the writer has set.</summary>
    public static string Break(string text) => string.Join('$', text.Split('$').Select(Wrap));

    /// <summary>After punctuation when both rows then fit, else when the row is full.</summary>
    private static string Wrap(string text)
    {
        if (text.Length <= Width)
            return text;
        var breaths = Enumerable.Range(1, Width).Reverse().Where(at => Breath.Contains(text[at - 1]) && !Closing.Contains(text[at])).ToArray();
        var first = Array.Find(breaths, at => text.Length - at <= Width);
        if (first == 0)
            first = text.Length <= 2 * Width ? Width : breaths.FirstOrDefault(Width);
        while (Closing.Contains(text[first]))
            first--;
        return text[..first] + '$' + Wrap(text[first..]);
    }

    [GeneratedRegex(@"\{([^|}]*)\|([^}]*)\}")]
    private static partial Regex HeroWords();
}
