using System.Runtime.InteropServices;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Where no graphics card draws, the textures lie in the program's own memory. The C library of Linux would soon put them all
/// into one heap, which keeps the room of those that have gone for as long as anything lies behind them.
/// </summary>
internal static partial class SystemMemory
{
    private const int SeparateFrom = -3; // M_MMAP_THRESHOLD
    private const int LargeBlock = 1 << 18;

    /// <summary>To be called before the first texture.</summary>
    public static void GiveLargeBlocksBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(SeparateFrom, LargeBlock);
        }
        catch (Exception failure) when (failure is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, with habits of its own.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
