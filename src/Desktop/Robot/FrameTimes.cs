/*
 * Plays frames in one blocking call and sums up their time and memory in one line of text. Each
 * frame's figures share one index across the arrays until the report sorts each array by itself.
 */
using System.Diagnostics;
using System.Globalization;
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop.Robot;

/// <summary>Measures how long a frame takes on this machine. Each one is drawn completely, even if nothing has changed.</summary>
internal static class FrameTimes
{
    private const int WarmUp = 30, Frames = 90;

    public static string Measure(Stage stage, DesktopHost host, double frameSeconds, double firstPage)
    {
        var update = new double[Frames];
        var draw = new double[Frames];
        var whole = new double[Frames];
        var bytes = new double[Frames];
        // Frames below zero run in full but leave no figures, which keeps first-time costs such as
        // compiling out of the result.
        for (var i = -WarmUp; i < Frames; i++)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            stage.Tick(frameSeconds);
            var ticked = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            host.Draw(stage.Compose());
            // Read before Finish, so this counts only what this thread allocated while ticking,
            // composing and drawing.
            double used = GC.GetAllocatedBytesForCurrentThread() - allocated;
            host.Finish();
            if (i < 0)
                continue;
            // Read after Finish, so the drawing time below covers composing, drawing and
            // finishing.
            whole[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            (update[i], draw[i]) = (ticked, whole[i] - ticked);
            bytes[i] = used;
        }

        return string.Create(CultureInfo.InvariantCulture,
            $"frame {At(whole, 0.5):0.0} ms (95 %: {At(whole, 0.95):0.0}), update {At(update, 0.5):0.0}, draw {At(draw, 0.5):0.0} " +
            $"of {stage.Compose().QuadCount} quads in {host.DrawingCalls} calls, {At(bytes, 0.5):0} bytes a frame, " +
            $"{Environment.WorkingSet >> 20} MB, first page after {firstPage:0.0} s");
    }

    private static double At(double[] values, double share)
    {
        Array.Sort(values);
        // Rounds down: with 90 values, 0.95 gives 84.55 and so index 84.
        return values[(int)(share * (values.Length - 1))];
    }
}
