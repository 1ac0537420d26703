using System.Diagnostics;
using Mofeng.Drive;

namespace Mofeng.Tests.Desktop;

/// <summary>The game as a program of its own, with its window on a virtual display.</summary>
internal static class WindowedGame
{
    /// <param name="display">Each test has one of its own, because other tests open windows at the same time. Null for the machine's screen.</param>
    /// <param name="data">The player's folder.</param>
    public static Process Start(VirtualDisplay? display, string data, params string[] options) =>
        StartFrom(AppContext.BaseDirectory, display, data, options);

    /// <param name="programs">The folder with the game and its libraries.</param>
    public static Process StartFrom(string programs, VirtualDisplay? display, string data, params string[] options) =>
        Process.Start(Prepare(programs, display, data, options))!;

    public static ProcessStartInfo Prepare(string programs, VirtualDisplay? display, string data, params string[] options)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(programs, "Mofeng.Desktop.dll"), "--data", data, .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardError = true,
        };
        if (display is not null)
        {
            (start.Environment["DISPLAY"], start.Environment["SDL_VIDEODRIVER"]) = (display.Name, "x11");
            start.Environment["WAYLAND_DISPLAY"] = "none"; // otherwise a message would appear on the developer's own screen
        }

        return start;
    }
}
