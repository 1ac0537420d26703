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
        if (onYes is not null) notice.yesclick += () => onYes();
        if (onNo is not null) notice.noclick += () => onNo();
    }
}
