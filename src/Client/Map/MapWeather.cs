using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>Rain, snow, leaves and dust in front of everything on the map. They stay in their place while the view follows the hero.</summary>
public sealed class MapWeather : Graphic
{
    private static readonly Dictionary<string, Fall> Kinds = new()
    {
        ["rain"] = new(170, new Vector2(-2.4f, -11), 0, 0.5f, 0),
        ["snow"] = new(150, new Vector2(-0.25f, -0.7f), 0.2f, 0.95f, 0),
        ["petals"] = new(46, new Vector2(-0.5f, -0.5f), 0.35f, 0.9f, 70),
        ["leaves"] = new(40, new Vector2(-0.4f, -0.7f), 0.4f, 0.95f, 80),
        ["dust"] = new(60, new Vector2(0.12f, 0.05f), 0.25f, 0.6f, 0),
    };

    private Fall? _fall;
    private Sprite? _picture;
    private float _seconds;

    internal void Lay(string weather, Sprite? picture)
    {
        _fall = Kinds.GetValueOrDefault(weather);
        _picture = picture;
        Redraw();
    }

    internal void Move(float seconds)
    {
        if (_fall is null)
            return;
        _seconds += seconds;
        Redraw();
    }

    protected override void Paint(Painter painter)
    {
        if (_fall is not { } fall || _picture is not { } picture)
            return;
        var view = (Stage.CanvasSize / (Camera.PixelsPerUnit * Stage.Camera.Zoom)) + Vector2.One;
        var low = Stage.Camera.Position - (view / 2);
        var whole = picture.Size / Camera.PixelsPerUnit;
        for (var i = 0; i < fall.Count; i++)
        {
            float first = Share(i, 0.618034f), second = Share(i, 0.754878f), third = Share(i, 0.569840f);
            var size = 0.6f + (third * 0.8f);
            // Larger flakes and drops look nearer, so they fall faster.
            var place = (new Vector2(first, second) * view) + (fall.Speed * (_seconds * size));
            place.X += fall.Sway * MathF.Sin((_seconds * 1.3f) + i);
            place = low + new Vector2(Rest(place.X - low.X, view.X), Rest(place.Y - low.Y, view.Y));
            painter.Turned(picture, place, whole * size, (_seconds * fall.Turn) + (fall.Turn * i), Colour.WithAlpha(fall.Strength * (0.4f + (third * 0.6f))));
        }
    }

    /// <summary>Places for the flakes and drops: spread evenly, but without a pattern that one could see.</summary>
    private static float Share(int number, float step) => (number + 1) * step % 1;

    private static float Rest(float value, float whole) => value - (whole * MathF.Floor(value / whole));

    /// <param name="Speed">Map units a second.</param>
    /// <param name="Turn">Degrees a second.</param>
    private sealed record Fall(int Count, Vector2 Speed, float Sway, float Strength, float Turn);
}
