using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The tip of the loading bar once more, until the player goes on: the bar itself is gone in a moment.</summary>
public sealed class LoadingTip : GamePart
{
    [Part("Text")] private readonly Text _text = null!;

    protected override void Wake()
    {
        _text.Value = Game.notice.Tip;
        Element.Active = _text.Value.Length > 0;
    }
}
