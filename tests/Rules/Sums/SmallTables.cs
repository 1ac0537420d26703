/*
 * Stands in for table files and for chance, so that tests control both. SmallTables collects lines
 * by file name and turns them into GameTables on conversion; Dice hands out a fixed list of rolls.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Rules.Sums;

/// <summary>Tables that hold only the cells that a test names.</summary>
internal sealed class SmallTables
{
    private readonly Dictionary<string, List<string>> _files = [];

    public SmallTables Add<TColumn>(string file, params (TColumn Column, object Value)[] cells) where TColumn : struct, Enum
    {
        // The enum value of a column is its place in the line. Cells not named stay null and are
        // joined as empty text.
        var line = new string[Enum.GetValues<TColumn>().Max(column => Convert.ToInt32(column)) + 1];
        foreach (var (column, value) in cells)
            line[Convert.ToInt32(column)] = FormattableString.Invariant($"{value}");

        // The reader skips the first line of a file, so a header must come before the rows.
        if (!_files.TryGetValue(file, out var lines))
            _files[file] = lines = ["header"];
        lines.Add(string.Join(',', line));
        return this;
    }

    public static implicit operator GameTables(SmallTables small)
    {
        var tables = new GameTables();
        tables.Read(name => small._files.TryGetValue(name, out var lines) ? string.Join('\n', lines) : null);
        return tables;
    }
}

/// <summary>Dice that show these numbers, one after the other.</summary>
internal sealed class Dice(params int[] rolls) : Random
{
    private int _next;

    public bool AllRolled => _next == rolls.Length;

    public override int Next(int minValue, int maxValue) => (int)NextInt64(minValue, maxValue);

    public override long NextInt64(long minValue, long maxValue)
    {
        var roll = rolls[_next++];
        // The upper bound is exclusive for Random but inclusive for InRange.
        Assert.InRange(roll, minValue, maxValue - 1);
        return roll;
    }
}
