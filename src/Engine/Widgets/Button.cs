using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>Runs its handlers when it is tapped. In lists, the tab that is chosen is often a button that is off.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Handlers run in the order in which they were added.</summary>
    public event Action? Clicked;

    /// <summary>Comes before <see cref="Clicked"/>, and stays when <see cref="SetClick"/> changes the handler. Used for the sound.</summary>
    public event Action? Tapped;

    /// <summary>Runs when a button that is off is pressed, to say why it is off.</summary>
    public Action? Refused { get; set; }

    /// <summary>The picture while the button is off; without one it only fades.</summary>
    [Setting]
    public Sprite? Off { get; set; }

    /// <summary>While it is off and has a picture for that, the colour of its words is multiplied with this one.</summary>
    [Setting]
    public Rgba OffWords { get; set; } = Rgba.White;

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

    protected override void ShowState()
    {
        base.ShowState();
        if (Off is null)
            return;
        Element.Get<Image>().Instead = Interactable ? null : Off;
        if (Element.TryFind("Text") is { } words)
            words.Tint = Interactable ? Rgba.White : OffWords;
    }

    public void PointerDown(PointerEvent at) => Sink(true);

    public void PointerUp(PointerEvent at) => Sink(false);

    public void PointerClick(PointerEvent at) => Click();
}
