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
    /// Asks before the hero pays for something that gets dearer with each purchase of a day. If the price changes while the question is open,
    /// as it does at midnight, the player is asked again with the new one.
    /// </summary>
    /// <param name="price">What it costs now; null when the hero cannot buy it again today.</param>
    /// <param name="question">Makes the text of the question from the price.</param>
    /// <param name="soldOut">The tip shown instead when he cannot buy it again today.</param>
    /// <param name="pay">Called when the player agrees; asks the server.</param>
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
