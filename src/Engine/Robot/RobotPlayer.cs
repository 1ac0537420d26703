using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Robot;

/// <summary>
/// Plays on a stage as a person does: looks at what is visible, and presses at its place.
/// Whoever ticks the stage calls <see cref="Continue"/> after each tick until the command is done.
/// </summary>
public sealed partial class RobotPlayer(Stage stage, IRobotProgram program)
{
    private readonly Stack<IEnumerator> _steps = new();
    private string _answer = "";
    private int _knownFailures;
    private bool _isOverdue;

    public bool IsBusy => _steps.Count > 0;

    /// <summary>
    /// Gives up on something only when the time for it has passed on the wall too. The game may wait for things that no fast
    /// clock hurries: a file being copied, a program that starts.
    /// </summary>
    public bool IsPatient { get; init; }

    /// <summary>
    /// Memory is cleared whenever it is measured. After that the game would need longer for everything that is new, so where time is
    /// measured this is left out.
    /// </summary>
    public bool MeasuresTime { get; init; }

    /// <summary>Time must not run faster than what the game waits for.</summary>
    public bool NeedsRealTime => _isOverdue || FindOnStage<IRobotLink>().Exists(static link => link.IsWaiting);

    public void Begin(RobotCommand command)
    {
        _answer = "";
        _steps.Push(Start(command));
    }

    /// <summary>
    /// To be called while busy. Answers null while the command goes on, then what it has to say.
    /// Throws a <see cref="RobotFault"/> when it did not hold.
    /// </summary>
    public string? Continue()
    {
        try
        {
            while (_steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                    _steps.Pop();
                else if (steps.Current is IEnumerator inner)
                    _steps.Push(inner);
                else
                    return null;
            }
        }
        catch
        {
            _steps.Clear();
            throw;
        }

        if (stage.Failures == _knownFailures)
            return _answer;
        _knownFailures = stage.Failures;
        throw new RobotFault("the game reported a failure, see its log");
    }

    // A step more, so that a command fails where it is continued and never where it begins.
    private IEnumerator Start(RobotCommand command)
    {
        yield return Steps(command);
    }

    private List<T> FindOnStage<T>() where T : class
    {
        var found = new List<T>();
        Collect(stage.Canvas, found);
        Collect(stage.Map, found);
        return found;
    }

    private static void Collect<T>(Element element, List<T> found) where T : class
    {
        if (element.GetOrNull<T>() is { } here)
            found.Add(here);
        foreach (var child in element.Children)
            Collect(child, found);
    }
}
