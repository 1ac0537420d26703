using System.Diagnostics;
using Mofeng.Rules.Sums;

namespace Mofeng.Server;

/// <summary>The clock that game and server go by. Tests can let it run faster than real time, and set it.</summary>
public sealed class GameClock
{
    private const int DaysOfWeek = 7;

    private readonly double _speed;
    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;
    private readonly Stopwatch _running = Stopwatch.StartNew();
    private TimeSpan _moved;

    /// <param name="speed">How many seconds of the game pass in a real second.</param>
    /// <param name="date">What it shows now, if not the computer's time.</param>
    public GameClock(double speed = 1, DateTime? date = null)
    {
        _speed = speed;
        if (date is { } shown)
            Set(shown);
    }

    /// <summary>Unix seconds.</summary>
    // At its ordinary speed the clock follows the computer's, also when that is set anew.
    public long Now => ((_speed == 1 ? DateTimeOffset.UtcNow : _start + _running.Elapsed * _speed) + _moved).ToUnixTimeSeconds();

    /// <summary>The local date and time by which days change.</summary>
    public DateTime Date => GameDate.Of(Now);

    /// <summary>The number of the present day, for counts that begin anew each day.</summary>
    public int Day => DayOf(Date);

    /// <summary>When the present week has begun: on Monday, as day 0 was one.</summary>
    public DateTime Monday => new(WeekOf(Day) * DaysOfWeek * TimeSpan.TicksPerDay);

    public static int WeekOf(int day) => day / DaysOfWeek;

    public static int DayOf(DateTime date) => (int)(date.Ticks / TimeSpan.TicksPerDay);

    public void Move(TimeSpan by) => _moved += by;

    public void Set(DateTime date) => Move(date - Date);
}
