using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    public enum NoticeType
    {
        FILEERROR = 0,
        NETWORKDISCONNETED = 1,
        NETWORKERROR = 2,
        INVITE = 3,
        ERROR = 4,
    }

    public Notice notice = null!;

    /// <summary>What was noted last.</summary>
    public NoticeType sg_notice;

    /// <summary>Puts a question to the player. Handlers end with the dialog, whichever button is pressed.</summary>
    public void Ask(string text, string yes, string? no, Action? onYes = null, Action? onNo = null)
    {
        notice.Element.Active = true;
        notice.filltitle("");
        notice.filldes(text);
        notice.BtnIsShow(true, no is not null, yes, no ?? "");
        if (onYes is not null)
            notice.yesclick += () => onYes();
        if (onNo is not null)
            notice.noclick += () => onNo();
    }

    /// <summary>Notes a trouble without telling the player.</summary>
    public void ShowNotice(NoticeType type, string text)
    {
        sg_notice = type;
        Log.Info(text);
    }

    /// <summary>After a trouble with files or the link the game goes on in its main scene.</summary>
    public void OnNoticeComfirm(bool isComfirm)
    {
        if (sg_notice is NoticeType.FILEERROR or NoticeType.NETWORKDISCONNETED or NoticeType.NETWORKERROR)
            SetScene(GameScene.MAIN);
    }
}
