/*
 * Paints the gold pictures of the shop on square canvases, from back to front. Each painter lays
 * down a shadow or water where it has one, then whatever stands behind the gold, then a Heap of
 * ingots, and last the front of the container, which hides the feet of the heap. Part and Box fill
 * a shape and ink its edge, while Fold and Line add strokes. The dice only shape the domes of the
 * ingots, through Heap and Ingot.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Pictures for the packs of gold in the shop, gold_2 to gold_6: ingots in two hands, a bag, a casket, a chest and a boat.</summary>
internal static class Treasure
{
    /// <summary>
    /// The painters use coordinates made for 200, such as the chest's right side at 186, so
    /// changing this number alone would not scale the pictures.
    /// </summary>
    private const int Side = 200;
    private const float Middle = Side / 2f;

    private static readonly SKColor
        Skin = new(0xE3, 0xC2, 0x9C), Cloth = Palette.Indigo.Mix(Palette.Ink, .25f), Sack = new(0xB0, 0x8A, 0x58),
        Lacquer = Palette.Cinnabar.Mix(Palette.Ink, .12f), Wood = new(0x7A, 0x50, 0x34), Brass = Palette.Gold.Mix(Palette.Ink, .15f);

    public static IEnumerable<Piece> All() => [Of("gold_2", Hands), Of("gold_3", Bag), Of("gold_4", Casket), Of("gold_5", Chest), Of("gold_6", Boat)];

    private static Piece Of(string name, Action<SKCanvas, Dice> painter) => Piece.Of(name, Side, Side, Border.None, painter);

    private static void Hands(SKCanvas canvas, Dice dice)
    {
        Heap(canvas, dice, 122, 58, 2, 1);
        // Paints the left hand and then the right from the same numbers, where x is the distance
        // from the middle: 44 becomes 56 and then 144. The outlines of both hands begin and end at
        // x = 0, so they meet there.
        foreach (var side in (Func<float, float>[])[static x => Middle - x, static x => Middle + x])
        {
            SKPoint At(float x, float y) => new(side(x), y);
            Part(canvas, Cloth, At(44, 150), At(74, 138), At(98, 168), At(92, 196), At(40, 196), At(34, 172));
            Part(canvas, Skin, At(0, 134), At(22, 128), At(44, 112), At(60, 90), At(70, 92), At(73, 112), At(72, 142), At(58, 164), At(32, 172), At(0, 168));
            for (var finger = 0; finger < 3; finger++)
                Fold(canvas, 2.2f, At(2, 138 + (finger * 10)), At(24, 133 + (finger * 11)), At(46, 120 + (finger * 13)));
        }
    }

    private static void Bag(SKCanvas canvas, Dice dice)
    {
        Ground(canvas, 176, 72);
        // The heap stands at 98, below the mouth of the sack at 82 to 95, so the sack painted next
        // covers the feet of the lowest ingots.
        Heap(canvas, dice, 98, 50, 2, 1);
        Part(canvas, Sack, new(48, 82), new(72, 92), new(100, 95), new(128, 92), new(152, 82), new(150, 104), new(168, 140), new(160, 170), new(124, 180), new(76, 180), new(40, 170), new(32, 140), new(50, 104));
        // Each pair holds where a fold begins at the neck and where it ends below. The outer ones
        // spread most: 66 goes to 52, but 86 only to 78.
        foreach (var (from, to) in new[] { (66, 52), (86, 78), (114, 122), (134, 148) })
            Fold(canvas, 2, new(from, 108), new((from + to) / 2f, 130), new(to, 158));
        Line(canvas, 5, Palette.Cinnabar, new(49, 102), new(74, 110), new(100, 112), new(126, 110), new(151, 102));
        Line(canvas, 4, Palette.Cinnabar, new(116, 112), new(124, 128), new(120, 142));
    }

    private static void Casket(SKCanvas canvas, Dice dice)
    {
        Ground(canvas, 172, 76);
        // This is the open lid. It is darker than the box and comes before the heap, so it lies
        // behind the gold.
        Part(canvas, Lacquer.Mix(Palette.Ink, .3f), new(42, 40), new(158, 40), new(166, 104), new(34, 104));
        // The ingots stand at 116 and the box begins at 106, so their lowest ten pixels vanish
        // behind its front.
        Heap(canvas, dice, 116, 46, 3, 2);
        Box(canvas, Lacquer, new(30, 106, 170, 170));
        Draw.Frame(canvas, new(42, 118, 158, 158), 2, Brass, 3);
        Draw.Disc(canvas, Middle, 112, 11, Brass);
        Draw.Ring(canvas, Middle, 112, 11, 2, Palette.Ink);
        Draw.Disc(canvas, Middle, 114, 3, Palette.Ink);
    }

    private static void Chest(SKCanvas canvas, Dice dice)
    {
        Ground(canvas, 180, 92);
        Part(canvas, Wood.Mix(Palette.Ink, .35f), new(24, 34), new(60, 20), new(140, 20), new(176, 34), new(182, 92), new(18, 92));
        Heap(canvas, dice, 108, 45, 4, 3, 1);
        Box(canvas, Wood, new(14, 96, 186, 178));
        for (var plank = 1; plank < 3; plank++)
            Fold(canvas, 1.6f, new(16, 96 + (plank * 27)), new(Middle, 97 + (plank * 27)), new(184, 96 + (plank * 27)));
        // The bands run from 94 to 180, two pixels beyond the box at both ends, so they seem to
        // wrap round it. They must follow the planks, whose lines they cover.
        foreach (var band in (float[])[34, 150])
            Box(canvas, Palette.Ink.Mix(Palette.Pale, .3f), new(band, 94, band + 16, 180));
        Box(canvas, Brass, new(86, 92, 114, 124));
        Draw.Disc(canvas, Middle, 110, 4, Palette.Ink);
    }

    private static void Boat(SKCanvas canvas, Dice dice)
    {
        Wash.Cloud(canvas, Middle, 168, 98, 22, Palette.Indigo.Fade(.4f));
        Heap(canvas, dice, 132, 38, 4, 3, 2, 1);
        Part(canvas, Wood, new(2, 96), new(24, 116), new(60, 126), new(Middle, 129), new(140, 126), new(176, 116), new(198, 96), new(186, 132), new(158, 158), new(Middle, 166), new(42, 158), new(14, 132));
        Fold(canvas, 2, new(14, 122), new(56, 142), new(Middle, 147), new(144, 142), new(186, 122));
        foreach (var (left, right, down) in new[] { (8, 74, 172), (88, 186, 178), (40, 112, 186) })
            Line(canvas, 2.4f, Palette.Indigo.Mix(Palette.Ink, .3f).Fade(.7f), new(left, down), new((left + right) / 2f, down - 5), new(right, down));
    }

    /// <param name="ground">Where the lowest row of ingots stands.</param>
    /// <param name="size">How broad an ingot is.</param>
    /// <param name="rows">How many ingots lie side by side in each row, beginning with the lowest.</param>
    private static void Heap(SKCanvas canvas, Dice dice, float ground, float size, params int[] rows)
    {
        // Goes from the top row down, so that lower ingots are painted later and stand in front.
        // In the casket, with ground 116, size 46 and rows 3 and 2, the upper two stand at 96.7
        // with their centres at 80.2 and 119.8, and the lower three at 60.4, 100 and 139.6. The
        // step of .86 makes neighbours overlap.
        for (var row = rows.Length - 1; row >= 0; row--)
            for (var i = 0; i < rows[row]; i++)
                Ingot(canvas, dice, Middle + ((i - ((rows[row] - 1) / 2f)) * size * .86f), ground - (row * size * .42f), size);
    }

    /// <summary>An ingot of gold, which looks like a small boat with a dome. It stands on this point.</summary>
    private static void Ingot(SKCanvas canvas, Dice dice, float x, float y, float size)
    {
        // Half the breadth, and the height from the foot to about the tips of the hull. A size of
        // 50 gives 25 and 21.
        var (wide, high) = (size * .5f, size * .42f);
        var dark = Palette.Gold.Mix(Palette.Ink, .45f);
        // The dome comes before the hull, which then covers its lower half. Its top is at 1.22
        // times the height, so it rises above the tips.
        using var dome = Shape.Blob(dice, x, y - high * .72f, wide * .52f, high * .5f, .02f);
        Draw.Solid(canvas, dome, Palette.Gold.Mix(Palette.Panel, .35f));
        Draw.Trace(canvas, dome, size * .02f, dark);
        using var hull = Shape.Smooth(
        [
            new(x - wide, y - high * .98f), new(x - wide * .5f, y - high * .62f), new(x, y - high * .5f), new(x + wide * .5f, y - high * .62f),
            new(x + wide, y - high * .98f), new(x + wide * .78f, y - high * .3f), new(x + wide * .45f, y), new(x - wide * .45f, y), new(x - wide * .78f, y - high * .3f),
        ]);
        Draw.Solid(canvas, hull, Palette.Gold);
        Draw.Trace(canvas, hull, size * .025f, dark);
        Brush.Line(canvas, [new(x - wide * .62f, y - high * .42f), new(x - wide * .1f, y - high * .26f), new(x + wide * .4f, y - high * .32f)],
            size * .035f, Palette.Panel.Fade(.75f), Brush.Leaf);
    }

    /// <summary>
    /// The points must follow each other round the shape. The ink comes after the fill, which would
    /// otherwise cover the inner half of the line.
    /// </summary>
    private static void Part(SKCanvas canvas, SKColor colour, params SKPoint[] outline)
    {
        using var shape = Shape.Smooth(outline);
        Wash.Fill(canvas, shape, colour, rim: .45f);
        Draw.Trace(canvas, shape, 2.6f, Palette.Ink);
    }

    private static void Box(SKCanvas canvas, SKColor colour, SKRect box)
    {
        using var shape = new SKPath();
        shape.AddRoundRect(box, 3, 3);
        Wash.Fill(canvas, shape, colour, rim: .45f);
        Draw.Trace(canvas, shape, 2.6f, Palette.Ink);
    }

    private static void Fold(SKCanvas canvas, float width, params SKPoint[] points) => Line(canvas, width, Palette.Ink.Fade(.7f), points);

    private static void Line(SKCanvas canvas, float width, SKColor colour, params SKPoint[] points) => Brush.Line(canvas, points, width, colour);

    /// <summary>
    /// Must be called before anything that stands on it. The shadow reaches further than the given
    /// half width: 76 becomes 95 to each side of the middle.
    /// </summary>
    private static void Ground(SKCanvas canvas, float down, float wide) => Wash.Cloud(canvas, Middle, down, wide * 1.25f, 16, Palette.Ink.Fade(.4f));
}
