using System.Reflection;

namespace Mofeng.Rules.Tables;

/// <summary>Tables that are read together. Each is a public field of the deriving class.</summary>
public abstract class TableSet(ILog? log)
{
    public IEnumerable<ITable> All =>
        GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).Select(f => f.GetValue(this)).OfType<ITable>();

    /// <summary>Empties every table.</summary>
    public void Renew()
    {
        foreach (var table in All)
            table.Renew();
    }

    /// <summary>
    /// Fills every empty table from the text that <paramref name="textOf"/> gives for its file name. A missing text
    /// leaves its table empty.
    /// </summary>
    public virtual void Read(Func<string, string?> textOf)
    {
        foreach (var table in All)
            if (table.File.Length > 0)
                table.Read(textOf, log);
    }

    public void ReadFolder(string folder)
    {
        // Upper and lower case make no difference in the names of the files.
        var files = Directory.EnumerateFiles(folder).ToDictionary(file => Path.GetFileName(file), StringComparer.OrdinalIgnoreCase);
        Renew();
        Read(name => files.TryGetValue(name, out var file) ? File.ReadAllText(file) : null);
    }

    private protected static TRow? Find<TRow>(Table<TRow> table, string id) where TRow : class, IRow, new() =>
        table.TryGetValue(id, out var row) ? row : null;

    private protected TRow? Logged<TRow>(Table<TRow> table, string id, string missed) where TRow : class, IRow, new()
    {
        if (table.TryGetValue(id, out var row))
            return row;
        log?.Info(missed + id);
        return null;
    }

    private protected TRow? Warned<TRow>(Table<TRow> table, string id, string missed) where TRow : class, IRow, new()
    {
        if (table.TryGetValue(id, out var row))
            return row;
        log?.Warning(missed + id);
        return null;
    }

    /// <summary>The table; null until it has been read.</summary>
    private protected static Table<TRow>? Whole<TRow>(Table<TRow> table) where TRow : class, IRow, new() =>
        table.IsRead ? table : null;

    private protected Table<TRow>? Guarded<TRow>(Table<TRow> table, string absent) where TRow : class, IRow, new()
    {
        if (!table.IsRead)
            log?.Warning(absent);
        return Whole(table);
    }
}
