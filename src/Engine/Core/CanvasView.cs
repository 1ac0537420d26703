using System.Numerics;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Core;

/// <summary>
/// How the canvas lies in the window: in the middle, as large as fits. The rest of the window stays dark. A wider view would show the edges
/// of the maps, which end just outside a view of 16:9. A rest of a few pixels would look like a fault, so the canvas then fills the window.
/// </summary>
public readonly record struct CanvasView(float Scale, Vector2 Centre, PixelRect Area)
{
    /// <summary>In pixels of the window.</summary>
    private const int LeastRest = 6;

    public static CanvasView For((int Width, int Height) window)
    {
        var (across, down) = (window.Width / Stage.CanvasSize.X, window.Height / Stage.CanvasSize.Y);
        var scale = Math.Max(0.01f, Math.Min(across, down));
        var rest = new Vector2(window.Width, window.Height) - (Stage.CanvasSize * scale);
        if (Math.Max(rest.X, rest.Y) < LeastRest)
            scale = Math.Max(scale, Math.Max(across, down));
        var width = Math.Min(window.Width, (int)MathF.Round(Stage.CanvasSize.X * scale));
        var height = Math.Min(window.Height, (int)MathF.Round(Stage.CanvasSize.Y * scale));
        var area = new PixelRect((window.Width - width) / 2, (window.Height - height) / 2, width, height);
        return new CanvasView(scale, new Vector2(area.X + (width / 2f), area.Y + (height / 2f)), area);
    }

    public Matrix3x2 ToWindow => new(Scale, 0, 0, -Scale, Centre.X, Centre.Y);

    public Vector2 ToCanvas(Vector2 window) => new((window.X - Centre.X) / Scale, (Centre.Y - window.Y) / Scale);
}
