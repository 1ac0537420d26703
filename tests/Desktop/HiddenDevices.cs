using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Mofeng.Drive;

namespace Mofeng.Tests.Desktop;

/// <summary>Real windows and voices that nobody sees or hears, so that tests disturb nobody and need neither screen nor loudspeaker.</summary>
internal static partial class HiddenDevices
{
    [ModuleInitializer]
    internal static void Mute() => Set("ALSOFT_DRIVERS", "null");

    /// <summary>The screen for all windows that are opened until it is given back.</summary>
    public static IDisposable? OpenScreen()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        var display = VirtualDisplay.Start("1280x720");
        Set("DISPLAY", display.Name);
        Set("SDL_VIDEODRIVER", "x11");
        return display;
    }

    private static void Set(string name, string value)
    {
        if (OperatingSystem.IsLinux())
            _ = SetVariable(name, value, 1);
    }

    // The libraries of the devices do not see what .NET sets.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
