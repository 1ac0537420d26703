/*
 * Lists the pieces for sliders, filled bars and scroll thumbs, each with a name, a size, a border
 * and a function that paints it. Fill makes the bar fillings, which differ only in name and
 * colour, and Gradient shades them. The list is evaluated again at each call of All.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Bars that fill up, and sliders.</summary>
internal static class Bars
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("slider_track", 96, 16, (10, 7), (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 3, 96, 13), Palette.Wash.Fade(.35f), 5);
            Draw.Frame(canvas, new(0, 3, 96, 13), 1, Palette.Wash.Fade(.8f), 5);
        }),
        Piece.Of("slider_fill", 96, 16, (10, 7), (canvas, _) => Draw.Fill(canvas, new(0, 3, 96, 13), Palette.Cinnabar, 5)),
        Piece.Of("slider_knob", 44, 44, Border.None, (canvas, dice) =>
        {
            // The shadow comes first and is centred 3 pixels below the bead, so that its lower
            // part stays visible. 24 + 20 ends exactly at the piece's bottom edge, 44.
            Wash.Cloud(canvas, 22, 24, 22, 20, Palette.Ink.Fade(.5f));
            using var bead = Shape.Blob(dice, 22, 21, 17, 17, .02f);
            Draw.Solid(canvas, bead, Palette.Ink);
            Draw.Ring(canvas, 22, 21, 15, 1.5f, Palette.Gold);
        }),
        Piece.Of("bar_frame", 64, 28, 8, (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 64, 28), Palette.Panel.Mix(Palette.Pale, .35f).Fade(.85f), 3);
            Draw.Frame(canvas, new(0, 0, 64, 28), 2, Palette.Wash.Mix(Palette.Ink, .5f), 3);
        }),
        Fill("bar_fill", Palette.Cinnabar), Fill("bar_fill_indigo", Palette.Indigo),
        Fill("bar_fill_jade", Palette.Jade), Fill("bar_fill_gold", Palette.Gold),
        Piece.Of("scroll_thumb", 8, 64, (3, 16), (canvas, _) => Brush.Line(canvas, [new(4, 1), new(4, 63)], 6, SKColors.White)),
        Piece.Of("scroll_thumb_wide", 64, 8, (16, 3), (canvas, _) => Brush.Line(canvas, [new(1, 4), new(63, 4)], 6, SKColors.White)),
    ];

    private static Piece Fill(string name, SKColor colour) => Piece.Of(name, 64, 20, 6, (canvas, _) =>
    {
        Gradient(canvas, colour, 20, paint => canvas.DrawRoundRect(new(0, 0, 64, 20), 2, 2, paint));
    });

    private static void Gradient(SKCanvas canvas, SKColor colour, int height, Action<SKPaint> draw)
    {
        // The plain colour sits at .45 of the height, which is 9 of 20 pixels. The height has to
        // match the drawn shape, or the shading is cut short or ends early.
        using var depth = SKShader.CreateLinearGradient(new(0, 0), new(0, height),
            [colour.Mix(SKColors.White, .13f), colour, colour.Mix(Palette.Ink, .22f)], [0, .45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = depth };
        // Shader and paint are disposed right after this, so the callback has to draw at once and
        // must not keep the paint.
        draw(paint);
    }
}
