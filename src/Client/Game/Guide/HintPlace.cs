using System.Numerics;

namespace Mofeng.Client.Game;

/// <summary>Where the words of a step stand: never on the spot that they speak of, nor on the finger beside it.</summary>
public static class HintPlace
{
    private const float Gap = 24, Edge = 16;

    /// <summary>So far the finger reaches beyond the lower right corner of its spot, or the upper one.</summary>
    private static readonly Vector2 Finger = new(80, 90);

    /// <summary>Below a spot at the lower edge of the screen the finger would be cut off, and hide the name that stands there.</summary>
    public static bool IsFingerAbove((Vector2 Middle, Vector2 Size) spot, Vector2 screen) =>
        spot.Middle.Y - spot.Size.Y / 2 - Finger.Y < -screen.Y / 2;

    /// <param name="wished">The middle of the words, where the step wants them.</param>
    /// <param name="words">Their size.</param>
    /// <param name="spot">The middle and the size of the spot.</param>
    /// <param name="screen">Its size; all places count from its middle.</param>
    public static Vector2 Of(Vector2 wished, Vector2 words, (Vector2 Middle, Vector2 Size) spot, Vector2 screen)
    {
        var room = (screen - words) / 2 - new Vector2(Edge);
        Vector2 low = spot.Middle - spot.Size / 2, high = spot.Middle + spot.Size / 2 + Finger with { Y = 0 };
        if (IsFingerAbove(spot, screen))
            high.Y += Finger.Y;
        else
            low.Y -= Finger.Y;
        var apart = words / 2 + new Vector2(Gap);
        Vector2[] places =
        [
            wished,
            spot.Middle with { Y = high.Y + apart.Y },
            spot.Middle with { Y = low.Y - apart.Y },
            spot.Middle with { X = low.X - apart.X },
            spot.Middle with { X = high.X + apart.X },
        ];
        return places.Select(place => Vector2.Clamp(place, -room, room)).FirstOrDefault(IsFree, wished);

        bool IsFree(Vector2 place)
        {
            var away = Vector2.Abs(place - (low + high) / 2) - (high - low) / 2 - words / 2;
            return MathF.Max(away.X, away.Y) >= 0;
        }
    }
}
