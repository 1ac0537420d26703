using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The <see cref="Tab"/>s below it, of which one is chosen.</summary>
public sealed class Tabs : Component
{
    private Tab[] _tabs = [];
    private Element[] _pages = [];

    /// <summary>Hears the number of the tab that is chosen now, by hand or by code.</summary>
    public event Action<int>? Changed;

    /// <summary>Counts from 0.</summary>
    public int Chosen
    {
        get => Array.FindIndex(_tabs, static tab => tab.Chosen);
        set
        {
            if (value == Chosen)
                return;
            Show(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>What stands behind each tab, in their order. Only that of the chosen one is shown.</summary>
    public void SetPages(params Element[] pages)
    {
        _pages = pages;
        Show(Chosen);
    }

    protected override void Wake()
    {
        _tabs = [.. Element.Children.Select(child => child.GetOrNull<Tab>()).OfType<Tab>()];
        foreach (var (place, tab) in _tabs.Index())
            tab.Element.Get<Button>().Clicked += () => Chosen = place;
        if (Chosen < 0)
            Show(0);
    }

    private void Show(int chosen)
    {
        foreach (var (place, tab) in _tabs.Index())
            tab.Chosen = place == chosen;
        foreach (var (place, page) in _pages.Index())
            page.Active = place == chosen;
    }
}
