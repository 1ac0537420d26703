namespace Mofeng.Content.Check.Columns;

/// <summary>Looks up the rows and files to which cells refer, and remembers them: rows to which no cell refers may have been forgotten.</summary>
internal sealed class References(IReadOnlyDictionary<string, Sheet> sheets, Func<string, string, bool> assetExists)
{
    private readonly HashSet<(string Table, string Key)> _used = [];

    public bool IsUsed(string table, string key) => _used.Contains((table, key));

    /// <param name="tables">One table, or several with '/' between them.</param>
    public string? Find(string tables, string key)
    {
        foreach (var table in tables.Split('/'))
        {
            _used.Add((table, key));
            if (sheets[table].Keys.Contains(key))
                return null;
        }

        return $"'{key}' is no row of {string.Join(" or ", tables.Split('/').Select(table => sheets[table].File))}.";
    }

    /// <param name="asset">The kind, '/', and what stands before the cell in the name.</param>
    public string? Asset(string asset, string cell)
    {
        var slash = asset.IndexOf('/');
        var name = asset[(slash + 1)..] + cell;
        return assetExists(asset[..slash], name) ? null : $"There is no {asset[..slash]} called '{name}'.";
    }
}
