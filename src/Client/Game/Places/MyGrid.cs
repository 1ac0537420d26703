namespace Mofeng.Client.Game;

/// <summary>The sides on which the hero can leave a cell.</summary>
public readonly record struct GridCross(bool top, bool botton, bool left, bool right);

/// <summary>One cell of a map's file.</summary>
public sealed class MyGrid(int x, int y, ReadOnlySpan<char> crossing)
{
    /// <summary>The number of digits for a cell: top, bottom, left, right. A cell with fewer digits is closed on all sides.</summary>
    public const int Sides = 4;

    private const char Open = '1';

    public readonly int x = x, y = y;

    public readonly GridCross cross = crossing.Length < Sides ? default : new(crossing[0] == Open, crossing[1] == Open, crossing[2] == Open, crossing[3] == Open);
}
