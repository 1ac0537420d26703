using System.Runtime.InteropServices;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Without a graphics card, textures lie in the program's own memory. On Linux the C library soon puts them all into one heap, which gives
/// no memory back as long as anything lies behind it. Large blocks are therefore kept apart from it.
/// </summary>
internal static partial class SystemMemory
{
    /// <summary>The number of a setting of the C library (M_MMAP_THRESHOLD): blocks from this size on go back to the system when they are freed.</summary>
    private const int SeparateFrom = -3;

    /// <summary>The number of another one (M_TRIM_THRESHOLD): what lies free at the end of the heap goes back once it is more than this.</summary>
    private const int SpareUpTo = -1;

    /// <summary>In bytes.</summary>
    private const int LargeBlock = 1 << 18, Spare = 1 << 22;

    /// <summary>To be called before the first texture.</summary>
    public static void GiveLargeBlocksBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(SeparateFrom, LargeBlock);
            // The library now no longer finds this limit by itself. With its small first one, the renderer's memory would go back after each frame.
            _ = SetOption(SpareUpTo, Spare);
        }
        catch (Exception failure) when (failure is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, which does not have this setting.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
