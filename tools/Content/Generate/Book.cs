using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>All tables in the making, in the order of <c>columns.txt</c>.</summary>
public sealed class Book
{
    private readonly List<Table> _tables = [];

    public Book(string folder)
    {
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

    public Table this[string name] => _tables.Find(table => table.Name == name) ?? throw new KeyNotFoundException($"no table {name} in columns.txt");

    /// <summary>Adds a row, its cells given as column and value in turn.</summary>
    public Row Add(string table, params object[] cells)
    {
        var row = new Row($"{table} {(cells.Length > 1 ? cells[1] : "")}");
        for (var i = 0; i < cells.Length; i += 2)
            row[(string)cells[i]] = Convert.ToString(cells[i + 1], CultureInfo.InvariantCulture) ?? "";
        this[table].Rows.Add(row);
        return row;
    }

    public IReadOnlyList<(string, string)> Texts() =>
        [.. _tables.Select(table => (table.Name == "Tower" ? "Tower" : table.Name + ".csv", table.Text()))];
}
