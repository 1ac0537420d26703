using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>Runs its handlers when it is tapped. One that is off doubles as the mark of a chosen tab in many lists.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Handlers run in the order in which they were added.</summary>
    public event Action? Clicked;

    /// <summary>Comes before <see cref="Clicked"/> and outlasts a change of its handler: for the sound.</summary>
    public event Action? Tapped;

    /// <summary>What a press does while the button is off: to say why.</summary>
    public Action? Refused { get; set; }

    internal bool HasHandler => Clicked is not null;

    /// <summary>Puts this handler in place of all others.</summary>
    public void SetClick(Action? handler) => Clicked = handler;

    public void Click()
    {
        if (!Interactable)
        {
            Refused?.Invoke();
            return;
        }

        Tapped?.Invoke();
        Clicked?.Invoke();
    }

    public void PointerDown(PointerEvent at) => Sink(true);

    public void PointerUp(PointerEvent at) => Sink(false);

    public void PointerClick(PointerEvent at) => Click();
}
