using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace Mofeng.Desktop;

/// <summary>
/// The game server behind a player who named no other: a process of its own, on free ports of this machine only.
/// It ends when this program does, however that happens, because its input ends with it.
/// </summary>
internal sealed class LocalServer : IDisposable
{
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(3);

    private readonly Process _process;

    private LocalServer(Process process, int port)
    {
        _process = process;
        WebAddress = $"127.0.0.1:{port}";
    }

    public string WebAddress { get; }

    /// <summary>Does not wait until the server is ready: the window opens meanwhile.</summary>
    public static LocalServer Start(string content, string data)
    {
        int port = FreePort();
        var start = new ProcessStartInfo("dotnet")
        {
            ArgumentList =
            {
                Path.Combine(AppContext.BaseDirectory, "server", "Mofeng.Server.dll"),
                "--data", Path.Combine(data, "server"), "--package", content,
                "--tcp", "0", "--http", port.ToString(CultureInfo.InvariantCulture), "--with-parent",
            },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        var process = Process.Start(start)!;
        process.OutputDataReceived += (_, _) => { };
        process.ErrorDataReceived += (_, line) =>
        {
            if (!string.IsNullOrEmpty(line.Data)) Engine.Core.Log.Error("Server: " + line.Data);
        };
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return new LocalServer(process, port);
    }

    public void Dispose()
    {
        _process.StandardInput.Close();
        if (!_process.WaitForExit(Farewell)) _process.Kill();
        _process.Dispose();
    }

    private static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
