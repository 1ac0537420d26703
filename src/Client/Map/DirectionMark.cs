using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>
/// The arrow at the hero's feet: brush strokes on the ground that lead towards the goal of his task. <see cref="MyAStar"/> turns the
/// element.
/// </summary>
public sealed class DirectionMark : Graphic
{
    [Setting]
    public Sprite? Picture { get; set; }

    /// <summary>Distances from the hero's feet: where the strokes begin, and where the tip is.</summary>
    [Setting]
    public Vector2 Span { get; set; } = new(60, 190);

    [Setting]
    public int Strokes { get; set; } = 4;

    /// <summary>Length and width of a stroke, in the same units as <see cref="Span"/>.</summary>
    [Setting]
    public Vector2 Stroke { get; set; } = new(24, 9);

    /// <summary>In degrees: the angle between the arrow and each of the two strokes of its tip.</summary>
    [Setting]
    public float Spread { get; set; } = 32;

    protected override void Paint(Painter painter)
    {
        var step = (Span.Y - Span.X) / Strokes;
        for (var i = 0; i < Strokes; i++)
            painter.Turned(Picture, new Vector2(Span.X + (i * step), 0), Stroke, 0, Colour.WithAlpha(Colour.A / 255f * (i + 1) / Strokes));
        var (sine, cosine) = MathF.SinCos(Spread * MathF.PI / 180);
        var half = new Vector2(-cosine, sine) * Stroke.X * 0.6f;
        painter.Turned(Picture, new Vector2(Span.Y, 0) + half, Stroke * 1.3f, -Spread, Colour);
        painter.Turned(Picture, new Vector2(Span.Y, 0) + (half * new Vector2(1, -1)), Stroke * 1.3f, Spread, Colour);
    }
}
