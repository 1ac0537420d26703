using System.Collections;

namespace Mofeng.Engine.Core;

/// <summary>A running timed routine: the handle to stop it, and something another routine can wait for.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _frames = new();
    private object? _waitingFor;
    private double _due;
    private long _startedInFrame;

    internal Routine(IEnumerator steps, object owner)
    {
        _frames.Push(steps);
        Owner = owner;
    }

    public bool Ended { get; private set; }

    internal object Owner { get; }

    public void Stop() => Ended = true;

    internal bool WaitsForFixedStep => _waitingFor is Wait.NextFixedStep;

    internal bool IsDue(Clock clock) => _waitingFor switch
    {
        null or Wait.NextFrame => clock.Frame > _startedInFrame,
        Wait.Scaled => clock.Time >= _due,
        Wait.Real => clock.RealTime >= _due,
        Wait.Condition condition => condition.Holds(),
        Routine other => other.Ended,
        _ => false,
    };

    /// <summary>Runs to the next wait.</summary>
    internal void Step(Clock clock)
    {
        try
        {
            while (!Ended)
            {
                var top = _frames.Peek();
                if (!top.MoveNext())
                {
                    _frames.Pop();
                    if (_frames.Count > 0) continue;
                    Ended = true;
                    return;
                }

                if (top.Current is IEnumerator inner)
                {
                    _frames.Push(inner);
                    continue;
                }

                Suspend(top.Current, clock);
                return;
            }
        }
        catch (Exception failure)
        {
            Ended = true;
            Log.Error($"A timed routine of {Owner} failed: {failure}");
        }
    }

    private void Suspend(object? wait, Clock clock)
    {
        _waitingFor = wait;
        _startedInFrame = clock.Frame;
        _due = wait switch
        {
            Wait.Scaled scaled => clock.Time + scaled.Amount,
            Wait.Real real => clock.RealTime + real.Amount,
            null or Wait or Routine => 0,
            _ => throw new InvalidOperationException($"A routine cannot wait for {wait.GetType()}"),
        };
    }
}
