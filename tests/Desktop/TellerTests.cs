using System.Diagnostics;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

/// <summary>What the scripts say while one waits. It must never cost the work itself, whatever the shell can do.</summary>
public sealed class TellerTests
{
    [Theory]
    [InlineData("tell Building sleep 3", 0, "Building (1 s)\n")]
    [InlineData("tell Building false", 1, "")]
    [InlineData("read() { return 1; }; tell Building sleep 0.5", 0, "")] // a pause that fails floods nobody
    [InlineData("say() { exit 1; }; tell Building sleep 0.5", 0, "")] // a dead teller
    public void A_teller_speaks_now_and_then_and_stops_nothing(string script, int status, string words)
    {
        using var shell = Process.Start(new ProcessStartInfo("bash", ["-c", $"set -euo pipefail; . tools/tell; {script}"])
        {
            WorkingDirectory = GameContent.Repository,
            RedirectStandardError = true,
        })!;
        Assert.Equal(words, shell.StandardError.ReadToEnd()); // which would wait for one who is left behind
        shell.WaitForExit();
        Assert.Equal(status, shell.ExitCode);
    }
}
