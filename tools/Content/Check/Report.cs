using Mofeng.Rules.Tables;

namespace Mofeng.Content.Check;

/// <summary>Collects faults. It remembers the file and the key of each row, so a rule only has to give the row and the column.</summary>
internal sealed class Report
{
    private readonly Dictionary<IRow, (string File, string Key)> _places = [];

    private readonly HashSet<Fault> _told = [];

    public List<Fault> Faults { get; } = [];

    public void Place(IRow row, string file, string key) => _places[row] = (file, key);

    public string KeyOf(IRow row) => _places.GetValueOrDefault(row).Key ?? "";

    public void Stop(string file, string row, string column, string what) => Tell(new Fault(true, file, row, column, what));

    public void Stop<TColumn>(Row<TColumn> row, TColumn column, string what) where TColumn : struct, Enum => Add(true, row, column, what);

    public void Warn<TColumn>(Row<TColumn> row, TColumn column, string what) where TColumn : struct, Enum => Add(false, row, column, what);

    public void Warn(string file, string row, string column, string what) => Tell(new Fault(false, file, row, column, what));

    private void Add<TColumn>(bool stops, Row<TColumn> row, TColumn column, string what) where TColumn : struct, Enum
    {
        var (file, key) = _places.GetValueOrDefault(row, (row.GetType().Name, ""));
        // A text such as "is too many" is put behind the content of the cell. One such as "The cell is closed." is a whole sentence.
        var cell = row.GetData(column);
        Tell(new Fault(stops, file, key, column.ToString(), char.IsLower(what[0]) && cell.Length > 0 ? $"'{cell}' {what}" : what));
    }

    /// <summary>Several rules may find the same fault. It is reported once.</summary>
    private void Tell(Fault fault)
    {
        if (_told.Add(fault))
            Faults.Add(fault);
    }
}
