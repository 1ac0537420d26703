using System.ComponentModel;
using System.Diagnostics;
using System.Net.Sockets;

namespace Mofeng.Drive;

/// <summary>A screen in memory, for machines without a real one and for fast play.</summary>
internal sealed class VirtualDisplay : IDisposable
{
    private readonly Process _server;

    /// <summary>The server ends with its last client. So it outlives each game, but not this program, whatever ends it.</summary>
    private readonly Socket _client;

    private VirtualDisplay(Process server, string number) => (_server, _client, Name) = (server, Join(number), $":{number}");

    public string Name { get; }

    public static bool IsNeeded(bool fast) => OperatingSystem.IsLinux() &&
        (fast || (Variable("DISPLAY").Length == 0 && Variable("WAYLAND_DISPLAY").Length == 0));

    public static VirtualDisplay Start(string size)
    {
        // The server itself chooses a free number and writes it down when it is ready.
        var start = new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", $"{size}x24", "-nolisten", "tcp", "-terminate"])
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
        return number is null ? throw new IOException("The virtual display did not start") : new VirtualDisplay(server, number);
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
        _client.Dispose();
    }

    private static Socket Join(string number)
    {
        var client = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        var place = $"/tmp/.X11-unix/X{number}";
        client.Connect(new UnixDomainSocketEndPoint(File.Exists(place) ? place : "\0" + place)); // who is not root may lack the folder
        client.Send([(byte)'l', 0, 11, 0, 0, 0, 0, 0, 0, 0, 0, 0]); // numbers with the low byte first, version 11, no password
        return client;
    }

    private static string Variable(string name) => Environment.GetEnvironmentVariable(name) ?? "";
}
