namespace Mofeng.Content.Generate;

/// <summary>One table: its columns with their default values, and its rows.</summary>
public sealed class Table
{
    private readonly (string Name, string Default)[] _columns;

    /// <param name="line">Table name, then the columns in order, as <c>NAME=default</c>.</param>
    public Table(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Name = words[0];
        _columns = [.. words.Skip(1).Select(word => word.Split('=', 2)).Select(part => (part[0] == "-" ? "" : part[0], part.Length > 1 ? part[1] : ""))];
    }

    public string Name { get; }

    public List<Row> Rows { get; } = [];

    /// <summary>
    /// Finds the row with this key. If two rows have the same key, both are named here: otherwise the error would show up later as
    /// something else.
    /// </summary>
    public Row? Find(string key) => Rows.FindAll(row => row[_columns[1].Name] == key) switch
    {
        [] => null,
        [var row] => row,
        [var first, .., var last] => throw last.Fault($"there are two rows with the number {key}; the other is {first.Origin}"),
    };

    /// <summary>A source has a header that names its columns; lines with # are remarks.</summary>
    public void Read(string path)
    {
        if (!File.Exists(path))
            return;
        string[]? header = null;
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            if (line == "" || line[0] == '#')
                continue;
            var cells = line.Split(',');
            if (header is null)
            {
                header = cells;
                continue;
            }
            var row = new Row($"{Path.GetFileName(path)}:{number}");
            if (cells.Length != header.Length)
                throw row.Fault($"{cells.Length} cells under a header of {header.Length}");
            for (var i = 0; i < cells.Length; i++)
                if (cells[i] != "")
                    row[header[i]] = cells[i];
            Rows.Add(row);
        }
    }

    /// <summary>For the key of each row, the file and line of its source.</summary>
    public IEnumerable<(string Key, string Origin)> Origins() => Rows.Select(row => (row[_columns[1].Name], row.Origin));

    public string Text() => string.Join('\n', Rows.Select(Line).Prepend(string.Join(',', _columns.Select(column => column.Name))));

    private string Line(Row row)
    {
        foreach (var name in row.Filled)
            if (!Array.Exists(_columns, column => column.Name == name))
                throw row.Fault($"{Name} has no column {name} in columns.txt");
        var line = string.Join(',', _columns.Select(column => Cell(row, column.Name)));
        return line.Count(c => c == ',') == _columns.Length - 1 && !line.Contains('\n')
            ? line
            : throw row.Fault("a comma or line break inside a cell; texts use ，");
    }

    private string Cell(Row row, string name)
    {
        if (row.Has(name))
            return row[name];
        var text = Array.Find(_columns, column => column.Name == name).Default;
        var open = text.IndexOf('{');
        var close = text.IndexOf('}');
        return open < 0 ? text : text[..open] + Cell(row, text[(open + 1)..close]) + text[(close + 1)..];
    }
}
