namespace Mofeng.Client.Map;

/// <summary>
/// Finds the shortest way through the open sides of a map's cells, and of equally short ones the one with the fewest turns.
/// It is made once for a map, so that a search needs no memory of its own.
/// </summary>
public sealed class PathSearch(Cell?[,] cells)
{
    private const int Directions = 5, Unknown = int.MaxValue / 2;

    private static readonly Dicrection[] Sides = [Dicrection.TOP, Dicrection.BOTTOM, Dicrection.LEFT, Dicrection.RIGHT];

    private readonly Cell[] _reached = new Cell[cells.Length];
    private readonly int[,] _steps = new int[cells.GetLength(0), cells.GetLength(1)];

    /// <summary>For each cell and each direction in which it can be entered: the fewest turns, and how the cell before it was entered then.</summary>
    private readonly (int Turns, Dicrection Before)[,,] _entries = new (int, Dicrection)[cells.GetLength(0), cells.GetLength(1), Directions];

    /// <summary>
    /// Fills the way with the cells after the start, the next one on top. If a person stands on the target, the way ends on the cell before
    /// him.
    /// </summary>
    /// <param name="heading">The direction in which the hero is already walking. He keeps it if that way is as short as another.</param>
    /// <returns>False when no way leads there.</returns>
    public bool Find(Cell start, Cell target, Dicrection heading, Stack<Cell> way)
    {
        way.Clear();
        Array.Clear(_steps);
        var reached = 0;
        Reach(start, 1);
        _entries[start.x, start.y, (int)heading] = (0, heading);

        // Cells are visited in the order of their distance. So when a cell's turn comes, all shortest ways into it are known.
        for (var i = 0; i < reached; i++)
        {
            var cell = _reached[i];
            if (cell == target)
            {
                Follow(start, target, way);
                return true;
            }

            var steps = _steps[cell.x, cell.y] + 1;
            foreach (var side in Sides)
            {
                if (Beyond(cells, cell, side) is not { } next || (next.npc && next != target))
                    continue;
                if (_steps[next.x, next.y] == 0)
                    Reach(next, steps);
                if (_steps[next.x, next.y] == steps)
                    _entries[next.x, next.y, (int)side] = BestEntry(cell, side);
            }
        }

        return false;

        void Reach(Cell cell, int steps)
        {
            _reached[reached++] = cell;
            _steps[cell.x, cell.y] = steps;
            for (var i = 0; i < Directions; i++)
                _entries[cell.x, cell.y, i] = (Unknown, Dicrection.NON);
        }
    }

    /// <summary>The neighbouring cell on a side, if the way from this cell is open. The way back may be closed.</summary>
    public static Cell? Beyond(Cell?[,] cells, Cell cell, Dicrection side)
    {
        var cross = cell.grid.cross;
        var (isOpen, x, y) = side switch
        {
            Dicrection.TOP => (cross.top, cell.x, cell.y + 1),
            Dicrection.BOTTOM => (cross.botton, cell.x, cell.y - 1),
            Dicrection.LEFT => (cross.left, cell.x - 1, cell.y),
            Dicrection.RIGHT => (cross.right, cell.x + 1, cell.y),
            _ => default,
        };
        return isOpen && x > 0 && y > 0 && x < cells.GetLength(0) && y < cells.GetLength(1) ? cells[x, y] : null;
    }

    /// <summary>The fewest turns with which a cell can be entered and then left by this side.</summary>
    private (int Turns, Dicrection Before) BestEntry(Cell cell, Dicrection side)
    {
        var best = (Turns: Unknown, Before: side);
        for (var entered = Dicrection.NON; entered <= Dicrection.RIGHT; entered++)
        {
            var turns = _entries[cell.x, cell.y, (int)entered].Turns + (entered == side || entered == Dicrection.NON ? 0 : 1);
            if (turns < best.Turns)
                best = (turns, entered);
        }

        return best;
    }

    private void Follow(Cell start, Cell target, Stack<Cell> way)
    {
        var side = BestEntry(target, Dicrection.NON).Before;
        for (var cell = target; cell != start;)
        {
            if (cell != target || !target.npc)
                way.Push(cell);
            var before = _entries[cell.x, cell.y, (int)side].Before;
            cell = side switch
            {
                Dicrection.TOP => cells[cell.x, cell.y - 1]!,
                Dicrection.BOTTOM => cells[cell.x, cell.y + 1]!,
                Dicrection.LEFT => cells[cell.x + 1, cell.y]!,
                _ => cells[cell.x - 1, cell.y]!,
            };
            side = before;
        }
    }
}
