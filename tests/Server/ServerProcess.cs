using System.Diagnostics;
using System.Text.RegularExpressions;
using Mofeng.Drive;
using Mofeng.Server;

namespace Mofeng.Tests.Server;

/// <summary>The server as players run it, in a process of its own that the test can kill.</summary>
internal sealed partial class ServerProcess : IDisposable
{
    private readonly Process _process;

    private ServerProcess(Process process, int port) => (_process, Port) = (process, port);

    public int Port { get; }

    public static async Task<ServerProcess> Start(string data)
    {
        var start = new ProcessStartInfo("dotnet")
        {
            ArgumentList =
            {
                typeof(GameServer).Assembly.Location, "--with-parent",
                "--data", data, "--tables", GameContent.Tables, "--tcp", "0", "--http", "0",
                "--date", TestDay.Start.ToString("s"),
            },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,

            // only makes the start faster
            Environment = { ["DOTNET_EnableWriteXorExecute"] = "0" },
        };
        var process = Process.Start(start)!;
        var ready = Ready().Match(await process.StandardOutput.ReadLineAsync() ?? "");
        Assert.True(ready.Success);
        return new(process, int.Parse(ready.Groups[1].Value));
    }

    /// <summary>Kills the server at once. It cannot finish anything.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Interrupt()
    {
        using var asking = Process.Start("sh", ["-c", $"kill -INT {_process.Id}"]);
        asking.WaitForExit();
    }

    /// <summary>The server's input ends with the game. Now it has to end, too.</summary>
    public void TellEndOfGame()
    {
        _process.StandardInput.Close();
        Assert.True(_process.WaitForExit(TimeSpan.FromSeconds(60)));
        Assert.Equal(0, _process.ExitCode);
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }

    [GeneratedRegex(@"^ready tcp=(\d+) http=\d+$")]
    private static partial Regex Ready();
}
