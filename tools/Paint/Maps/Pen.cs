/*
 * Paints the filled and inked shapes that larger things are composed of. Rect, Oval, Write and the
 * overload for points all build a path and pass it to the Fill that takes one, which calls Edge
 * when an outline is wanted; Block is two calls of Rect. Line draws straight onto the canvas, and
 * Shadow leaves its work to Wash.Cloud. Paths and paints made here are disposed before the method
 * returns, while a path that is passed in stays with its caller.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Simple shapes that all things on a map are made of.</summary>
public static class Pen
{
    public static readonly SKColor Wood = new(0x8B, 0x69, 0x49), DarkWood = new(0x54, 0x3E, 0x2E), Plaster = new(0xEA, 0xE0, 0xCB);
    public static readonly SKColor Granite = new(0xB4, 0xAE, 0xA0), Straw = new(0xC9, 0xAE, 0x74);

    public static void Fill(SKCanvas canvas, SKColor colour, params ReadOnlySpan<SKPoint> points)
    {
        using var path = Shape.Outline(points);
        Fill(canvas, path, colour);
    }

    /// <summary>
    /// A line of zero or less means no outline. The stroke is centred on the path and comes after
    /// the fill, so a line of 2 covers one unit of the colour and adds one unit outside.
    /// </summary>
    public static void Fill(SKCanvas canvas, SKPath path, SKColor colour, float line = 0)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, paint);
        if (line > 0)
            Edge(canvas, path, line);
    }

    public static void Edge(SKCanvas canvas, SKPath path, float width, float strength = .85f)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Palette.Ink.Fade(strength),
        };
        canvas.DrawPath(path, paint);
    }

    public static void Rect(SKCanvas canvas, SKRect box, SKColor colour, float line = 2)
    {
        using var path = new SKPath();
        path.AddRect(box);
        Fill(canvas, path, colour, line);
    }

    /// <summary>
    /// The sizes are radii, not the full width and height: a wide of 18 around x 24 reaches from 6
    /// to 42.
    /// </summary>
    public static void Oval(SKCanvas canvas, float x, float y, float wide, float high, SKColor colour, float line = 2)
    {
        using var path = new SKPath();
        path.AddOval(new(x - wide, y - high, x + wide, y + high));
        Fill(canvas, path, colour, line);
    }

    public static void Line(SKCanvas canvas, SKPoint from, SKPoint to, float width, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, Color = colour };
        canvas.DrawLine(from, to, paint);
    }

    /// <summary>Writes a word with a brush, around this middle.</summary>
    public static void Write(SKCanvas canvas, string word, float x, float y, float size, SKColor colour)
    {
        using var brush = new SKFont(Packages.BrushFace, size);
        using var shape = brush.GetTextPath(word, SKPoint.Empty);
        var box = shape.TightBounds;
        // A font places a word by its baseline, so the finished outline is moved by the middle of
        // its tight bounds.
        shape.Offset(x - box.MidX, y - box.MidY);
        Fill(canvas, shape, colour);
    }

    /// <summary>A block seen from the south and from above: its upper side and its front.</summary>
    /// <param name="lid">The upper side. The front hangs below it.</param>
    public static void Block(SKCanvas canvas, SKRect lid, float high, SKColor colour, float line = 2.4f)
    {
        // The front starts one unit above the lid's lower edge to leave no gap, and the lid,
        // painted second, covers that overlap.
        Rect(canvas, new(lid.Left, lid.Bottom - 1, lid.Right, lid.Bottom + high), colour.Mix(Palette.Ink, .3f), line);
        Rect(canvas, lid, colour, line);
    }

    public static void Shadow(SKCanvas canvas, float x, float y, float wide, float high, float strength = .34f) =>
        Wash.Cloud(canvas, x + wide * .14f, y, wide * 1.25f, high * 1.3f, new SKColor(0x2E, 0x2A, 0x24).Fade(strength));
}
