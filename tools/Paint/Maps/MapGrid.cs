using System.Text;

namespace Mofeng.Paint.Maps;

/// <summary>Makes the table that tells the game on which cells the hero can walk, and in which directions.</summary>
public static class MapGrid
{
    /// <summary>
    /// The text has a heading and then the rows of the map, with the highest one first. Each cell has four digits, which say whether the
    /// hero can leave it upwards, downwards, to the left and to the right.
    /// </summary>
    public static string Csv(MapSource map)
    {
        var text = new StringBuilder("y/x");
        for (var x = 1; x <= map.Width; x++)
            text.Append(',').Append(x);
        for (var y = map.Height; y >= 1; y--)
        {
            // The line break comes before each row. The game would count one at the end as another row, and the map would lie too high.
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
