using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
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

    /// <summary>What it is painted like while it is off; one without such a picture only fades.</summary>
    [Setting]
    public Sprite? Off { get; set; }

    /// <summary>What the colour of its words is multiplied with then.</summary>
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
