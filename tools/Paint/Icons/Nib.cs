/*
 * Lays the shapes of an icon on a canvas with one shared paint, and erases with the same shapes.
 * Line and Ring go through Sweep, which fills the outline of a brush ribbon. The cuts run the
 * ordinary calls inside Cutting, which changes the blend mode of the paint for that time.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using SkiaSharp;

namespace Mofeng.Paint.Icons;

/// <summary>Draws an icon in one colour. Lines inside are cut out, so that the paper shows through.</summary>
internal sealed class Nib(SKCanvas canvas, SKPaint ink)
{
    public void Fill(params ReadOnlySpan<SKPoint> corners)
    {
        using var path = Shape.Outline(corners);
        canvas.DrawPath(path, ink);
    }

    public void Round(params SKPoint[] points)
    {
        using var path = Shape.Smooth(points);
        canvas.DrawPath(path, ink);
    }

    public void Oval(float x, float y, float wide, float high) => canvas.DrawOval(x, y, wide, high, ink);

    /// <summary>
    /// The 26 points are a 25th of a turn apart, so the last falls on the first and closes the
    /// ring.
    /// </summary>
    public void Ring(float x, float y, float radius, float width) =>
        Line(width, [.. Enumerable.Range(0, 26).Select(i => new SKPoint(x + MathF.Cos(i * MathF.Tau / 25) * radius, y + MathF.Sin(i * MathF.Tau / 25) * radius))]);

    public void Line(float width, params SKPoint[] way) => Sweep(width, _ => 1, way);

    public void Sweep(float width, Pressure pressure, params SKPoint[] way)
    {
        using var path = Brush.Ribbon(Shape.Curve(way, 5), width, pressure);
        canvas.DrawPath(path, ink);
    }

    /// <summary>Writes signs one below the other, around this middle.</summary>
    public void Write(string signs, float x, float y, float size)
    {
        // Two signs of 128 are centred at y - 64 and y + 64, a single one at y. An empty text
        // writes nothing.
        for (var i = 0; i < signs.Length; i++)
            Seals.Write(canvas, signs[i].ToString(), x, y + (i - (signs.Length - 1) / 2f) * size, size, ink);
    }

    public void Cut(float width, params SKPoint[] way) => Cutting(() => Line(width, way));

    public void CutOval(float x, float y, float wide, float high) => Cutting(() => Oval(x, y, wide, high));

    public void CutBox(float left, float top, float right, float bottom) => Cutting(() => canvas.DrawRect(new(left, top, right, bottom), ink));

    private void Cutting(Action paint)
    {
        // DstOut removes what is already on the layer, by the alpha of the ink; its colour does
        // not matter.
        ink.BlendMode = SKBlendMode.DstOut;
        paint();
        ink.BlendMode = SKBlendMode.SrcOver;
    }
}
