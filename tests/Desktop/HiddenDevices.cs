using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Mofeng.Drive;

namespace Mofeng.Tests.Desktop;

/// <summary>
/// A real screen and real sound output, but invisible and silent. So tests disturb nobody, and run without monitor and loudspeaker.
/// </summary>
internal static partial class HiddenDevices
{
    /// <summary>
    /// The collection of all tests that open a window or play a sound. They run one after the other, since a window that closes ends all sounds
    /// of the process.
    /// </summary>
    public const string Shared = "Hidden devices";

    [ModuleInitializer]
    internal static void Mute() => Set("ALSOFT_DRIVERS", "null");

    /// <summary>Opens a screen for all windows until the result is disposed.</summary>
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

    // Native libraries do not see the variables that .NET sets, so they are set in the C library.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
