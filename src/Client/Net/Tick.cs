using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// Runs actions later or repeatedly. Every <c>refreshTime</c> milliseconds at most one action runs, the one that is due first. All of them
/// run on the main thread by the stage's clock, so a faster clock makes them faster, too.
/// </summary>
public sealed partial class Tick(float speed, int refreshTime)
{
    private readonly List<TimeAction> _schedule = [];
    private double _owed;

    public void Play() => TickManage.Begin(this);

    /// <summary>Runs once after <paramref name="sleepTime"/> schedule units, that is sleepTime ÷ speed milliseconds.</summary>
    public TimeAction Invoke(Action<object?> action, int sleepTime, object? value) => Add(new TimeAction(action, value, sleepTime, 0, isLoop: false) { Speed = speed });

    /// <summary>Runs after <paramref name="sleepTime"/> units, then every <paramref name="invokeTime"/> milliseconds.</summary>
    public TimeAction InvokeLoop(Action<object?> action, int sleepTime, int invokeTime, object? value) =>
        Add(new TimeAction(action, value, sleepTime, invokeTime, isLoop: true) { Speed = speed });

    public void ClearInvoke(TimeAction? entry)
    {
        if (entry is not null && !_schedule.Remove(entry))
            Log.Error("WithoutInTick");
    }

    internal void Advance(double milliseconds, Queue<TimeAction> due)
    {
        for (_owed += milliseconds; _owed >= refreshTime; _owed -= refreshTime)
            Run(due);
    }

    private void Run(Queue<TimeAction> due)
    {
        if (Soonest() is { Remaining: < 1 } first)
        {
            due.Enqueue(first);
            if (first.IsLoop)
            {
                first.HasRun = true;
                first.NowTick -= first.InvokeTime;
                first.Times++;
            }
            else
            {
                _schedule.Remove(first);
            }
        }

        foreach (var entry in _schedule)
            entry.NowTick += refreshTime;
    }

    private TimeAction? Soonest()
    {
        TimeAction? soonest = null;
        foreach (var entry in _schedule)
            if (soonest is null || entry < soonest)
                soonest = entry;
        return soonest;
    }

    private TimeAction Add(TimeAction entry)
    {
        _schedule.Add(entry);
        return entry;
    }
}
