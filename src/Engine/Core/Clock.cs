namespace Mofeng.Engine.Core;

/// <summary>The time that everything on a stage runs by. It only moves when the stage is ticked, so a test can play an hour in seconds.</summary>
public sealed class Clock
{
    /// <summary>Length of a fixed step in seconds.</summary>
    public const double FixedStep = 0.02;

    /// <summary>In seconds. A longer pause (the machine was busy or asleep) counts as this much, so that nothing on the stage jumps after it.</summary>
    public const double LongestFrame = 1.0 / 3;

    /// <summary>
    /// Endless animations are drawn anew so many times a second, all of them in the same frames (the calm pictures). So a screen on
    /// which a button breathes and water moves costs little processor time.
    /// </summary>
    public const int CalmPictures = 8;

    /// <summary>0 freezes everything that runs by <see cref="Time"/>; real time goes on.</summary>
    public float Scale { get; set; } = 1;

    public double Time { get; private set; }

    public double RealTime { get; private set; }

    /// <summary>
    /// Seconds as they pass outside the game, also when a test plays on a faster clock. Waiting for the server goes by this time, since the
    /// server does not answer sooner then.
    /// </summary>
    public double WallTime { get; private set; }

    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    public long Frame { get; private set; }

    /// <summary>In a calm picture the time since the one before it, in all other frames 0. See <see cref="CalmPictures"/>.</summary>
    public float CalmDelta { get; private set; }

    private double _calmTime;

    /// <summary>Time since the last fixed step. What moves in fixed steps is drawn that far on its way.</summary>
    public double FixedDebt { get; internal set; }

    internal void Advance(double seconds, double wallSeconds)
    {
        WallTime += Math.Clamp(wallSeconds, 0, LongestFrame);
        seconds = Math.Clamp(seconds, 0, LongestFrame);
        Frame++;
        RealDelta = (float)seconds;
        Delta = (float)(seconds * Scale);
        RealTime += seconds;
        Time += seconds * Scale;
        FixedDebt += seconds * Scale;
        var isCalm = (long)(Time * CalmPictures) != (long)(_calmTime * CalmPictures);
        CalmDelta = isCalm ? (float)(Time - _calmTime) : 0;
        if (isCalm)
            _calmTime = Time;
    }
}
