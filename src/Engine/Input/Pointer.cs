using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Input;

/// <summary>The mouse, or the first finger on a touch screen: finds the frontmost element below it and passes presses, drags and clicks on.</summary>
public sealed class Pointer(Stage stage)
{
    /// <summary>On the canvas. A press that moves further than this is a drag and no click, if something there can be dragged.</summary>
    private const float DragStart = 12;

    /// <summary>
    /// On the canvas: half a cell of the map. The mouse follows a running hero and slides during the click, which still means the place where
    /// it began.
    /// </summary>
    private const float MapSlide = 60;

    private readonly Queue<(Kind Kind, Vector2 Point, float Amount)> _events = new();
    private Vector2 _pressedAt, _pressedOnMap;
    private Element? _pressed;
    private IPointerUp? _up;
    private IPointerDrag? _drag;
    private IPointerHover? _hover;
    private bool _dragging;

    private enum Kind
    {
        Move,
        Down,
        Up,
        Wheel,
    }

    /// <summary>On the canvas.</summary>
    public Vector2 Position { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>True in the tick in which a press begins.</summary>
    public bool JustPressed { get; private set; }

    /// <summary>The element that the latest press has hit; null for none. Set before the components get their frame call of that tick.</summary>
    public Element? LastPressed { get; private set; }

    /// <summary>A page element lies under the pointer, so the map must not react.</summary>
    public bool IsOverCanvas => Pick(stage.Canvas, Position) is not null;

    public void Move(Vector2 canvas) => _events.Enqueue((Kind.Move, canvas, 0));

    public void Press(Vector2 canvas) => _events.Enqueue((Kind.Down, canvas, 0));

    public void Release(Vector2 canvas) => _events.Enqueue((Kind.Up, canvas, 0));

    public void Turn(float notches) => _events.Enqueue((Kind.Wheel, Position, notches));

    /// <summary>The frontmost solid element at a point of the canvas, the map last.</summary>
    public Element? Pick(Vector2 canvas) => Pick(stage.Canvas, canvas) ?? PickOnMap(canvas);

    /// <summary>The same as if no page lay over the map.</summary>
    public Element? PickOnMap(Vector2 canvas) => Pick(stage.Map, stage.Camera.ToMap(canvas));

    /// <summary>Whether a press can hit the element: its middle or one of its corners lies open.</summary>
    public bool Reaches(Element element)
    {
        Span<Vector2> points = stackalloc Vector2[5];
        element.WorldCorners(points);
        var middle = points[4] = (points[0] + points[2]) / 2;
        foreach (var point in points)
            if (Pick(Vector2.Lerp(point, middle, 0.05f))?.IsBelow(element) == true)
                return true;
        return false;
    }

    internal void Deliver()
    {
        JustPressed = false;
        stage.Haste.Look();
        while (_events.TryDequeue(out var next))
        {
            // A quick mouse reports many positions in one frame. Only the last one is needed, since it ends the whole movement.
            if (next.Kind == Kind.Move && _events.TryPeek(out var later) && later.Kind == Kind.Move)
                continue;
            try
            {
                Handle(next.Kind, next.Point, next.Amount);
            }
            catch (Exception failure)
            {
                stage.Failed($"Pointer at {next.Point}", failure);
            }

            // A release in the same tick would hide the press from components that look at the pointer once a frame. So it waits for the
            // next tick.
            if (next.Kind == Kind.Down)
                break;
        }
    }

    private void Handle(Kind kind, Vector2 point, float amount)
    {
        var moved = point - Position;
        Position = point;
        var hit = Pick(point);
        switch (kind)
        {
            case Kind.Move:
                if (IsDown)
                    DragTo(point, moved);
                else
                    Hover(hit);
                break;
            case Kind.Down:
                Hover(hit);
                if (stage.Haste.Takes(hit, point))
                    Press(hit, point);
                break;
            case Kind.Up:
                if (IsDown)
                    ReleaseAt(point);
                Hover(Pick(point));
                break;
            case Kind.Wheel:
                WheelTarget(hit)?.Wheel(amount);
                break;
        }
    }

    private void Press(Element? hit, Vector2 point)
    {
        IsDown = JustPressed = true;
        LastPressed = _pressed = hit;
        _pressedAt = point;
        _pressedOnMap = stage.Camera.ToMap(point);
        _dragging = false;
        if (stage.Keyboard.Focus is Component focused && (hit is null || !hit.IsBelow(focused.Element)))
            stage.Keyboard.SetFocus(null);
        _up = hit?.GetInParents<IPointerUp>();
        _drag = DragTarget(hit);
        hit?.GetInParents<IPointerDown>()?.PointerDown(At(hit, point, Vector2.Zero));
    }

    private static IPointerDrag? DragTarget(Element? hit)
    {
        for (var element = hit; element is not null; element = element.Parent)
            if (element.GetOrNull<IPointerDrag>() is { TakesDrag: true } target)
                return target;
        return null;
    }

    private static IPointerWheel? WheelTarget(Element? hit)
    {
        for (var element = hit; element is not null; element = element.Parent)
            if (element.GetOrNull<IPointerWheel>() is { TakesWheel: true } target)
                return target;
        return null;
    }

    private void DragTo(Vector2 point, Vector2 moved)
    {
        if (_drag is null || _pressed is null)
            return;
        if (!_dragging)
        {
            if (Vector2.Distance(point, _pressedAt) < DragStart)
                return;
            _dragging = true;
            _drag.DragBegin(At(_pressed, _pressedAt, Vector2.Zero));
            moved = point - _pressedAt;
        }

        _drag.Drag(At(_pressed, point, moved));
    }

    private void ReleaseAt(Vector2 point)
    {
        IsDown = false;
        var pressed = _pressed;
        _pressed = null;
        if (pressed is null)
            return;
        var at = At(pressed, point, Vector2.Zero);
        _up?.PointerUp(at);
        if (_dragging)
        {
            _dragging = false;
            _drag?.DragEnd(at);
            return;
        }

        // Only after PointerUp: a pressed button is drawn a little lower, and stands in its usual place again now.
        var target = pressed.GetInParents<IPointerClick>();
        stage.Haste.Released((target as Component)?.Element);

        if (pressed.IsBelow(stage.Map))
        {
            ClickOnMap(pressed, target, point - _pressedAt);
            return;
        }

        // Checked after PointerUp: a button lies lower while it is pressed, and only now is back in its place.
        if (target is not null && ReferenceEquals(Pick(point)?.GetInParents<IPointerClick>(), target))
            Click(target, at);
    }

    /// <summary>
    /// The map may have moved below the pointer since the press. The click is for what was pressed, not for what lies there now, so only the
    /// way of the hand counts.
    /// </summary>
    private void ClickOnMap(Element pressed, IPointerClick? target, Vector2 slid)
    {
        var isShort = slid.Length() < MapSlide;
        var place = isShort ? _pressedOnMap : _pressedOnMap + (slid / (Camera.PixelsPerUnit * stage.Camera.Zoom));
        if (pressed.ActiveInTree && !IsCovered(_pressedOnMap) && (isShort || ReferenceEquals(Pick(stage.Map, place)?.GetInParents<IPointerClick>(), target)))
            Click(target, new PointerEvent(place, Vector2.Zero));
    }

    /// <summary>
    /// Whether a page has come up over the place of the press. A button at the edge of the screen, below which the map has moved that place
    /// meanwhile, does not count.
    /// </summary>
    private bool IsCovered(Vector2 place) => Pick(stage.Canvas, _pressedAt) is not null && Pick(stage.Canvas, stage.Camera.ToCanvas(place)) is not null;

    private void Click(IPointerClick? target, PointerEvent at) => stage.Haste.Click(() => target?.PointerClick(at));

    private void Hover(Element? hit)
    {
        var target = hit?.GetInParents<IPointerHover>();
        if (ReferenceEquals(target, _hover))
            return;
        var previous = _hover;
        _hover = target;
        if (previous is Component { IsDestroyed: false })
            previous.PointerLeave();
        target?.PointerEnter();
    }

    private PointerEvent At(Element element, Vector2 canvas, Vector2 moved) => element.IsBelow(stage.Map)
        ? new PointerEvent(stage.Camera.ToMap(canvas), moved / (Camera.PixelsPerUnit * stage.Camera.Zoom))
        : new PointerEvent(canvas, moved);

    internal static Element? Pick(Element element, Vector2 root)
    {
        if (!element.Active || element.Alpha <= 0)
            return null;
        if (element.GetOrNull<Clip>() is not null && !element.Contains(root))
            return null;
        if (element.LetsThrough?.Invoke(root) == true)
            return null;
        for (var i = element.Children.Count - 1; i >= 0; i--)
            if (Pick(element.Children[i], root) is { } hit)
                return hit;
        return Catches(element, root) ? element : null;
    }

    private static bool Catches(Element element, Vector2 root)
    {
        for (var i = 0; i < element.Components.Count; i++)
            if (element.Components[i] is Graphic { Solid: true } graphic && element.Contains(root) && graphic.Covers(element.ToLocal(root)))
                return true;
        return false;
    }
}
