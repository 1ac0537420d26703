using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>A row in the making. It holds only the columns that have been filled.</summary>
/// <param name="origin">The file and line of the row's source.</param>
public sealed class Row(string origin)
{
    private readonly Dictionary<string, string> _cells = [];

    public string this[string column]
    {
        get => _cells.GetValueOrDefault(column, "");
        set => _cells[column] = value;
    }

    public string Origin => origin;

    public IEnumerable<string> Filled => _cells.Keys;

    public bool Has(string column) => this[column] != "";

    /// <summary>Reads a note of the source that is no column of the table, and strikes it out.</summary>
    public string Take(string note) => _cells.Remove(note, out var text) ? text : "";

    public int Number(string column) => int.TryParse(this[column], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw Fault($"{column} '{this[column]}' is no number");

    public void Default(string column, object value)
    {
        if (!Has(column))
            this[column] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    public InvalidDataException Fault(string what) => new($"{origin}: {what}");
}
