using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>All tables while they are being made, in the order of <c>columns.txt</c>.</summary>
public sealed class Book
{
    private readonly List<Table> _tables = [];
    private readonly string _folder;

    public Book(string folder)
    {
        _folder = folder;
        foreach (var line in File.ReadLines(Path.Combine(folder, "columns.txt")).Where(line => line != "" && line[0] != '#'))
        {
            var table = new Table(line);
            _tables.Add(table);
            // A long table may be split: Npc.csv, then Npc.things.csv.
            table.Read(Path.Combine(folder, table.Name + ".csv"));
            var more = new DirectoryInfo(folder).GetFiles(table.Name + ".*.csv").Select(file => file.FullName);
            foreach (var path in more.Order(StringComparer.Ordinal))
                table.Read(path);
        }
    }

    /// <summary>The file and line of the source that is being read. New rows keep it, and it is named with each fault.</summary>
    public string Origin { get; set; } = "columns.txt";

    public Table this[string name] => _tables.Find(table => table.Name == name) ?? throw new KeyNotFoundException($"no table {name} in columns.txt");

    /// <summary>Whether there is a painted background of this name for fights.</summary>
    public bool HasGround(string name) => File.Exists(Path.Combine(_folder, "..", "landscapes", $"bf-{name}.txt"));

    /// <summary>Adds a row, its cells given as column and value in turn.</summary>
    public Row Add(string table, params object[] cells)
    {
        var row = new Row(Origin);
        for (var i = 0; i < cells.Length; i += 2)
            row[(string)cells[i]] = Convert.ToString(cells[i + 1], CultureInfo.InvariantCulture) ?? "";
        this[table].Rows.Add(row);
        return row;
    }

    /// <summary>Goes through the rows of a table. Meanwhile <see cref="Origin"/> is the file and line of the present row.</summary>
    public IEnumerable<Row> Each(string table)
    {
        foreach (var row in this[table].Rows)
        {
            Origin = row.Origin;
            yield return row;
        }
    }

    public IReadOnlyList<(string, string)> Texts() => [.. _tables.Select(table => (FileOf(table), table.Text()))];

    /// <summary>For each row of the finished tables, the file and line of its source.</summary>
    public IEnumerable<((string File, string Key) Row, string Origin)> Origins() =>
        _tables.SelectMany(table => table.Origins().Select(row => ((FileOf(table), row.Key), row.Origin)));

    private static string FileOf(Table table) => table.Name == "Tower" ? "Tower" : table.Name + ".csv";
}
