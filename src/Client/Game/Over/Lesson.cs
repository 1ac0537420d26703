using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Game;

/// <summary>
/// A step of the new-player guide, in one line: the value that the role has reached when the spot is pressed, the spot, the
/// words beside it, and what the press does. Everything else is dark until then.
/// <code>
/// if (Lesson.Value == 8)
///     Lesson.Point(9, _learn.Element, "点击[学习]，就能够学习成功啦。", Learn);
/// </code>
/// What cannot be seen is not pointed at: the words alone are shown then, and the player goes on by himself.
/// </summary>
public static partial class Lesson
{
    /// <summary>How far the role in play has come.</summary>
    public static int Value
    {
        get => Game.GetUser().Guide;
        set => Game.GetUser().Guide = value;
    }

    private static StGame Game => StGame.GetInstance();

    /// <summary>Points at a part of a page. A list scrolls to it first.</summary>
    /// <param name="value">Reached with the press; null leaves it to the next step.</param>
    /// <param name="words">What stands in brackets takes the guide's colour.</param>
    /// <param name="next">What the press does.</param>
    /// <param name="at">Where the words stand, from the middle of the screen; else at their usual place.</param>
    /// <param name="wider">How much larger than the part the spot is.</param>
    public static void Point(int? value, Element spot, string words, Action? next = null, (float X, float Y) at = default, float wider = 1) =>
        Game.StartRoutine(Begin(words, at, guide =>
        {
            if (spot is not { IsDestroyed: false, ActiveInTree: true })
                return false;
            guide.SetPosition(spot, () => Learn(value, next), wider);
            return true;
        }));

    /// <summary>Points at somebody or something on the map, by the number of the map event.</summary>
    /// <param name="next">What the press does; else the hero walks there.</param>
    /// <inheritdoc cref="Point(int?, Element, string, Action?, (float X, float Y), float)"/>
    public static void Point(int? value, string mapEvent, string words, Action? next = null, (float X, float Y) at = default) =>
        Game.StartRoutine(Begin(words, at, guide =>
        {
            var walker = Game.transform_City.Get<MyAStar>();
            if (!walker.Element.ActiveInTree || !walker.dic_DataMapEvemt.TryGetValue(mapEvent, out var place) ||
                walker.CellAt(place.GetInt(DataMapEvent.DataHeader.START_X), place.GetInt(DataMapEvent.DataHeader.START_Y)) is not { } cell ||
                !guide.CanSee(cell))
                return false;
            guide.SetPosition(cell, there => Learn(value, next ?? (() => walker.MouseDown(there, penetrate: true, npc: true))));
            return true;
        }));

    /// <summary>What was opened in this moment has its place only after a step.</summary>
    private static IEnumerator Begin(string words, (float X, float Y) at, Func<Guide, bool> show)
    {
        yield return Wait.FixedStep;
        var text = Brackets().Replace(words, $"<color={Game.yindaoTextColor}>$1</color>");
        if (show(Game.Element.Find<Guide>("Guide")))
        {
            Game.HideYindaoText();
            Game.ShowYindaoText(text, new Vector3(at.X, at.Y, 0));
        }
        else
        {
            Log.Info("The guide has nothing to point at: " + words);
            Game.ShowTips(text);
        }
    }

    private static void Learn(int? value, Action? next)
    {
        Game.HideYindaoText();
        if (value is { } reached)
            Value = reached;
        next?.Invoke();
    }

    [GeneratedRegex(@"\[(.+?)\]")]
    private static partial Regex Brackets();
}
