using System.Collections;
using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Request = Msg.Login.Login;

namespace Mofeng.Client.Game;

/// <summary>The ways back after a lost link: into the same role, or to the login.</summary>
public sealed partial class StGame
{
    public const string Disconnected = "与服务器断开连接，请重新连接游戏！";
    public const string LoggedInElsewhere = "你的账号已在其他地方登录";

    private const int Tries = 10;

    /// <summary>A reconnect is under way.</summary>
    public bool ReloginFlag;

    /// <summary>What covers the game while it is being reconnected.</summary>
    public Element? InsRelogin;

    /// <summary>The game is covered until the link is back, and nobody can press anything.</summary>
    public bool IsLinkOut => InsRelogin.Alive() is not null;

    /// <summary>The last role bundle of the server.</summary>
    public ClientData tempClientData = new();

    private Routine? _reconnect;

    /// <summary>
    /// Attempts that are left until the role is back. An open link alone is no success: a server that hangs opens one each time.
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
            InsRelogin.Index = 0; // questions and tips stay in front
        }

        if (Fight is { BreaksWithLink: true })
        {
            AskToLogIn(Disconnected);
            return;
        }

        if (transform_Battle_world.Active)
            CloseAIFight?.Invoke();
        _reconnect?.Stop();
        _reconnect = StartRoutine(Reconnect());
    }

    /// <summary>The server that came with the program has ended, and the next one is not up yet.</summary>
    private static bool IsServerStarting => Assets.Settings is { OwnServer: { } own } settings && own() is null && settings.ServerTrouble() is null;

    public IEnumerator Reconnect()
    {
        for (var seconds = 0; IsServerStarting && seconds < Assets.Settings.LongestStart.TotalSeconds; seconds++) // no attempt is spent on them
            yield return Wait.RealSeconds(1);
        if (_triesLeft == Tries - 1)
            Assets.Settings.ReplaceServer(); // the first link was opened at once, and nobody answered on it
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

    /// <summary>Asks for the role again. ReloginScr, the page that covers the game, hears the answer and has lost requests sent again.</summary>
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

    /// <summary>Back to the login after a lost link.</summary>
    public void GoToAccount()
    {
        ClearRoleDAta();
        SetScene(GameScene.FirstUIforGame);
    }

    /// <summary>Takes the role out of memory, so that nothing of it reaches the next one. What it has done is saved first.</summary>
    public void ClearRoleDAta()
    {
        KeepProgress();
        StopWatch();
        InsRelogin.Alive()?.Destroy();
        InsRelogin = null;
        ClearClientData();
        bp_user = new BpUser();
        ActivityData.Clear();
        dailyTimeData.Clear();
    }

    /// <summary>Goes on with the role as the server holds it.</summary>
    public void TakeBack(ClientData role)
    {
        tempClientData = role.Clone();
        ReloginDAta();
    }

    /// <summary>Leaves the player no other way than to the login.</summary>
    public void AskToLogIn(string text) => Ask(text, "确认", null, GoToAccount);
}
