using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// Darkens everything around one spot. The rectangle of the hole stays clear and lets the pointer through;
/// a circle of half-light closes in on it while <see cref="Radius"/> shrinks.
/// </summary>
public sealed class HoleMask : Graphic
{
    private const int Corners = 64;

    /// <summary>The circle's edge fades over so many narrow rings.</summary>
    private const int Rings = 8;
    private const float RingWidth = 3;

    /// <summary>In canvas units: longer than the way from any point of the canvas to its furthest corner.</summary>
    private const float Far = 2400;

    /// <summary>Strength of the half-light, in parts of the colour's own.</summary>
    private const float HalfLight = 0.6f;

    private Vector2 _centre, _halfSize;
    private float _radius;

    public HoleMask()
    {
        Solid = true;
        Colour = new Rgba(0, 0, 0, 175);
    }

    /// <summary>Middle of the hole, counted from the element's pivot.</summary>
    public Vector2 Centre { get => _centre; set => Repaint(ref _centre, value); }

    public Vector2 HalfSize { get => _halfSize; set => Repaint(ref _halfSize, value); }

    /// <summary>Radius of the bright circle. It is never smaller than the hole in its middle needs.</summary>
    public float Radius { get => _radius; set => Repaint(ref _radius, value); }

    public override bool Covers(Vector2 local)
    {
        var distance = Vector2.Abs(local - _centre);
        return distance.X >= _halfSize.X || distance.Y >= _halfSize.Y;
    }

    protected internal override void Paint(Painter painter)
    {
        float strength = Colour.A / 255f, inner = strength * HalfLight;
        PaintAroundRectangle(painter, Colour.WithAlpha(inner));
        // Both layers together are as dark as the colour says.
        PaintAroundCircle(painter, 1 - ((1 - strength) / (1 - inner)));
    }

    private void PaintAroundRectangle(Painter painter, Rgba colour)
    {
        Vector2 low = Element.LocalMin, high = low + Element.ActualSize;
        var holeLow = Vector2.Clamp(_centre - _halfSize, low, high);
        var holeHigh = Vector2.Clamp(_centre + _halfSize, low, high);
        Rectangle(painter, low, new Vector2(high.X, holeLow.Y), colour);
        Rectangle(painter, new Vector2(low.X, holeHigh.Y), high, colour);
        Rectangle(painter, new Vector2(low.X, holeLow.Y), new Vector2(holeLow.X, holeHigh.Y), colour);
        Rectangle(painter, new Vector2(holeHigh.X, holeLow.Y), new Vector2(high.X, holeHigh.Y), colour);
    }

    private void PaintAroundCircle(Painter painter, float strength)
    {
        var radius = Math.Max(_radius, _halfSize.Length());
        for (var ring = 1; ring <= Rings && radius < Far; ring++, radius += RingWidth)
            PaintRing(painter, radius, radius + RingWidth, Colour.WithAlpha(strength * ring / (Rings + 1)));
        if (radius < Far)
            PaintRing(painter, radius, Far, Colour.WithAlpha(strength));
    }

    private void PaintRing(Painter painter, float inside, float outside, Rgba colour)
    {
        var from = Vector2.UnitX;
        for (var i = 1; i <= Corners; i++)
        {
            var (sine, cosine) = MathF.SinCos(i % Corners * MathF.Tau / Corners);
            var to = new Vector2(cosine, sine);
            painter.Shape(_centre + (from * inside), _centre + (from * outside), _centre + (to * outside), _centre + (to * inside), colour);
            from = to;
        }
    }

    private static void Rectangle(Painter painter, Vector2 low, Vector2 high, Rgba colour)
    {
        if (high.X > low.X && high.Y > low.Y)
            painter.Shape(new(low.X, high.Y), high, new(high.X, low.Y), low, colour);
    }

    private void Repaint<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }
}
