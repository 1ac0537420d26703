using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Arts;

/// <summary>One meridian drawn on the body: its points and the lines between them, red where they are open.</summary>
public sealed class MeridianBody : Component
{
    /// <summary>In pixels from the middle of a point: there a line ends, so that it does not cross the dot.</summary>
    private const float Dot = 10;

    [Part("Fillpart/Fill")] private readonly Element _points = null!;

    /// <param name="open">How many points are open.</param>
    /// <param name="next">What the next point gives; null when all are open.</param>
    /// <param name="ask">Called when the player presses a point, counted from 0.</param>
    public void Show(int open, string? next, Action<int> ask)
    {
        foreach (var (place, point) in _points.Children.Index())
        {
            var isNext = place == open && next is not null;
            point.Find<Button>("Touch").SetClick(() => ask(place));
            point.Find("point").Active = place < open;
            point.Find("line").Active = place > 0 && place < open;
            point.Find("light").Active = isNext;
            point.Find("gain").Active = isNext;
            if (isNext)
                point.Find<Text>("gain/Text").Value = next!;
        }
    }

    protected override void Wake()
    {
        _points.Child(0).Find("way").Active = false;
        for (var i = 1; i < _points.Children.Count; i++)
        {
            var way = _points.Child(i - 1).Position - _points.Child(i).Position;
            Draw(_points.Child(i).Find("way"), way);
            Draw(_points.Child(i).Find("line"), way);
        }
    }

    private static void Draw(Element line, Vector2 way)
    {
        line.Position = way / 2;
        line.Size = line.Size with { X = Math.Max(0, way.Length() - 2 * Dot) };
        line.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
    }
}
