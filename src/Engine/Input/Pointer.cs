using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Input;

/// <summary>The mouse or first finger: finds what it touches, front to back, and tells it.</summary>
public sealed class Pointer(Stage stage)
{
    /// <summary>A press that moves further than this is a drag and no click, if anything there can be dragged.</summary>
    private const float DragStart = 12;

    /// <summary>A hand that presses twice at one spot does not move further than this between the two.</summary>
    private const float Drift = 40;

    /// <summary>In seconds. Whoever presses twice in so short a time has not looked in between.</summary>
    private const double InOneGo = 0.25;

    /// <summary>In seconds. A hand that has not pressed for so long begins anew: its next press is a first one again.</summary>
    private const double Rest = 0.3;

    /// <summary>In seconds. No player has read a question sooner; slow hands need as long for a double click.</summary>
    private const double Glance = 0.4;

    private readonly Queue<(Kind Kind, Vector2 Point, float Amount)> _events = new();
    private Vector2 _pressedAt, _pressedOnMap;
    private Element? _pressed, _clicked;
    private string? _clickedName;

    /// <summary>The button that lies now where the player has clicked last; null where no page covers the map.</summary>
    private string? _belowName;

    /// <summary>
    /// Since when the player can see it: from the next picture after his click on, or from the later one that has brought it. A slow
    /// computer must not take a double click for two.
    /// </summary>
    private double? _seenAt;

    private IPointerUp? _up;
    private IPointerDrag? _drag;
    private IPointerHover? _hover;
    private bool _dragging, _countsOnce;

    /// <summary>How often the player has pressed the same thing without a <see cref="Rest"/>, presses that were ignored among them.</summary>
    private int _pressesInRow;

    private Element? _question;
    private double? _askedAt;
    private double _timeToRead;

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

    /// <summary>A click is being carried out, or a key that stands for one.</summary>
    public bool IsClicking { get; private set; }

    /// <summary>When the player pressed last, in real seconds, whether or not the press counted.</summary>
    public double LastPressAt { get; private set; } = double.NegativeInfinity;

    /// <summary>The press began in this tick.</summary>
    public bool JustPressed { get; private set; }

    /// <summary>What the latest press hit, known before the frame calls of its tick; null for nothing.</summary>
    public Element? LastPressed { get; private set; }

    /// <summary>A question, or a line, has come up that the player cannot have read yet.</summary>
    public bool IsReading => _question is { ActiveInTree: true } && (_askedAt is null || stage.Clock.RealTime - _askedAt < _timeToRead);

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
    /// For whoever hears of a click that has cost something, has switched something over, or has led on to what is to be read next:
    /// of a double click only the first press counts then. Outside of a click this says nothing.
    /// </summary>
    public void CountOnce() => _countsOnce |= IsClicking;

    /// <summary>For a question, or a line, that has just come up: no press and no key answers it before the player can have read it.</summary>
    /// <param name="question">What is to be read.</param>
    /// <param name="seconds">How long that takes.</param>
    public void LetRead(Element question, double seconds = Glance) => (_question, _askedAt, _timeToRead) = (question, null, seconds);

    internal void Deliver()
    {
        JustPressed = false;
        _askedAt ??= stage.Clock.RealTime;
        LookBelow();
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

    /// <summary>
    /// Notes when something new has come below the player's hand. A page for which the server is asked first comes some pictures after
    /// the click.
    /// </summary>
    private void LookBelow()
    {
        const double LongestWait = 1;
        if (_seenAt is not null && stage.Clock.RealTime - LastPressAt > LongestWait)
            return;
        var name = NameOf(ButtonOf(Pick(stage.Canvas, _pressedAt)));
        if (_seenAt is null || name != _belowName)
            (_belowName, _seenAt) = (name, stage.Clock.RealTime);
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
                var isBlind = IsBlind(hit, point);
                _pressesInRow = stage.Clock.RealTime - LastPressAt < Rest && IsSame(hit, point) ? _pressesInRow + 1 : 1;
                LastPressAt = stage.Clock.RealTime;
                if (!isBlind)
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
    /// Whether a press there would be ignored. Something new at the spot of the player's last click takes no press before he can have
    /// seen it. The same thing takes each press, but after a click that counts once the second press of a double click is ignored. A
    /// third press shows that he wants several: from then on each counts, until his hand rests or goes elsewhere.
    /// </summary>
    public bool IsBlind(Element? hit, Vector2 point)
    {
        if (IsReading && hit?.IsBelow(_question!) == true)
            return true;
        if (_clicked is null)
            return false;
        var now = stage.Clock.RealTime;
        if (!IsSame(hit, point))
            return Vector2.Distance(point, _pressedAt) < Drift && (_seenAt is null || now - _seenAt < InOneGo);
        return _countsOnce && _pressesInRow < 2 && (_seenAt is null || _seenAt == now || now - LastPressAt < InOneGo);
    }

    /// <summary>
    /// Whether that is what the player has clicked last, or its like in the same place: the row of a list filled anew, or the way back of
    /// the next page. A button as large as the screen is the same wherever he presses it; one that has moved away since is not.
    /// </summary>
    private bool IsSame(Element? hit, Vector2 point)
    {
        var button = ButtonOf(hit);
        if (Vector2.Distance(point, _pressedAt) < Drift)
            return button == _clicked || NameOf(button) == _clickedName;
        return button is not null && button == _clicked && button.Contains(button.IsBelow(stage.Map) ? _pressedOnMap : _pressedAt);
    }

    private static Element? ButtonOf(Element? hit) => (hit?.GetInParents<IPointerClick>() as Component)?.Element;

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
        (_clickedName, _seenAt, _countsOnce) = (NameOf(_clicked), null, false);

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

    private void Click(IPointerClick? target, PointerEvent at) => Click(() => target?.PointerClick(at));

    internal void Click(Action action)
    {
        IsClicking = true;
        try
        {
            action();
        }
        finally
        {
            IsClicking = false;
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
