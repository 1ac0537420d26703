using System.Text.RegularExpressions;

namespace Mofeng.Content.Generate;

/// <summary>Adds the lines that people say. A line is written once for heroes of both sexes, with the words that differ in braces.</summary>
public static partial class Lines
{
    public static void Add(Book book, string table, string id, string speaker, string text) =>
        book.Add(table, "SERIAL", id, "NPCID", speaker, "KUANG", speaker == "0" ? 0 : 1, "TEXT_MAN", For(text, 1), "TEXT_WOMEN", For(text, 2));

    /// <summary>{小子|丫头} becomes the first or second word.</summary>
    private static string For(string text, int hero) => HeroWords().Replace(text, choice => choice.Groups[hero].Value);

    [GeneratedRegex(@"\{([^|}]*)\|([^}]*)\}")]
    private static partial Regex HeroWords();
}
