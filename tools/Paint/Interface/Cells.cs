/*
 * Paints item squares for five qualities, an empty square, and a larger frame that marks the
 * chosen one. Filled and Empty first cover the square through Ground and then draw frames over it,
 * so that order must stay. The painters ignore their dice, so nothing here is random.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>The squares that items lie in.</summary>
internal static class Cells
{
    private const int Side = 112;
    private static readonly SKRect Box = new(0, 0, Side, Side);

    public static IEnumerable<Piece> All()
    {
        for (var i = 1; i <= 5; i++)
        {
            // The painter runs after the loop has moved on, and a for loop has one variable for
            // all its rounds. Without this copy the five painters would all see i as 6.
            var quality = i;
            yield return Piece.Of($"cell_q{quality}", Side, Side, 16, (canvas, _) => Filled(canvas, Palette.Quality(quality), quality));
        }
        yield return Piece.Of("cell_empty", Side, Side, 16, (canvas, _) => Empty(canvas));
        yield return Piece.Of("cell_select", Side + 16, Side + 16, 20, (canvas, _) => Chosen(canvas));
    }

    private static void Filled(SKCanvas canvas, SKColor colour, int quality)
    {
        Ground(canvas, Palette.Panel.Mix(colour, .10f), Palette.Panel.Mix(colour, .42f));
        Draw.Frame(canvas, Box, 3, colour);
        Draw.Frame(canvas, new(5, 5, Side - 5, Side - 5), 1, colour.Fade(.45f));
        // Qualities 4 and 5 get the corners.
        if (quality >= 4)
            Corners(canvas, colour);
    }

    private static void Empty(SKCanvas canvas)
    {
        Ground(canvas, Palette.Panel, Palette.Paper.Mix(Palette.Gold, .2f));
        Draw.Frame(canvas, Box, 2, Palette.Pale.Fade(.6f));
    }

    private static void Chosen(SKCanvas canvas)
    {
        // The canvas is 128 wide, 8 more than the cell at each side. The frame covers 3 to 6, so
        // over a centred cell, which begins at 8, a gap of 2 pixels stays open.
        var box = new SKRect(3, 3, Side + 13, Side + 13);
        using var glow = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 4,
            Color = Palette.Gold.Fade(.7f),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2),
        };
        canvas.DrawRect(new(5, 5, Side + 11, Side + 11), glow);
        glow.MaskFilter.Dispose();
        Draw.Frame(canvas, box, 3, Palette.Gold);
    }

    private static void Ground(SKCanvas canvas, SKColor middle, SKColor rim)
    {
        // The radius is 80.6 and a corner lies 79.2 from the middle, so the corners come close to
        // the full rim colour, while the middle of a side gets about 69% of it.
        using var light = SKShader.CreateRadialGradient(new(Side / 2f, Side / 2f), Side * .72f, [middle, rim], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        canvas.DrawRect(Box, paint);
    }

    /// <summary>Adds metal corners to the cell of a rare thing.</summary>
    private static void Corners(SKCanvas canvas, SKColor colour)
    {
        for (var i = 0; i < 4; i++)
        {
            canvas.Save();
            // Turns the top left triangle about the centre of the cell: i = 1 puts it at the top
            // right, i = 2 at the bottom right. Restore undoes the turn, so the angle is counted
            // from the upright canvas.
            canvas.RotateDegrees(90 * i, Side / 2f, Side / 2f);
            using var fitting = Shape.Outline([new(0, 0), new(15, 0), new(0, 15)]);
            using var paint = new SKPaint { IsAntialias = true, Color = colour };
            canvas.DrawPath(fitting, paint);
            canvas.Restore();
        }
    }
}
