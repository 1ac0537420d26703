using System.ComponentModel;
using System.Diagnostics;

namespace Mofeng.Drive;

/// <summary>A screen that nobody sees, for machines without one and for fast play.</summary>
internal sealed class VirtualDisplay : IDisposable
{
    private readonly Process _server;

    private VirtualDisplay(Process server, string name) => (_server, Name) = (server, name);

    public string Name { get; }

    public static bool IsNeeded(bool fast) => OperatingSystem.IsLinux() &&
        (fast || (Variable("DISPLAY").Length == 0 && Variable("WAYLAND_DISPLAY").Length == 0));

    public static VirtualDisplay Start(string size)
    {
        // The server itself chooses a free number and writes it down when it is ready.
        var start = new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", $"{size}x24", "-nolisten", "tcp"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        Process server;
        try
        {
            server = Process.Start(start)!;
        }
        catch (Win32Exception)
        {
            throw new IOException("There is no screen here, and no Xvfb to stand in for one");
        }

        server.ErrorDataReceived += static (_, _) => { };
        server.BeginErrorReadLine();
        var number = server.StandardOutput.ReadLine();
        return number is null ? throw new IOException("The virtual display did not start") : new VirtualDisplay(server, $":{number}");
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }

    private static string Variable(string name) => Environment.GetEnvironmentVariable(name) ?? "";
}
