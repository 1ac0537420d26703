using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Input;

/// <summary>The mouse or first finger: finds what it touches, front to back, and tells it.</summary>
public sealed class Pointer(Stage stage)
{
    /// <summary>A press that moves further than this is a drag and no click, if anything there can be dragged.</summary>
    private const float DragStart = 12;

    /// <summary>In seconds. Whoever presses twice in so short a time has not looked in between.</summary>
    private const double InOneGo = 0.25;

    /// <summary>In seconds. Nobody has read a question sooner; slow hands need as long for a double click.</summary>
    private const double Glance = 0.4;

    private readonly Queue<(Kind Kind, Vector2 Point, float Amount)> _events = new();
    private Vector2 _pressedAt, _pressedOnMap;
    private Element? _pressed, _clicked;
    private string? _clickedName;

    /// <summary>From the next picture on: before it there was nothing to see. A slow computer must not take a double click for two.</summary>
    private double? _clickedAt;

    private IPointerUp? _up;
    private IPointerDrag? _drag;
    private IPointerHover? _hover;
    private bool _dragging, _isClicking, _countsOnce;
    private Element? _question;
    private double? _askedAt;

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

    /// <summary>The press began in this tick.</summary>
    public bool JustPressed { get; private set; }

    /// <summary>What the latest press hit, known before the frame calls of its tick; null for nothing.</summary>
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

    /// <summary>
    /// For whoever hears of a click that has cost something, or has led on to what is to be read next. Nobody wants that twice in
    /// one go: the second press of two is none then, whatever lies there by now. Outside of a click this says nothing.
    /// </summary>
    public void CountOnce() => _countsOnce |= _isClicking;

    /// <summary>For a question that has just come up: until it can have been seen, no press answers it, wherever the second of two lands.</summary>
    public void LetRead(Element question) => (_question, _askedAt) = (question, null);

    internal void Deliver()
    {
        JustPressed = false;
        _clickedAt ??= stage.Clock.RealTime;
        _askedAt ??= stage.Clock.RealTime;
        while (_events.TryDequeue(out var next))
        {
            // A quick mouse tells more places than anybody looks at; the last one holds the whole way.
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

            // A press and its release in one tick would hide the press from those who look once a frame.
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
                if (!IsBlind(hit, point))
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

    /// <summary>
    /// The second press of two in one go means what the first has meant: not what has appeared there since, nor what lay behind,
    /// nor that it should be undone. Where its like has come instead, that is meant: the row of a list filled anew, or the way
    /// back of the next page. After a click that counts once nothing is.
    /// </summary>
    public bool IsBlind(Element? hit, Vector2 point)
    {
        if (_question is not null && hit?.IsBelow(_question) == true && (_askedAt is null || stage.Clock.RealTime - _askedAt < Glance))
            return true;
        if (_clicked is null || stage.Clock.RealTime - _clickedAt >= InOneGo)
            return false;
        var target = hit?.GetInParents<IPointerClick>();
        var element = (target as Component)?.Element;
        if (Vector2.Distance(point, _pressedAt) >= DragStart)
            return _countsOnce && element == _clicked && element.Contains(_pressedAt); // a whole screen can be one button, and others move on
        return _countsOnce || (element == _clicked ? target!.TurnsBack : NameOf(element) != _clickedName);
    }

    private static string? NameOf(Element? button) => button is null ? null : $"{button.Parent?.Name}/{button.Name}";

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

        // Looked up only now, when a sunk button has risen to its place again.
        var target = pressed.GetInParents<IPointerClick>();
        _clicked = (target as Component)?.Element;
        (_clickedName, _clickedAt, _countsOnce) = (NameOf(_clicked), null, false);

        // Under a finger at rest the land may have moved on. What was pressed is meant, not what has come there since.
        if (pressed.IsBelow(stage.Map) && Vector2.Distance(point, _pressedAt) < DragStart)
        {
            if (pressed.ActiveInTree && !IsOverCanvas)
                Click(target, new PointerEvent(_pressedOnMap, Vector2.Zero));
            return;
        }

        if (target is not null && ReferenceEquals(Pick(point)?.GetInParents<IPointerClick>(), target))
            Click(target, at);
    }

    private void Click(IPointerClick? target, PointerEvent at)
    {
        _isClicking = true;
        try
        {
            target?.PointerClick(at);
        }
        finally
        {
            _isClicking = false;
        }
    }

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

    private static Element? Pick(Element element, Vector2 root)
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
