/*
 * Paints the button pictures: four strips that a page can stretch, and two discs that are scaled
 * whole. All merely describes the pieces; a painter runs when its piece's Paint function is
 * called, with dice made from the piece's name. The strip painters take their torn edge from
 * Outline and then lay colour, sheen or a rim inside it. Dice are used up in order, so a draw
 * added early alters what is painted after it.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Buttons that look like torn strips of ink, and the round buttons on the map.</summary>
internal static class Buttons
{
    private const int Width = 240, Height = 72;
    /// <summary>
    /// Left and right keep 40 pixels, top and bottom 24, so of 240 by 72 pixels a middle of 160 by
    /// 24 stretches.
    /// </summary>
    private static readonly Border Strip = (40, 24);

    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("button_ink", Width, Height, Strip, (canvas, dice) => Paint(canvas, dice, Palette.Ink)),
        Piece.Of("button_red", Width, Height, Strip, (canvas, dice) => Paint(canvas, dice, Palette.Cinnabar)),
        Piece.Of("button_off", Width, Height, Strip, (canvas, dice) => Paint(canvas, dice, Palette.Pale.Fade(.55f))),
        Piece.Of("button_pale", Width, Height, Strip, Pale),
        Piece.Of("round", 96, 96, Border.None, (canvas, dice) => Round(canvas, dice, Palette.Ink)),
        Piece.Of("round_red", 96, 96, Border.None, (canvas, dice) => Round(canvas, dice, Palette.Cinnabar)),
    ];

    private static SKPath Outline(Dice dice) =>
        Shape.Torn(dice, [new(2, 6), new(Width - 3, 0), new(Width, Height - 6), new(0, Height)], 2.2f);

    private static void Paint(SKCanvas canvas, Dice dice, SKColor colour)
    {
        using var strip = Outline(dice);
        Draw.Solid(canvas, strip, colour);
        canvas.Save();
        // DrawPaint covers the whole canvas, so the clip is what keeps the sheen on the strip.
        canvas.ClipPath(strip, SKClipOperation.Intersect, true);
        using var sheen = Grain.Dry(Palette.Paper.Fade(.07f));
        using var paint = new SKPaint { Shader = sheen };
        canvas.DrawPaint(paint);
        canvas.Restore();
        // Must come last, because it erases from what is already painted, colour and sheen alike.
        Draw.DryEnd(canvas, dice, new(0, 0, Width, Height), 38);
    }

    private static void Pale(SKCanvas canvas, Dice dice)
    {
        using var strip = Outline(dice);
        using var fill = new SKPaint { IsAntialias = true, Color = Palette.Panel.Mix(Palette.Gold, .12f) };
        canvas.DrawPath(strip, fill);
        canvas.Save();
        canvas.ClipPath(strip, SKClipOperation.Intersect, true);
        // The line is centred on the edge and the clip cuts off its outer half, so 2 of its 4
        // pixels show.
        Draw.Trace(canvas, strip, 4, Palette.Wash);
        canvas.Restore();
    }

    private static void Round(SKCanvas canvas, Dice dice, SKColor colour)
    {
        Wash.Cloud(canvas, 48, 52, 47, 44, Palette.Ink.Fade(.35f));
        using var disc = Shape.Blob(dice, 48, 47, 43, 43, .012f);
        Draw.Solid(canvas, disc, colour);
        Draw.Ring(canvas, 48, 47, 41, 2, Palette.Gold);
        Draw.Ring(canvas, 48, 47, 37.5f, .8f, Palette.Gold.Fade(.4f));
    }
}
