using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// Where the cells of a map lie in its picture. The picture shows the cells one can walk on and one more all around.
/// </summary>
public sealed class MapView(MapSource map)
{
    public const int Cell = 120;

    public MapSource Map => map;
    public int Width => (map.Columns + 2) * Cell;
    public int Height => (map.Rows + 2) * Cell;

    /// <summary>Cells of the picture from the top left, the frame included.</summary>
    public int Across => map.Columns + 2;
    public int Down => map.Rows + 2;

    public char At(int column, int row) => map.At(column + MapSource.MarginX, map.Height - MapSource.MarginY + 1 - row);

    public bool IsOpen(int column, int row) => Terrain.IsOpen(At(column, row));

    /// <summary>The middle of a cell of the grid.</summary>
    public SKPoint Middle(float x, float y) =>
        new((x - MapSource.MarginX + .5f) * Cell, (map.Height - MapSource.MarginY + 1 - y + .5f) * Cell);
}
