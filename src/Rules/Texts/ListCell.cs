namespace Mofeng.Rules.Texts;

/// <summary>Reads the cells that hold a list. An empty cell is an empty list.</summary>
public static class ListCell
{
    /// <summary>
    /// The ids, or other single values, of a cell. An empty value stays in the list, since the place of a value can have a meaning.
    /// </summary>
    public static string[] Ids(string cell, char separator = ';') =>
        string.IsNullOrWhiteSpace(cell) ? [] : cell.Split(separator, StringSplitOptions.TrimEntries);

    /// <summary>Entries of several parts: "23|5;24|6". Conditions and goods put ':' between the parts.</summary>
    public static Entry[] Entries(string cell, char between = '|') =>
        Array.ConvertAll(Ids(cell), entry => Single(entry, between));

    /// <summary>A cell that is one entry only: "1|初出茅庐", or "20;正是我要的" with ';' between.</summary>
    public static Entry Single(string cell, char between = '|') => new(Ids(cell, between));
}
