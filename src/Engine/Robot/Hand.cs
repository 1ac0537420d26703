using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Engine.Robot;

/// <summary>Finds the place where the robot has to press to hit something, or what keeps a player from pressing it.</summary>
internal static class Hand
{
    /// <summary>Finds the place at which a player would press this target. Returns null, or the reason why he could not press it.</summary>
    public static string? Reach(Stage stage, Target target, out Vector2 place)
    {
        place = target.Place ?? default;
        if (target.Place is not null)
            return null;
        string? reason = null;
        foreach (var seen in Sight.Find(stage, target))
        {
            var obstacle = Obstacle(stage, seen);
            if (obstacle is null)
            {
                place = seen.Middle;
                return null;
            }

            reason ??= obstacle;
        }

        return reason ?? $"{target} is not to be seen";
    }

    private static string? Obstacle(Stage stage, Seen seen)
    {
        var hit = stage.Pointer.Pick(seen.Middle);
        if (hit is null)
            return $"nothing at {seen.Element.Path} can be pressed";
        if (!hit.IsBelow(seen.Element) && !SharesHandler(hit, seen.Element))
            return $"{seen.Element.Path} is covered by {hit.Path}";
        return hit.GetInParents<Control>() is { Interactable: false } off and not Button { Refused: not null } ? $"{off.Element.Path} is switched off" : null;
    }

    // The caption of a button takes no presses itself: they go to the button below it.
    private static bool SharesHandler(Element hit, Element wanted) =>
        Handler(wanted) is { } handler && ReferenceEquals(Handler(hit), handler);

    private static object? Handler(Element element)
    {
        for (var here = element; here is not null; here = here.Parent)
            if ((here.GetOrNull<IPointerClick>() ?? (object?)here.GetOrNull<IPointerDown>()) is { } handler)
                return handler;
        return null;
    }
}
