using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>The contents of all maps' files. They are read on another thread while the player is still at the login.</summary>
    private Task<Dictionary<string, GridFile>>? _gridFiles;

    /// <summary>Reads for every map where the hero can walk, if that is not known yet.</summary>
    public void LoadGridData()
    {
        foreach (var map in listnode.Values.SelectMany(place => place.Maps))
        {
            var id = KeyOf(map.Id);
            if (listMyMap.ContainsKey(id))
                continue;
            var file = _gridFiles?.Result.GetValueOrDefault(id) ?? ReadGrid(id);
            (map.Width, map.Height) = (file.Width, file.Height);
            listMyMap.Add(id, file.Cells);
        }
    }

    internal void ReadGridsAhead()
    {
        string[] maps = [.. Tables.data_map.Keys];
        _gridFiles = Task.Run(() => maps.ToDictionary(static id => id, ReadGrid));
    }

    /// <summary>The first row and the first column of the file are headings. The last row has y = 1.</summary>
    private static GridFile ReadGrid(string id)
    {
        var text = Assets.GetText($"Map_{id}.csv");
        if (text is null)
        {
            Log.Info(id);
            Log.Info("This map has no file that tells where the hero can walk");
        }

        var rows = (text ?? "").AsSpan();
        int width = 0, height = rows.Count('\n'), y = height + 1;
        var cells = new Dictionary<(int x, int y), MyGrid>(rows.Count(','));
        foreach (var row in rows.Split('\n'))
        {
            if (y <= height)
                width = ReadRow(rows[row], y, cells);
            y--;
        }

        return new GridFile(width, height, cells);
    }

    /// <returns>The number of cells in the row.</returns>
    private static int ReadRow(ReadOnlySpan<char> row, int y, Dictionary<(int x, int y), MyGrid> grid)
    {
        var x = 0;
        foreach (var place in row.Split(','))
        {
            var cell = row[place];
            if (x > 0 && cell.Length < MyGrid.Sides)
            {
                Log.Info($"x,y,s{x} {y} {cell}");
                Log.Info("This cell of a map does not tell of each side whether it is open, so none is");
            }

            if (x > 0)
                grid.Add((x, y), new MyGrid(x, y, cell));
            x++;
        }

        return x - 1;
    }

    private sealed record GridFile(int Width, int Height, Dictionary<(int x, int y), MyGrid> Cells);
}
