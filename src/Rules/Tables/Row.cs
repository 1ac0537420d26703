using System.Globalization;
using System.Runtime.CompilerServices;

namespace Mofeng.Rules.Tables;

/// <summary>
/// A line of a table. Its cells are text, addressed by the columns of <typeparamref name="TColumn"/>, whose values
/// are the cell numbers.
/// </summary>
public abstract class Row<TColumn> : IRow where TColumn : struct, Enum
{
    private ReadOnlyMemory<char> _line;
    private string[]? _cells;

    /// <summary>The cells as they stand in the file, blanks included.</summary>
    // A line is split into cells only when its row is first used: in an evening of play, most rows are never used.
    public string[] data => _cells ??= _line.IsEmpty ? [] : _line.ToString().Split(',');

    public void SetData(string[] _data) => _cells = _data;

    void IRow.SetLine(ReadOnlyMemory<char> line) => (_line, _cells) = (line, null);

    /// <summary>The cell without blanks at its ends. Fails when the line is too short to have it.</summary>
    public string GetData(TColumn _header) => data[Unsafe.As<TColumn, int>(ref _header)].Trim();

    /// <summary>
    /// The cell as a whole number. If it is none, the content check has reported that, and the game uses <paramref name="otherwise"/>.
    /// </summary>
    public int GetInt(TColumn column, int otherwise = 0) =>
        int.TryParse(GetData(column), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    /// <summary>The cell as a decimal number. Text that is none is treated as by <see cref="GetInt"/>.</summary>
    public float GetFloat(TColumn column, float otherwise = 0) =>
        float.TryParse(GetData(column), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : otherwise;
}

public interface IRow
{
    string[] data { get; }

    internal void SetLine(ReadOnlyMemory<char> line);
}
