/*
 * Paints the health bars with their troughs, the line and markers for turns, and a small pip.
 * Health and Trough both take their slanted shape from Leaning, on canvases of the same size, so
 * the bar fits into its trough when one is laid over the other. The bars for the foe are mirror
 * images. Circle supplies the points for the brushed ring of turn_place.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Pictures for the page of a duel: bars for health and turns, and signs for strength.</summary>
internal static class Duels
{
    private const int Length = 640, Height = 44, Slant = 18;

    public static IEnumerable<Piece> All() =>
    [
        Health("health", false, Palette.Cinnabar), Health("health_foe", true, Palette.Cinnabar),
        Trough("health_frame", false), Trough("health_frame_foe", true),
        Piece.Of("turn_line", 900, 28, Border.None, (canvas, dice) =>
        {
            Brush.Stroke(canvas, dice, [new(6, 15), new(300, 12), new(640, 16), new(890, 13)], 13, Palette.Ink, .35f, Brush.Even);
            Brush.Line(canvas, [new(6, 14), new(450, 15), new(894, 14)], 3, Palette.Ink.Fade(.9f));
        }),
        Piece.Of("turn_place", 140, 140, Border.None, (canvas, dice) =>
        {
            Wash.Cloud(canvas, 70, 70, 66, 66, Palette.Gold.Fade(.55f));
            Brush.Stroke(canvas, dice, Circle(70, 70, 56), 9, Palette.Cinnabar, .45f, Brush.Tail);
        }),
        Mark("turn_me", Palette.Jade), Mark("turn_foe", Palette.Cinnabar),
        Piece.Of("pip", 24, 24, Border.None, (canvas, _) =>
        {
            using var stone = Shape.Outline([new(12, 1), new(22, 12), new(12, 23), new(2, 12)]);
            Draw.Solid(canvas, stone, Palette.Ink);
            // The smaller stone lies inside the first, whose rest stays visible as a dark rim.
            using var heart = Shape.Outline([new(12, 5), new(18.5f, 12), new(12, 19), new(5.5f, 12)]);
            Draw.Solid(canvas, heart, Palette.Gold);
        }),
    ];

    /// <summary>A ring around a small head, which shows whose turn it is.</summary>
    private static Piece Mark(string name, SKColor colour) => Piece.Of(name, 84, 84, Border.None, (canvas, _) =>
    {
        Wash.Cloud(canvas, 42, 45, 41, 39, Palette.Ink.Fade(.5f));
        Draw.Disc(canvas, 42, 42, 37, colour.Mix(Palette.Ink, .12f));
        // Covers the middle of the coloured disc and leaves a band from 31.5 to 37. The two rings
        // that follow hide both edges of this band.
        Draw.Disc(canvas, 42, 42, 31.5f, Palette.Panel);
        Draw.Ring(canvas, 42, 42, 37, 2, Palette.Ink);
        Draw.Ring(canvas, 42, 42, 32, 1.5f, Palette.Gold);
    });

    private static Piece Trough(string name, bool foe) => Piece.Of(name, Length, Height, Border.None, (canvas, _) =>
    {
        // An inset of 1.5 with a line of 3 fills the outermost 3 pixels at the top and bottom.
        // Health uses 4.5, which leaves 1.5 pixels of the ground visible between line and bar.
        using var bar = Leaning(foe, 1.5f);
        using var ground = new SKPaint { IsAntialias = true, Color = Palette.Panel.Mix(Palette.Pale, .4f).Fade(.9f) };
        canvas.DrawPath(bar, ground);
        Draw.Trace(canvas, bar, 3, Palette.Ink);
    });

    private static Piece Health(string name, bool foe, SKColor colour) => Piece.Of(name, Length, Height, Border.None, (canvas, dice) =>
    {
        using var bar = Leaning(foe, 4.5f);
        using var depth = SKShader.CreateLinearGradient(new(0, 0), new(0, Height),
            [colour.Mix(SKColors.White, .16f), colour, colour.Mix(Palette.Ink, .25f)], [0, .45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = depth };
        canvas.Save();
        canvas.ClipPath(bar, SKClipOperation.Intersect, true);
        canvas.DrawPaint(paint);
        for (var i = 0; i < 60; i++)
        {
            // Streaks may start close to the right end and run up to 130 pixels on, so the clip
            // has to be in force until they are done.
            float x = dice.Next() * Length, y = dice.Between(6, Height - 6);
            Brush.Line(canvas, [new(x, y), new(x + dice.Between(30, 130), y + dice.Between(-1, 1))], dice.Between(.8f, 2), Palette.Ink.Fade(.1f));
        }
        canvas.Restore();
    });

    /// <summary>
    /// The upper edge is shifted to the right by Slant against the lower one. With an inset of 1.5
    /// the corners are (18.9, 1.5), (638.2, 1.5), (621.1, 42.5) and (1.8, 42.5). For the foe x
    /// becomes 640 - x, so the first corner moves to 621.1 and the bar leans the other way.
    /// </summary>
    private static SKPath Leaning(bool foe, float inset)
    {
        SKPoint[] edge = [new(Slant + inset * .6f, inset), new(Length - inset * 1.2f, inset), new(Length - Slant - inset * .6f, Height - inset), new(inset * 1.2f, Height - inset)];
        return Shape.Outline(foe ? [.. edge.Select(point => new SKPoint(Length - point.X, point.Y))] : edge);
    }

    /// <summary>
    /// Gives 13 points clockwise from the upper left, at -2.2 radians. They span 6.1 radians and
    /// not the full 6.28, so the ends stay about 10 pixels apart at a reach of 56.
    /// </summary>
    private static SKPoint[] Circle(float x, float y, float reach) =>
        [.. Enumerable.Range(0, 13).Select(i => -2.2f + i * 6.1f / 12).Select(turn => new SKPoint(x + MathF.Cos(turn) * reach, y + MathF.Sin(turn) * reach))];
}
