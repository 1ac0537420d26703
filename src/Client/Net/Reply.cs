using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// The wait for the server's answer to one request of a page. A lost link or a long silence ends it too: otherwise the page
/// would stay switched off for ever.
/// </summary>
internal sealed class Reply(Component page, Action missed)
{
    private const double LongestWait = 10;

    private Routine? _wait;

    public void Ask(C2GS request)
    {
        Came();
        StNetworkController.GetInstance().Send(request);
        _wait = page.StartRoutine(Await());
    }

    public void Came() => _wait?.Stop();

    private IEnumerator Await()
    {
        var clock = page.Stage.Clock;
        var end = clock.WallTime + LongestWait;
        while (StNetworkController.GetInstance().IsConnected && clock.WallTime < end)
            yield return null;
        StGame.GetInstance().ShowTips(StGame.Disconnected);
        missed();
    }
}
