using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>All that is made from the drawing of one map.</summary>
/// <param name="Grid">The text of the file "Map_ID.csv".</param>
/// <param name="Tiles">The parts of the picture, called ID_column_row. Row 1 is the lowest.</param>
public sealed record MapArt(MapSource Source, string Grid, IReadOnlyList<Picture> Tiles, Picture Minimap);

public static class MapPainter
{
    private const int TileLimit = 1024, MinimapWidth = 400;

    /// <param name="folder">The folder content/maps.</param>
    public static IReadOnlyList<MapArt> All(string folder) =>
        [.. Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).Select(file => Of(MapSource.Read(file)))];

    public static MapArt Of(MapSource map) => new(map, MapGrid.Csv(map), Tiles(map), Minimap(map));

    private static List<Picture> Tiles(MapSource map)
    {
        var view = new MapView(map);
        int across = Parts(view.Width), down = Parts(view.Height);
        int width = view.Width / across, height = view.Height / down;
        var whole = new SharedPicture(() => MapPicture.Paint(map, still: false), across * down);
        var tiles = new List<Picture>();
        var seconds = map.IsHour ? .11 : .12; // so that the other hours of a place are painted after it, and can use its ground
        for (var row = 1; row <= down; row++)
            for (var column = 1; column <= across; column++)
            {
                var part = SKRectI.Create((column - 1) * width, (down - row) * height, width, height);
                tiles.Add(new($"{map.Id}_{column}_{row}", map.Recipe, () => whole.Cut(part), Opaque: true, Seconds: seconds));
            }
        return tiles;
    }

    /// <summary>
    /// Shows exactly the cells on which the hero can walk, since the game puts marks on it cell by cell. It is the same at all hours, so a
    /// place under the open sky is shown by day.
    /// </summary>
    private static Picture Minimap(MapSource map) => new(map.Id, map.Recipe, () =>
    {
        var cell = MinimapWidth / map.Columns;
        using var whole = MapPicture.Paint(Light.Named(map.Light) is { IsBuried: false, Lamps: >= .8f } ? map.ByDay() : map, (float)cell / MapView.Cell);
        return Sheet.Paint(map.Columns * cell, map.Rows * cell, canvas => canvas.DrawBitmap(whole, -cell * MapView.SideFrame, -cell * MapView.UpperFrame));
    }, Seconds: .2);

    /// <summary>Into how many equal parts the picture must be cut, so that each fits into a texture.</summary>
    private static int Parts(int length)
    {
        var parts = (length + TileLimit - 1) / TileLimit;
        while (length % parts != 0)
            parts++;
        return parts;
    }
}
