/*
 * Holds the drawing steps that the painters of the interface share: filled and framed boxes,
 * lattice lines, grained shapes, discs, rings and dry brush ends. The methods keep no state and
 * draw at once on the canvas they are given, under its current clip and rotation. What lies on top
 * therefore depends on the order of the calls. Frame keeps its line inside the box, while Trace,
 * Lattice and Ring centre theirs on the given edge.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Simple shapes that all pictures of the interface are made of, so that they look alike.</summary>
internal static class Draw
{
    public static void Fill(SKCanvas canvas, SKRect box, SKColor colour, float round = 0)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawRoundRect(box, round, round, paint);
    }

    /// <summary>A frame inside this box.</summary>
    public static void Frame(SKCanvas canvas, SKRect box, float width, SKColor colour, float round = 0)
    {
        // A stroke is centred on its path, so the box shrinks by half the width: a width of 3 in 0
        // to 64 runs along 1.5 to 62.5 and covers 0 to 3 and 61 to 64. SKRect is a struct, so the
        // caller's box stays as it was.
        box.Inflate(-width / 2, -width / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = colour, Style = SKPaintStyle.Stroke, StrokeWidth = width };
        canvas.DrawRoundRect(box, round, round, paint);
    }

    /// <summary>A thin line with stepped corners, like the lattice of old Chinese windows.</summary>
    public static void Lattice(SKCanvas canvas, SKRect box, float step, float width, SKColor colour)
    {
        using var line = new SKPath();
        line.MoveTo(box.Left + step, box.Top);
        line.LineTo(box.Right - step, box.Top);
        line.RLineTo(0, step);
        line.RLineTo(step, 0);
        line.LineTo(box.Right, box.Bottom - step);
        line.RLineTo(-step, 0);
        line.RLineTo(0, step);
        line.LineTo(box.Left + step, box.Bottom);
        line.RLineTo(0, -step);
        line.RLineTo(-step, 0);
        line.LineTo(box.Left, box.Top + step);
        line.RLineTo(step, 0);
        line.Close();
        Trace(canvas, line, width, colour);
    }

    public static void Trace(SKCanvas canvas, SKPath path, float width, SKColor colour)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = colour,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Miter,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// The colour comes from a grain shader and not from the paint, so the shape is textured.
    /// </summary>
    public static void Solid(SKCanvas canvas, SKPath path, SKColor colour)
    {
        using var grain = Grain.Thick(colour);
        using var paint = new SKPaint { IsAntialias = true, Shader = grain };
        canvas.DrawPath(path, paint);
    }

    public static void Disc(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>
    /// The radius is that of the middle of the line: 41 with a width of 2 covers 40 to 42.
    /// </summary>
    public static void Ring(SKCanvas canvas, float x, float y, float radius, float width, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour, Style = SKPaintStyle.Stroke, StrokeWidth = width };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Cuts thin gaps into what is painted, beginning at its right end, as if the brush had run dry.</summary>
    public static void DryEnd(SKCanvas canvas, Dice dice, SKRect box, float reach)
    {
        // DstOut takes away opacity by the alpha of the stroke, and its colour does not matter: an
        // alpha of .4 removes 40%.
        using var gap = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        // The step has to stay above 0, or the loop would not end.
        for (var y = box.Top; y < box.Bottom; y += dice.Between(2.5f, 13))
        {
            gap.StrokeWidth = dice.Between(.4f, 1.5f);
            gap.Color = SKColors.Black.Fade(dice.Between(.4f, 1));
            // A product of three numbers makes long gaps rare: three times .5 with a reach of 38
            // gives 7.75 pixels, three times .9 gives 30.7.
            var length = dice.Next() * dice.Next() * dice.Next() * reach + 3;
            canvas.DrawLine(box.Right - length, y, box.Right + 2, y + dice.Between(-.6f, .6f), gap);
        }
    }
}
