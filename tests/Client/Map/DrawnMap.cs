using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Map;

/// <summary>
/// A map drawn in letters, with its upper row first: open and closed cells, people, and arrows for cells that the hero can leave in one
/// direction only. The first column is x = 9 and the last row y = 5, as on every map.
/// </summary>
internal sealed class DrawnMap(params string[] rows)
{
    private const string Open = ".:_=,<>^vAZpP", Arrows = "^v<>";

    public int Width => rows[0].Length + 16;

    public int Height => rows.Length + 8;

    public char At(int x, int y)
    {
        int row = rows.Length - 1 - (y - 5), column = x - 9;
        return row >= 0 && row < rows.Length && column >= 0 && column < rows[row].Length ? rows[row][column] : '#';
    }

    public (int x, int y) Find(char sign) =>
        (from x in Enumerable.Range(1, Width) from y in Enumerable.Range(1, Height) where At(x, y) == sign select (x, y)).Single();

    public Dictionary<(int x, int y), MyGrid> Grid() =>
        (from x in Enumerable.Range(1, Width) from y in Enumerable.Range(1, Height) select (x, y))
        .ToDictionary(cell => cell, cell => new MyGrid(cell.x, cell.y, Sides(cell.x, cell.y)));

    private string Sides(int x, int y)
    {
        if (!IsOpen(x, y))
            return "0000";
        var only = Arrows.IndexOf(At(x, y));
        bool[] sides = [IsOpen(x, y + 1), IsOpen(x, y - 1), IsOpen(x - 1, y), IsOpen(x + 1, y)];
        return string.Concat(sides.Select((open, side) => open && (only < 0 || only == side) ? '1' : '0'));
    }

    private bool IsOpen(int x, int y) => Open.Contains(At(x, y));
}
