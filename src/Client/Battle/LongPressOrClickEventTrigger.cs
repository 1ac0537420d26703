using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Battle;

/// <summary>Tells a tap from a long press, and reports when a long press ends.</summary>
public sealed class LongPressOrClickEventTrigger : Component, IPointerDown, IPointerUp, IPointerClick
{
    private bool isPointerDown, longPressTriggered;
    private double timePressStarted;

    /// <summary>Raised once, as soon as a press has lasted longer than <see cref="durationThreshold"/>.</summary>
    public event Action? onLongPress;

    public event Action? onClick;

    /// <summary>Raised at the end of a long press, wherever the pointer is then.</summary>
    public event Action? onPointerUp;

    /// <summary>Seconds after which a press counts as long.</summary>
    [Setting]
    public float durationThreshold { get; set; } = 1;

    public void PointerDown(PointerEvent at)
    {
        timePressStarted = Stage.Clock.Time;
        isPointerDown = true;
        longPressTriggered = false;
    }

    public void PointerUp(PointerEvent at)
    {
        isPointerDown = false;
        if (longPressTriggered)
            onPointerUp?.Invoke();
    }

    public void PointerClick(PointerEvent at)
    {
        if (!longPressTriggered)
            onClick?.Invoke();
    }

    protected override void EachFrame()
    {
        if (!isPointerDown || longPressTriggered)
            return;
        if (!Element.Contains(Stage.Pointer.Position))
        {
            isPointerDown = false; // the player has slid off the card, so he wants neither
            return;
        }

        if (Stage.Clock.Time - timePressStarted <= durationThreshold)
            return;
        longPressTriggered = true;
        onLongPress?.Invoke();
    }

    protected override void Disabled() => isPointerDown = longPressTriggered = false;
}
