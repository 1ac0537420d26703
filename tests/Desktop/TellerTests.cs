using System.Diagnostics;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

/// <summary>The lines that the scripts print while the user waits. Even if they fail, the work itself must go on.</summary>
public sealed class TellerTests
{
    [Theory]
    [InlineData("tell Building sleep 3", 0, "Building (1 s)\n")]
    [InlineData("tell Building false", 1, "")]
    [InlineData("read() { return 1; }; tell Building sleep 0.5", 0, "")] // the shell cannot wait, and must still not print line after line
    [InlineData("say() { exit 1; }; tell Building sleep 0.5", 0, "")] // the process that prints has ended early
    public void A_teller_speaks_now_and_then_and_stops_nothing(string script, int status, string words)
    {
        using var shell = Process.Start(new ProcessStartInfo("bash", ["-c", $"set -euo pipefail; . tools/tell; {script}"])
        {
            WorkingDirectory = GameContent.Repository,
            RedirectStandardError = true,
        })!;
        Assert.Equal(words, shell.StandardError.ReadToEnd()); // reads until all processes have closed the pipe, so it would hang if one were left
        shell.WaitForExit();
        Assert.Equal(status, shell.ExitCode);
    }
}
