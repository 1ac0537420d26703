using System.Text.RegularExpressions;

namespace Mofeng.Content.Generate;

/// <summary>Lines of talks. The writer writes one text for male and female heroes.</summary>
public static partial class Lines
{
    public static void Add(Book book, string table, string id, string speaker, string text) =>
        book.Add(table, "SERIAL", id, "NPCID", speaker, "KUANG", speaker == "0" ? 0 : 1, "TEXT_MAN", For(text, 1), "TEXT_WOMEN", For(text, 2));

    /// <summary>Replaces {小子|丫头} by the first word for a man and by the second for a woman.</summary>
    private static string For(string text, int hero) => HeroWords().Replace(text, choice => choice.Groups[hero].Value);

    [GeneratedRegex(@"\{([^|}]*)\|([^}]*)\}")]
    private static partial Regex HeroWords();
}
