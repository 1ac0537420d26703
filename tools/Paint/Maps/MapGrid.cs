using System.Text;

namespace Mofeng.Paint.Maps;

/// <summary>The table of crossings that the game walks on.</summary>
public static class MapGrid
{
    /// <summary>
    /// A heading, then the rows from the top down. Each cell says whether one may leave it
    /// upwards, downwards, to the left, to the right.
    /// </summary>
    public static string Csv(MapSource map)
    {
        var text = new StringBuilder("y/x");
        for (var x = 1; x <= map.Width; x++)
            text.Append(',').Append(x);
        for (var y = map.Height; y >= 1; y--)
        {
            // The break comes before the row: one after the last would count as a row of its own and lift the map.
            text.Append('\n').Append(y);
            for (var x = 1; x <= map.Width; x++)
                text.Append(',').Append(Sides(map, x, y));
        }
        return text.ToString();
    }

    private static string Sides(MapSource map, int x, int y)
    {
        if (!map.IsOpen(x, y))
            return "0000";
        char Side(int dx, int dy) => map.IsOpen(x + dx, y + dy) ? '1' : '0';
        return new([Side(0, 1), Side(0, -1), Side(-1, 0), Side(1, 0)]);
    }
}
