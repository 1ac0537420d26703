using System.Diagnostics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;

namespace Mofeng.Desktop.Robot;

/// <summary>Lets the robot play: passes its commands on and runs the clock for them.</summary>
internal sealed class RobotSeat(Stage stage, IRobotProgram program, bool isFast)
{
    private readonly CommandLine _line = new();
    private readonly RobotPlayer _player = new(stage, program) { IsPatient = true, MeasuresTime = !isFast };
    private readonly Stopwatch _sinceTick = Stopwatch.StartNew();

    /// <summary>To be called after each tick.</summary>
    public void AfterTick()
    {
        if (_player.IsBusy)
            Continue();
        else
            Begin(patience: 0);
    }

    /// <summary>With --fast: time stands still between commands, and runs as fast as the machine allows during one.</summary>
    public void PlayFast(double frameSeconds)
    {
        const int Slice = 20; // in milliseconds: after this time the window handles its events
        var end = Environment.TickCount64 + Slice;
        if (!_player.IsBusy)
            Begin(patience: Slice / 2);
        while (_player.IsBusy && Environment.TickCount64 < end)
        {
            var slow = _player.NeedsRealTime;
            if (slow)
                Thread.Sleep(1);
            var elapsed = _sinceTick.Elapsed.TotalSeconds;
            _sinceTick.Restart();
            stage.Tick(slow ? Math.Min(elapsed, frameSeconds) : frameSeconds, elapsed);
            Continue();
        }
    }

    private void Begin(int patience)
    {
        if (_line.HasEnded)
            program.Close();
        if (!_line.TryTake(out var line, patience))
            return;
        try
        {
            if (RobotCommand.Parse(line!) is { } command)
                _player.Begin(command);
            else
                _line.Answer(new RobotReply(true, ""));
        }
        catch (FormatException fault)
        {
            _line.Answer(new RobotReply(false, fault.Message));
        }
    }

    private void Continue()
    {
        try
        {
            if (_player.Continue() is { } answer)
                _line.Answer(new RobotReply(true, answer));
        }
        catch (RobotFault fault)
        {
            _line.Answer(new RobotReply(false, fault.Message));
        }
        catch (Exception failure)
        {
            // After a fault the robot goes on: the script decides whether the game ends.
            Log.Error($"The robot failed: {failure}");
            _line.Answer(new RobotReply(false, failure.Message));
        }
    }
}
