using System.Collections;
using System.Diagnostics;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>The server's clock, counted on by the game since the server's last message about it.</summary>
public sealed partial class StGame
{
    private const long SavePeriod = 600;

    private static readonly TimeSpan LongestStandstill = TimeSpan.FromSeconds(10);

    /// <summary>In Unix seconds.</summary>
    public long Gametime;

    public long savetime;

    private Routine? _clock;

    public void GetGameTime() => Link.Send(new C2GS { Time = new() });

    public IEnumerator StartGametime()
    {
        // Each wait takes up to a frame longer than a second. A clock that only counted waits would be minutes late by the evening.
        var start = Gametime;
        var began = Stage.Clock.RealTime;
        var watch = Stopwatch.GetTimestamp();
        var seen = DateTime.UtcNow;
        while (true)
        {
            yield return Wait.RealSeconds(1);
            if ((DateTime.UtcNow - seen).Duration() > LongestStandstill)
                GetGameTime(); // the computer was asleep, or its clock was set: the game's own count of seconds is wrong now
            seen = DateTime.UtcNow;
            // After a very long frame the stage's clock has counted less time than has really passed, so the larger of the two counts.
            Gametime = start + (long)Math.Round(Math.Max(Stage.Clock.RealTime - began, Stopwatch.GetElapsedTime(watch).TotalSeconds));
            if (Gametime - savetime < SavePeriod)
                continue;
            savetime = Gametime;
            Saving.Now();
            Saving.SendCopy();
        }
    }

    internal void SetClock(long date)
    {
        Gametime = date;
        BringDatesBack();
        DailyTasks.Renew();
        _clock?.Stop();
        savetime = Gametime;
        _clock = StartRoutine(StartGametime());
        OnActiveRefesh?.Invoke(true); // whether today is signed in the calendar depends on the date
    }
}
