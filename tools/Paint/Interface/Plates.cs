/*
 * Paints text backgrounds as pieces, each listed in All with a name, a size in pixels, a border
 * and a painter. Plain plates are painted in the list itself; Cut outlines the nameplate, and
 * Speech, Tail and Tip paint the others. Coordinates are written out for the declared size, so a
 * new size must be carried into the painter too.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Backgrounds for short texts: names, talks, messages and lists.</summary>
internal static class Plates
{
    /// <summary>
    /// Shared by speech_own and speech_own_tail, so that bubble and tail have one tone where they
    /// meet.
    /// </summary>
    private static readonly SKColor Own = Palette.Panel.Mix(Palette.Jade, .2f);

    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("capsule", 96, 48, (24, 23), (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 96, 48), Palette.Ink, 24); // must be opaque, since a face may be behind it
            Draw.Frame(canvas, new(1, 1, 95, 47), 1.5f, Palette.Gold.Fade(.85f), 22);
        }),
        Piece.Of("nameplate", 240, 64, (40, 16), (canvas, _) =>
        {
            using var plate = Cut(0);
            Draw.Solid(canvas, plate, Palette.Ink.Fade(.95f));
            using var line = Cut(5);
            Draw.Trace(canvas, line, 1, Palette.Gold.Fade(.6f));
        }),
        Piece.Of("label", 64, 36, 10, (canvas, _) => Draw.Fill(canvas, new(0, 0, 64, 36), Palette.Ink.Fade(.7f), 4)),
        Piece.Of("row", 160, 72, (24, 16), (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 160, 71), Palette.Panel.Fade(.5f));
            Draw.Frame(canvas, new(0, 0, 160, 72), 1, Palette.Wash.Fade(.4f));
        }),
        Piece.Of("row_on", 160, 72, (24, 16), (canvas, _) =>
        {
            Draw.Fill(canvas, new(0, 0, 160, 72), Palette.Panel.Mix(Palette.Gold, .32f));
            Draw.Frame(canvas, new(0, 0, 160, 72), 2, Palette.Gold);
            // Painted last, so that the red strip covers the gold frame along the left edge.
            Draw.Fill(canvas, new(0, 0, 6, 72), Palette.Cinnabar);
        }),
        Piece.Of("speech", 160, 128, new(40, 32, 40, 40), (canvas, _) => Speech(canvas, Palette.Panel)),
        Piece.Of("speech_tail", 48, 40, Border.None, (canvas, _) => Tail(canvas, Palette.Panel)),
        Piece.Of("speech_own", 160, 128, new(40, 32, 40, 40), (canvas, _) => Speech(canvas, Own)), // for what the hero says
        Piece.Of("speech_own_tail", 48, 40, Border.None, (canvas, _) => Tail(canvas, Own)),
        Piece.Of("tip", 640, 72, (200, 20), Tip),
    ];

    /// <summary>
    /// Goes round the nameplate with both lower corners cut off. An inset of 5 puts the right side
    /// at 235 and the bottom at 59, so the right cut runs from (235, 45) to (221, 59). The caller
    /// disposes of the path.
    /// </summary>
    private static SKPath Cut(float inset)
    {
        const float corner = 14;
        float left = inset, top = inset, right = 240 - inset, bottom = 64 - inset;
        return Shape.Outline([
            new(left, top), new(right, top), new(right, bottom - corner), new(right - corner, bottom),
            new(left + corner, bottom), new(left, bottom - corner)]);
    }

    private static void Speech(SKCanvas canvas, SKColor ground)
    {
        Draw.Fill(canvas, new(3, 3, 157, 125), ground.Fade(.97f), 14);
        Draw.Frame(canvas, new(1.5f, 1.5f, 158.5f, 126.5f), 3, Palette.Ink, 15);
    }

    private static void Tail(SKCanvas canvas, SKColor ground)
    {
        using var tail = new SKPath();
        // The path stays open at the top: filling joins (32, 0) to (5, 0) by itself, while tracing
        // leaves that side without a line.
        tail.MoveTo(5, 0);
        tail.QuadTo(9, 24, 38, 37);
        tail.QuadTo(27, 20, 32, 0);
        using var paint = new SKPaint { IsAntialias = true, Color = ground };
        canvas.DrawPath(tail, paint);
        canvas.Save();
        // Keeps ink out of the top three rows, which are as deep as the bubble's line is wide, so
        // only the ground colour shows there.
        canvas.ClipRect(new(0, 3, 48, 40));
        Draw.Trace(canvas, tail, 3, Palette.Ink);
        canvas.Restore();
    }

    private static void Tip(SKCanvas canvas, Dice dice)
    {
        // The stops .3 and .7 lie at 192 and 448 of 640 pixels, so both fades end within the
        // border of 200.
        using var fade = SKShader.CreateLinearGradient(new(0, 0), new(640, 0),
            [Palette.Ink.WithAlpha(0), Palette.Ink.Fade(.86f), Palette.Ink.Fade(.86f), Palette.Ink.WithAlpha(0)], [0, .3f, .7f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade };
        canvas.DrawRect(0, 2, 640, 68, paint);
        using var gilt = SKShader.CreateLinearGradient(new(0, 0), new(640, 0),
            [Palette.Gold.WithAlpha(0), Palette.Gold.Fade(.7f), Palette.Gold.Fade(.7f), Palette.Gold.WithAlpha(0)], [0, .3f, .7f, 1], SKShaderTileMode.Clamp);
        using var line = new SKPaint { Shader = gilt };
        canvas.DrawRect(0, 2, 640, 1, line);
        canvas.DrawRect(0, 69, 640, 1, line);
    }
}
