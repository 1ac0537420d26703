using System.Collections.Concurrent;
using System.Diagnostics;

namespace Mofeng.Server;

/// <summary>
/// Writes a fault into the log at most once a minute. On a full disk each request fails, and a line for each of them would take the last
/// room.
/// </summary>
internal sealed class FaultLog(ILogger log)
{
    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(1);

    private readonly ConcurrentDictionary<string, long> _told = [];

    public void Tell(Exception fault, string what)
    {
        var (kind, now) = ($"{fault.GetType()} {fault.Message}", Stopwatch.GetTimestamp());
        if (_told.TryGetValue(kind, out var last) && Stopwatch.GetElapsedTime(last, now) < Pause)
            return;
        _told[kind] = now;
        log.LogError(fault, "{What}", what);
    }
}
