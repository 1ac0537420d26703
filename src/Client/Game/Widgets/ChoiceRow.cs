using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>A row of a list in which one row is chosen.</summary>
public abstract class ChoiceRow : GamePart
{
    /// <summary>The chosen row ignores further presses.</summary>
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
