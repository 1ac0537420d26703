using System.Numerics;

namespace Mofeng.Client.Game;

/// <summary>
/// Finds a place for the guide's words where they cover neither the spot that they are about, nor the finger that points at it.
/// </summary>
public static class HintPlace
{
    private const float Gap = 24, Edge = 16;

    /// <summary>In canvas units: how far the finger reaches beyond the right corner of its spot, to the right and up or down.</summary>
    private static readonly Vector2 Finger = new(80, 90);

    /// <summary>
    /// Whether the finger stands above its spot. At the lower edge of the screen it would be cut off, and hide the name that is written
    /// below the spot.
    /// </summary>
    public static bool IsFingerAbove((Vector2 Middle, Vector2 Size) spot, Vector2 screen) =>
        spot.Middle.Y - spot.Size.Y / 2 - Finger.Y < -screen.Y / 2;

    /// <param name="wished">The middle of the words, where the lesson wants them.</param>
    /// <param name="words">The size of the words.</param>
    /// <param name="spot">The middle and the size of the spot.</param>
    /// <param name="screen">The size of the screen. All places are counted from its middle.</param>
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
