namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    public Notice notice = null!;

    /// <summary>Puts a question to the player. Handlers end with the dialog, whichever button is pressed.</summary>
    public void Ask(string text, string yes, string? no, Action? onYes = null, Action? onNo = null)
    {
        notice.Element.Active = true;
        notice.filltitle("");
        notice.filldes(text);
        notice.BtnIsShow(true, no is not null, yes, no ?? "");
        notice.TakesEnter = true;
        if (onYes is not null)
            notice.yesclick += () => onYes();
        if (onNo is not null)
            notice.noclick += () => onNo();
    }

    /// <summary>Asks before something is lost for good: the Enter key, which may have been meant for the page below, does not say yes.</summary>
    public void AskForGood(string text, Action onYes, Action? onNo = null)
    {
        Ask(text, "确认", "取消", onYes, onNo);
        notice.TakesEnter = false;
    }

    /// <summary>
    /// Asks before something is paid that gets dearer each time of a day. At midnight it is cheap again: whoever has been asked
    /// before is asked anew, since nobody pays what he was not shown.
    /// </summary>
    /// <param name="price">What it costs now; nothing when it cannot be had any more today.</param>
    /// <param name="question">The question with that price.</param>
    /// <param name="soldOut">Said in place of the question.</param>
    /// <param name="pay">Asks the server.</param>
    public void AskToPay(Func<long?> price, Func<long, string> question, string soldOut, Action pay)
    {
        if (price() is not { } now)
            ShowTips(soldOut);
        else
            Ask(question(now), "确认", "取消", () =>
            {
                if (price() == now)
                    pay();
                else
                    AskToPay(price, question, soldOut, pay);
            });
    }
}
