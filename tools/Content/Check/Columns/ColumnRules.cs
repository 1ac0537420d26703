namespace Mofeng.Content.Check.Columns;

/// <summary>
/// What every column may hold. A line names columns and the alternatives for their cells. The column of the keys has none: see
/// <see cref="KeyRules"/>.
/// </summary>
/// <remarks>
/// Words: <c>text</c>, <c>line</c> (spoken), <c>int</c>, <c>num</c>, <c>num0</c> (from 0), <c>num+</c> (above 0),
/// <c>1..5</c>, <c>1..</c>, <c>date</c>, <c>empty</c>, <c>unread</c> (nobody reads the column), <c>=X</c> (exactly X), <c>@table</c> (a key
/// of that table, <c>@a/b</c> of one of them), <c>^kind/prefix</c> (a picture or sound), <c>condition</c>, <c>stop</c>, <c>need</c>. Parts
/// are joined by '|', ':' or ';', a leading ';', ':' or '|' makes it a list with that separator.
/// </remarks>
internal static partial class ColumnRules
{
    private static readonly (string File, string Lines)[] Files =
    [
        (nameof(Globals), Globals), (nameof(Things), Things), (nameof(Arts), Arts), (nameof(People), People),
        (nameof(Tasks), Tasks), (nameof(World), World), (nameof(Trade), Trade), (nameof(Server), Server),
    ];

    /// <summary>The file with the rules of a table, even if there is none yet.</summary>
    public static string FileOf(string table) =>
        $"tools/Content/Check/Columns/{Files.FirstOrDefault(file => file.Lines.Contains($"[{table}]"), Files[0]).File}.cs";

    /// <summary>Table, column and rule of every line.</summary>
    public static IEnumerable<(string Table, string Column, string Rule)> All()
    {
        var table = "";
        foreach (var line in string.Join('\n', Files.Select(file => file.Lines)).Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line.Length == 0)
                continue;
            if (line[0] == '[')
            {
                table = line.Trim('[', ']');
                continue;
            }

            var words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
            foreach (var column in words[0].Split(','))
                yield return (table, column, words[1]);
        }
    }
}
