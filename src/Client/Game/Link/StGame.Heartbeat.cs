using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// Keeps the link under watch while a role is in play, by real time: the server does not stand still when a fight does. What
/// happens when the link is lost is in <c>StGame.Reconnect.cs</c>.
/// </summary>
public sealed partial class StGame
{
    private const double PingPause = 3;

    /// <summary>Seconds without a pong after which the link counts as lost, and those after which it is looked at once more.</summary>
    private const long Lost = 6, LongLost = 16;

    /// <summary>Seconds since the last pong, from 1. It counts only while a role is in play.</summary>
    public long hearttime;

    private readonly List<Routine> _watch = [];

    private bool IsWatching => _watch.Count > 0;

    /// <summary>To be called when a role has been loaded, created or entered.</summary>
    public void StartWatch()
    {
        StopWatch();
        _watch.Add(StartRoutine(StartHeartBeat()));
        hearttime = 1;
        _watch.Add(StartRoutine(StartHeartTime()));
        // Until the server has told its date, people stand where this machine's clock has them.
        Gametime = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        GetGameTime();
    }

    /// <summary>Ends the heartbeat, its counter, the clock and a reconnect. The way out of every role.</summary>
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

    /// <summary>Called by the link when it has been opened. A long silence before it says nothing about the new connection.</summary>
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
