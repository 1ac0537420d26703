using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// Checks all the time whether the link to the server still works, while a role is in play. It counts real seconds, since the stage's clock
/// may stand still in a fight. What happens when the link is lost is in <c>StGame.Reconnect.cs</c>.
/// </summary>
public sealed partial class StGame
{
    private const double PingPause = 3;

    /// <summary>
    /// In seconds without a pong from the server. After the first number the link counts as lost, and the game reconnects; after the second
    /// it tries once more.
    /// </summary>
    private const long Lost = 6, LongLost = 16;

    /// <summary>Seconds since the last pong, counted from 1. It is 0 while no role is in play.</summary>
    public long hearttime;

    private readonly List<Routine> _watch = [];

    private bool IsWatching => _watch.Count > 0;

    /// <summary>Called when a role has been loaded, created or entered.</summary>
    public void StartWatch()
    {
        StopWatch();
        _watch.Add(StartRoutine(StartHeartBeat()));
        hearttime = 1;
        _watch.Add(StartRoutine(StartHeartTime()));
        // Until the server has told the date, the clock of this machine decides where people stand on the map.
        Gametime = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        GetGameTime();
    }

    /// <summary>Ends the heartbeat, its counter, the clock and a reconnect. Called whenever the player leaves the role.</summary>
    public void StopWatch()
    {
        foreach (var routine in _watch)
            routine.Stop();
        _watch.Clear();
        _clock?.Stop();
        Meridians.StopFilling();
        _reconnect?.Stop();
        hearttime = 0;
        ReloginFlag = false;
        _triesLeft = Tries;
    }

    public IEnumerator StartHeartBeat()
    {
        while (true)
        {
            yield return Wait.RealSeconds(PingPause);
            Link.Send(new C2GS { Ping = new() });
        }
    }

    public IEnumerator StartHeartTime()
    {
        var hasCalled = false;
        while (true)
        {
            yield return Wait.RealSeconds(1);
            if (hearttime == 1)
                hasCalled = false;
            hearttime++;
            if (hearttime < Lost || hasCalled || bp_user.Name.Length == 0)
                continue;
            StartReConnect();
            hasCalled = true;
        }
    }

    /// <summary>Called when a new connection is open. The seconds without a pong are counted anew, since they belong to the old connection.</summary>
    internal void LinkIsBack()
    {
        ReloginFlag = false;
        if (IsWatching)
            hearttime = 1;
    }

    protected override void EachFrame()
    {
        if (IsWatching && hearttime >= LongLost && bp_user.Name.Length > 0)
            StartReConnect();
    }
}
