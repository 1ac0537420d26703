namespace Mofeng.Rules.Tables;

/// <summary>The rows of one file by their keys, in the order of the file. Keys are compared as texts: "01" is not "1".</summary>
public sealed class Table<TRow>(string file, string? missing = null, string? read = null) : OrderedDictionary<string, TRow>, ITable
    where TRow : class, IRow, new()
{
    public string File => file;

    /// <summary>The number of the cell with the key. Null for a table without keys: its rows are counted from 1.</summary>
    public int? KeyCell { get; init; } = 1;

    internal RepeatedKey Repeated { get; init; }

    public bool IsRead { get; private set; }

    public Type Columns => typeof(TRow).BaseType!.GenericTypeArguments[0];

    IEnumerable<(string Key, IRow Row)> ITable.Rows => this.Select(row => (row.Key, (IRow)row.Value));

    internal void Replace(IReadOnlyDictionary<string, TRow> rows)
    {
        var kept = rows.ToArray();
        Clear();
        foreach (var (key, row) in kept)
            Add(key, row);
        IsRead = true;
    }

    void ITable.Renew()
    {
        Clear();
        IsRead = true;
    }

    void ITable.Read(Func<string, string?> textOf, ILog? log)
    {
        IsRead = true;
        if (Count > 0)
        {
            log?.Info(read ?? $"{file} Readed");
            return;
        }

        if (textOf(file) is not { } text)
        {
            log?.Info(missing ?? $"{file} is Missing");
            return;
        }

        var number = 0;
        for (var end = text.IndexOf('\n'); end >= 0;)
        {
            var start = end + 1;
            end = text.IndexOf('\n', start);
            Add(text.AsMemory(start..(end < 0 ? text.Length : end)), ++number, log);
        }
    }

    private void Add(ReadOnlyMemory<char> line, int number, ILog? log)
    {
        if (KeyOf(line.Span, number) is not { } key)
        {
            log?.Warning($"{file}: 第{number}行没有编号，已跳过");
            return;
        }

        if (TryGetValue(key, out var first))
        {
            if (Repeated == RepeatedKey.Replaces)
                first.SetLine(line);
            Report(key, log);
            return;
        }

        var row = new TRow();
        row.SetLine(line);
        Add(key, row);
    }

    private string? KeyOf(ReadOnlySpan<char> line, int number)
    {
        if (line.Length == 0)
            return null;
        if (KeyCell is not { } cell)
            return number.ToString();

        for (; cell > 0; cell--)
        {
            var comma = line.IndexOf(',');
            if (comma < 0)
                return null;
            line = line[(comma + 1)..];
        }

        var end = line.IndexOf(',');
        return (end < 0 ? line : line[..end]).ToString();
    }

    private void Report(string key, ILog? log)
    {
        switch (Repeated)
        {
            case RepeatedKey.Skipped: log?.Info("重复的id id= " + key); break;
            case RepeatedKey.SkippedWithoutKey: log?.Info("重复idTrue"); break;
            case RepeatedKey.Replaces: log?.Info("ELEID" + key); break;
        }
    }
}

/// <summary>What happens with a second row that has the same key.</summary>
internal enum RepeatedKey { Skipped, SkippedWithoutKey, SkippedSilently, Replaces }

/// <summary>A table of any row, for those who go through all of them.</summary>
public interface ITable
{
    string File { get; }
    int? KeyCell { get; }

    /// <summary>The enumeration of the columns.</summary>
    Type Columns { get; }

    IEnumerable<(string Key, IRow Row)> Rows { get; }

    internal void Renew();
    internal void Read(Func<string, string?> textOf, ILog? log);
}
