using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Arts;

/// <summary>A place of a loadout. The player can drag its art to another place.</summary>
public sealed class LoadoutDrag : Component, IPointerDrag
{
    /// <summary>Called while the art is dragged, with the pointer's place on the canvas.</summary>
    internal Action<Vector2>? Moved { get; set; }

    /// <summary>Called when the player lets the art go, with the pointer's place on the canvas.</summary>
    internal Action<Vector2>? Dropped { get; set; }

    /// <summary>The place has an art; an empty one cannot be dragged.</summary>
    internal bool IsTaken { get; set; }

    bool IPointerDrag.TakesDrag => IsTaken;

    public void DragBegin(PointerEvent at) => Moved?.Invoke(at.Point);

    public void Drag(PointerEvent at) => Moved?.Invoke(at.Point);

    public void DragEnd(PointerEvent at) => Dropped?.Invoke(at.Point);
}
