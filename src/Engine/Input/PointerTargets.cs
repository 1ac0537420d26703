using System.Numerics;

namespace Mofeng.Engine.Input;

/// <summary>Where the pointer is on the target's root: canvas units on a page, map units on the map.</summary>
public readonly record struct PointerEvent(Vector2 Point, Vector2 Moved);

// An event goes to the nearest component, from the element that was hit upward, that takes this kind of event.

public interface IPointerDown
{
    void PointerDown(PointerEvent at);
}

/// <summary>Told about the release wherever it happens, if the press was its own.</summary>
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
    /// <summary>Otherwise the drag goes to the next one above, so that a list moves by the bars that it holds.</summary>
    bool TakesDrag => true;

    void DragBegin(PointerEvent at);

    void Drag(PointerEvent at);

    void DragEnd(PointerEvent at);
}

public interface IPointerWheel
{
    /// <summary>Otherwise the wheel turns the next one above.</summary>
    bool TakesWheel => true;

    void Wheel(float notches);
}
