using System.Numerics;
using Mofeng.Client.Config;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.World.Map;

/// <summary>
/// The painted ground, cut into tiles that are fetched when they come near the view. Beyond its edges the picture goes on as in
/// a mirror, so that the land seems to have no end.
/// </summary>
public sealed class MapGround : Graphic
{
    /// <summary>Cells around the picture that nobody ever sees: 7 at the left and right, 2 above and below.</summary>
    private static readonly Vector2 Margin = new Vector2(7, 2) * MyAStar.CellSize;

    private readonly List<Tile> _tiles = [];

    /// <summary>The picture's upper right corner; the lower left one is the margin.</summary>
    private Vector2 _corner;

    /// <summary>
    /// So far the view may go beyond the picture: enough to bring the outermost cells out from under the buttons at the edges
    /// of the screen. Up and down the picture itself is large enough: a mirror would turn trees and roofs upside down.
    /// </summary>
    [Setting]
    public Vector2 Outlook { get; set; } = new(2.4f, 0);

    /// <summary>A tile is unpacked when the view has come so near: no step may falter because a picture is not there yet.</summary>
    [Setting]
    public float Foresight { get; set; } = 4;

    /// <summary>The place nearest to the wished one from which the view does not go too far.</summary>
    internal Vector2 KeepInView(Vector2 place, Vector2 view)
    {
        Vector2 low = Margin - Outlook + (view / 2), high = _corner + Outlook - (view / 2);
        return new Vector2(Within(place.X, low.X, high.X), Within(place.Y, low.Y, high.Y));

        static float Within(float value, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(value, low, high);
    }

    internal void Lay(string picture, Vector2 tile, IEnumerable<(int Column, int Row)> cut, Vector2 map)
    {
        _corner = map - Margin;
        _tiles.Clear();
        foreach (var (column, row) in cut)
        {
            var low = Margin + (new Vector2(column - 1, row - 1) * tile);
            _tiles.Add(new Tile($"{picture}_{column}_{row}", low, low + tile));
        }

        Redraw();
    }

    protected override void Paint(Painter painter)
    {
        var half = Stage.CanvasSize / (2 * Camera.PixelsPerUnit * Stage.Camera.Zoom);
        Vector2 low = Stage.Camera.Position - half, high = Stage.Camera.Position + half;
        var near = new Vector2(Foresight);
        foreach (var tile in _tiles)
            if (Touch(tile.Low, tile.High, low - near, high + near)) tile.Picture?.Prepare();
        foreach (var tile in _tiles)
            for (int across = -1; across <= 1; across++)
                for (int up = -1; up <= 1; up++)
                    PaintTile(painter, tile, across, up, low, high);
    }

    /// <summary>Paints the tile in its place (0, 0), or as the mirror at one of the picture's edges shows it.</summary>
    private void PaintTile(Painter painter, Tile tile, int across, int up, Vector2 viewLow, Vector2 viewHigh)
    {
        var (left, right) = Mirror(tile.Low.X, tile.High.X, across, Margin.X, _corner.X);
        var (bottom, top) = Mirror(tile.Low.Y, tile.High.Y, up, Margin.Y, _corner.Y);
        Vector2 low = new(left, bottom), high = new(right, top);
        if (!Touch(low, high, viewLow, viewHigh) || tile.Picture is not { } picture) return;
        var (u0, u1) = across == 0 ? (picture.U0, picture.U1) : (picture.U1, picture.U0);
        var (v0, v1) = up == 0 ? (picture.V0, picture.V1) : (picture.V1, picture.V0);
        painter.Quad(picture.Texture, low, high, u0, v0, u1, v1, Rgba.White);
    }

    private static (float, float) Mirror(float low, float high, int side, float first, float last)
    {
        float edge = side < 0 ? first : last;
        return side == 0 ? (low, high) : ((2 * edge) - high, (2 * edge) - low);
    }

    private static bool Touch(Vector2 low, Vector2 high, Vector2 min, Vector2 max) => low.X < max.X && low.Y < max.Y && high.X > min.X && high.Y > min.Y;

    private sealed class Tile(string name, Vector2 low, Vector2 high)
    {
        private readonly Lazy<Sprite?> _picture = new(() => StResource.GetInstance().GetBackgound(name), LazyThreadSafetyMode.None);

        public Vector2 Low => low;

        public Vector2 High => high;

        public Sprite? Picture => _picture.Value;
    }
}
