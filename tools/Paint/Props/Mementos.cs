/*
 * Paints keepsakes for the story, each as a set of strokes and filled shapes around the point
 * where the thing stands: x runs right and negative y runs up. Public methods take a Spot and hand
 * a drawing callback to its Stand. Families of pictures share a private helper: the boxes and the
 * last stones pass in a callback for what differs, and the lamps pass a flag for lit or dark.
 * Within a callback later strokes cover earlier ones, so the order of the calls is part of the
 * picture.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Small things that are important in the story.</summary>
internal static class Mementos
{
    /// <summary>
    /// Glow serves both the light around a lit lamp and, mixed with Paper, the lamp's own skin, so
    /// a change to it alters both.
    /// </summary>
    private static readonly SKColor Glow = new(0xFF, 0xC8, 0x6A), Paper = new(0xF2, 0xE8, 0xD0), Steel = new(0x8A, 0x92, 0x98);

    /// <summary>A washtub, upside down, with the mark of a boatman burnt into its bottom.</summary>
    public static void Washtub(Spot spot) => spot.Stand(56, canvas =>
    {
        // The tub is 80 wide at the top and 104 at the ground, which is what makes it look turned
        // over.
        using var side = Shape.Outline([new(-40, -40), new(40, -40), new(52, 0), new(-52, 0)]);
        Pen.Fill(canvas, side, Pen.Wood, 2.8f);
        // Seven seams fan out with the slope: the outermost runs from x 34.2 at the top to 43.8 at
        // the foot, inside the edges at 40 and 52.
        for (var i = -3; i <= 3; i++)
            Pen.Line(canvas, new(i * 11.4f, -38), new(i * 14.6f, -2), 1.4f, Palette.Ink.Fade(.45f));
        // Each hoop ends on the sloping edge: at y -30 the half width is 40 + 12 * 10 / 40 = 43,
        // and at -10 it is 49. If a hoop moves, its width has to be worked out again.
        foreach (var (y, wide) in new[] { (-30f, 43f), (-10, 49) })
            Pen.Line(canvas, new(-wide, y), new(wide, y), 4.6f, Pen.DarkWood);
        // The bottom goes over the upper ends of the seams, and the mark can only follow after it.
        Pen.Oval(canvas, 0, -40, 40, 11, Pen.Wood.Mix(Palette.Paper, .2f), 2.6f);
        using var mark = Shape.Smooth([new(-12, -42), new(0, -36), new(12, -42), new(0, -39)]);
        Pen.Fill(canvas, mark, Pen.DarkWood, 1.4f);
    });

    /// <summary>An open, empty box.</summary>
    public static void Box(Spot spot) => Box(spot, static _ => { });

    /// <summary>The box with the end of a wick that hangs over its edge.</summary>
    public static void BoxWithWick(Spot spot) => Box(spot, static canvas =>
    {
        // One set of points is stroked twice, wide in ink and then narrower in paper, so a dark
        // edge stays on both sides. The first point, at y -14, lies well below the rim at -34 and
        // so hangs in front of the box.
        SKPoint[] wick = [new(-30, -14), new(-28, -32), new(-14, -45), new(6, -42), new(22, -50)];
        Brush.Line(canvas, wick, 9, Palette.Ink, static _ => 1);
        Brush.Line(canvas, wick, 5.6f, Paper, static _ => 1);
        Pen.Oval(canvas, 23, -50, 5, 4, Palette.Ink, 0);
    });

    /// <summary>The box, full of notes of debt.</summary>
    public static void BoxOfNotes(Spot spot) => Box(spot, static canvas =>
    {
        // The lean moves only the upper corners; the feet stay at x - 9 and x + 9. For the first
        // note the top runs from -31 to -13 and the foot from -28 to -10. Feet end at -35, just
        // above the front board, because the notes are painted after that board and would cover
        // it.
        foreach (var (x, top, lean) in new[] { (-19f, -52f, -3f), (3, -55, 2), (21, -50, 4), (-9, -47, 2), (12, -46, -3) })
        {
            using var note = Shape.Outline([new(x - 9 + lean, top), new(x + 9 + lean, top + lean * .4f), new(x + 9, -35), new(x - 9, -35)]);
            Pen.Fill(canvas, note, Paper, 1.6f);
            Pen.Line(canvas, new(x + lean * .7f, top + 4), new(x, -38), 2, Palette.Ink.Fade(.5f));
        }
    });

    /// <summary>
    /// Draws lid, lining, front and clasp, then calls fill last. Contents therefore lie over the
    /// front board, and a callback must itself stop above y -34 unless it wants to hang over the
    /// edge.
    /// </summary>
    private static void Box(Spot spot, Action<SKCanvas> fill) => spot.Stand(52, canvas =>
    {
        Pen.Rect(canvas, new(-40, -64, 40, -34), Pen.DarkWood, 2.6f);
        Pen.Rect(canvas, new(-32, -58, 32, -36), Palette.Cinnabar.Mix(Palette.Ink, .3f), 1.4f);
        Pen.Rect(canvas, new(-44, -34, 44, 2), Pen.DarkWood.Mix(Pen.Wood, .35f), 2.8f);
        Pen.Rect(canvas, new(-7, -26, 7, -12), Palette.Gold, 1.8f);
        fill(canvas);
    });

    public static void Lamp(Spot spot) => Lamp(spot, true);

    public static void DarkLamp(Spot spot) => Lamp(spot, false);

    /// <summary>A lamp on a window sill of the house behind it.</summary>
    public static void SillLamp(Spot spot) => SillLamp(spot, true);

    public static void DarkSillLamp(Spot spot) => SillLamp(spot, false);

    /// <summary>A sheet of writing that hangs with its back to the front.</summary>
    public static void Page(Spot spot) => spot.Stand(40, canvas =>
    {
        foreach (var x in new[] { -30f, 30 })
            Pen.Line(canvas, new(x, -104), new(x, 2), 5, Pen.DarkWood);
        Pen.Line(canvas, new(-38, -102), new(38, -102), 6, Pen.DarkWood);
        Pen.Rect(canvas, new(-23, -98, 23, -28), Paper, 2);
        // Columns go from right to left at x 14, 1 and -12, each ending 8 higher than the one
        // before: -46, -54, -62.
        for (var i = 0; i < 3; i++)
            Pen.Line(canvas, new(14 - i * 13, -88), new(14 - i * 13, -46 - i * 8), 3, Palette.Ink.Fade(.75f));
    });

    /// <summary>A pair of tiny shoes.</summary>
    public static void Shoes(Spot spot) => spot.Stand(40, canvas =>
    {
        Pen.Block(canvas, new(-40, -22, 40, -6), 10, Pen.Granite);
        Shoe(canvas, -7, -25, Palette.Cinnabar);
        Shoe(canvas, 5, -19, Palette.Cinnabar);
    });

    /// <summary>The last stone of a row, with a name low down on it.</summary>
    public static void StoneWithName(Spot spot) => LastStone(spot, static canvas => Pen.Write(canvas, "永", 0, -17, 24, Palette.Ink));

    /// <summary>
    /// These shoes take the darkened granite of the stone instead of cinnabar, and fit in the bare
    /// foot that LastStone leaves under its rows of marks.
    /// </summary>
    public static void StoneWithShoes(Spot spot) => LastStone(spot, static canvas =>
    {
        Shoe(canvas, -6, -19, Pen.Granite.Mix(Palette.Ink, .3f));
        Shoe(canvas, 4, -10, Pen.Granite.Mix(Palette.Ink, .3f));
    });

    /// <summary>Brushes that hang in a row, and one hook among them.</summary>
    public static void Brushes(Spot spot) => spot.Stand(52, canvas =>
    {
        Pen.Rect(canvas, new(-46, -8, 46, 2), Pen.DarkWood, 2.2f);
        foreach (var x in new[] { -40f, 40 })
            Pen.Line(canvas, new(x, -84), new(x, -4), 6, Pen.DarkWood);
        Pen.Line(canvas, new(-48, -82), new(48, -82), 7, Pen.DarkWood);
        // Brushes hang at x -28, -13, 2 and 17. The next step of 15 gives 32, which is where the
        // hook hangs, so a fifth brush would cover it.
        for (var i = 0; i < 4; i++)
        {
            var x = -28 + i * 15f;
            Pen.Line(canvas, new(x, -78), new(x, -40), 4, Pen.Straw);
            Pen.Line(canvas, new(x, -40), new(x, -26), 6, Palette.Ink);
        }
        Pen.Line(canvas, new(32, -78), new(32, -38), 2.4f, Steel);
    });

    /// <summary>Several lamps side by side, one for each member of a household.</summary>
    public static void Lamps(Spot spot, int count) => spot.Stand(100, canvas =>
    {
        // Whole-number division puts the odd lamp in front: 9 gives 4 behind and 5 before. The
        // rear row is painted first so that the front row overlaps it.
        var behind = count / 2;
        for (var i = 0; i < count; i++)
        {
            // A row's size is only used for lamps that are in it, so a count of 1, with nobody
            // behind, still never divides by zero.
            var (place, row, depth) = i < behind ? (i, behind, -26f) : (i - behind, count - behind, 2);
            canvas.Save();
            // Centres the row on x 0 and shares 190 among its lamps: five in front stand 38 apart,
            // from -76 to 76. The remainder of i by 3 lowers them by 0, 3 or 6 to break the line.
            // Moving comes before scaling, so these distances are not shrunk.
            canvas.Translate((place - (row - 1) / 2f) * 190 / row, depth + (i % 3) * 3);
            canvas.Scale(i < behind ? .52f : .66f);
            Lamp(canvas, true);
            canvas.Restore();
        }
    });

    /// <summary>A crooked paper lamp that a child has made.</summary>
    public static void CrookedLamp(Spot spot) => spot.Stand(38, canvas =>
    {
        canvas.Save();
        // The skew pushes higher points to the right, by 24 at y -100. Handle and paper strips are
        // drawn before Restore, so they lean along with the lamp.
        canvas.Skew(-.24f, .05f);
        Lamp(canvas, true);
        // Both ends of the handle sit at y -64, within the lamp's top board, so it seems to be
        // fixed there.
        SKPoint[] handle = [new(-16, -64), new(-21, -82), new(-12, -98), new(4, -102), new(19, -92), new(21, -76), new(16, -64)];
        Brush.Line(canvas, handle, 7, Palette.Ink, static _ => 1);
        Brush.Line(canvas, handle, 4, Pen.Straw, static _ => 1);
        foreach (var (x, y, drop) in new[] { (-19f, -86f, 9f), (3, -101, 14), (20, -82, 11) })
            Pen.Line(canvas, new(x, y), new(x, y + drop), 6, Paper);
        canvas.Restore();
    });

    /// <summary>
    /// The y is close to the sole, which reaches 2 below it; the toe points right, and the dark
    /// opening is painted last, over the heel.
    /// </summary>
    private static void Shoe(SKCanvas canvas, float x, float y, SKColor colour)
    {
        using var shoe = Shape.Smooth([new(x - 10, y), new(x - 11, y - 9), new(x - 6, y - 11), new(x, y - 7), new(x + 8, y - 6), new(x + 12, y - 1), new(x + 8, y + 2), new(x - 6, y + 2)]);
        Pen.Fill(canvas, shoe, colour, 1.8f);
        Pen.Oval(canvas, x - 5, y - 8.5f, 5, 2.4f, Palette.Ink.Fade(.85f), 0);
    }

    /// <summary>
    /// Rows of marks run from y -108 down to about -41, which leaves the foot of the stone free for
    /// paintFoot. That runs last, so its drawing lies on top of the stone.
    /// </summary>
    private static void LastStone(Spot spot, Action<SKCanvas> paintFoot) => spot.Stand(44, canvas =>
    {
        using var stone = Shape.Smooth([new(-27, 2), new(-27, -60), new(-25, -114), new(0, -126), new(25, -114), new(27, -60), new(27, 2)]);
        Pen.Fill(canvas, stone, Pen.Granite, 2.8f);
        for (var row = 0; row < 7; row++)
            for (var column = -1; column <= 1; column++)
                Pen.Line(canvas, new(column * 14 - 4, -108 + row * 11), new(column * 14 + 4, -107 + row * 11), 3, Palette.Ink.Fade(.5f));
        paintFoot(canvas);
    });

    /// <summary>
    /// The sill is drawn before the scaling and keeps its full size; the lamp shrinks around its
    /// own foot, which rests on the sill. It uses the canvas version of Lamp, so no light falls on
    /// the ground.
    /// </summary>
    private static void SillLamp(Spot spot, bool isLit) => spot.Stand(1, canvas =>
    {
        canvas.Translate(0, -112);
        Pen.Rect(canvas, new(-30, -2, 30, 6), Pen.DarkWood, 2);
        canvas.Scale(.66f);
        Lamp(canvas, isLit);
    });

    /// <summary>
    /// Adds a pool of light through Lie when lit, then stands the lamp itself. Callers that only
    /// have a canvas get the lamp without that pool.
    /// </summary>
    private static void Lamp(Spot spot, bool isLit)
    {
        if (isLit)
            spot.Lie(static canvas => Wash.Cloud(canvas, 0, 0, 96, 30, Glow.Fade(.34f)));
        spot.Stand(38, canvas => Lamp(canvas, isLit));
    }

    /// <summary>
    /// Draws one lamp with the middle of its foot at 0, 0 and its top at y -66, so callers place it
    /// by moving and scaling the canvas first.
    /// </summary>
    private static void Lamp(SKCanvas canvas, bool isLit)
    {
        // The halo has to come before the paper, or it would veil the lamp; its centre is at the
        // height where the paper is widest.
        if (isLit)
            Wash.Cloud(canvas, 0, -34, 62, 56, Glow.Fade(.5f));
        using var paper = Shape.Smooth([new(-20, -8), new(-27, -34), new(-16, -60), new(16, -60), new(27, -34), new(20, -8)]);
        Pen.Fill(canvas, paper, isLit ? Glow.Mix(Paper, .45f) : Paper.Mix(Palette.Ink, .22f), 2.4f);
        foreach (var x in new[] { -10f, 10 })
            Pen.Line(canvas, new(x * .7f, -59), new(x, -9), 1.2f, Palette.Ink.Fade(.4f));
        // The two boards go on last and hide the ends of the ribs at y -59 and -9.
        Pen.Rect(canvas, new(-17, -66, 17, -58), Pen.DarkWood, 1.6f);
        Pen.Rect(canvas, new(-21, -10, 21, 0), Pen.DarkWood, 1.6f);
    }
}
