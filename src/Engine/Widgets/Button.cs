using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>Runs its handlers when it is tapped. One that is off doubles as the mark of a chosen tab in many lists.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    private Sprite? _offPicture, _onPicture;

    /// <summary>Handlers run in the order in which they were added.</summary>
    public event Action? Clicked;

    /// <summary>Takes the place of the element's picture while the button is off, for tabs.</summary>
    [Setting]
    public Sprite? OffPicture
    {
        get => _offPicture;
        set
        {
            _offPicture = value;
            if (IsAwake) ShowState();
        }
    }

    /// <summary>Puts this handler in place of all others.</summary>
    public void SetClick(Action? handler) => Clicked = handler;

    public void Click()
    {
        if (Interactable) Clicked?.Invoke();
    }

    public void PointerDown(PointerEvent at) => Sink(true);

    public void PointerUp(PointerEvent at) => Sink(false);

    public void PointerClick(PointerEvent at) => Click();

    protected override void ShowState()
    {
        base.ShowState();
        if (_offPicture is null || Element.GetOrNull<Image>() is not { } image) return;
        bool showsOff = ReferenceEquals(image.Picture, _offPicture);
        if (Interactable == !showsOff) return;
        if (!Interactable) _onPicture = image.Picture; // the page may have changed it since the last time
        image.Picture = Interactable ? _onPicture : _offPicture;
    }
}
