using System.Diagnostics;
using Mofeng.Server;

namespace Mofeng.Benchmarks.Server;

/// <summary>Runs the server in a process of its own, so that its memory and time can be measured.</summary>
internal sealed class ServerUnderLoad(Process process, int port) : IDisposable
{
    public int Port => port;

    /// <summary>
    /// The memory of the server in megabytes. If the system tells it, memory that is shared with other programs, such as the game, counts
    /// only in part.
    /// </summary>
    public long Memory
    {
        get
        {
            var rollup = $"/proc/{process.Id}/smaps_rollup";
            if (File.Exists(rollup))
                return long.Parse(File.ReadLines(rollup).First(line => line.StartsWith("Pss:", StringComparison.Ordinal))[4..^2]) / 1000;

            process.Refresh();
            return process.WorkingSet64 / 1_000_000;
        }
    }

    public static ServerUnderLoad Start(string data, string tables)
    {
        string[] arguments =
        [
            typeof(GameServer).Assembly.Location, "--with-parent", "--data", data, "--tables", tables, "--tcp", "0", "--http", "0",
        ];
        var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        var ready = process.StandardOutput.ReadLine()!;
        return new(process, int.Parse(ready.Split("tcp=")[1].Split(' ')[0]));
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }
}
