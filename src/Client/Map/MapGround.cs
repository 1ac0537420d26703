using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>The painted ground, cut into tiles that are fetched when they come near the view.</summary>
public sealed class MapGround : Graphic
{
    /// <summary>Cells at the edges for which nothing is painted, since the view never gets there: 6 at the left and right, 2 above and below.</summary>
    private static readonly Vector2 Margin = new Vector2(6, 2) * MyAStar.CellSize;

    private readonly List<Tile> _tiles = [];

    /// <summary>In map units: the upper right corner of the painted ground. The lower left one is <see cref="Margin"/>.</summary>
    private Vector2 _corner;

    /// <summary>In map units. A tile is unpacked when the view is so near, so that it is there before the hero needs it.</summary>
    [Setting]
    public float Foresight { get; set; } = 4;

    /// <summary>The height of the map's middle, in map units.</summary>
    internal float Middle => (Margin.Y + _corner.Y) / 2;

    /// <summary>The wished middle of the view, moved so far that the view does not leave the picture.</summary>
    internal Vector2 KeepInView(Vector2 place, Vector2 view)
    {
        Vector2 low = Margin + (view / 2), high = _corner - (view / 2);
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

    /// <summary>
    /// Fetches tiles before the ground is painted. Fetching a tile may free the textures of others. If that happened while the ground is
    /// painted, the parts that are painted already would show a wrong picture.
    /// </summary>
    protected override void LateFrame()
    {
        var (low, high) = ViewAnd(Foresight);
        foreach (var tile in _tiles)
            if (Touch(tile.Low, tile.High, low, high))
                tile.Fetch();
    }

    protected override void Paint(Painter painter)
    {
        var (low, high) = ViewAnd(Foresight);
        foreach (var tile in _tiles)
            if (Touch(tile.Low, tile.High, low, high))
                tile.Picture?.Prepare();
        (low, high) = ViewAnd(0);
        foreach (var tile in _tiles)
            if (Touch(tile.Low, tile.High, low, high) && tile.Picture is { } picture)
                painter.Quad(picture, tile.Low, tile.High, picture.U0, picture.V0, picture.U1, picture.V1, Rgba.White);
    }

    private (Vector2 Low, Vector2 High) ViewAnd(float margin)
    {
        var half = (Stage.CanvasSize / (2 * Camera.PixelsPerUnit * Stage.Camera.Zoom)) + new Vector2(margin);
        return (Stage.Camera.Position - half, Stage.Camera.Position + half);
    }

    private static bool Touch(Vector2 low, Vector2 high, Vector2 min, Vector2 max) => low.X < max.X && low.Y < max.Y && high.X > min.X && high.Y > min.Y;

    private sealed class Tile(string name, Vector2 low, Vector2 high)
    {
        private bool _isFetched;

        public Vector2 Low => low;

        public Vector2 High => high;

        public Sprite? Picture { get; private set; }

        public void Fetch()
        {
            if (_isFetched)
                return;
            _isFetched = true;
            Picture = StResource.GetInstance().GetBackgound(name);
        }
    }
}
