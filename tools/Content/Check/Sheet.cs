namespace Mofeng.Content.Check;

/// <summary>The text of a table, cut into cells, with all its faults.</summary>
/// <param name="single">The game reads one row only, and always reads it.</param>
internal sealed class Sheet(string file, Type columns, int? keyCell, bool single = false)
{
    private readonly Dictionary<string, int> _cells =
        Enum.GetNames(columns).ToDictionary(name => name, name => (int)Enum.Parse(columns, name));

    public string File => file;

    /// <summary>The name that references use: "item" for item.csv.</summary>
    public string Name => Path.GetFileNameWithoutExtension(file);

    public int? KeyCell => keyCell;

    public int Width => _cells.Values.Max() + 1;

    public string Header
    {
        get
        {
            var names = new string[Width];
            foreach (var (name, cell) in _cells)
                names[cell] = name;
            return string.Join(',', names);
        }
    }

    public List<string[]> Rows { get; } = [];

    /// <summary>The keys of all rows. References are looked up here, so a faulty row is still there to be named.</summary>
    public HashSet<string> Keys { get; } = [];

    /// <summary>The names of all columns except that of the key.</summary>
    public IEnumerable<string> Columns => from column in _cells where column.Value != keyCell select column.Key;

    public int? CellOf(string column) => _cells.TryGetValue(column, out var cell) ? cell : null;

    public string KeyOf(string[] row) => keyCell is { } cell && cell < row.Length ? row[cell] : $"row {Rows.IndexOf(row) + 1}";

    public void Read(string? text, Report report)
    {
        if (text is null)
        {
            report.Stop(file, "", "", "This table is missing.");
            return;
        }

        var lines = text.Split('\n');
        var written = lines[0].Split(',');
        if (lines[0] != Header)
            report.Stop(file, "", "", Difference(written));

        for (var i = 1; i < lines.Length; i++)
            Take(lines[i], i + 1, i == lines.Length - 1, written, report);
        if (single && Rows.Count != 1)
            report.Stop(file, "", "", $"This table needs exactly one row and has {Rows.Count}.");
    }

    /// <summary>The table in a form that the game can read, with all faults of form corrected.</summary>
    public string Mended()
    {
        IEnumerable<string[]> rows = single && Rows.Count == 0 ? [new string[Width]] : Rows;
        return string.Join('\n', rows.Select(row => string.Join(',', row)).Prepend(Header));
    }

    /// <summary>The finished table has its columns from columns.txt, and the game finds its cells by those of the row's class.</summary>
    private string Difference(string[] written)
    {
        var (known, rows) = (Header.Split(','), $"{columns.DeclaringType!.Name} in src/Rules/Tables/Rows");
        return written.Except(known).FirstOrDefault() is { } unknown ? $"columns.txt has a column '{unknown}' that {rows} lacks."
            : known.Except(written).FirstOrDefault() is { } missing ? $"columns.txt lacks the column '{missing}' that {rows} has."
            : $"columns.txt names the columns in another order than {rows}.";
    }

    private void Take(string line, int number, bool last, string[] written, Report report)
    {
        if (line.Trim().Length == 0)
        {
            report.Stop(file, "", "", last ? "The file ends with a line break. The last row has to be its end." : $"Line {number} is empty.");
            return;
        }

        var row = line.Split(',');
        if (written.Length != Width && row.Length == written.Length) // the fault in the header is reported already, and would be the same in each row
            row = [.. Header.Split(',').Select(name => Array.IndexOf(written, name) is >= 0 and var cell ? row[cell] : "")];
        var key = keyCell is { } cell && cell < row.Length ? row[cell] : $"line {number}";
        if (row.Length != Width)
        {
            report.Stop(file, key, "", $"{row.Length} cells instead of {Width}."
                + (row.Length > Width ? " Is there a comma in a text? Texts use '，'." : ""));
            Array.Resize(ref row, Width);
            row = Array.ConvertAll(row, text => text ?? "");
        }

        if (line.Contains('\r'))
            report.Stop(file, key, "", "A carriage return stands in this line. Save the file with plain line feeds.");
        if (keyCell is not null && !Keys.Add(key))
        {
            report.Stop(file, key, "", "There are two rows with this key.");
            return;
        }

        Rows.Add(row);
    }
}
