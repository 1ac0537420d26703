using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A row of a list of which one is chosen.</summary>
public abstract class ChoiceRow : GamePart
{
    /// <summary>The chosen one takes no further press.</summary>
    public bool IsChosen
    {
        set
        {
            Button.Interactable = !value;
            Element.Get<Image>().Picture = Assets.Pages.Picture(value ? "row_on" : "row");
        }
    }

    protected virtual Button Button => Element.Get<Button>();
}
