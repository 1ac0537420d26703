using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>A page about somebody or something: a person's shop, the board of a village, a task in the log.</summary>
public interface IPageAbout<in T>
{
    /// <summary>Called when the page has woken and before its first frame.</summary>
    void Init(T about);
}

/// <summary>Opens the pages that lie over the main scene. A page is there as soon as it has a template.</summary>
internal static class PageOpener
{
    private static readonly List<Element> Opened = [];

    /// <summary>
    /// The page, in front of every other one, where the hero stands still below it; nothing when the game does not have it yet.
    /// It lies on <paramref name="parent"/>, or beside the page from which it was opened.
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

        StGame.GetInstance().ShowTips(StGame.NotYet);
        return null;
    }

    /// <summary>The page that was opened last, if it still stands.</summary>
    public static Element? Newest => Opened.FindLast(static page => !page.IsDestroyed);

    /// <summary>Gives the page that has just been opened a way back to the one from which the player has opened it.</summary>
    public static void LeadBack(Action toPage)
    {
        if (Opened.LastOrDefault() is { IsDestroyed: false } page &&
            page.Children.Select(static part => part.GetOrNull<PageTitle>()).FirstOrDefault(static part => part is not null) is { } title)
            title.WentBack = toPage;
    }

    /// <summary>The same for a page that shows somebody or something; its class is an <see cref="IPageAbout{T}"/>.</summary>
    public static Element? Open<T>(string name, Element parent, T about)
    {
        var page = Open(name, parent);
        page?.Components.OfType<IPageAbout<T>>().FirstOrDefault()?.Init(about);
        return page;
    }
}
