using System.Collections;
using System.Numerics;
using System.Text.RegularExpressions;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Game;

/// <summary>
/// A step of the new-player guide, in one line: the value that the role has reached when the spot is pressed, the spot, the
/// words beside it, and what the press does. Everything else is dark until then.
/// <code>
/// if (Lesson.Value == 8)
///     Lesson.Point(9, _learn.Element, "点击[学习]，就能够学习成功啦。", Learn);
/// </code>
/// What cannot be seen is not pointed at, and the player goes on by himself.
/// </summary>
public static partial class Lesson
{
    /// <summary>The step that the guide has reached with this hero.</summary>
    public static int Value
    {
        get => Game.GetUser().Guide;
        set => Game.GetUser().Guide = value;
    }

    /// <summary>The guide points at something. While it does, a press beside the spot closes nothing that is open.</summary>
    public static bool IsPointing => Overlay.Element.Active;

    /// <summary>The hero's page begins a lesson when it opens: it leads from his picture to his bag, and to what he has been given.</summary>
    public static bool LeadsThroughBag => Value is AtNewGear or AtManual;

    private static StGame Game => StGame.GetInstance();

    private static Guide Overlay => Game.Element.Find<Guide>("Guide");

    private static MyAStar Walker => Game.Scenes.City.Get<MyAStar>();

    /// <summary>Points at a part of a page. If the part is in a list, the list scrolls to it first.</summary>
    /// <param name="value">The step that the guide reaches with the press; null when the next call sets it.</param>
    /// <param name="words">The guide's words. Those in brackets get a colour.</param>
    /// <param name="next">What the press does.</param>
    /// <param name="at">
    /// The middle of the words, from the middle of the screen. If they would cover the spot there, they move; without it they stand at
    /// their usual place.
    /// </param>
    /// <param name="wider">How much larger the bright spot is than the part.</param>
    /// <param name="isWayOut">
    /// The press closes the page or the map. If the player does that with Escape, it counts as the press, and the guide goes on.
    /// </param>
    public static void Point(int? value, Element spot, string words, Action? next = null, (float X, float Y) at = default, float wider = 1, bool isWayOut = false) =>
        Game.StartRoutine(PointAtPart(value, spot, words, next, at, wider, isWayOut));

    /// <summary>Points at a person or a thing on the map, by the number of its row in the table of map events.</summary>
    /// <param name="next">What the press does. Without it the hero walks there and begins to talk.</param>
    /// <inheritdoc cref="Point(int?, Element, string, Action, ValueTuple{float, float}, float, bool)"/>
    public static void Point(int? value, string mapEvent, string words, Action? next = null, (float X, float Y) at = default) =>
        Game.StartRoutine(PointAtPerson(value, mapEvent, words, next, at));

    /// <summary>Lets the hero walk to a person and talk to him, also while something covers the map.</summary>
    public static void Meet(string mapEvent)
    {
        if (Walker.CellOf(mapEvent) is { } cell)
            Walker.MouseDown(cell, penetrate: true, npc: true);
    }

    /// <summary>A person on the hero's map says something between two lessons. The next lesson waits until the player has answered.</summary>
    public static void Chat(string mapEvent, string words, params (string Answer, string Reply)[] answers)
    {
        if (Game.Scenes.City.ActiveInTree && Walker.CellOf(mapEvent) is { } cell)
            Walker.mainController?.Chat(cell, words, answers);
    }

    private static IEnumerator PointAtPart(int? value, Element spot, string words, Action? next, (float X, float Y) at, float wider, bool isWayOut)
    {
        const int FramesForLayout = 2;
        Game.Stage.KeepPicture(static () => IsPointing, FramesForLayout); // else the page would flash up in full light between two steps
        yield return Wait.FixedStep; // a page that has just been opened gets its layout only with the next step
        if (spot is { IsDestroyed: false, ActiveInTree: true })
        {
            Overlay.SetPosition(spot, () => Learn(value, next), wider, isWayOut);
            Say(words, at);
        }
        else
            Log.Info("The guide has nothing to point at: " + words);
    }

    private static IEnumerator PointAtPerson(int? value, string mapEvent, string words, Action? next, (float X, float Y) at)
    {
        yield return Wait.FixedStep;
        if (Game.Scenes.City.ActiveInTree && Game.Scenes.City.GetOrNull<GameCamera>() is { } camera)
        {
            // The camera follows the hero slowly, and the person may be at the edge of the picture. So the hero stops and the camera moves
            // to him.
            Walker.Stop();
            camera.Centre();
            // The player may have opened a page meanwhile.
            yield return Wait.Until(() => camera.IsAtRest && (IsOnMap || !Game.Scenes.City.ActiveInTree));
        }

        if (Game.Scenes.City.ActiveInTree && Walker.CellOf(mapEvent) is { } cell && Overlay.CanSee(cell))
        {
            Overlay.SetPosition(cell, _ => Learn(value, next ?? (() => Meet(mapEvent))));
            Say(words, at);
        }
        else
        {
            Log.Info("The guide has nobody to point at: " + words);
            Game.Tips.Show(Coloured(words));
        }
    }

    private static void Say(string words, (float X, float Y) at)
    {
        var lines = HintLines.Of(Coloured(words));
        Game.ShowYindaoText(lines, new Vector3(at.X, at.Y, 0));
        var hint = Game.nowyindaotext[^1];
        hint.Size = hint.Size with { X = MathF.Max(hint.Size.X, HintLines.WidthOf(lines)) };
        hint.Position = HintPlace.Of(hint.Position, hint.Size, Overlay.Spot, Stage.CanvasSize);
    }

    private static void Learn(int? value, Action? next)
    {
        Game.HideYindaoText();
        if (value is { } reached)
            Value = reached;
        next?.Invoke();
    }

    private static string Coloured(string words) => Brackets().Replace(words, $"<color={Game.yindaoTextColor}>$1</color>");

    [GeneratedRegex(@"\[(.+?)\]")]
    private static partial Regex Brackets();
}
