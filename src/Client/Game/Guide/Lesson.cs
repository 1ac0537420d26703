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
    /// <summary>How far the role in play has come.</summary>
    public static int Value
    {
        get => Game.GetUser().Guide;
        set => Game.GetUser().Guide = value;
    }

    /// <summary>Something is being pointed at. A press beside it is no decision of the player's: what stands open stays open.</summary>
    public static bool IsPointing => Overlay.Element.Active;

    /// <summary>The hero's page, once opened, begins a lesson: from his picture to his bag, and to what he has been given.</summary>
    public static bool LeadsThroughBag => Value is AtNewGear or AtManual;

    private static StGame Game => StGame.GetInstance();

    private static Guide Overlay => Game.Element.Find<Guide>("Guide");

    private static MyAStar Walker => Game.transform_City.Get<MyAStar>();

    /// <summary>Points at a part of a page. A list scrolls to it first.</summary>
    /// <param name="value">Reached with the press; null leaves it to the next step.</param>
    /// <param name="words">What stands in brackets takes the guide's colour.</param>
    /// <param name="next">What the press does.</param>
    /// <param name="at">Where the words stand, from the middle of the screen, unless they would hide the spot; else at their usual place.</param>
    /// <param name="wider">How much larger than the part the spot is.</param>
    /// <param name="isWayOut">The press closes the page or the map. Whoever does that with Escape has done what he was told, and the guide goes on.</param>
    public static void Point(int? value, Element spot, string words, Action? next = null, (float X, float Y) at = default, float wider = 1, bool isWayOut = false) =>
        Game.StartRoutine(PointAtPart(value, spot, words, next, at, wider, isWayOut));

    /// <summary>Points at somebody or something on the map, by the number of the map event.</summary>
    /// <param name="next">What the press does; else the hero walks there and deals with him.</param>
    /// <inheritdoc cref="Point(int?, Element, string, Action?, (float X, float Y), float, bool)"/>
    public static void Point(int? value, string mapEvent, string words, Action? next = null, (float X, float Y) at = default) =>
        Game.StartRoutine(PointAtPerson(value, mapEvent, words, next, at));

    /// <summary>The hero walks to somebody and deals with him, whatever lies over the map.</summary>
    public static void GoTo(string mapEvent)
    {
        if (Walker.CellOf(mapEvent) is { } cell)
            Walker.MouseDown(cell, penetrate: true, npc: true);
    }

    /// <summary>Somebody on the hero's map says something between two lessons. The next one waits until the hero has answered.</summary>
    public static void Chat(string mapEvent, string words, params (string Answer, string Reply)[] answers)
    {
        if (Game.transform_City.ActiveInTree && Walker.CellOf(mapEvent) is { } cell)
            Walker.mainController?.Chat(cell, words, answers);
    }

    private static IEnumerator PointAtPart(int? value, Element spot, string words, Action? next, (float X, float Y) at, float wider, bool isWayOut)
    {
        yield return Wait.FixedStep; // what was opened in this moment has its place only then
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
        if (Game.transform_City.ActiveInTree && Game.transform_City.GetOrNull<GameCamera>() is { } camera)
        {
            // The picture trails the hero, and what he is to be shown may lie at its edge.
            Walker.Stop();
            camera.Centre();
            yield return Wait.Until(() => camera.IsAtRest && (IsOnMap || !Game.transform_City.ActiveInTree)); // a page may have been opened over him
        }

        if (Game.transform_City.ActiveInTree && Walker.CellOf(mapEvent) is { } cell && Overlay.CanSee(cell))
        {
            Overlay.SetPosition(cell, _ => Learn(value, next ?? (() => GoTo(mapEvent))));
            Say(words, at);
        }
        else
        {
            Log.Info("The guide has nobody to point at: " + words);
            Game.ShowTips(Coloured(words));
        }
    }

    private static void Say(string words, (float X, float Y) at)
    {
        var lines = HintLines.Of(words);
        Game.ShowYindaoText(Coloured(lines), new Vector3(at.X, at.Y, 0));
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
