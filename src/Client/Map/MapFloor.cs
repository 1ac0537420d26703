using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Map;

/// <summary>Takes the taps on open ground. A tap counts only if it ends on the cell on which it began.</summary>
public sealed class MapFloor : Graphic, IPointerDown, IPointerClick
{
    private Func<Vector2, Cell?> _cellAt = static _ => null;
    private Cell? _pressed;

    public MapFloor() => Solid = true;

    internal Action<Cell>? Tapped { get; set; }

    internal void Lay(Vector2 size, Func<Vector2, Cell?> cellAt)
    {
        Element.Size = size;
        _cellAt = cellAt;
    }

    public void PointerDown(PointerEvent at) => _pressed = _cellAt(at.Point);

    public void PointerClick(PointerEvent at)
    {
        if (_pressed is { } cell && _cellAt(at.Point) == cell)
            Tapped?.Invoke(cell);
    }

    protected override void Paint(Painter painter)
    {
    }
}
