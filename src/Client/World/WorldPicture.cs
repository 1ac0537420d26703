using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;

namespace Mofeng.Client.World;

/// <summary>The painted world map below the buttons, as large as four screens. Its parts are unpacked shortly before they are seen.</summary>
public sealed class WorldPicture : Graphic, IPointerClick
{
    private const string Name = "bg";

    /// <summary>In canvas units. A part is unpacked when the view is so near, so that a player who drags the map does not have to wait.</summary>
    private static readonly Vector2 Foresight = new(300);

    private readonly List<(Sprite Picture, Vector2 Low)> _parts = [];

    public WorldPicture() => Solid = true;

    /// <summary>Raised by a tap beside all places. Dragging the map is no tap.</summary>
    public event Action? Tapped;

    public void PointerClick(PointerEvent at) => Tapped?.Invoke();

    protected override void Wake()
    {
        var resources = StResource.GetInstance();
        var low = Element.LocalMin;
        for (var column = 1; resources.GetBackgound(Name, $"_{column}_1") is { } lowest; column++)
        {
            for (var row = 1; resources.GetBackgound(Name, $"_{column}_{row}") is { } part; row++)
                _parts.Add((part, low + (part.Size * new Vector2(0, row - 1))));
            low.X += lowest.Size.X;
        }
    }

    /// <summary>When the world map is closed, its pictures are taken out of memory.</summary>
    protected override void Disabled() => StResource.GetInstance().ForgetBackground(Name);

    protected override void Paint(Painter painter)
    {
        Vector2 low = Element.ToLocal(-Stage.CanvasSize / 2) - Foresight, high = Element.ToLocal(Stage.CanvasSize / 2) + Foresight;
        foreach (var (picture, corner) in _parts)
        {
            var end = corner + picture.Size;
            if (corner.X >= high.X || corner.Y >= high.Y || end.X <= low.X || end.Y <= low.Y)
                continue;
            picture.Prepare();
            painter.Quad(picture, corner, end, picture.U0, picture.V0, picture.U1, picture.V1, Colour);
        }
    }
}
