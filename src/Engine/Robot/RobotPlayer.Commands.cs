/*
 * Turns a script command into a routine that plays the game through the stage's pointer and
 * keyboard, or asks the program and the components on the stage. Steps picks the routine; many of
 * them first wait in Until, directly or through Reach, and then act. A routine that yields another
 * relies on that one being finished before it goes on, since Reach leaves its result in _place.
 * Answers for the script go to _answer, and what does not happen in time ends in a RobotFault.
 */
using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Robot;

// Each command is a routine: what it yields lets the stage play on for one tick.
public sealed partial class RobotPlayer
{
    /// <summary>In seconds: how long the robot waits for something to appear, and for the hero to arrive, before the command fails.</summary>
    private const double LongestWait = 5, LongestWalk = 60;

    private const string Silence = "none";

    /// <summary>
    /// Good only once Reach has ended, because a try that meets an obstacle sets it to the default.
    /// The release command reads it too, and so lets go where the last Reach ended.
    /// </summary>
    private Vector2 _place;

    private long _megabytes;

    /// <summary>
    /// The marks ! rely on RobotCommand.Parse, which refuses a line that lacks a required part. The
    /// routines are lazy: nothing is pressed before the first step. Numbers for scroll and fight
    /// are cut to whole ones, so 2.9 becomes 2.
    /// </summary>
    private IEnumerator Steps(RobotCommand command) => command.Name switch
    {
        "tap" => Press(command.What!, 0),
        "away" => PressAway(command.What!),
        "again" => PressAgain(command.What!, command.End!),
        "hold" => Press(command.What!, command.Seconds ?? 0),
        "touch" => Touch(command.What!),
        "release" => Do(() => stage.Pointer.Release(_place)),
        "drag" => Drag(command.What!, new Vector2(command.Numbers.X, command.Numbers.Y)),
        "scroll" => Scroll(command.What!, (int)command.Seconds!),
        "type" => Type(command.What!, command.Text),
        "key" => PressKey(command.Text),
        "cell" => TapCell(command.Numbers.X, command.Numbers.Y),
        "walk" => Walk(command.Numbers.X, command.Numbers.Y),
        "wait" => Until(() => Sight.Find(stage, command.What!).Count > 0, command.Seconds, () => $"{command.What} is not to be seen"),
        "gone" => Until(() => Sight.Find(stage, command.What!).Count == 0, command.Seconds, () => $"{command.What} is still there"),
        "expect" => Expect(command.What!, command.Text),
        "tree" => Do(() => _answer = Tree(command.What)),
        "stats" => Measure(command.Seconds),
        "shot" => Shoot(command.Text),
        "page" => Do(() => program.ShowPage(command.Text)),
        "close" => Do(program.Close),
        "pause" => Pause(command.Seconds ?? 0),
        "fight" => Do(() => Fight(command.Text, (int)command.Seconds!)),
        "music" => Listen(command.Text),
        "take" => Do(() => Take(command.Numbers.X)),
        "net" => Do(() => Connect(command.Text == "on")),
        "date" => Do(() => program.SetDate(command.Text)),
        _ => throw new RobotFault($"{command.Name} is nothing that the game itself can do"),
    };

    /// <summary>Waits until a press would arrive, and leaves its place in <see cref="_place"/>.</summary>
    private IEnumerator Reach(Target what)
    {
        string? obstacle = null;
        // Each check writes obstacle anew, so the message names what stood in the way last. It
        // cannot be null there, as Until fails only after a check that did not hold.
        return Until(() => (obstacle = Hand.Reach(stage, what, out _place)) is null, null, () => obstacle!);
    }

    private IEnumerator Press(Target what, double seconds)
    {
        yield return Reach(what);
        yield return PressAt(_place, seconds, isLooking: what.Place is null);
    }

    /// <summary>Presses something until it has gone, as a player does with a talk.</summary>
    private IEnumerator PressAway(Target what)
    {
        const int MostPresses = 100;
        yield return Press(what, 0);
        for (var presses = 1; Sight.Find(stage, what).Count > 0; presses++)
        {
            // The press before the loop counts as the first, so this fails when the thing is still
            // visible after 100 presses.
            if (presses == MostPresses)
                throw new RobotFault($"{what} does not go away");
            yield return Press(what, 0);
        }
    }

    /// <summary>
    /// Leaves the pointer pressed; the release command lets it go.
    /// </summary>
    private IEnumerator Touch(Target what)
    {
        yield return Reach(what);
        stage.Pointer.Move(_place);
        stage.Pointer.Press(_place);
    }

    /// <summary>Presses something whenever that is possible, until something else is visible.</summary>
    private IEnumerator PressAgain(Target what, Target end)
    {
        const double LongestFight = 180;
        var until = stage.Clock.RealTime + LongestFight;
        while (Sight.Find(stage, end).Count == 0)
        {
            if (stage.Clock.RealTime >= until)
                throw new RobotFault($"{end} is not to be seen");
            // An obstacle is no failure here: the press is left out and tried again on the next
            // tick. The place is kept local, so _place stays as it was.
            if (Hand.Reach(stage, what, out var place) is null)
                yield return PressAt(place, 0);
            yield return null;
        }
    }

    /// <param name="isLooking">Waits until a player could have seen what is there: an earlier press would be ignored.</param>
    private IEnumerator PressAt(Vector2 place, double seconds, bool isLooking = true)
    {
        stage.Pointer.Move(place);
        while (isLooking && stage.Haste.IsBlind(stage.Pointer.Pick(place), place))
            yield return null;
        stage.Pointer.Press(place);
        // This tick parts press from release even when seconds is 0; the holding time counts from
        // after it.
        yield return null;
        var until = stage.Clock.RealTime + seconds;
        while (stage.Clock.RealTime < until)
            yield return null;
        stage.Pointer.Release(place);
        yield return null;
    }

    private IEnumerator Pause(double seconds)
    {
        var until = stage.Clock.RealTime + seconds;
        while (stage.Clock.RealTime < until)
            yield return null;
    }

    private IEnumerator Drag(Target what, Vector2 way)
    {
        const int Moves = 8;
        yield return Reach(what);
        var place = _place;
        stage.Pointer.Move(place);
        stage.Pointer.Press(place);
        yield return null;
        for (var i = 1; i <= Moves; i++)
        {
            // Each place is counted from the start, not from the last move: a way of 80 0 gives
            // 10, 20 and so on up to 80.
            stage.Pointer.Move(place + (way * i / Moves));
            yield return null;
        }

        stage.Pointer.Release(place + way);
        yield return null;
    }

    private IEnumerator Scroll(Target what, int notches)
    {
        yield return Reach(what);
        stage.Pointer.Move(_place);
        yield return null;
        program.TurnWheel(notches);
        yield return Pause(0.5); // the list glides
    }

    /// <summary>Taps a text field and replaces what stands there.</summary>
    private IEnumerator Type(Target what, string text)
    {
        yield return Press(what, 0);
        if (stage.Keyboard.Focus is null)
            throw new RobotFault($"{what} takes no text");
        // With everything selected, the typed text replaces the old one. An empty text types
        // nothing, so Backspace has to clear the field.
        stage.Keyboard.Press(Key.A, Modifiers.Control);
        stage.Keyboard.Release(Key.A);
        if (text.Length > 0)
            stage.Keyboard.Type(text);
        else
            stage.Keyboard.Press(Key.Backspace);
        yield return null;
        stage.Keyboard.Release(Key.Backspace);
    }

    private IEnumerator PressKey(string name)
    {
        var modifiers = Modifiers.None;
        // The last part is the key and those before it are modifiers: "control+a" gives
        // Modifiers.Control and Key.A.
        var parts = name.Split('+');
        foreach (var part in parts[..^1])
            modifiers |= Enum.TryParse<Modifiers>(part, ignoreCase: true, out var modifier) ? modifier : throw new RobotFault($"there is no key {part}");
        if (!Enum.TryParse<Key>(parts[^1], ignoreCase: true, out var key))
            throw new RobotFault($"there is no key {parts[^1]}");
        while (stage.Haste.IsReading)
            yield return null;
        stage.Keyboard.Press(key, modifiers);
        yield return null;
        stage.Keyboard.Release(key);
    }

    private IEnumerator TapCell(int x, int y)
    {
        // The camera may still be on its way to the hero.
        string? obstacle = null;
        yield return Until(() => (obstacle = ObstacleAt(x, y)) is null, null, () => $"cell {x} {y} is {obstacle}");
        // The place is worked out again after the wait, because the camera may have moved since
        // the command began.
        yield return PressAt(PlaceOf(x, y), 0);
    }

    private string? ObstacleAt(int x, int y)
    {
        // Canvas places count from its middle, so each must lie within half the size: at a width
        // of 1000, an X of -499 or 499 passes and 500 does not.
        Vector2 place = PlaceOf(x, y), half = Stage.CanvasSize / 2;
        if (Math.Abs(place.X) >= half.X || Math.Abs(place.Y) >= half.Y)
            return "outside the view";
        return stage.Pointer.Pick(place) is { } hit && hit.IsBelow(stage.Canvas) ? $"covered by {hit.Path}" : null;
    }

    private Vector2 PlaceOf(int x, int y) => stage.Camera.ToCanvas(World().PlaceOf(x, y));

    private IEnumerator Walk(int x, int y)
    {
        yield return TapCell(x, y);
        yield return Until(IsThere, LongestWalk, () => $"the hero stands at {World().HeroCell.X} {World().HeroCell.Y}");

        // A neighbouring cell is enough, even a diagonal one: for the goal 10 10 the hero may
        // stand at 9 11, but not at 12 10.
        bool IsThere()
        {
            var hero = World().HeroCell;
            return Math.Abs(hero.X - x) <= 1 && Math.Abs(hero.Y - y) <= 1;
        }
    }

    private IEnumerator Expect(Target what, string text)
    {
        string[] shown = [];
        return Until(
            () =>
            {
                shown = [.. TextsOf(what)];
                return shown.Contains(text);
            },
            null,
            () => shown.Length == 0 ? $"{what} shows no text" : $"{what} shows {string.Join(", ", shown.Select(one => $"\"{one}\""))}");
    }

    /// <summary>
    /// Checks the condition once per tick, and at least once even with a patience of 0. When
    /// IsPatient is set, the stage's time alone does not end the wait: if its 5 seconds pass within
    /// 1 real second, the routine goes on until 5000 real milliseconds have passed too. Meanwhile
    /// _isOverdue is true, and both ways out clear it so that it does not last into the next
    /// command.
    /// </summary>
    private IEnumerator Until(Func<bool> holds, double? seconds, Func<string> otherwise)
    {
        var patience = seconds ?? LongestWait;
        var until = stage.Clock.RealTime + patience;
        var since = Environment.TickCount64;
        while (!holds())
        {
            _isOverdue = stage.Clock.RealTime >= until;
            if (_isOverdue && (!IsPatient || Environment.TickCount64 - since >= patience * 1000))
            {
                _isOverdue = false;
                throw new RobotFault(otherwise());
            }

            yield return null;
        }

        _isOverdue = false;
    }

    /// <param name="growth">The most megabytes that the game may have taken since the last measurement; null for no limit.</param>
    private IEnumerator Measure(double? growth)
    {
        _answer = program.Measure();
        var before = _megabytes;
        if (!MeasuresTime || growth is not null)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true); // unused memory does not count
        // Bytes become whole megabytes: 314572800 >> 20 is 300. This is stored before the check,
        // so the next measurement compares with it even after a failure.
        _megabytes = Environment.WorkingSet >> 20;
        if (_megabytes - before > growth)
            throw new RobotFault($"the game takes {_megabytes} MB; it was {before} MB");
        yield break;
    }

    /// <summary>Saves a picture of the window. The command fails when a text in it has too little room or is covered.</summary>
    private IEnumerator Shoot(string file)
    {
        // Saved before the checks, so the picture is there to look at when one of them fails.
        program.SavePicture(file);
        if (Sight.Of(stage).FindAll(Sight.IsCrowded) is { Count: > 0 } crowded)
            throw new RobotFault("there is no room for " + string.Join(", ", crowded.Select(static seen => $"\"{seen.Text}\" in {seen.Element.Path}")));
        if (Layers.Of(stage, program.OpacityOf).Covered(Sight.Of(stage)) is [var (text, cover), ..])
            throw new RobotFault($"\"{text.Text}\" in {text.Element.Path} lies below {cover.Path}");
        yield break;
    }

    /// <summary>
    /// Wraps an action as a routine without a tick of its own; the action runs when the routine is
    /// first stepped, not when Steps builds it.
    /// </summary>
    private static IEnumerator Do(Action action)
    {
        action();
        yield break;
    }

    private IEnumerable<string> TextsOf(Target what)
    {
        var roots = Sight.Find(stage, what);
        return Sight.Of(stage).Where(seen => seen.Text.Length > 0 && roots.Any(root => seen.Element.IsBelow(root.Element))).Select(seen => seen.Text);
    }

    private string Tree(Target? what)
    {
        var all = Sight.Of(stage);
        if (what is null)
            return Sight.Describe(all);
        var roots = Sight.Find(stage, what);
        return roots.Count == 0
            ? throw new RobotFault($"{what} is not to be seen")
            : Sight.Describe(all.Where(seen => roots.Any(root => seen.Element.IsBelow(root.Element))));
    }

    /// <summary>
    /// The map is looked up on every call. Inside an Until condition a missing map throws on the
    /// first check instead of using up the patience.
    /// </summary>
    private IRobotWorld World() => FindOnStage<IRobotWorld>() is [var world, ..] ? world : throw new RobotFault("there is no map on the stage");

    private void Fight(string kind, int opponent)
    {
        if (FindOnStage<IRobotArena>() is not [var arena, ..] || !arena.Fight(kind, opponent))
            throw new RobotFault($"nobody can be fought by \"{kind} {opponent}\"");
    }

    /// <param name="clip">The music that has to play; empty for any, "none" for silence.</param>
    private IEnumerator Listen(string clip)
    {
        var heard = "";
        yield return Until(
            () =>
            {
                // No band counts as silence, so "none" passes without one. An empty clip takes any
                // piece that plays, and a name must match exactly.
                heard = FindOnStage<IRobotBand>() is [var band, ..] ? band.Music : "";
                return clip == Silence ? heard.Length == 0 : heard.Length > 0 && (clip.Length == 0 || heard == clip);
            },
            null,
            () => heard.Length == 0 ? "there is no music" : $"the music is {heard}");
        _answer = clip.Length == 0 ? heard : "";
    }

    private void Take(int task)
    {
        if (FindOnStage<IRobotErrands>() is not [var errands, ..] || !errands.Take(task))
            throw new RobotFault($"there is no task {task}");
    }

    private void Connect(bool connected)
    {
        var links = FindOnStage<IRobotLink>();
        if (links.Count == 0)
            throw new RobotFault("there is no link to a server");
        // Every link found is switched, whereas of maps, arenas and errands only the first one
        // found is used.
        foreach (var link in links)
            link.Connect(connected);
    }
}
