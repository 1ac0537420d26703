/*
 * Paints wild plants, each in a callback given to Stand, with the foot of the plant near 0, 0 and
 * growth towards negative y. Leaves, Stem and Heart hold the shapes that several plants or
 * repeated parts share, while the reeds come from Flora. Many lengths, places and colours are
 * drawn from the spot's dice, so adding, dropping or reordering a draw changes what comes after it
 * in the picture. Parts are painted from back to front, with flowers after the stems that carry
 * them.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Wild plants that the hero can pick.</summary>
internal static class Plants
{
    /// <summary>
    /// Deep and Fresh are the two ends between which most leaf colours are mixed; Grey takes the
    /// place of Fresh for the mugwort.
    /// </summary>
    private static readonly SKColor Deep = new(0x2E, 0x4B, 0x38), Fresh = new(0x8F, 0xAE, 0x68), Grey = new(0xA9, 0xB8, 0x9C);

    public static void Reeds(Spot spot) => spot.Stand(76, canvas => Flora.Paint(Terrain.Reeds, spot.Dice).Set(canvas, 0, 4, .96f));

    /// <summary>A thicket in which a person can hide.</summary>
    public static void Thicket(Spot spot) => spot.Stand(120, canvas =>
    {
        // The clumps are sorted by y, from -26 to 6, so nearer ones cover those behind. Each calls
        // Flora.Paint anew with the same dice, instead of setting one clump five times.
        foreach (var (x, y) in new[] { (-22f, -26f), (30, -22), (-50, -4), (48, 0), (0, 6) })
            Flora.Paint(Terrain.Reeds, spot.Dice).Set(canvas, x, y, .96f);
    });

    /// <summary>Yarrow, with jagged leaves and white flowers.</summary>
    public static void Yarrow(Spot spot) => spot.Stand(46, canvas =>
    {
        Leaves(canvas, spot.Dice, 22, 52, 12, Deep, Fresh);
        foreach (var (x, y) in new[] { (-26f, -58f), (2, -74), (28, -60), (-8, -52), (16, -50) })
        {
            // The stem ends in the middle of the flower head, so the florets that follow hide its
            // tip.
            Stem(canvas, x, y);
            for (var i = 0; i < 7; i++)
                Pen.Oval(canvas, x + spot.Dice.Near(0, 13), y + spot.Dice.Near(0, 6), 4.4f, 3.4f, new(0xF4, 0xEC, 0xDE), 1);
        }
    });

    public static void Mugwort(Spot spot) => spot.Stand(46, canvas =>
    {
        for (var i = 0; i < 8; i++)
        {
            // Counting from -3.5 to 3.5 spreads the eight stems evenly about the middle: feet from
            // -21 to 21, tips from -52.5 to 52.5.
            float foot = (i - 3.5f) * 6, lean = (i - 3.5f) * 9, high = spot.Dice.Between(62, 96);
            Brush.Line(canvas, [new(foot, 2), new(foot + lean * .4f, -high * .5f), new(foot + lean, -high)], 4, Deep, Brush.Tail);
            for (var leaf = 0; leaf < 7; leaf++)
            {
                // Seven pairs of leaves sit from .25 to .91 of the way up. The root is taken on a
                // straight line from foot to tip, while the stem bows a little; halfway they
                // differ by a tenth of the lean, at most about 3.
                var way = .25f + leaf * .11f;
                SKPoint root = new(foot + lean * way, -high * way);
                // One leaf goes to each side, and the reach falls from 17 to 11 towards the tip.
                foreach (var side in new[] { -1, 1 })
                    Brush.Line(canvas, [root, new(root.X + side * 9, root.Y - 7), new(root.X + side * (17 - leaf), root.Y - 6)], 6.5f, Deep.Mix(Grey, spot.Dice.Between(.3f, 1)), Brush.Leaf);
            }
        }
    });

    public static void Orchid(Spot spot) => spot.Stand(46, canvas =>
    {
        Leaves(canvas, spot.Dice, 11, 70, 17, Deep, Fresh);
        foreach (var (x, y) in new[] { (-24f, -72f), (6, -92), (30, -70) })
        {
            Stem(canvas, x, y);
            for (var i = 0; i < 5; i++)
            {
                // Five petals stand a fifth of a turn apart. Taking off 1.57, a quarter turn, puts
                // the first one straight above the centre.
                var turn = MathF.Tau * i / 5 - 1.57f;
                Pen.Oval(canvas, x + MathF.Cos(turn) * 7, y + MathF.Sin(turn) * 6, 5.4f, 4.6f, new(0x9C, 0x62, 0xA4), 1.4f);
            }
            Pen.Oval(canvas, x, y, 3, 3, new(0xF0, 0xD8, 0xA0), 0);
        }
    });

    /// <summary>A climbing plant on a stick. The hero digs out its root, which looks like a little man.</summary>
    public static void Climber(Spot spot) => spot.Stand(50, canvas =>
    {
        Pen.Line(canvas, new(-16, 0), new(-10, -112), 6, Pen.DarkWood);
        Brush.Line(canvas, [new(-4, 0), new(-26, -26), new(2, -52), new(-24, -78), new(2, -104), new(-12, -118)], 4, Deep);
        // The hearts climb 7 at a time from y -8 to -113, and the sine swings them up to 23 to
        // either side of the stick: the first at x -12, the second near 10.
        for (var i = 0; i < 16; i++)
        {
            var y = -8 - i * 7f;
            Heart(canvas, -12 + MathF.Sin(i * 1.3f) * 23, y, Deep.Mix(Fresh, spot.Dice.Next()));
        }
        SKColor root = new(0x9C, 0x6B, 0x48);
        Pen.Oval(canvas, 34, -34, 10, 11, root, 2.6f);
        // Head first, then the body over its lower edge, in the same colour, so the two read as
        // one root with arms and legs.
        using var body = Shape.Smooth([new(27, -24), new(14, -14), new(26, -14), new(24, 6), new(33, -2), new(44, 7), new(43, -13), new(55, -17), new(42, -25)]);
        Pen.Fill(canvas, body, root, 2.6f);
        Pen.Line(canvas, new(34, -45), new(36, -54), 3, Deep);
    });

    public static void Dendrobium(Spot spot) => spot.Stand(58, canvas =>
    {
        using var rock = Shape.Smooth([new(-54, 4), new(-46, -34), new(-18, -52), new(20, -46), new(48, -24), new(54, 4)]);
        Pen.Fill(canvas, rock, Pen.Granite.Mix(Palette.Ink, .1f), 3);
        Brush.Line(canvas, [new(-30, -34), new(-8, -20), new(-14, 0)], 3, Palette.Ink.Fade(.4f), Brush.Tail);
        for (var i = 0; i < 7; i++)
        {
            // Stems start at y -40, inside the outline of the rock, and so must be painted after
            // it. Their leans run from -33 to 33 in steps of 11.
            float x = -18 + i * 6, lean = (i - 3) * 11, high = spot.Dice.Between(46, 66);
            SKPoint tip = new(x + lean, -44 - high);
            Brush.Line(canvas, [new(x, -40), new(x + lean * .3f, -44 - high * .6f), tip], 6, Deep.Mix(Fresh, .45f), Brush.Even);
            Brush.Line(canvas, [new(x + lean * .6f, -44 - high * .7f), new(x + lean + 13, -50 - high * .7f)], 7, Fresh, Brush.Leaf);
            // 1.26 is about a fifth of a turn in radians, so the five petals close the ring around
            // the tip.
            for (var petal = 0; petal < 5; petal++)
                Pen.Oval(canvas, tip.X + MathF.Cos(petal * 1.26f) * 5.4f, tip.Y + MathF.Sin(petal * 1.26f) * 5, 4.2f, 3.6f, new(0xE8, 0xC4, 0x5A), 1.2f);
        }
    });

    public static void Lotus(Spot spot) => spot.Stand(62, canvas =>
    {
        Pen.Oval(canvas, 0, -8, 66, 26, new(0x30, 0x3C, 0x40), 0);
        foreach (var (x, y, size) in new[] { (-34f, -12f, 26f), (34, -6, 28), (2, 4, 20) })
        {
            Pen.Oval(canvas, x, y, size, size * .46f, Deep.Mix(Palette.Ink, .25f), 2.4f);
            Pen.Line(canvas, new(x, y), new(x + size * .8f, y - 4), 1.6f, Fresh.Fade(.6f));
        }
        Brush.Line(canvas, [new(0, -8), new(-3, -34), new(0, -52)], 5, Deep);
        for (var i = 0; i < 9; i++)
        {
            // Petals come in pairs from the outside in: -36, 36, -27, 27 and so on, until i = 8
            // gives 0. The division is in whole numbers, which keeps both of a pair equally wide.
            // Later petals are also higher and less black, and cover the outer ones.
            var lean = (i % 2 == 0 ? -1 : 1) * (36f - i / 2 * 9);
            using var petal = Shape.Smooth([new(lean * .12f, -50), new(lean * .8f, -62), new(lean, -84 - i * 2), new(lean * .36f, -74)]);
            Pen.Fill(canvas, petal, Palette.Ink.Mix(new(0x6A, 0x52, 0x78), i * .06f), 1.6f);
            Pen.Edge(canvas, petal, .8f, .3f);
        }
        Pen.Oval(canvas, 0, -70, 6, 5, Palette.Gold, 1.4f);
    });

    /// <summary>
    /// Spreads count leaves over the half circle above the ground, with two draws from the dice for
    /// each, one for reach and one for colour. A count of zero draws nothing.
    /// </summary>
    private static void Leaves(SKCanvas canvas, Dice dice, int count, float length, float width, SKColor dark, SKColor light)
    {
        for (var i = 0; i < count; i++)
        {
            // The half step keeps leaves off the ground line: with 22 leaves the first rises about
            // 4 degrees and the last mirrors it.
            var turn = -MathF.PI * (i + .5f) / count;
            var reach = length * dice.Between(.75f, 1.1f);
            SKPoint tip = new(MathF.Cos(turn) * reach, MathF.Sin(turn) * reach * .72f - 6);
            // The middle point is higher than the tip as long as the tip is less than 60 up, so
            // such leaves arch over and droop. The next stroke repeats these points as a midrib,
            // so both must change together.
            Brush.Line(canvas, [new(MathF.Cos(turn) * 6, 0), new(tip.X * .55f, tip.Y * .9f - 6), tip], width, dark.Mix(light, dice.Between(0, 1)), Brush.Leaf);
            Brush.Line(canvas, [new(MathF.Cos(turn) * 6, 0), new(tip.X * .55f, tip.Y * .9f - 6), tip], 1.4f, Palette.Ink.Fade(.4f), Brush.Tail);
        }
    }

    /// <summary>
    /// A fifth of x at the ground gathers the stems near the middle: a flower at x -26 has its foot
    /// at -5.2.
    /// </summary>
    private static void Stem(SKCanvas canvas, float x, float y) => Brush.Line(canvas, [new(x * .2f, 0), new(x * .7f, y * .5f), new(x, y)], 3.4f, Deep);

    /// <summary>
    /// The notch is at y - 5 and the point at y + 11, so the leaf hangs down from about the given
    /// place.
    /// </summary>
    private static void Heart(SKCanvas canvas, float x, float y, SKColor colour)
    {
        using var leaf = Shape.Smooth([new(x, y - 5), new(x + 9, y - 9), new(x + 11, y), new(x, y + 11), new(x - 11, y), new(x - 9, y - 9)]);
        Pen.Fill(canvas, leaf, colour, 1.4f);
    }
}
