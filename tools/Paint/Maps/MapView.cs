using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// Where each cell is in the picture of a map. The picture shows the cells of the drawing and two more on each side. The view goes so far,
/// so that buttons at the edge of the screen do not cover the outermost cells.
/// </summary>
public sealed class MapView(MapSource map)
{
    public const int Cell = 120, SideFrame = 2, UpperFrame = 2;

    public MapSource Map => map;
    public int Width => Across * Cell;
    public int Height => Down * Cell;

    /// <summary>The size of the picture in cells, with those at its sides.</summary>
    public int Across => map.Columns + 2 * SideFrame;
    public int Down => map.Rows + 2 * UpperFrame;

    public char At(int column, int row) => map.At(column + MapSource.MarginX + 1 - SideFrame, map.Height - MapSource.MarginY + UpperFrame - row);

    public bool IsOpen(int column, int row) => Terrain.IsOpen(At(column, row));

    /// <summary>Whether the cell has clouds, or a bridge over them.</summary>
    public bool IsAbyss(int column, int row) => At(column, row) == Terrain.Cloud
        || At(column, row) == Terrain.Planks && (At(column, row - 1) == Terrain.Cloud || At(column, row + 1) == Terrain.Cloud);

    /// <summary>The middle of a cell of the grid.</summary>
    public SKPoint Middle(float x, float y) =>
        new((x - MapSource.MarginX - 1 + SideFrame + .5f) * Cell, (map.Height - MapSource.MarginY + UpperFrame - y + .5f) * Cell);
}
