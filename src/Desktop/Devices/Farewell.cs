using System.Runtime.InteropServices;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Hears when the system, or a terminal that closes, asks the program to end. The game then saves as it does when the player closes the
/// window. Who asks again later does not want to wait, and the program ends at once.
/// </summary>
internal sealed class Farewell : IDisposable
{
    /// <summary>Milliseconds within which all signals are one request: a terminal that closes sends two.</summary>
    private const int OneRequest = 2000;

    private readonly PosixSignalRegistration[] _signals;

    /// <summary>When the first signal came; 0 before.</summary>
    private long _askedAt;

    public Farewell() =>
        _signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Hear))];

    public bool IsAskedFor => Interlocked.Read(ref _askedAt) != 0;

    public void Dispose()
    {
        foreach (var signal in _signals)
            signal.Dispose();
    }

    private void Hear(PosixSignalContext signal)
    {
        var now = Environment.TickCount64;
        var first = Interlocked.CompareExchange(ref _askedAt, now, 0);
        signal.Cancel = first == 0 || now - first < OneRequest;
    }
}
