namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    public Notice notice = null!;

    /// <summary>Asks the player something. Each of the two buttons closes the question and then calls its handler.</summary>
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

    /// <summary>Asks before the player loses something for good. Enter does not say yes here: it may have been meant for the page below.</summary>
    public void AskForGood(string text, Action onYes, Action? onNo = null)
    {
        Ask(text, "确认", "取消", onYes, onNo);
        notice.TakesEnter = false;
    }

    /// <summary>
    /// Asks before the player pays for something that gets dearer with each purchase of a day. At midnight the first price returns. If the
    /// price has changed since the question came up, the player is asked again with the new price.
    /// </summary>
    /// <param name="price">Tells what it costs now; null when it cannot be bought any more today.</param>
    /// <param name="question">The question with that price.</param>
    /// <param name="soldOut">Told to the player when it cannot be bought any more today.</param>
    /// <param name="pay">Asks the server.</param>
    public void AskToPay(Func<long?> price, Func<long, string> question, string soldOut, Action pay)
    {
        if (price() is not { } now)
            Tips.Show(soldOut);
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
