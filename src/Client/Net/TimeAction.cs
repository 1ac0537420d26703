namespace Mofeng.Client.Net;

/// <summary>One scheduled action of a <see cref="Tick"/>.</summary>
public sealed class TimeAction(Action<object?> action, object? value, int sleepTime, int invokeTime, bool isLoop)
{
    public int InvokeTime => invokeTime;

    public bool IsLoop => isLoop;

    /// <summary>Schedule units in a millisecond.</summary>
    internal float Speed { get; init; }

    /// <summary>Milliseconds that this entry has waited.</summary>
    internal int NowTick { get; set; }

    /// <summary>After the first run a repeating action waits for its own period, and no longer for its first delay.</summary>
    internal bool HasRun { get; set; }

    /// <summary>How often a repeating action has run.</summary>
    public int Times { get; internal set; }

    internal int Remaining => GetStopTime(Speed);

    public static bool operator <(TimeAction one, TimeAction other) => one.Remaining < other.Remaining;

    public static bool operator >(TimeAction one, TimeAction other) => one.Remaining > other.Remaining;

    public static bool operator <=(TimeAction one, TimeAction other) => one.Remaining <= other.Remaining;

    public static bool operator >=(TimeAction one, TimeAction other) => one.Remaining >= other.Remaining;

    /// <summary>What remains in schedule units; due below 1.</summary>
    public int GetStopTime(float speed) => (HasRun ? invokeTime : sleepTime) - (int)(speed * NowTick);

    public void Apply() => action(value);
}
