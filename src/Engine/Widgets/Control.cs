using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// Something that the player can press, such as a button. While it is pressed, it is drawn lower and darker. While it is off, it is paler,
/// and still catches the presses on what lies behind it.
/// </summary>
public abstract class Control : Component
{
    private const float Depth = 3;
    private static readonly Rgba PressedTint = new(205, 200, 195);

    private bool _isOn = true, _isSunk;
    private float _offAlpha = 0.5f;

    /// <summary>Whether the player can press it.</summary>
    [Setting]
    public bool Interactable
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            _isOn = value;
            _isSunk = false;
            if (IsAwake)
                ShowState();
        }
    }

    /// <summary>How opaque the control is while it is off, 0 to 1.</summary>
    [Setting]
    public float OffAlpha
    {
        get => _offAlpha;
        set
        {
            if (_offAlpha == value)
                return;
            _offAlpha = value;
            if (IsAwake)
                ShowState();
        }
    }

    protected void Sink(bool sunk)
    {
        sunk &= _isOn;
        if (_isSunk == sunk)
            return;
        _isSunk = sunk;
        ShowState();
    }

    protected override void Wake() => ShowState();

    protected override void Disabled() => Sink(false);

    protected virtual void ShowState()
    {
        Element.Shift = new Vector2(0, _isSunk ? -Depth : 0);
        Element.Tint = _isSunk ? PressedTint : _isOn ? Rgba.White : Rgba.White.WithAlpha(_offAlpha);
    }
}
