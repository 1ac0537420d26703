using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>Brush strokes on the ground that lead from the hero towards the goal of his task. Its element is turned that way.</summary>
public sealed class DirectionMark : Graphic
{
    [Setting]
    public Sprite? Picture { get; set; }

    /// <summary>Where the strokes begin and where the tip is, from the hero's feet.</summary>
    [Setting]
    public Vector2 Span { get; set; } = new(60, 190);

    [Setting]
    public int Strokes { get; set; } = 4;

    /// <summary>Length and width of a stroke.</summary>
    [Setting]
    public Vector2 Stroke { get; set; } = new(24, 9);

    /// <summary>In degrees: the angle between the direction of the mark and each of the two strokes that form its tip.</summary>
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
