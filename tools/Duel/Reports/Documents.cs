using System.Text;
using System.Text.RegularExpressions;

namespace Mofeng.Duels.Reports;

/// <summary>
/// Keeps the measured tables in documents up to date. Each stands between <c>&lt;!-- ./duel --story --&gt;</c>, which names the command
/// that writes it, and <c>&lt;!-- end --&gt;</c>.
/// </summary>
public static partial class Documents
{
    /// <summary>Replaces the tables in a document and keeps its other text.</summary>
    public static void Write(string path, Action<string, TextWriter> write) => File.WriteAllText(path, Table().Replace(File.ReadAllText(path), place =>
    {
        var table = new StringWriter(new StringBuilder("\n\n")) { NewLine = "\n" };
        write(place.Groups["word"].Value, table);
        return table.ToString().TrimEnd() + "\n\n";
    }));

    [GeneratedRegex(@"(?<=<!-- \./duel (?<word>--\w+) -->).*?(?=<!-- end -->)", RegexOptions.Singleline)]
    private static partial Regex Table();
}
