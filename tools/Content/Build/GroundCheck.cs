using System.Globalization;
using Mofeng.Paint.Landscape;

namespace Mofeng.Content.Build;

/// <summary>
/// In a duel, the fighters and the bar with the turns cover parts of the background. A sun or moon behind a head or portrait would look
/// like a part of it.
/// </summary>
public static class GroundCheck
{
    /// <summary>In percent of the picture: the area that fighters and bar leave free, with some room for a broad straw hat.</summary>
    private const float Left = 33, Right = 67, Top = 22;

    public static IEnumerable<string> Run(IEnumerable<Scene> grounds) =>
        from ground in grounds
        from light in ground.Strokes
        where light.Kind is "sun" or "moon"
        let high = light.Number(2, 8)
        let wide = high * ground.Height / ground.Width
        let room = (Left: Left + wide, Right: Right - wide, Top: Top + high)
        where light.Number(0, 70) < room.Left || light.Number(0, 70) > room.Right || light.Number(1, 24) < room.Top
        select string.Create(CultureInfo.InvariantCulture,
            $"Landscape {ground.Name}: the {light.Kind} hangs behind a fighter or the line of turns. It is free between {room.Left:0.#} and {room.Right:0.#} across, from {room.Top:0.#} down");
}
