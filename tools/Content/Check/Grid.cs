namespace Mofeng.Content.Check;

/// <summary>
/// The cells of a map, and on which sides the hero can leave each of them. Columns and rows are counted from 1, from the lower left corner.
/// </summary>
internal sealed class Grid
{
    /// <summary>
    /// In cells: the outermost columns and rows, on which nobody walks. So the view can show land on all sides of the hero.
    /// </summary>
    private const int MarginX = 8, MarginY = 4;

    private readonly string[][] _rows;

    private Grid(string[][] rows) => _rows = rows;

    public int Width => _rows[0].Length;
    public int Height => _rows.Length;

    public static IReadOnlyDictionary<string, Grid> ReadAll(IReadOnlyDictionary<string, string> texts, Report report)
    {
        var grids = new Dictionary<string, Grid>();
        foreach (var (file, text) in texts)
            if (file.StartsWith("Map_", StringComparison.Ordinal) && Read(file, text, report) is { } grid)
                grids[Path.GetFileNameWithoutExtension(file)["Map_".Length..]] = grid;
        return grids;
    }

    public bool IsOpen((int X, int Y) cell) => Contains(cell) && this[cell].Contains('1');

    public bool Contains((int X, int Y) cell) =>
        cell.X > MarginX && cell.X <= Width - MarginX && cell.Y > MarginY && cell.Y <= Height - MarginY;

    /// <summary>The neighbouring cells to which the hero can step from a cell.</summary>
    public IEnumerable<(int X, int Y)> Steps((int X, int Y) cell) =>
        Around(cell).Where((_, side) => this[cell][side] == '1');

    /// <summary>All cells that the hero can reach from the start.</summary>
    public HashSet<(int X, int Y)> Reach((int X, int Y) start, ICollection<(int X, int Y)> walls)
    {
        var reached = new HashSet<(int X, int Y)> { start };
        var next = new Queue<(int X, int Y)>(reached);
        while (next.TryDequeue(out var cell))
            foreach (var step in Steps(cell))
                if (IsOpen(step) && !walls.Contains(step) && reached.Add(step))
                    next.Enqueue(step);
        return reached;
    }

    public IEnumerable<(int X, int Y)> Cells() =>
        from y in Enumerable.Range(1, Height) from x in Enumerable.Range(1, Width) select (x, y);

    private string this[(int X, int Y) cell] => _rows[Height - cell.Y][cell.X - 1];

    /// <summary>The four neighbouring cells, in the order in which a cell's sign names its open sides.</summary>
    public static (int X, int Y)[] Around((int X, int Y) cell) =>
        [(cell.X, cell.Y + 1), (cell.X, cell.Y - 1), (cell.X - 1, cell.Y), (cell.X + 1, cell.Y)];

    private static Grid? Read(string file, string text, Report report)
    {
        var lines = text.Split('\n');
        if (lines[^1].Trim().Length == 0)
        {
            report.Stop(file, "", "", "The grid ends with a line break, which would move the whole map up by one row.");
            lines = lines[..^1];
        }

        var rows = lines.Skip(1).Select(line => line.Trim().Split(',')[1..]).ToArray();
        if (rows.Length <= 2 * MarginY || rows[0].Length <= 2 * MarginX)
        {
            report.Stop(file, "", "", "The grid is too small to hold a walkable cell.");
            return null;
        }

        var grid = new Grid(rows);
        if (rows.FirstOrDefault(row => row.Length != grid.Width) is { } uneven)
        {
            report.Stop(file, $"row {grid.Height - Array.IndexOf(rows, uneven)}", "", $"{uneven.Length} cells, the first row has {grid.Width}.");
            return null;
        }

        return grid.HasSoundCells(file, report) ? grid : null;
    }

    private bool HasSoundCells(string file, Report report)
    {
        var sound = true;
        foreach (var cell in Cells())
        {
            var signs = this[cell];
            var fault = signs.Length != 4 || signs.Any(sign => sign is not ('0' or '1')) ? $"'{signs}' is not four times 0 or 1."
                : signs.Contains('1') && !Contains(cell) ? "This cell is open, but lies outside the part that can be walked on."
                : null;
            if (fault is null)
                continue;
            report.Stop(file, $"({cell.X},{cell.Y})", "", fault);
            sound = false;
        }

        return sound;
    }
}
