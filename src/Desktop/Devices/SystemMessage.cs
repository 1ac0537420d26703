using System.Runtime.InteropServices;

namespace Mofeng.Desktop.Devices;

/// <summary>A message in a small window of the system, for when the game's own cannot open.</summary>
internal static partial class SystemMessage
{
    /// <summary>Returns when the player has closed it. Windows shows it even when the game has lost all of its libraries.</summary>
    public static void Show(string title, string text)
    {
        const uint Error = 0x10;
        if (OperatingSystem.IsWindows())
        {
            _ = ShowBox(0, text, title, Error);
            return;
        }

        try
        {
            Sdl.ShowMessage(title, text);
        }
        catch (Exception fault) when (LostLibrary.NameIn(fault) is not null)
        {
            // The message itself needs what is missing. It stands on the terminal.
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowBox(nint owner, string text, string title, uint kind);
}
