using System.Runtime.InteropServices;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Hears when the system, or a terminal that closes, asks the program to end. The game then saves as it does when the player closes the
/// window. Who asks a second time does not want to wait, and the program ends at once.
/// </summary>
internal sealed class Farewell : IDisposable
{
    private readonly PosixSignalRegistration[] _signals;
    private volatile bool _isAskedFor;

    public Farewell() =>
        _signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Hear))];

    public bool IsAskedFor => _isAskedFor;

    public void Dispose()
    {
        foreach (var signal in _signals)
            signal.Dispose();
    }

    private void Hear(PosixSignalContext signal)
    {
        signal.Cancel = !_isAskedFor;
        _isAskedFor = true;
    }
}
