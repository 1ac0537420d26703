using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Forge;

/// <summary>One kind of work. While it is shown it fills the list at the left and keeps what it shows true.</summary>
public abstract class Bench : GamePart, IMessageObserver
{
    [Part("help")] private readonly Button _help = null!;

    private ComposePage _page = null!;

    protected WorkList List => _page.List;

    protected Materials Needlist => _page.Needlist;

    /// <summary>The piece that the hero takes along from one bench to the next.</summary>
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

    /// <summary>Says in place of the work why there is none; an empty text takes that away.</summary>
    protected void Excuse(string text)
    {
        _page.Nothing.Value = text;
        _page.Nothing.Element.Parent!.Find("nothing").Active = text.Length > 0;
    }

    /// <summary>An answer to one of this bench's requests has come, perhaps when another bench is shown.</summary>
    protected bool Done()
    {
        if (Element.ActiveInTree)
            ShowAnew();
        return true;
    }
}
