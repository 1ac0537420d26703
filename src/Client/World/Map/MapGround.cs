using System.Numerics;
using Mofeng.Client.Config;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.World.Map;

/// <summary>
/// The painted ground, cut into tiles that are loaded when they come near the view, and the bare paper around it,
/// into which the picture fades.
/// </summary>
public sealed class MapGround : Graphic
{
    /// <summary>Cells that the paper covers: 7 at the left and right, 3 above and below.</summary>
    private static readonly Vector2 Margin = new Vector2(7, 3) * MyAStar.CellSize;

    private readonly List<Tile> _tiles = [];
    private Vector2 _corner;

    [Setting]
    public Sprite? Paper { get; set; }

    /// <summary>Width of the edge in which picture and paper mix, and the number of its shades.</summary>
    [Setting]
    public float Edge { get; set; } = 1.2f;

    [Setting]
    public int Shades { get; set; } = 48;

    /// <summary>
    /// As much of the paper may be seen beside the picture: enough to bring the outermost cells out from under the
    /// buttons at the edges of the screen.
    /// </summary>
    [Setting]
    public Vector2 Outlook { get; set; } = new(2.4f, 1.2f);

    /// <summary>A tile is fetched when the view has come so near.</summary>
    [Setting]
    public float Foresight { get; set; } = 2;

    /// <summary>The place nearest to the wished one from which the view does not leave the picture.</summary>
    internal Vector2 KeepInView(Vector2 place, Vector2 view)
    {
        Vector2 low = Margin - Outlook + (view / 2), high = _corner - Margin + Outlook - (view / 2);
        return new Vector2(Within(place.X, low.X, high.X), Within(place.Y, low.Y, high.Y));

        static float Within(float value, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(value, low, high);
    }

    internal void Lay(string picture, Vector2 tile, IEnumerable<(int Column, int Row)> cut, Vector2 map)
    {
        _corner = map;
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
        bool hasFetched = false;
        foreach (var tile in _tiles)
        {
            if (tile.Touches(low, high))
            {
                if (tile.Picture is { } seen) painter.Quad(seen.Texture, tile.Low, tile.High, seen.U0, seen.V0, seen.U1, seen.V1, Rgba.White);
            }
            else if (!hasFetched && !tile.IsFetched && tile.Touches(low - new Vector2(Foresight), high + new Vector2(Foresight)))
            {
                // One at a time, so that no frame has to wait for several.
                _ = tile.Picture?.Texture;
                hasFetched = true;
            }
        }

        if (Paper is null) return;
        PaintEdge(painter);
        PaintPaper(painter, Vector2.Zero, new Vector2(_corner.X, Margin.Y), 1);
        PaintPaper(painter, new Vector2(0, _corner.Y - Margin.Y), _corner, 1);
        PaintPaper(painter, new Vector2(0, Margin.Y), new Vector2(Margin.X, _corner.Y - Margin.Y), 1);
        PaintPaper(painter, new Vector2(_corner.X - Margin.X, Margin.Y), new Vector2(_corner.X, _corner.Y - Margin.Y), 1);
    }

    private void PaintEdge(Painter painter)
    {
        float width = Edge / Shades;
        for (int i = 0; i < Shades; i++)
        {
            float alpha = 1 - ((i + 0.5f) / Shades);
            alpha *= alpha * (3 - (2 * alpha));
            Vector2 low = Margin + new Vector2(i * width), high = _corner - Margin - new Vector2(i * width);
            PaintPaper(painter, low, new Vector2(high.X, low.Y + width), alpha);
            PaintPaper(painter, new Vector2(low.X, high.Y - width), high, alpha);
            PaintPaper(painter, new Vector2(low.X, low.Y + width), new Vector2(low.X + width, high.Y - width), alpha);
            PaintPaper(painter, new Vector2(high.X - width, low.Y + width), new Vector2(high.X, high.Y - width), alpha);
        }
    }

    /// <summary>The paper's grain lies still under all of its pieces.</summary>
    private void PaintPaper(Painter painter, Vector2 low, Vector2 high, float alpha)
    {
        var sheet = Paper!.Size / Camera.PixelsPerUnit;
        for (float y = MathF.Floor(low.Y / sheet.Y) * sheet.Y; y < high.Y; y += sheet.Y)
        {
            for (float x = MathF.Floor(low.X / sheet.X) * sheet.X; x < high.X; x += sheet.X)
            {
                var corner = new Vector2(x, y);
                Vector2 from = Vector2.Max(low, corner), to = Vector2.Min(high, corner + sheet);
                if (to.X - from.X < 0.0001f || to.Y - from.Y < 0.0001f) continue;
                Vector2 start = (from - corner) / sheet, end = (to - corner) / sheet;
                float U(float share) => Paper.U0 + (share * (Paper.U1 - Paper.U0));
                float V(float share) => Paper.V1 - (share * (Paper.V1 - Paper.V0));
                painter.Quad(Paper.Texture, from, to, U(start.X), V(end.Y), U(end.X), V(start.Y), Colour.WithAlpha(alpha));
            }
        }
    }

    private sealed class Tile(string name, Vector2 low, Vector2 high)
    {
        private Sprite? _picture;

        public Vector2 Low => low;

        public Vector2 High => high;

        public bool IsFetched { get; private set; }

        public Sprite? Picture
        {
            get
            {
                if (!IsFetched) _picture = StResource.GetInstance().GetBackgound(name);
                IsFetched = true;
                return _picture;
            }
        }

        public bool Touches(Vector2 min, Vector2 max) => low.X < max.X && low.Y < max.Y && high.X > min.X && high.Y > min.Y;
    }
}
