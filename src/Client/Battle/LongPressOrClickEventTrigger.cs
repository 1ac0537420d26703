using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Battle;

/// <summary>Tells a tap from a press that is held, and the release after one.</summary>
public sealed class LongPressOrClickEventTrigger : Component, IPointerDown, IPointerUp, IPointerClick
{
    private bool isPointerDown, longPressTriggered;
    private double timePressStarted;

    /// <summary>Once, as soon as a press has lasted longer than <see cref="durationThreshold"/>.</summary>
    public event Action? onLongPress;

    public event Action? onClick;

    /// <summary>Only after a long press, wherever it ends.</summary>
    public event Action? onPointerUp;

    /// <summary>Seconds.</summary>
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
            isPointerDown = false; // who slides off has thought better of it
            return;
        }

        if (Stage.Clock.Time - timePressStarted <= durationThreshold)
            return;
        longPressTriggered = true;
        onLongPress?.Invoke();
    }

    protected override void Disabled() => isPointerDown = longPressTriggered = false;
}
