using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Opens the pages that lie over the main scene. A page is there as soon as it has a template.</summary>
internal static class PageOpener
{
    /// <summary>The page, in front of everything on <paramref name="parent"/>, where the hero stands still below it; nothing when the game does not have it yet.</summary>
    public static Element? Open(string name, Element parent)
    {
        var pages = StResource.GetInstance().Pages;
        if (pages.Names.Contains(name))
        {
            var page = pages.Open(name, parent);
            MapGate.CloseWhileShown(page);
            return page;
        }

        StGame.GetInstance().ShowTips(StGame.NotYet);
        return null;
    }
}
