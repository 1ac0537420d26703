using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// Waits for the server's answer to a request of a page. If the link is lost, or no answer comes for a long time, the player is told so and the
/// page can be used again; otherwise its buttons would stay off for ever.
/// </summary>
internal sealed class Reply(Component page, Action missed)
{
    /// <summary>In seconds.</summary>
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
        StGame.GetInstance().Tips.Show(StGame.Disconnected);
        missed();
    }
}
