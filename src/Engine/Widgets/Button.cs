using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>Pressed it sinks by three units and darkens; switched off it fades, and still covers what is behind it.</summary>
public sealed class Button : Component, IPointerDown, IPointerUp, IPointerClick
{
    private const float Depth = 3;
    private static readonly Rgba PressedTint = new(205, 200, 195);

    private bool _isOn = true;
    private bool _isSunk;

    /// <summary>Handlers run in the order in which they were added.</summary>
    public event Action? Clicked;

    /// <summary>Takes presses. A button that is off doubles as the mark of a chosen tab in many lists.</summary>
    [Setting]
    public bool Interactable
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            if (!value) Sink(false);
            Redraw();
        }
    }

    /// <summary>How strong the button looks while it is off.</summary>
    [Setting]
    public float OffAlpha { get; set; } = 0.5f;

    /// <summary>Puts this handler in place of all others.</summary>
    public void SetClick(Action? handler) => Clicked = handler;

    public void Click()
    {
        if (_isOn) Clicked?.Invoke();
    }

    public void PointerDown(PointerEvent at) => Sink(_isOn);

    public void PointerUp(PointerEvent at) => Sink(false);

    public void PointerClick(PointerEvent at) => Click();

    protected override void Disabled() => Sink(false);

    private void Sink(bool sunk)
    {
        if (_isSunk == sunk) return;
        _isSunk = sunk;
        Element.Position += new Vector2(0, sunk ? -Depth : Depth);
        if (Element.GetOrNull<Graphic>() is { } face) face.Colour = sunk ? PressedTint : Rgba.White;
    }
}
