using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>Reads where one can walk, for every map of the role's places that is not known yet.</summary>
    public void LoadGridData()
    {
        foreach (var map in listnode.Values.SelectMany(place => place.Maps))
            if (!listMyMap.ContainsKey(KeyOf(map.Id)))
                listMyMap.Add(KeyOf(map.Id), ReadGrid(map));
    }

    /// <summary>The first row and the first column of the file are headings. The last row has y = 1.</summary>
    private static Dictionary<(int x, int y), MyGrid> ReadGrid(BpMap map)
    {
        var id = KeyOf(map.Id);
        var text = Resources.GetText($"Map_{id}.csv");
        if (text is null)
            Log.Info(id);
        var rows = (text ?? "").Split('\n');
        map.Height = rows.Length - 1;
        var grid = new Dictionary<(int x, int y), MyGrid>();
        for (var row = 1; row < rows.Length; row++)
        {
            var cells = rows[row].Split(',');
            map.Width = cells.Length - 1;
            var y = rows.Length - row;
            for (var x = 1; x < cells.Length; x++)
            {
                if (cells[x].Length < MyGrid.Sides)
                    Log.Info($"x,y,s{x} {y} {cells[x]}");
                grid.Add((x, y), new MyGrid(x, y, cells[x]));
            }
        }

        return grid;
    }
}
