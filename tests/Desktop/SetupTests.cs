using System.Diagnostics;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

/// <summary>
/// The first start on a machine without a package that the game needs. Small scripts take the place of the system's programs.
/// </summary>
public sealed class SetupTests : IDisposable
{
    private const string Question = "Shall they be installed now?";

    private readonly string _game = Directory.CreateTempSubdirectory("mofeng-setup-").FullName;

    public SetupTests()
    {
        foreach (var file in (string[])["tools/setup", "tools/tell", "content/package-lock.json"])
            Copy(file, file);
        Copy("content/package-lock.json", "content/node_modules/.installed");
        Play("dotnet", "");
        Play("id", "[ $1 = -u ] && echo 1000 || echo wanderer");
        Play("apt-get", "echo apt-get $1 >&2");
        Play("dpkg-query", """case "$*" in *libxrandr2|*xvfb) exit 1 ;; *) echo installed ;; esac""");
    }

    /// <summary>A player who is not allowed to install packages, one who does not want to, and one without a network today.</summary>
    [Theory]
    [InlineData("y", "exit 1", 1)]
    [InlineData("n", "echo he said no >&2", 1)]
    [InlineData("", "exit 100", 2)]
    public void Whoever_goes_without_a_package_is_asked_once(string answer, string sudo, int questions)
    {
        if (!OperatingSystem.IsLinux())
            return;
        Play("sudo", sudo);
        var heard = Start(answer) + Start(answer);
        Assert.Equal(questions, heard.Split(Question).Length - 1);
        Assert.DoesNotContain("xvfb", heard); // the machine has a screen, so it needs no virtual one
        Assert.DoesNotContain("he said no", heard);
    }

    /// <summary>A message in between would look as if the script were busy, while it waits for the password.</summary>
    [Fact]
    public void Nobody_talks_while_the_password_is_asked_for()
    {
        if (!OperatingSystem.IsLinux())
            return;
        Play("sudo", """echo password?; sleep 1.5; echo thanks; exec "$@" """);
        Assert.Matches(@"password\?\s+thanks\s+apt-get update\s+apt-get install", Start("y"));
    }

    public void Dispose() => Directory.Delete(_game, recursive: true);

    /// <summary>Runs the script in a terminal: elsewhere it asks nothing.</summary>
    private string Start(string answer)
    {
        var start = new ProcessStartInfo("script", ["-qec", "tools/setup play", "/dev/null"])
        {
            WorkingDirectory = _game,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { ["PATH"] = $"{_game}:{Environment.GetEnvironmentVariable("PATH")}", ["DISPLAY"] = ":0", ["CI"] = "" },
        };
        using var terminal = Process.Start(start)!;
        terminal.StandardInput.WriteLine(answer);
        terminal.StandardInput.Flush();
        var heard = terminal.StandardOutput.ReadToEnd();
        terminal.WaitForExit();
        Assert.Equal(0, terminal.ExitCode);
        return heard;
    }

    private void Play(string program, string script)
    {
        var file = Path.Combine(_game, program);
        File.WriteAllText(file, $"#!/bin/sh\n{script}\n");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private void Copy(string from, string to)
    {
        var target = Path.Combine(_game, to);
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.Copy(Path.Combine(GameContent.Repository, from), target);
    }
}
