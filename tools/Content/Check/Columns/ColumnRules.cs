namespace Mofeng.Content.Check.Columns;

/// <summary>
/// What every column may hold. A line names columns and the alternatives for their cells; columns that nobody reads
/// have no line.
/// </summary>
/// <remarks>
/// Words: <c>text</c>, <c>line</c> (spoken), <c>int</c>, <c>num</c>, <c>num0</c> (from 0), <c>num+</c> (above 0),
/// <c>1..5</c>, <c>1..</c>, <c>empty</c>, <c>=X</c> (exactly X), <c>@table</c> (a key of that table, <c>@a/b</c> of
/// one of them), <c>^kind/prefix</c> (a picture or sound), <c>condition</c>, <c>stop</c>, <c>need</c>. Parts are joined by '|' or ':',
/// a leading ';', ':' or '|' makes it a list with that separator.
/// </remarks>
internal static partial class ColumnRules
{
    /// <summary>Table, column and rule of every line.</summary>
    public static IEnumerable<(string Table, string Column, string Rule)> All()
    {
        var table = "";
        foreach (var line in string.Join('\n', Globals, Things, Arts, People, Tasks, World, Trade, Server).Split('\n', StringSplitOptions.TrimEntries))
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
