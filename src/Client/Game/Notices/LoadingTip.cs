using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Shows the tip of the loading bar on the login page as well: the bar disappears too soon for the player to read it there.</summary>
public sealed class LoadingTip : GamePart
{
    [Part("Text")] private readonly Text _text = null!;

    protected override void Wake()
    {
        _text.Value = Game.notice.Tip;
        Element.Active = _text.Value.Length > 0;
    }
}
