using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>A page about a person or a thing, such as a shop, the board of a village, or a task in the log.</summary>
public interface IPageAbout<in T>
{
    /// <summary>Called after the page has been built and before its first frame.</summary>
    void Init(T about);
}

/// <summary>Opens the pages that lie over the main scene. Any page that has a template can be opened.</summary>
internal static class PageOpener
{
    private static readonly List<Element> Opened = [];

    /// <summary>
    /// Opens a page in front of all others; the hero stands still while it is open. It is put onto <paramref name="parent"/>, or beside the
    /// page from which it is opened. Null when the game has no such page yet.
    /// </summary>
    public static Element? Open(string name, Element parent)
    {
        var pages = StResource.GetInstance().Pages;
        if (pages.Names.Contains(name))
        {
            Opened.RemoveAll(static page => page.IsDestroyed);
            var page = pages.Open(name, Opened.FindLast(page => page.ActiveInTree && page.Stage == parent.Stage)?.Parent ?? parent);
            Opened.Add(page);
            MapGate.CloseWhileShown(page);
            return page;
        }

        StGame.GetInstance().Tips.Show(StGame.NotYet);
        return null;
    }

    /// <summary>The page that was opened last and is still open.</summary>
    public static Element? Newest => Opened.FindLast(static page => !page.IsDestroyed);

    /// <summary>
    /// Gives the newest page a way back: when the player leaves it by its back button, this opens the page from which he came.
    /// </summary>
    public static void LeadBack(Action toPage)
    {
        if (Opened.LastOrDefault() is { IsDestroyed: false } page &&
            page.Children.Select(static part => part.GetOrNull<PageTitle>()).FirstOrDefault(static part => part is not null) is { } title)
            title.WentBack = toPage;
    }

    /// <summary>Opens a page that shows a certain person or thing. Its class is an <see cref="IPageAbout{T}"/>.</summary>
    public static Element? Open<T>(string name, Element parent, T about)
    {
        var page = Open(name, parent);
        page?.Components.OfType<IPageAbout<T>>().FirstOrDefault()?.Init(about);
        return page;
    }
}
