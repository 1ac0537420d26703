using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;
using Mofeng.Engine.Layout;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// Moves a content that is larger than its viewport: by dragging, with a swing after it, by the wheel and by its bar.
/// The viewport is the content's parent. Taps inside still reach what they touch.
/// </summary>
public sealed class ScrollList : Component, ILayoutRule, IPointerDrag, IPointerWheel
{
    private const float WheelStep = 120;

    /// <summary>In units a second. If the player drags more slowly when he lets go, the list stops at once.</summary>
    private const float LeastSwing = 40;

    /// <summary>Seconds in which a swing loses most of its speed.</summary>
    private const float Slowing = 0.325f;

    /// <summary>Seconds in which a list that was pulled over its end comes back, or goes most of the way on which the wheel has sent it.</summary>
    private const float Return = 0.08f;

    private Element? _content;
    private Slider? _bar;
    private Vector2 _at, _speed;

    /// <summary>Where the wheel has sent the list. It glides there, so that the eye can follow the rows.</summary>
    private Vector2? _goal;

    private bool _isHeld;

    /// <summary>Path of the element that moves.</summary>
    [Setting]
    public string Content { get; set; } = "Viewport/Content";

    /// <summary>Path of a slider that shows and sets the position. It hides while there is nothing to scroll.</summary>
    [Setting]
    public string Bar { get; set; } = "Bar";

    [Setting]
    public bool Horizontal { get; set; }

    [Setting]
    public bool Vertical { get; set; } = true;

    public event Action<Vector2>? Moved;

    /// <summary>Units that the content has been moved by: to the left, and upward. Zero shows its upper left corner.</summary>
    public Vector2 Position
    {
        get => _at;
        set
        {
            Element.LayoutNow(); // rows may have come or gone in this very call
            Stand(value);
        }
    }

    /// <summary>0 shows the beginning, 1 the end.</summary>
    public Vector2 Share
    {
        get => new(Room.X > 0 ? Math.Clamp(_at.X / Room.X, 0, 1) : 0, Room.Y > 0 ? Math.Clamp(_at.Y / Room.Y, 0, 1) : 0);
        set
        {
            Element.LayoutNow();
            Stand(value * Room);
        }
    }

    /// <summary>How far the content can move. The free edge behind its last row is no reason to.</summary>
    public Vector2 Room
    {
        get
        {
            if (_content?.Parent is not { } viewport)
                return Vector2.Zero;
            var room = _content.ActualSize - viewport.ActualSize;
            var edge = _content.GetOrNull<Arrangement>()?.Padding ?? default;
            return new Vector2(Horizontal && room.X > edge.Right ? room.X : 0, Vertical && room.Y > edge.Bottom ? room.Y : 0);
        }
    }

    bool IPointerDrag.TakesDrag => Room != Vector2.Zero;

    bool IPointerWheel.TakesWheel => Room != Vector2.Zero;

    /// <summary>Scrolls another element of the same viewport, for lists that share one frame.</summary>
    public void SetContent(Element content)
    {
        _content = content;
        Position = Vector2.Zero;
        MarkLayout();
    }

    /// <summary>Moves no further than needed to show the whole element.</summary>
    public void ScrollTo(Element element)
    {
        if (_content?.Parent is not { } viewport || !element.IsBelow(_content))
            return;
        Element.LayoutNow();
        Span<Vector2> corners = stackalloc Vector2[4];
        element.WorldCorners(corners);
        Vector2 low = viewport.ToLocal(corners[0]) - viewport.LocalMin, high = viewport.ToLocal(corners[2]) - viewport.LocalMin;
        var size = viewport.ActualSize;
        var step = Vector2.Zero;
        if (low.X < 0 || high.X - low.X > size.X)
            step.X = low.X;
        else if (high.X > size.X)
            step.X = high.X - size.X;
        if (high.Y > size.Y || high.Y - low.Y > size.Y)
            step.Y = high.Y - size.Y;
        else if (low.Y < 0)
            step.Y = low.Y;
        Position = _at + new Vector2(step.X, -step.Y);
    }

    public void DragBegin(PointerEvent at) => (_isHeld, _goal) = (true, null);

    public void Drag(PointerEvent at)
    {
        var moved = new Vector2(Horizontal ? -at.Moved.X : 0, Vertical ? at.Moved.Y : 0);
        var over = _at - Inside(_at);
        // Pulled beyond its end, the list moves only half as far as the pointer.
        if (over.X != 0)
            moved.X /= 2;
        if (over.Y != 0)
            moved.Y /= 2;
        Place(_at + moved);
        var seconds = Math.Max(Stage.Clock.RealDelta, 0.001f);
        _speed = Vector2.Lerp(_speed, moved / seconds, 0.5f);
    }

    public void DragEnd(PointerEvent at)
    {
        _isHeld = false;
        if (_speed.Length() < LeastSwing)
            _speed = Vector2.Zero;
    }

    public void Wheel(float notches)
    {
        var step = -notches * WheelStep;
        _speed = Vector2.Zero;
        _goal = Inside((_goal ?? _at) + (Room.Y > 0 ? new Vector2(0, step) : new Vector2(step, 0)));
    }

    void ILayoutRule.Arrange() => Place(_isHeld ? _at : Inside(_at));

    protected override void Wake()
    {
        _content = Element.Find(Content);
        var viewport = _content.Parent!;
        if (viewport.GetOrNull<Clip>() is null)
            viewport.Add<Clip>();
        // The gaps between rows must catch the pointer too.
        if (viewport.GetOrNull<Graphic>() is null)
            viewport.Add(new Plain { Colour = Rgba.Clear });
        _bar = Element.TryFind(Bar)?.GetOrNull<Slider>();
        if (_bar is not null)
            _bar.Changed += FollowBar;
        Place(Vector2.Zero);
    }

    protected override void Disabled()
    {
        _isHeld = false;
        Stand(_at);
    }

    protected override void EachFrame()
    {
        if (_isHeld)
        {
            _speed *= MathF.Exp(-Stage.Clock.RealDelta / 0.1f); // when the player holds still before he lets go, the list stops there
            return;
        }

        if (_goal is null && _speed == Vector2.Zero && Inside(_at) == _at)
            return;
        if (Stage.Pointer.JustPressed && Stage.Pointer.LastPressed?.IsBelow(Element) == true)
            (_speed, _goal) = (Vector2.Zero, null);
        var seconds = Stage.Clock.RealDelta;
        if (_goal is { } goal)
        {
            Approach(Inside(goal), _at, seconds);
            if (_at == Inside(goal))
                _goal = null;
            return;
        }

        var next = _at + (_speed * seconds);
        _speed *= MathF.Exp(-seconds / (next == Inside(next) ? Slowing : Return));
        if (_speed.LengthSquared() < 100)
            _speed = Vector2.Zero;
        Approach(Inside(next), next, seconds);
    }

    private void Approach(Vector2 end, Vector2 from, float seconds)
    {
        var next = Vector2.Lerp(from, end, 1 - MathF.Exp(-seconds / Return));
        Place(Vector2.DistanceSquared(next, end) < 0.25f ? end : next);
    }

    private Vector2 Inside(Vector2 at) => Vector2.Min(Vector2.Max(at, Vector2.Zero), Room);

    private void Stand(Vector2 at)
    {
        (_speed, _goal) = (Vector2.Zero, null);
        Place(Inside(at));
    }

    private void Place(Vector2 at)
    {
        var moved = at != _at;
        _at = at;
        if (_content?.Parent is not { } viewport)
            return;
        var top = viewport.ActualSize.Y - _content.ActualSize.Y;
        var free = _content.Position;
        var scale = CanvasView.For(Stage.Host.WindowSize).Scale;
        var shown = new Vector2(MathF.Round(at.X * scale), MathF.Round(at.Y * scale)) / scale; // by whole pixels, or the pictures get soft
        Preferred.Place(_content, new Vector2(-shown.X, top + shown.Y));
        // A side that does not scroll stays where the template has put it.
        _content.Position = new Vector2(Horizontal ? _content.Position.X : free.X, Vertical ? _content.Position.Y : free.Y);
        ShowBar();
        if (moved)
            Moved?.Invoke(at);
    }

    private void ShowBar()
    {
        if (_bar is null)
            return;
        _bar.Element.Active = Room != Vector2.Zero;
        var share = Vertical ? 1 - Share.Y : Share.X;
        var size = _content!.ActualSize;
        var seen = _content.Parent!.ActualSize / Vector2.Max(size, Vector2.One);
        _bar.SizeKnob(Vertical ? seen.Y : seen.X);
        if (MathF.Abs(_bar.Share - share) > 0.0005f)
            _bar.Value = _bar.Min + (share * (_bar.Max - _bar.Min));
    }

    private void FollowBar(float value)
    {
        var share = Vertical ? 1 - _bar!.Share : _bar!.Share;
        var wanted = Vertical ? Share with { Y = share } : Share with { X = share };
        if (Vector2.Distance(wanted, Share) > 0.001f)
            Stand(wanted * Room);
    }
}
