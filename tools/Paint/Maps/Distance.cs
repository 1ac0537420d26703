namespace Mofeng.Paint.Maps;

/// <summary>For each cell, how far away the next cell is on which a person can stand.</summary>
internal sealed class Distance
{
    private readonly MapView view;
    private readonly float[] cells;

    /// <param name="also">Another sign that counts like a cell on which a person can stand.</param>
    public Distance(MapView view, char also = Terrain.Grass)
    {
        this.view = view;
        cells = new float[view.Across * view.Down];
        var open = new List<(int Column, int Row)>();
        for (var row = 0; row < view.Down; row++)
            for (var column = 0; column < view.Across; column++)
                if (view.IsOpen(column, row) || view.At(column, row) == also)
                    open.Add((column, row));
        for (var i = 0; i < cells.Length; i++)
        {
            int column = i % view.Across, row = i / view.Across;
            cells[i] = open.Count == 0 ? 0 : open.Min(cell => MathF.Sqrt((cell.Column - column) * (cell.Column - column) + (cell.Row - row) * (cell.Row - row)));
        }
    }

    public float Of(int column, int row) => cells[Math.Clamp(row, 0, view.Down - 1) * view.Across + Math.Clamp(column, 0, view.Across - 1)];

    /// <param name="x">In cells. A fraction is a place between the middles of two cells.</param>
    public float At(float x, float y)
    {
        x -= .5f;
        y -= .5f;
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        float dx = x - column, dy = y - row;
        return (Of(column, row) * (1 - dx) + Of(column + 1, row) * dx) * (1 - dy) + (Of(column, row + 1) * (1 - dx) + Of(column + 1, row + 1) * dx) * dy;
    }
}
