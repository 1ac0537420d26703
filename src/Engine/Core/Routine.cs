using System.Collections;

namespace Mofeng.Engine.Core;

/// <summary>A running timed routine: the handle to stop it, and something another routine can wait for.</summary>
public sealed class Routine
{
    /// <summary>
    /// In seconds. A wait may end this much early. The clock adds up the lengths of the frames, and a rounding error in that sum could otherwise
    /// make a wait last one frame too long.
    /// </summary>
    private const double Rounding = 1e-6;

    private readonly Stack<IEnumerator> _frames = new();
    private readonly Stage _stage;
    private object? _waitingFor;
    private double _due;
    private long _startedInFrame;

    internal Routine(IEnumerator steps, object owner, Stage stage)
    {
        _stage = stage;
        _frames.Push(steps);
        Owner = owner;
    }

    public bool Ended { get; private set; }

    internal object Owner { get; }

    public void Stop() => Ended = true;

    internal bool WaitsForFixedStep => _waitingFor is Wait.NextFixedStep;

    internal bool IsDue() => _waitingFor switch
    {
        null or Wait.NextFrame => _stage.Clock.Frame > _startedInFrame,
        Wait.Scaled => _stage.Clock.Time >= _due,
        Wait.Real => _stage.Clock.RealTime >= _due,
        Wait.Condition condition => Holds(condition),
        Routine other => other.Ended,
        _ => false,
    };

    /// <summary>Runs to the next wait.</summary>
    internal void Step()
    {
        try
        {
            while (!Ended)
            {
                var top = _frames.Peek();
                if (!top.MoveNext())
                {
                    _frames.Pop();
                    if (_frames.Count > 0)
                        continue;
                    Ended = true;
                    return;
                }

                if (top.Current is IEnumerator inner)
                {
                    _frames.Push(inner);
                    continue;
                }

                Suspend(top.Current);
                return;
            }
        }
        catch (Exception failure)
        {
            Fail(failure);
        }
    }

    private bool Holds(Wait.Condition condition)
    {
        try
        {
            return condition.Holds();
        }
        catch (Exception failure)
        {
            Fail(failure);
            return false;
        }
    }

    private void Fail(Exception failure)
    {
        Ended = true;
        _stage.Failed($"A timed routine of {Owner}", failure);
    }

    private void Suspend(object? wait)
    {
        var clock = _stage.Clock;
        _waitingFor = wait;
        _startedInFrame = clock.Frame;
        _due = wait switch
        {
            Wait.Scaled scaled => clock.Time + scaled.Amount - Rounding,
            Wait.Real real => clock.RealTime + real.Amount - Rounding,
            null or Wait or Routine => 0,
            _ => throw new InvalidOperationException($"A routine cannot wait for {wait.GetType()}"),
        };
    }
}
