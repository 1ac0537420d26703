/*
 * Paints a wooden notice board and a sheet of paper pinned by a nail. Board lays planks from top
 * to bottom, adds grain to each through Grained, and then covers their ends with four beams.
 * Poster works from the shadow upwards to the nail. Both rely on this order, as later layers hide
 * the edges of earlier ones.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>The board in a village, and the bounties on it.</summary>
internal static class Notices
{
    private const int Wide = 1560, High = 800, Planks = 5;

    private static readonly SKColor Wood = new(0x7A, 0x5B, 0x3C);

    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("board", Wide, High, Border.None, Board),
        Piece.Of("poster", 240, 340, Border.None, Poster),
    ];

    private static void Board(SKCanvas canvas, Dice dice)
    {
        const float rail = 26, gap = 3;
        // The planks share what the two rails leave: (800 - 52) / 5 = 149.6 pixels, of which the
        // lowest 3 are the gap.
        var high = (High - (2 * rail)) / Planks;
        for (var i = 0; i < Planks; i++)
        {
            SKRect plank = new(rail, rail + (i * high), Wide - rail, rail + ((i + 1) * high) - gap);
            // The dark ground includes the gap, so seams and torn edges show ink and no
            // transparent holes.
            Draw.Fill(canvas, new(plank.Left, plank.Top, plank.Right, plank.Bottom + gap), Palette.Ink);
            using var outline = Shape.Torn(dice, plank, 1);
            Draw.Solid(canvas, outline, Wood.Mix(dice.Next() < .5f ? Palette.Ink : Palette.Gold, dice.Between(.04f, .14f)));
            canvas.Save();
            // Lines of grain may begin before the plank or run past its end, and the clip cuts
            // them off there.
            canvas.ClipPath(outline, SKClipOperation.Intersect, true);
            for (var line = 0; line < 16; line++)
                Grained(canvas, dice, plank);
            canvas.Restore();
        }

        // The beams come after the planks to cover their outer edges. The upright ones are last
        // and so lie over the ends of the level ones.
        foreach (var beam in new SKRect[] { new(0, 0, Wide, rail), new(0, High - rail, Wide, High), new(0, 0, rail, High), new(Wide - rail, 0, Wide, High) })
        {
            using var outline = Shape.Torn(dice, beam, 1.5f);
            Draw.Solid(canvas, outline, Wood.Mix(Palette.Ink, .55f));
        }
    }

    /// <summary>One line of the wood's grain, which bends a little.</summary>
    private static void Grained(SKCanvas canvas, Dice dice, SKRect plank)
    {
        var y = dice.Between(plank.Top, plank.Bottom);
        // Starting up to 200 pixels left of the plank lets some lines enter from outside, so they
        // do not all begin in view.
        var from = dice.Between(plank.Left - 200, plank.Right - 200);
        var length = dice.Between(200, 900);
        Brush.Line(
            canvas,
            [new(from, y), new(from + (length * .35f), y + dice.Between(-5, 5)), new(from + (length * .7f), y + dice.Between(-5, 5)), new(from + length, y)],
            dice.Between(.8f, 2.4f), Palette.Ink.Fade(dice.Between(.12f, .35f)), Brush.Even);
    }

    private static void Poster(SKCanvas canvas, Dice dice)
    {
        SKRect sheet = new(8, 14, 230, 332);
        using var shade = new SKPaint { Color = Palette.Ink.Fade(.5f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4) };
        // The shadow is the sheet's box moved 3 pixels right and 4 to 5 down, so it shows along
        // those two sides.
        canvas.DrawRect(new(11, 19, 233, 336), shade);
        shade.MaskFilter.Dispose();
        using var outline = Shape.Torn(dice, sheet, 2.5f);
        Draw.Solid(canvas, outline, Palette.Paper.Mix(Palette.Gold, .12f));
        // Changes the local box, so it must come after the outline was made from the full size.
        // The frame then lies 12 pixels further in, from (20, 26) to (218, 320).
        sheet.Inflate(-12, -12);
        Draw.Frame(canvas, sheet, 1.5f, Palette.Wash.Fade(.45f));
        // The nail sits at x = 119, the middle of the sheet from 8 to 230. The small pale disc, 2
        // pixels up and to the left, is its shine.
        Draw.Disc(canvas, 119, 18, 8, Palette.Ink);
        Draw.Disc(canvas, 117, 16, 3, Palette.Pale);
    }
}
