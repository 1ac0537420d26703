using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The <see cref="Tab"/>s below this element, one of which is chosen.</summary>
public sealed class Tabs : Component
{
    private Element[] _pages = [];

    /// <summary>Raised with the number of the chosen tab, when the player or the code has changed it.</summary>
    public event Action<int>? Changed;

    /// <summary>The number of the chosen tab, from 0.</summary>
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

    /// <summary>Looked up each time, because a page may use its tabs before they are ready.</summary>
    private List<Tab> All => [.. Element.Children.Select(static child => child.GetOrNull<Tab>()).OfType<Tab>()];

    /// <summary>Sets the page for each tab, in the order of the tabs. Only the page of the chosen tab is shown.</summary>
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
