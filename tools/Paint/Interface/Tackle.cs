using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Things that the fishing page moves on its painted water.</summary>
internal static class Tackle
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("fishing_rod", 956, 800, Border.None, (canvas, _) =>
        {
            // The rod reaches from the lower right to its tip, where the line begins. The page itself draws the lowest part of the line, at the
            // float.
            SKPoint[] knots = [new(840, 627), new(690, 434), new(505, 250), new(280, 100)];
            Brush.Line(canvas, [new(954, 790), .. knots, new(70, 30)], 17, Palette.Ink, static way => 1.1f - way * .9f);
            foreach (var knot in knots)
                Draw.Disc(canvas, knot.X, knot.Y, 6.5f, Palette.Wash);
            Brush.Line(canvas, [new(70, 30), new(42, 120), new(31, 244)], 2.6f, Palette.Ink.Fade(.7f), static _ => 1);
        }),
        Piece.Of("float", 56, 120, Border.None, (canvas, dice) =>
        {
            // The float: a reed with a red tip.
            Brush.Line(canvas, [new(28, 4), new(28, 116)], 4, Palette.Ink, static _ => 1);
            using var body = Shape.Blob(dice, 28, 62, 8, 38, .02f);
            Draw.Solid(canvas, body, Palette.Panel.Mix(Palette.Gold, .4f));
            canvas.Save();
            canvas.ClipRect(new(0, 0, 56, 44));
            Draw.Solid(canvas, body, Palette.Cinnabar);
            canvas.Restore();
            Draw.Trace(canvas, body, 2.5f, Palette.Ink);
        }),
        Piece.Of("water_ring", 260, 72, Border.None, (canvas, _) =>
        {
            foreach (var (share, strength) in ((float, float)[])[(.32f, .8f), (.62f, .5f), (.95f, .28f)])
            {
                using var ring = new SKPath();
                ring.AddOval(new(130 - 126 * share, 36 - 33 * share, 130 + 126 * share, 36 + 33 * share));
                Draw.Trace(canvas, ring, 3, Palette.Mountain.Fade(strength));
            }
        }),
    ];
}
