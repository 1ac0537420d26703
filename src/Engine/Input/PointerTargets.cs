using System.Numerics;

namespace Mofeng.Engine.Input;

/// <summary>
/// Where the pointer is, and how far it has moved since the last event: in canvas units for a part of a page, in map units for a part of
/// the map.
/// </summary>
public readonly record struct PointerEvent(Vector2 Point, Vector2 Moved);

// An event goes to the element that was hit. If it has no component for this kind of event, the nearest of its parents that has one gets it.

public interface IPointerDown
{
    void PointerDown(PointerEvent at);
}

/// <summary>Hears of the release of a press that began on this component, even if the pointer is somewhere else by then.</summary>
public interface IPointerUp
{
    void PointerUp(PointerEvent at);
}

/// <summary>Pressed and released on the same element, without a drag in between.</summary>
public interface IPointerClick
{
    void PointerClick(PointerEvent at);
}

public interface IPointerHover
{
    void PointerEnter();

    void PointerLeave();
}

public interface IPointerDrag
{
    /// <summary>If false, the drag goes to the next parent that takes it. So the player can scroll a list by dragging a slider in it.</summary>
    bool TakesDrag => true;

    void DragBegin(PointerEvent at);

    void Drag(PointerEvent at);

    void DragEnd(PointerEvent at);
}

public interface IPointerWheel
{
    /// <summary>If false, the wheel moves the next parent that takes it.</summary>
    bool TakesWheel => true;

    void Wheel(float notches);
}
