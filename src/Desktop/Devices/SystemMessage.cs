using System.ComponentModel;
using System.Diagnostics;
using System.Net;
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
            // These two belong to the usual desktops. In the window library's own window, Chinese can be unreadable.
            if (!Ask("zenity", "--error", "--no-markup", $"--title={title}", $"--text={text}") &&
                !Ask("kdialog", "--title", title, "--error", $"<qt>{WebUtility.HtmlEncode(text).Replace("\n", "<br>")}"))
                Sdl.ShowMessage(title, text);
        }
        catch (Exception fault) when (LostLibrary.NameIn(fault) is not null)
        {
            // The message itself needs what is missing. It stands on the terminal.
        }
    }

    /// <returns>Whether the program has shown the message, and the player has closed it.</returns>
    private static bool Ask(string program, params string[] words)
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") + Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is "")
            return false; // without a screen they only complain on the terminal
        try
        {
            // After Esc, kdialog ends with 2. Here zenity does so too: by itself it ends as if it could not open.
            using var window = Process.Start(new ProcessStartInfo(program, words) { Environment = { ["ZENITY_ESC"] = "2" } })!;
            window.WaitForExit();
            return window.ExitCode is 0 or 2;
        }
        catch (Win32Exception) // there is no such program here
        {
            return false;
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowBox(nint owner, string text, string title, uint kind);
}
