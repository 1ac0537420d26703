using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Robot;

/// <summary>
/// Plays on a stage as a person does: looks at what is visible, and presses where it is. The program that ticks the stage calls
/// <see cref="Continue"/> after each tick until the command is done.
/// </summary>
public sealed partial class RobotPlayer(Stage stage, IRobotProgram program)
{
    private readonly Stack<IEnumerator> _steps = new();
    private string _answer = "";
    private int _knownFailures;
    private bool _isOverdue;

    public bool IsBusy => _steps.Count > 0;

    /// <summary>
    /// Whether a command that waits for something gives up only when its time has also passed outside the game. The game may wait for
    /// things that a fast clock does not speed up: a file that is copied, or a program that starts.
    /// </summary>
    public bool IsPatient { get; init; }

    /// <summary>
    /// Whether the script measures time. Measuring memory clears it first, and after that the game needs longer for everything new. So
    /// memory is then not measured.
    /// </summary>
    public bool MeasuresTime { get; init; }

    /// <summary>Whether the clock must not run faster than outside, because the game waits for something outside of it.</summary>
    public bool NeedsRealTime => _isOverdue || FindOnStage<IRobotLink>().Exists(static link => link.IsWaiting);

    public void Begin(RobotCommand command)
    {
        _answer = "";
        _steps.Push(Start(command));
    }

    /// <summary>
    /// To be called after each tick while a command runs. Returns null until the command is done, and then its answer. Throws a
    /// <see cref="RobotFault"/> when the command has failed.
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

    // As a routine of its own, so that a command always fails in <see cref="Continue"/> and never where it begins.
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
