using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Layout;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// A number between two ends, to be dragged, or only to be shown as a bar when it is not <see cref="Control.Interactable"/>. Listeners are
/// also called when code sets the value, within that call, and only if the value really changes.
/// </summary>
public sealed class Slider : Control, ILayoutRule, IPointerDown, IPointerDrag
{
    private const float ShortestKnob = 40;

    private float _min, _max = 1, _value;
    private bool _whole;
    private Element? _fill, _knob;

    public Slider() => OffAlpha = 1; // most bars only show something, and do so at full strength

    public event Action<float>? Changed;

    [Setting]
    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            KeepInside();
        }
    }

    [Setting]
    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            KeepInside();
        }
    }

    [Setting]
    public bool WholeNumbers
    {
        get => _whole;
        set
        {
            _whole = value;
            KeepInside();
        }
    }

    [Setting]
    public bool Vertical { get; set; }

    /// <summary>Path of the element that grows with the value.</summary>
    [Setting]
    public string Fill { get; set; } = "Fill";

    /// <summary>Path of the element that travels with the value, inside its parent.</summary>
    [Setting]
    public string Knob { get; set; } = "Knob";

    /// <summary>Always between the ends. Until the slider wakes it keeps what it was given, because its ends may come later.</summary>
    [Setting]
    public float Value
    {
        get => Valid(_value);
        set
        {
            if (IsAwake)
                value = Valid(value);
            if (_value == value)
                return;
            _value = value;
            ShowValue();
            Changed?.Invoke(Value);
        }
    }

    /// <summary>The value's place between the ends, 0 to 1.</summary>
    public float Share => _max > _min ? (Value - _min) / (_max - _min) : 0;

    bool IPointerDrag.TakesDrag => Interactable;

    public void PointerDown(PointerEvent at) => Follow(at.Point);

    public void DragBegin(PointerEvent at)
    {
    }

    public void Drag(PointerEvent at) => Follow(at.Point);

    public void DragEnd(PointerEvent at)
    {
    }

    /// <summary>
    /// For a scroll bar: makes the knob as long, compared with the bar, as the visible part of the list is compared with the whole list.
    /// </summary>
    internal void SizeKnob(float share)
    {
        if (_knob?.Parent is not { } rail)
            return;
        var length = Math.Clamp(Along(rail.ActualSize) * share, Math.Min(ShortestKnob, Along(rail.ActualSize)), Along(rail.ActualSize));
        Preferred.Resize(_knob, Vertical ? null : length, Vertical ? length : null);
    }

    void ILayoutRule.Arrange() => ShowValue();

    protected override void Wake()
    {
        base.Wake();
        _value = Valid(_value);
        _fill = Element.TryFind(Fill);
        _knob = Element.TryFind(Knob);
        ShowValue();
    }

    private void KeepInside()
    {
        if (!IsAwake)
            return;
        Value = _value;
        ShowValue();
    }

    private float Valid(float value)
    {
        if (float.IsNaN(value))
            value = _min;
        if (_whole)
            value = MathF.Round(value);
        return Math.Max(_min, Math.Min(_max, value));
    }

    private void Follow(Vector2 point)
    {
        if (!Interactable)
            return;
        var local = Element.ToLocal(point) - Element.LocalMin;
        float room = Along(Element.ActualSize), knob = _knob is null ? 0 : Along(_knob.ActualSize);
        var share = Math.Clamp((Along(local) - (knob / 2)) / Math.Max(1, room - knob), 0, 1);
        Value = _min + (share * (_max - _min));
    }

    private void ShowValue()
    {
        if (_fill?.Parent is { } track)
            ShowFill(_fill, track.ActualSize);
        if (_knob?.Parent is not { } rail)
            return;
        var free = rail.ActualSize - _knob.ActualSize;
        Preferred.Place(_knob, Vertical ? new Vector2(free.X / 2, free.Y * Share) : new Vector2(free.X * Share, free.Y / 2));
    }

    private void ShowFill(Element fill, Vector2 track)
    {
        if (fill.GetOrNull<Image>() is { Fill: ImageFill.FromLeft or ImageFill.FromRight or ImageFill.FromBottom } picture)
        {
            picture.Amount = Share;
            return;
        }

        fill.Stretch = Stretch.None;
        fill.Size = Vertical ? track with { Y = track.Y * Share } : track with { X = track.X * Share };
        Preferred.Place(fill, Vector2.Zero);
    }

    private float Along(Vector2 size) => Vertical ? size.Y : size.X;
}
