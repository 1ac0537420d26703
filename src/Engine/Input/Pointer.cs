using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Input;

/// <summary>The mouse, or the first finger on a touch screen: finds the frontmost element below it and passes presses, drags and clicks on.</summary>
public sealed class Pointer(Stage stage)
{
    /// <summary>On the canvas. A press that moves further than this is a drag and no click, if something there can be dragged.</summary>
    private const float DragStart = 12;

    /// <summary>On the canvas. Presses no further apart than this are at the same spot: the mouse moves a little during a double click.</summary>
    private const float SameSpot = 40;

    /// <summary>
    /// On the canvas: half a cell of the map. The mouse follows a running hero and slides during the click, which still means the place where
    /// it began.
    /// </summary>
    private const float MapSlide = 60;

    /// <summary>In seconds. A second press that comes sooner belongs to a double click: the player has not looked at the screen in between.</summary>
    private const double DoubleClickTime = 0.25;

    /// <summary>In seconds. After a longer pause the next press begins a new row of presses.</summary>
    private const double LongestPauseInRow = 0.3;

    /// <summary>In seconds. No player reads a question in less time, and a slow double click takes as long.</summary>
    private const double LeastTimeToRead = 0.4;

    private readonly Queue<(Kind Kind, Vector2 Point, float Amount)> _events = new();
    private Vector2 _pressedAt, _pressedOnMap;
    private Element? _pressed, _clicked;
    private string? _clickedName;

    /// <summary>The name of the button that now lies where the player has pressed last; null where no button lies.</summary>
    private string? _belowName;

    /// <summary>
    /// When the player could first see what now lies where he has pressed last: in the first frame after his click, or in a later one that
    /// has brought a new page. Double clicks are measured from then on, so that a slow computer does not take one for two clicks.
    /// </summary>
    private double? _seenAt;

    /// <summary>In seconds after <see cref="_seenAt"/>: for so long a press at the same spot was meant for what lay there before.</summary>
    private double _timeToSee = DoubleClickTime;

    private IPointerUp? _up;
    private IPointerDrag? _drag;
    private IPointerHover? _hover;
    private bool _dragging, _countsOnce;

    /// <summary>
    /// How often the player has pressed the same thing, with no pause longer than <see cref="LongestPauseInRow"/>. Ignored presses count too.
    /// </summary>
    private int _pressesInRow;

    /// <summary>The button that a key has pressed last, when, how often in a row, and whether that called <see cref="CountOnce"/>.</summary>
    private (Element? Button, double At, int InRow, bool CountsOnce) _byKey;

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

    /// <summary>True while the action of a click runs, or that of a key which does the same as a click.</summary>
    public bool IsClicking { get; private set; }

    /// <summary>When the player pressed last, in real seconds, whether or not the press counted.</summary>
    public double LastPressAt { get; private set; } = double.NegativeInfinity;

    /// <summary>True in the tick in which a press begins.</summary>
    public bool JustPressed { get; private set; }

    /// <summary>The element that the latest press has hit; null for none. Set before the components get their frame call of that tick.</summary>
    public Element? LastPressed { get; private set; }

    /// <summary>True while a question or a line is shown that the player cannot have read yet.</summary>
    public bool IsReading => _question is { ActiveInTree: true } && (_askedAt is null || stage.Clock.RealTime - _askedAt < _timeToRead);

    /// <summary>Whether the element belongs to what the player cannot have read yet, so that a press on it does not count.</summary>
    public bool IsUnread(Element? element) => IsReading && element?.IsBelow(_question!) == true;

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
    /// To be called by the code that a click runs, when the click costs something, switches something, or leads to a new text. The second
    /// press of a double click is then ignored. Outside of a click this call does nothing.
    /// </summary>
    public void CountOnce() => _countsOnce |= IsClicking;

    /// <summary>
    /// To be called by the code that a click runs, when it ends something that takes press after press, such as a talk. Whoever has not
    /// noticed the end presses once more at the same spot. For so many seconds that press is ignored.
    /// </summary>
    public void ExpectOneMore(double seconds) => _timeToSee = seconds;

    /// <summary>To be called when a question or a line has just come up. No press and no key answers it until the player can have read it.</summary>
    /// <param name="question">What the player has to read.</param>
    /// <param name="seconds">How long he needs for it.</param>
    public void LetRead(Element question, double seconds = LeastTimeToRead) => (_question, _askedAt, _timeToRead) = (question, null, seconds);

    internal void Deliver()
    {
        JustPressed = false;
        _askedAt ??= stage.Clock.RealTime;
        LookBelow();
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

    /// <summary>
    /// Notes when another button has appeared below the pointer since the last press. That can take some frames, if a page first has to ask
    /// the server.
    /// </summary>
    private void LookBelow()
    {
        const double LongestWait = 1;
        if (stage.KeepsPicture)
            return;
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
                _pressesInRow = stage.Clock.RealTime - LastPressAt < LongestPauseInRow && IsSame(hit, point) ? _pressesInRow + 1 : 1;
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
    /// Whether a press on this element is ignored. While <see cref="IsReading"/>, the question takes no press. An element that has just
    /// appeared where the player clicked last takes none until he can have seen it. On the element that he clicked last, only the second
    /// press of a double click is ignored, and only after <see cref="CountOnce"/>; with a third press he shows that he wants several.
    /// </summary>
    public bool IsBlind(Element? hit, Vector2 point)
    {
        if (IsUnread(hit))
            return true;
        if (_clicked is null)
            return false;
        var now = stage.Clock.RealTime;
        if (!IsSame(hit, point))
            return Vector2.Distance(point, _pressedAt) < SameSpot && (_seenAt is null || now - _seenAt < _timeToSee);
        return _countsOnce && _pressesInRow < 2 && (_seenAt is null || _seenAt == now || now - LastPressAt < DoubleClickTime);
    }

    /// <summary>
    /// Whether the player presses the button that he has clicked last, or at the same spot one of the same name: the row of a list that was
    /// filled anew, or the back button of the next page. Away from that spot only the same button counts, and only if it still covers the
    /// spot, as a button as large as the screen does.
    /// </summary>
    private bool IsSame(Element? hit, Vector2 point)
    {
        var button = ButtonOf(hit);
        if (Vector2.Distance(point, _pressedAt) < SameSpot)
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

        // Only after PointerUp: a pressed button is drawn a little lower, and stands in its usual place again now.
        var target = pressed.GetInParents<IPointerClick>();
        _clicked = (target as Component)?.Element;
        (_clickedName, _seenAt, _countsOnce, _timeToSee) = (NameOf(_clicked), null, false, DoubleClickTime);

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

    private void Click(IPointerClick? target, PointerEvent at) => Click(() => target?.PointerClick(at));

    /// <summary>Whether a key that presses this button now would do so a second time in one go, and is ignored like the second press of a double click.</summary>
    public bool IsSecondByKey(Element button) =>
        _byKey is { InRow: 1, CountsOnce: true } && _byKey.Button == button && stage.Clock.RealTime - _byKey.At < DoubleClickTime;

    /// <summary>A key does what a click on this button does.</summary>
    internal void ClickByKey(Element button, Action action)
    {
        var isIgnored = IsSecondByKey(button);
        var isInRow = _byKey.Button == button && stage.Clock.RealTime - _byKey.At < LongestPauseInRow;
        _byKey = (button, stage.Clock.RealTime, isInRow ? _byKey.InRow + 1 : 1, false);
        if (isIgnored)
            return;
        var countsOnce = _countsOnce;
        _countsOnce = false;
        Click(action);
        (_byKey.CountsOnce, _countsOnce) = (_countsOnce, countsOnce);
    }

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
