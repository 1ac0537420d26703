using System.Collections;
using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Request = Msg.Login.Login;

namespace Mofeng.Client.Game;

/// <summary>What happens after a lost link: the game goes back into the same role, or the player to the login.</summary>
public sealed partial class StGame
{
    public const string Disconnected = "与服务器断开连接，请重新连接游戏！";
    public const string LoggedInElsewhere = "你的账号已在其他地方登录";

    private const int Tries = 10;

    /// <summary>A reconnect is running.</summary>
    public bool ReloginFlag;

    /// <summary>The page that covers the game during a reconnect.</summary>
    public Element? InsRelogin;

    /// <summary>The game is covered until the link is back, and the player cannot press anything below.</summary>
    public bool IsLinkOut => InsRelogin.Alive() is not null;

    /// <summary>The last data of the role that the server has sent.</summary>
    public ClientData tempClientData = new();

    private Routine? _reconnect;

    /// <summary>
    /// The attempts that are left until the role is back. An open connection alone does not count as success: a server that hangs accepts
    /// it each time.
    /// </summary>
    private int _triesLeft = Tries;

    public void StartReConnect()
    {
        if (ReloginFlag)
            return;
        ReloginFlag = true;
        if (InsRelogin.Alive() is null)
        {
            InsRelogin = Assets.Pages.Open("Relogin", Element);
            InsRelogin.Index = 0; // puts the page behind questions and tips, which stay readable
        }

        if (Fight is { BreaksWithLink: true })
        {
            AskToLogIn(Disconnected);
            return;
        }

        if (Scenes.Battleground.Active)
            CloseAIFight?.Invoke();
        _reconnect?.Stop();
        _reconnect = StartRoutine(Reconnect());
    }

    /// <summary>The game's own server has ended, and the next one is still starting.</summary>
    private static bool IsServerStarting => Assets.Settings is { OwnServer: { } own } settings && own() is null && settings.ServerTrouble() is null;

    public IEnumerator Reconnect()
    {
        // While the server starts, no attempt is counted.
        for (var seconds = 0; IsServerStarting && seconds < Assets.Settings.LongestStart.TotalSeconds; seconds++)
            yield return Wait.RealSeconds(1);
        if (_triesLeft == Tries - 1)
            Assets.Settings.ReplaceServer(); // the first connection was opened, but the server has not answered on it, so it hangs
        while (_triesLeft-- > 0)
        {
            yield return Wait.RealSeconds(1);
            if (InsRelogin.Alive() is { } overlay)
                overlay.Find<Text>("Text").Value = string.Create(CultureInfo.InvariantCulture, $"与服务器断开连接，重连中({_triesLeft})...");
            var isConnected = false;
            yield return Link.CoConnect(connected => isConnected = connected);
            if (!isConnected)
                continue;
            ReLogin();
            yield break;
        }

        AskToLogIn(Assets.Settings.ServerTrouble() ?? Disconnected);
    }

    /// <summary>
    /// Asks for the role again. The answer goes to ReloginScr, the page that covers the game, which then has lost requests sent again.
    /// </summary>
    public void ReLogin()
    {
        var reconnect = new Request.Types.Reconnect
        {
            GateUid = playerdata.Loginuid,
            Secret = playerdata.secret,
            ServerId = playerdata.serverid,
            Version = playerdata.version,
            Uid = bp_user.Id,
        };
        Link.AskBack(new C2GS { Login = new Request { Reconnect = reconnect } });
    }

    /// <summary>Goes back to the login after a lost link.</summary>
    public void GoToAccount()
    {
        ClearRoleDAta();
        Scenes.GoTo(GameScene.FirstUIforGame);
    }

    /// <summary>Saves the role and takes it out of memory, so that nothing of it gets into the next one.</summary>
    public void ClearRoleDAta()
    {
        Saving.Everything();
        StopWatch();
        InsRelogin.Alive()?.Destroy();
        InsRelogin = null;
        ClearClientData();
        bp_user = new BpUser();
        ActivityData.Clear();
        dailyTimeData.Clear();
    }

    /// <summary>After a lost link, goes on with the data of the role that the server has sent.</summary>
    public void TakeBack(ClientData role)
    {
        tempClientData = role.Clone();
        ReloginDAta();
    }

    /// <summary>
    /// The server has mended its books from a copy that is some minutes old, and the story has gone on since. So it hears of the tasks that
    /// are done, and sends their rewards by mail: without them the next task might ask for a thing that nobody has.
    /// </summary>
    public void CatchUp()
    {
        Saving.SendCopy();
        new StTask().AskForMissing();
    }

    /// <summary>Shows a message that leaves the player only the way back to the login.</summary>
    public void AskToLogIn(string text) => Ask(text, "确认", null, GoToAccount);
}
