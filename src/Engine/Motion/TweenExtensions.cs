/*
 * Starts tweens that carry a property of an element or graphic, or a bare number, towards a goal.
 * The starters choose how the value is read, written and mixed, and the private Start packs this
 * into a Tween and hands it to the tweens of the owner's stage. The owner is also the key by which
 * KillTweens finds them again.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Motion;

/// <summary>
/// Short ways to start a tween: <c>panel.MoveTo(place).Then(Open)</c>. A new tween replaces a running one that changes the same property.
/// </summary>
public static class TweenExtensions
{
    private static readonly Func<Vector2, Vector2, float, Vector2> MixPairs = Vector2.Lerp;
    /// <summary>
    /// The share t is not clamped here: from 10 to 20, 0.25 gives 12.5 and 1.1 gives 21, past the
    /// goal.
    /// </summary>
    private static readonly Func<float, float, float, float> MixNumbers = static (a, b, t) => a + ((b - a) * t);

    public static Tween MoveTo(this Element element, Vector2 position, float seconds = Tween.Arrival) =>
        Start(element, element, position, seconds, static e => e.Position, static (e, value) => e.Position = value, MixPairs);

    public static Tween ScaleTo(this Element element, Vector2 scale, float seconds = Tween.Arrival) =>
        Start(element, element, scale, seconds, static e => e.Scale, static (e, value) => e.Scale = value, MixPairs);

    public static Tween ScaleTo(this Element element, float scale, float seconds = Tween.Arrival) =>
        element.ScaleTo(new Vector2(scale), seconds);

    public static Tween SizeTo(this Element element, Vector2 size, float seconds = Tween.Arrival) =>
        Start(element, element, size, seconds, static e => e.Size, static (e, value) => e.Size = value, MixPairs);

    /// <summary>
    /// Degrees are mixed as plain numbers, so a turn from 350 to 10 goes back through 180 and does
    /// not take the short way over 360.
    /// </summary>
    public static Tween TurnTo(this Element element, float degrees, float seconds = Tween.Arrival) =>
        Start(element, element, degrees, seconds, static e => e.Rotation, static (e, value) => e.Rotation = value, MixNumbers);

    public static Tween FadeTo(this Element element, float alpha, float seconds = Tween.Arrival) =>
        Start(element, element, alpha, seconds, static e => e.Alpha, static (e, value) => e.Alpha = value, MixNumbers);

    /// <summary>
    /// The owner is the element but the target is the graphic, so KillTweens on the element reaches
    /// this tween too.
    /// </summary>
    public static Tween ColourTo(this Graphic graphic, Rgba colour, float seconds = Tween.Arrival) =>
        Start(graphic.Element, graphic, colour, seconds, static g => g.Colour, static (g, value) => g.Colour = value, Rgba.Lerp);

    /// <summary>Calls the action with each number from start to goal, for sliders, counters and the like.</summary>
    public static Tween Count(this Element element, float from, float to, float seconds, Action<float> step) =>
        Start(element, element, to, seconds, _ => from, (_, value) => step(value), MixNumbers);

    public static void KillTweens(this Element element, bool complete = false) => element.Stage.Tweens.KillAll(element, complete);

    private static Tween Start<TTarget, TValue>(
        Element owner, TTarget target, TValue goal, float seconds,
        Func<TTarget, TValue> get, Action<TTarget, TValue> set, Func<TValue, TValue, float, TValue> mix)
        where TTarget : class =>
        owner.Stage.Tweens.Start(new Tween<TTarget, TValue>(owner, target, goal, seconds, get, set, mix));
}
