using System.Diagnostics;
using System.Globalization;

namespace Mofeng.Desktop.Robot;

/// <summary>What playing really costs: the longest frame and the processor's time since somebody last asked.</summary>
internal sealed class RealTimes
{
    private static readonly Process Game = Process.GetCurrentProcess();

    private long _frame, _since = Stopwatch.GetTimestamp();
    private double _longest;
    private TimeSpan _worked = Worked;

    private static TimeSpan Worked
    {
        get
        {
            Game.Refresh();
            return Game.TotalProcessorTime;
        }
    }

    public void FrameBegins()
    {
        if (_frame == 0)
            _frame = Stopwatch.GetTimestamp();
    }

    public void FrameEnds()
    {
        if (_frame != 0)
            _longest = Math.Max(_longest, Stopwatch.GetElapsedTime(_frame).TotalMilliseconds);
        _frame = 0;
    }

    /// <summary>The robot has kept this frame busy with something that players never do.</summary>
    public void ForgetFrame() => _frame = 0;

    /// <summary>Tells both and begins anew.</summary>
    public string Tell()
    {
        var (worked, seconds) = (Worked, Stopwatch.GetElapsedTime(_since).TotalSeconds);
        return string.Create(CultureInfo.InvariantCulture,
            $"longest frame {_longest:0} ms and {(worked - _worked).TotalSeconds / seconds:0.00} processors in the last {seconds:0.0} s");
    }

    public void BeginAnew()
    {
        (_longest, _since, _worked) = (0, Stopwatch.GetTimestamp(), Worked);
        ForgetFrame();
    }
}
