using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Robot;

/// <summary>
/// Plays on a stage as a person does: looks at what is visible, and presses at its place.
/// The program that ticks the stage also calls <see cref="Continue"/> after each tick, until the command is done.
/// </summary>
public sealed partial class RobotPlayer(Stage stage, IRobotProgram program)
{
    private readonly Stack<IEnumerator> _steps = new();
    private string _answer = "";
    private int _knownFailures;
    private bool _isOverdue;

    public bool IsBusy => _steps.Count > 0;

    /// <summary>
    /// If true, a command that waits for something gives up only when its time has passed in real time too, not only on the game's fast clock.
    /// The game may be waiting for something that the clock does not speed up: a file that is copied, or a program that starts.
    /// </summary>
    public bool IsPatient { get; init; }

    /// <summary>
    /// Usually the game's unused memory is cleared before a script measures how much it takes. That slows the next frames down, so it is left
    /// out when the script is to measure their time.
    /// </summary>
    public bool MeasuresTime { get; init; }

    /// <summary>
    /// True while the game's clock must not run faster than real time: the game waits for the server, or the robot waits longer than usual for
    /// something.
    /// </summary>
    public bool NeedsRealTime => _isOverdue || FindOnStage<IRobotLink>().Exists(static link => link.IsWaiting);

    public void Begin(RobotCommand command)
    {
        _answer = "";
        _steps.Push(Start(command));
    }

    /// <summary>
    /// To be called after each tick while a command runs. Answers null until the command has ended, and then its answer.
    /// Throws a <see cref="RobotFault"/> if the command has failed.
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

    // One step more than needed: so a command that cannot be carried out throws in Continue and never in Begin.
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
