using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The <see cref="Tab"/>s below it, of which one is chosen.</summary>
public sealed class Tabs : Component
{
    private Element[] _pages = [];

    /// <summary>Hears the number of the tab that is chosen now, by hand or by code.</summary>
    public event Action<int>? Changed;

    /// <summary>Counts from 0.</summary>
    public int Chosen
    {
        get => Math.Max(0, All.FindIndex(static tab => tab.Chosen));
        set
        {
            if (value == Chosen)
                return;
            Show(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Looked up each time, because a page uses its tabs before they wake.</summary>
    private List<Tab> All => [.. Element.Children.Select(static child => child.GetOrNull<Tab>()).OfType<Tab>()];

    /// <summary>What stands behind each tab, in their order. Only that of the chosen one is shown.</summary>
    public void SetPages(params Element[] pages)
    {
        _pages = pages;
        Show(Chosen);
    }

    protected override void Wake()
    {
        foreach (var (place, tab) in All.Index())
            tab.Element.Get<Button>().Clicked += () => Chosen = place;
        Show(Chosen);
    }

    private void Show(int chosen)
    {
        foreach (var (place, tab) in All.Index())
            tab.Chosen = place == chosen;
        foreach (var (place, page) in _pages.Index())
            page.Active = place == chosen;
    }
}
