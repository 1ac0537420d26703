using System.Runtime.InteropServices;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Restores the connection to the sound card. It breaks when the system's sound service restarts or the only headset is pulled out.
/// Meanwhile all sounds wait, and then go on where they were.
/// </summary>
internal sealed unsafe partial class SoundCard
{
    private const string Library = "openal";
    private const int IsConnected = 0x313, StopVoicesWhenLost = 0x19AB;

    private const long MillisecondsBetweenLooks = 2000;

    private readonly nint _device;
    private readonly delegate* unmanaged[Cdecl]<nint, byte*, int*, byte> _reopen;
    private readonly delegate* unmanaged[Cdecl]<nint, void> _rest, _goOn;
    private bool _isResting;
    private long _lastLook;
    private Task? _reopening;

    public SoundCard()
    {
        _device = alcGetContextsDevice(alcGetCurrentContext());
        _reopen = (delegate* unmanaged[Cdecl]<nint, byte*, int*, byte>)alcGetProcAddress(_device, "alcReopenDeviceSOFT");
        _rest = (delegate* unmanaged[Cdecl]<nint, void>)alcGetProcAddress(_device, "alcDevicePauseSOFT");
        _goOn = (delegate* unmanaged[Cdecl]<nint, void>)alcGetProcAddress(_device, "alcDeviceResumeSOFT");
        alDisable(StopVoicesWhenLost);
        _ = alGetError(); // clears the error of a library that does not know this setting, or the next sound would report it
    }

    /// <summary>
    /// Pauses the sound card while the game is minimised. Otherwise half of the processor time that a minimised game needs would go into
    /// mixing silence.
    /// </summary>
    public void Rest(bool rests)
    {
        if (rests == _isResting || _rest is null || _goOn is null)
            return;
        _isResting = rests;
        (rests ? _rest : _goOn)(_device);
    }

    /// <summary>Every two seconds: checks whether the sound card is still there, and if not, connects to the one that the system offers now.</summary>
    public void Watch()
    {
        if (_isResting || _reopen is null || _reopening is { IsCompleted: false } || Environment.TickCount64 - _lastLook < MillisecondsBetweenLooks)
            return;
        _lastLook = Environment.TickCount64;
        var connected = 1;
        alcGetIntegerv(_device, IsConnected, 1, &connected);
        if (connected == 0)
            _reopening = Task.Run(Reopen); // on another thread, since this call can wait for a sound service that is just starting
    }

    private void Reopen()
    {
        if (_reopen(_device, null, null) != 0)
            Log.Info("The sound card is back");
    }

    [LibraryImport(Library)]
    private static partial nint alcGetCurrentContext();

    [LibraryImport(Library)]
    private static partial nint alcGetContextsDevice(nint context);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint alcGetProcAddress(nint device, string name);

    [LibraryImport(Library)]
    private static partial void alcGetIntegerv(nint device, int what, int size, int* values);

    [LibraryImport(Library)]
    private static partial void alDisable(int what);

    [LibraryImport(Library)]
    private static partial int alGetError();
}
