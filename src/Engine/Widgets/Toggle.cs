using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// On or off. Listeners are also called when code sets the value, within that call, and only if the value really changes. The element
/// "Checkmark" below it, or the one that <see cref="Mark"/> names, shows while it is on.
/// </summary>
public sealed class Toggle : Control, IPointerDown, IPointerUp, IPointerClick
{
    private bool _on;
    private ToggleGroup? _group;
    private Element? _mark;

    public event Action<bool>? Changed;

    [Setting]
    public bool On
    {
        get => _on;
        set
        {
            if (_on == value)
                return;
            _on = value;
            ShowMark();
            if (value)
                _group.Alive()?.SwitchOthersOff(this);
            // The toggle that has just gone off may have changed this one back in its handler. The listeners have heard of that change already.
            if (_on == value)
                Changed?.Invoke(value);
        }
    }

    [Setting]
    public string Mark { get; set; } = "Checkmark";

    public void PointerDown(PointerEvent at) => Sink(true);

    public void PointerUp(PointerEvent at) => Sink(false);

    public void PointerClick(PointerEvent at)
    {
        if (!Interactable || (_on && _group.Alive() is { MayBeEmpty: false }))
            return;
        Stage.Haste.CountOnce(); // the second press of a double click would switch it back
        On = !_on;
    }

    protected override void Wake()
    {
        base.Wake();
        _mark = Element.TryFind(Mark);
        _group = Element.GetInParents<ToggleGroup>();
        _group?.Join(this);
        ShowMark();
        if (_on)
            _group?.SwitchOthersOff(this);
    }

    protected override void Destroyed() => _group?.Leave(this);

    private void ShowMark()
    {
        if (_mark is not null)
            _mark.Active = _on;
    }
}

/// <summary>Of all toggles below its element at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>The player may switch the last one off too. Code always may.</summary>
    [Setting]
    public bool MayBeEmpty { get; set; }

    public Toggle? Chosen => _toggles.Find(static toggle => toggle.On);

    internal void Join(Toggle toggle) => _toggles.Add(toggle);

    internal void Leave(Toggle toggle) => _toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle chosen)
    {
        foreach (var toggle in _toggles.ToArray())
            if (toggle != chosen)
                toggle.On = false;
    }
}
