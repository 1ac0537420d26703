/*
 * Tests the cells that the column rules mark as text or as a spoken line. Check picks the columns
 * and runs the private tests in order, so a cell gets one warning at most, for its first fault;
 * length and last sign count for spoken lines only. Signs that the fonts lack are looked up apart
 * from that and reported as stops.
 */
using System.Text.RegularExpressions;
using Mofeng.Client.Game;
using Mofeng.Content.Check.Columns;

namespace Mofeng.Content.Check;

/// <summary>Texts that would look wrong on the screen.</summary>
internal static partial class TextRules
{
    /// <summary>The number of lines that fit into the speech box.</summary>
    private const int MostRows = 3;

    public static void Check(GameContent content)
    {
        var tables = content.Tables.All.Concat(content.Server.All).Where(table => table.File.Length > 0)
            .ToDictionary(table => Path.GetFileNameWithoutExtension(table.File));
        // Shared by all tables: a sign is looked up once, and a missing one is named only at the
        // first cell that has it.
        var asked = new HashSet<char>();
        var told = new HashSet<(string Key, string Fault)>();
        foreach (var (name, column, rule) in ColumnRules.All())
        {
            if (!tables.TryGetValue(name, out var table) || !(rule.EndsWith("text") || rule == "line"))
                continue;
            var cell = (int)Enum.Parse(table.Columns, column);
            foreach (var (key, row) in table.Rows)
            {
                var text = row.data[cell].Trim();
                // Most lines are the same for men and women. The fault is reported once.
                if ((Tags(text) ?? Quotes(text) ?? (rule == "line" ? Line(text) ?? End(text) : null)) is { } fault && told.Add((key, fault)))
                    content.Report.Warn(table.File, key, column, fault);
                foreach (var sign in text)
                    if (!char.IsSurrogate(sign) && asked.Add(sign) && content.References.Asset("font/", sign.ToString()) is not null)
                        content.Report.Stop(table.File, key, column, $"The fonts do not have '{sign}'.");
            }
        }
    }

    private static string? Tags(string text)
    {
        if (text.Contains('{'))
            return "A brace would be shown as it stands.";

        // Tags must close in reverse order. In "<color=red><b>x</color></b>" the first closing tag
        // pops "b" instead of "color" and is reported.
        var open = new Stack<string>();
        foreach (Match tag in Tag().Matches(text))
        {
            var name = tag.Groups["name"].Value;
            if (name is not ("color" or "size" or "b" or "i"))
                return $"'{tag.Value}' is no tag and would be shown as it stands.";
            if (!tag.Value.StartsWith("</"))
                open.Push(name);
            else if (!open.TryPop(out var last) || last != name)
                return $"'{tag.Value}' closes nothing.";
        }

        return open.Count > 0 ? $"The tag <{open.Peek()}> is never closed." : null;
    }

    private static string? Quotes(string text) => text.AsSpan().IndexOfAny("「」『』") >= 0 ? "Corner marks stand nowhere else: pages quote with “”, people with ‘’." : null;

    /// <summary>Spoken lines and other sentences must end with a punctuation mark.</summary>
    public static string? End(string text) => text is [.., var last] && !"。！？…—）’”".Contains(last) ? $"'{text}' lacks its last sign." : null;

    /// <summary>
    /// Tags are taken out before counting, as they fill no space in a row. Three rows pass, four do
    /// not, and the row count is tested before the length.
    /// </summary>
    private static string? Line(string text)
    {
        var rows = Tag().Replace(SpeechLines.Of(text), "").Split('\n');
        return rows.Length > MostRows ? $"{rows.Length} rows, the speech box shows {MostRows}."
            : rows.FirstOrDefault(row => row.Length > SpeechLines.Longest) is { } row ? $"'{row}' is longer than {SpeechLines.Longest} characters. Break the line with $."
            : null;
    }

    /// <summary>
    /// The closing "&gt;" is optional, so that a lone "&lt;" matches too, up to the end of the
    /// text, and Tags can report it. In "&lt;color=red&gt;" the name ends at "=".
    /// </summary>
    [GeneratedRegex("</?(?<name>[^>=]*)=?[^>]*>?")]
    private static partial Regex Tag();
}
