namespace Mofeng.Client.World.Map;

/// <summary>Finds the shortest way through the open sides of the cells, and of equally short ones the one with the fewest turns.</summary>
public static class PathSearch
{
    private const int Sides = 4, NoSide = 4;

    /// <summary>
    /// The cells after the start, the next one on top; null when no way leads there.
    /// The way to somebody ends on the cell before him.
    /// </summary>
    public static Stack<Element>? Find(Element?[,] cells, Element start, Element target)
    {
        // A step is told apart by its direction, or the turns would be counted wrongly.
        var seen = new bool[cells.GetLength(0), cells.GetLength(1), Sides + 1];
        var open = new PriorityQueue<Step, (int Length, int Turns)>();
        open.Enqueue(new Step(start, NoSide, null, 0, 0), default);
        while (open.TryDequeue(out var step, out _))
        {
            if (step.Cell == target) return WayTo(target.npc ? step.Before : step);
            if (seen[step.Cell.x, step.Cell.y, step.Side]) continue;
            seen[step.Cell.x, step.Cell.y, step.Side] = true;
            for (int side = 0; side < Sides; side++)
            {
                if (Beyond(cells, step.Cell, side) is not { } next || seen[next.x, next.y, side] || (next.npc && next != target)) continue;
                int turns = step.Turns + (side == step.Side || step.Side == NoSide ? 0 : 1);
                var further = new Step(next, side, step, step.Length + 1, turns);
                open.Enqueue(further, (further.Length + Math.Abs(next.x - target.x) + Math.Abs(next.y - target.y), turns));
            }
        }

        return null;
    }

    /// <summary>The neighbour above, below, left or right, if this cell can be left there. Whether he can come back is his own matter.</summary>
    public static Element? Beyond(Element?[,] cells, Element cell, int side)
    {
        var cross = cell.grid.cross;
        var (isOpen, x, y) = side switch
        {
            0 => (cross.top, cell.x, cell.y + 1),
            1 => (cross.botton, cell.x, cell.y - 1),
            2 => (cross.left, cell.x - 1, cell.y),
            _ => (cross.right, cell.x + 1, cell.y),
        };
        return isOpen && x > 0 && y > 0 && x < cells.GetLength(0) && y < cells.GetLength(1) ? cells[x, y] : null;
    }

    private static Stack<Element> WayTo(Step? step)
    {
        var way = new Stack<Element>();
        for (; step?.Before is not null; step = step.Before) way.Push(step.Cell);
        return way;
    }

    private sealed record Step(Element Cell, int Side, Step? Before, int Length, int Turns);
}
