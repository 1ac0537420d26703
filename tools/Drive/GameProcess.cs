using System.Diagnostics;
using System.Text;
using Mofeng.Engine.Robot;

namespace Mofeng.Drive;

/// <summary>The running game, with the robot at its seat.</summary>
internal sealed class GameProcess : IDisposable
{
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromMinutes(3);
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(15);
    private static readonly TimeSpan LongestRestart = TimeSpan.FromSeconds(60);

    private readonly Process _process;

    /// <summary>The game has not answered a command in time, and no more commands are sent.</summary>
    private bool _isMute;

    public GameProcess(string program, IEnumerable<string> arguments, string? display, string log)
    {
        var utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        var needsRuntime = program.EndsWith(".dll", StringComparison.Ordinal);
        var start = new ProcessStartInfo(needsRuntime ? "dotnet" : program, [.. needsRuntime ? (string[])[program] : [], "--robot", .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardInputEncoding = utf8,
            StandardOutputEncoding = utf8,
            StandardErrorEncoding = utf8,
        };
        if (!needsRuntime)
            start.Environment["PATH"] = ""; // a packed game must run without any program of this machine
        if (display is not null)
        {
            start.Environment["DISPLAY"] = display;
            start.Environment["SDL_VIDEODRIVER"] = "x11";
        }

        _process = Process.Start(start)!;
        _process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is not null)
                File.AppendAllText(log, line.Data + "\n");
        };
        _process.BeginErrorReadLine();
    }

    public RobotReply Ask(string line)
    {
        if (_isMute)
            return Silence;
        try
        {
            _process.StandardInput.WriteLine(line);
            _process.StandardInput.Flush();
        }
        catch (IOException)
        {
            return Ended();
        }

        var answer = _process.StandardOutput.ReadLineAsync();
        _isMute = !answer.Wait(LongestAnswer);
        if (_isMute)
            return Silence;
        return answer.Result is { } text ? RobotReply.FromLine(text) : Ended();
    }

    /// <summary>Closes the window as a player does, and waits for the end.</summary>
    public RobotReply Close()
    {
        var reply = Ask("close");
        if (!reply.Held)
            return reply;
        if (!_process.WaitForExit(LongestFarewell))
            return new RobotReply(false, "the game does not end after its window was closed");
        return _process.ExitCode == 0 ? reply : Ended();
    }

    /// <summary>Kills the server behind the game and waits until the game has started another one. The game's clock stands still meanwhile.</summary>
    /// <returns>What is wrong, if anything is.</returns>
    public string? CrashServer()
    {
        if (LocalServer.Behind(_process.Id) is not { } server)
            return "there is no server that could crash";
        server.Crash();
        return SpinWait.SpinUntil(() => LocalServer.Behind(_process.Id) is { IsReady: true }, LongestRestart) ? null : "no other server has taken its place";
    }

    /// <summary>Ends the game and what it has started, as a power cut does.</summary>
    public void Kill()
    {
        if (!_process.HasExited)
            _process.Kill(entireProcessTree: true);
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }

    private static RobotReply Silence => new(false, "the game does not answer");

    private RobotReply Ended()
    {
        _process.WaitForExit(LongestFarewell);
        return new RobotReply(false, _process.HasExited ? $"the game ended with status {_process.ExitCode}" : "the game does not listen any more");
    }
}
