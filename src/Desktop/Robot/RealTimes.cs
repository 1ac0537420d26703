using System.Diagnostics;
using System.Globalization;
using System.Runtime;

namespace Mofeng.Desktop.Robot;

/// <summary>
/// Measures real play between two questions of the robot: the longest frame and what it was spent on, the longest time for which the last
/// picture stood because the next one was not complete, and the processor time.
/// </summary>
internal sealed class RealTimes
{
    private static readonly Process Game = Process.GetCurrentProcess();

    private long _since = Stopwatch.GetTimestamp(), _frame, _drawing, _waiting;
    private TimeSpan _compiled, _collected, _worked = Worked;
    private Frame _longest;
    private double _longestWait;

    private static TimeSpan Worked
    {
        get
        {
            Game.Refresh();
            return Game.TotalProcessorTime;
        }
    }

    private static TimeSpan Compiled => JitInfo.GetCompilationTime(currentThread: true);

    public void FrameBegins()
    {
        if (_frame == 0)
            (_frame, _drawing, _compiled, _collected) = (Stopwatch.GetTimestamp(), 0, Compiled, GC.GetTotalPauseDuration());
    }

    public void DrawingBegins() => _drawing = Stopwatch.GetTimestamp();

    /// <param name="isWaiting">The picture is not shown yet, because it is not complete.</param>
    public void FrameEnds(bool isWaiting = false)
    {
        if (_frame == 0)
            return;
        var frame = new Frame(Since(_frame), Since(_drawing),
            (Compiled - _compiled).TotalMilliseconds, (GC.GetTotalPauseDuration() - _collected).TotalMilliseconds);
        if (frame.Whole > _longest.Whole)
            _longest = frame;
        if (isWaiting && _waiting == 0)
            _waiting = _frame;
        if (!isWaiting && _waiting != 0)
            (_longestWait, _waiting) = (Math.Max(_longestWait, Since(_waiting)), 0);
        _frame = 0;
    }

    /// <summary>Leaves this frame out, because the robot has just done something that never happens in play, like saving a picture.</summary>
    public void ForgetFrame() => _frame = _waiting = 0;

    public string Tell()
    {
        var (worked, seconds) = (Worked, Stopwatch.GetElapsedTime(_since).TotalSeconds);
        return string.Create(CultureInfo.InvariantCulture,
            $"longest frame {_longest.Whole:0} ms (drawing {_longest.Drawing:0}, compiling {_longest.Compiling:0}, collecting {_longest.Collecting:0}), " +
            $"longest wait for a picture {_longestWait:0} ms and {(worked - _worked).TotalSeconds / seconds:0.00} processors in the last {seconds:0.0} s");
    }

    public void BeginAnew()
    {
        (_longest, _longestWait, _since, _worked) = (default, 0, Stopwatch.GetTimestamp(), Worked);
        ForgetFrame();
    }

    private static double Since(long moment) => Stopwatch.GetElapsedTime(moment).TotalMilliseconds;

    private readonly record struct Frame(double Whole, double Drawing, double Compiling, double Collecting);
}
