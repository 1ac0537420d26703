using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Arts;

/// <summary>A place of a loadout from which an art can be drawn to another one.</summary>
public sealed class LoadoutDrag : Component, IPointerDrag
{
    /// <summary>Told where the pointer is, as a point of the canvas.</summary>
    internal Action<Vector2>? Moved { get; set; }

    /// <summary>The art has been let go there.</summary>
    internal Action<Vector2>? Dropped { get; set; }

    /// <summary>An empty place has nothing to give.</summary>
    internal bool IsTaken { get; set; }

    bool IPointerDrag.TakesDrag => IsTaken;

    public void DragBegin(PointerEvent at) => Moved?.Invoke(at.Point);

    public void Drag(PointerEvent at) => Moved?.Invoke(at.Point);

    public void DragEnd(PointerEvent at) => Dropped?.Invoke(at.Point);
}
