using System.Collections;
using System.Net.NetworkInformation;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>
/// The login page asks the server for only one thing at a time. The button for it is off from the press until the player has been told of a
/// refusal, or the next page is open. A second press would cut the link on which the first one has just logged in.
/// </summary>
public sealed partial class Gameopen
{
    /// <summary>In seconds: how long the player waits for an answer before he is told that the link is lost.</summary>
    private const double LongestWait = 10;

    private Routine? _work;
    private C2GS? _request;
    private bool _asksAddress;

    /// <summary>Asks the server that the player has chosen from the list for the address of its game server.</summary>
    private void GetNewIP() => Begin(CoGetNewIP());

    private IEnumerator CoGetNewIP()
    {
        var isOpen = false;
        yield return Link.CoConnect(connected => isOpen = connected);
        if (!isOpen)
        {
            Game.Tips.Show("均衡负载错误！");
            yield break;
        }

        _asksAddress = true;
        Link.Send(new C2GS { Address = new() });
    }

    private void TakeAddress(Msg.Login.Address address)
    {
        if (!_asksAddress)
            return; // the player has pressed a button meanwhile, and this connection belongs to his login now
        _asksAddress = false;
        Game.ip = address.Ip;
        Game.port = $"{address.Port}";
        Link.SetAddress(Game.ip, Game.port);
        Link.CloseNetwork();
        Channel.initSDK();
    }

    /// <summary>Opens a connection to the game server and goes on with it.</summary>
    /// <param name="next">Called when the connection is open. It sends a request, or ends the attempt.</param>
    private void Connect(Action next) => Begin(CoConnect(next));

    private IEnumerator CoConnect(Action next)
    {
        PutNewsAway();
        SwitchButtons(false);
        Forget();
        _asksAddress = false;
        if (Game.ip.Length > 0)
            Link.SetAddress(Game.ip, Game.port);
        var isOpen = false;
        yield return Link.CoConnect(connected => isOpen = connected);
        if (isOpen)
        {
            next();
            yield break;
        }

        SwitchButtons(true);
        if (Assets.Settings.ServerTrouble() is { } trouble)
            Game.Ask(trouble, "确认", null);
        else
            Game.Tips.Show(Link.IsLocal || NetworkInterface.GetIsNetworkAvailable() ? "服务器维护中！" : "无网络连接！");
    }

    private void Ask(C2GS request)
    {
        _request = request;
        SwitchButtons(false);
        Link.Send(request);
        Begin(CoAwaitReply());
    }

    private IEnumerator CoAwaitReply()
    {
        var end = Stage.Clock.WallTime + LongestWait;
        while (Link.IsConnected && (IsQueuing || Stage.Clock.WallTime < end))
            yield return null;
        HideQueue();
        SwitchButtons(true);
        Game.Tips.Show(StGame.Disconnected);
    }

    private void EndAttempt()
    {
        _work?.Stop();
        HideQueue();
        SwitchButtons(true);
    }

    private void Begin(IEnumerator steps)
    {
        _work?.Stop();
        _work = StartRoutine(steps);
    }

    private void SwitchButtons(bool on)
    {
        foreach (var button in (ReadOnlySpan<Button>)[OpenGameBtn, _last, _enter, _register, _registerAtOnce, _server, _switchAccount])
            button.Interactable = on;
    }
}
