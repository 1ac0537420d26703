using System.Text.RegularExpressions;

namespace Mofeng.Content.Generate;

/// <summary>What people say: one writing for men and women.</summary>
public static partial class Lines
{
    public static void Add(Book book, string table, string id, string speaker, string text) =>
        book.Add(table, "SERIAL", id, "NPCID", speaker, "KUANG", speaker == "0" ? 0 : 1, "TEXT_MAN", For(text, 1), "TEXT_WOMEN", For(text, 2));

    /// <summary>{小子|丫头} becomes the first or second word.</summary>
    private static string For(string text, int hero) => HeroWords().Replace(text, choice => choice.Groups[hero].Value);

    [GeneratedRegex(@"\{([^|}]*)\|([^}]*)\}")]
    private static partial Regex HeroWords();
}
