using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A rank as a row of stars; those that are missing are pale.</summary>
public sealed class Stars : GamePart
{
    public void Show(int reached, int most)
    {
        var pages = Assets.Pages;
        Element.Get<Rows>().Show(
            Enumerable.Range(1, Math.Max(0, most)),
            (Image star, int place) => star.Picture = pages.Picture(place <= reached ? "star" : "star_off"));
    }
}
