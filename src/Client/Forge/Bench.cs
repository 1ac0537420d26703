using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Forge;

/// <summary>One kind of work at the forge. While it is shown, it fills the list at the left and redraws itself when the bag changes.</summary>
public abstract class Bench : GamePart, IMessageObserver
{
    [Part("help")] private readonly Button _help = null!;

    private ComposePage _page = null!;

    protected WorkList List => _page.List;

    protected Materials Needlist => _page.Needlist;

    /// <summary>The piece that the player has chosen. When he turns to another bench, it is still chosen there.</summary>
    protected long CarriedPiece { get => _page.ChosenPiece; set => _page.ChosenPiece = value; }

    /// <summary>The number of the help text.</summary>
    protected abstract int HelpText { get; }

    public abstract bool Read(GS2C message);

    protected abstract void ShowAnew();

    protected override void Wake()
    {
        _page = Element.GetInParents<ComposePage>()!;
        _help.SetClick(() => Game.ShowShuoming(HelpText, true));
    }

    protected override void Enabled()
    {
        base.Enabled();
        ShowAnew();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.RoleBagRefresh, ShowAnew, listens);

    /// <summary>Tells the player why there is nothing to do here; an empty text hides that.</summary>
    protected void Excuse(string text)
    {
        _page.Nothing.Value = text;
        _page.Nothing.Element.Parent!.Find("nothing").Active = text.Length > 0;
    }

    /// <summary>An answer to one of this bench's requests has come. By then the player may look at another bench.</summary>
    protected bool Done()
    {
        if (Element.ActiveInTree)
            ShowAnew();
        return true;
    }
}
