/*
 * Keeps icons as lists of nib calls on a square of 512 units and paints them by name. IconPainter
 * asks Has first and comes to Paint for these names, so a drawing here wins over an outline of the
 * same name in the icon set. Paint hands the numbered strokes to Strokes and runs all others from
 * the table with a new Nib. The order of calls in a drawing matters: a cut erases the ink laid
 * before it, and later ink can fill the gap again. The canvas must already be scaled and have a
 * layer of its own.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Icons;

/// <summary>
/// Icons that are not in the icon set, because they belong to China or to this story. They are drawn in a square of the same size.
/// </summary>
internal static class Drawings
{
    /// <summary>
    /// A key that is entered twice does not fail: the later entry replaces the earlier one.
    /// </summary>
    private static readonly Dictionary<string, Action<Nib>> Named = new()
    {
        ["shoes"] = nib =>
        {
            Shoe(nib, 92, -88, .82f);
            Shoe(nib, 0, 78, 1);
        },
        ["shoe"] = nib => Shoe(nib, 0, 20, 1.12f),
        ["goishi"] = nib =>
        {
            // Each value serves as the x of an upright line and the y of a level one, so the grid
            // stays square, with 166 units between lines.
            foreach (var at in new[] { 90f, 256, 422 })
            {
                nib.Line(13, new(at, 24), new(at, 488));
                nib.Line(13, new(24, at), new(488, at));
            }
            // Clears 16 units more than the stone needs, so that a ring of paper parts it from the
            // lines. After the stone, this cut would erase it.
            nib.CutOval(256, 256, 150, 150);
            nib.Oval(256, 256, 134, 134);
            nib.Cut(17, new(170, 236), new(204, 184), new(262, 164));
        },
        // The letters look alike but for what is written on them.
        ["letter"] = static nib => Papers.Letter(nib, "白虎山云坪"),
        ["letter-introduction"] = static nib => Papers.Letter(nib, "荐书"),
        ["letter-blank"] = static nib => Papers.Letter(nib, ""),
        ["letter-last"] = static nib => Papers.Letter(nib, "小满"),
        ["torn-letter"] = static nib => Papers.Torn(nib, "家"),
        ["writing"] = Papers.Writing,
        ["notes"] = Papers.Notes,
        ["game-book"] = Papers.GameBook,
        ["postmark"] = Papers.Postmark,
        ["gourd"] = nib =>
        {
            nib.Round(new(256, 206), new(368, 258), new(404, 364), new(352, 462), new(256, 484), new(160, 462), new(108, 364), new(144, 258));
            nib.Round(new(256, 84), new(326, 112), new(338, 174), new(296, 226), new(216, 226), new(174, 174), new(186, 112));
            nib.Line(34, new(256, 92), new(268, 40));
            // The points of the two bulbs overlap from 206 to 226, and only this cut parts them.
            // The cord comes later, so that it stays whole.
            nib.Cut(17, new(182, 216), new(256, 232), new(330, 216));
            nib.Cut(14, new(156, 330), new(164, 396), new(204, 436));
            nib.Line(14, new(330, 220), new(414, 214), new(442, 272));
        },
        ["pills"] = nib =>
        {
            // No cut is needed between the pills. With a radius of 82, the lower two are 180 apart
            // and leave 16 units; the upper one is about 175 from both and leaves 11.
            foreach (var (x, y) in new[] { (166f, 336f), (346, 336), (256, 186) })
            {
                nib.Oval(x, y, 82, 82);
                nib.Cut(14, new(x - 46, y - 12), new(x - 26, y - 46), new(x + 8, y - 52));
            }
            nib.Line(20, new(50, 446), new(256, 466), new(462, 446));
        },
        ["phial"] = nib =>
        {
            nib.Round(new(206, 150), new(206, 214), new(118, 300), new(112, 418), new(176, 484), new(336, 484), new(400, 418), new(394, 300), new(306, 214), new(306, 150));
            nib.Fill(new(186, 146), new(326, 146), new(326, 168), new(186, 168));
            nib.Round(new(206, 130), new(212, 72), new(256, 48), new(300, 72), new(306, 130));
            nib.Cut(13, new(214, 200), new(256, 208), new(298, 200));
            nib.Cut(15, new(152, 330), new(150, 396), new(184, 446));
            nib.CutOval(282, 366, 62, 62);
            nib.Oval(282, 366, 42, 42);
        },
        ["cash"] = nib =>
        {
            nib.Oval(186, 190, 164, 164);
            nib.CutBox(146, 150, 226, 230);
            // Bites into the first coin, 16 units beyond the rim of the second, so that they stay
            // apart where they overlap. It has to stand between the two coins.
            nib.CutOval(324, 322, 180, 180);
            nib.Oval(324, 322, 164, 164);
            // 24 steps of .262 make 6.288, just over a full turn of 6.283, so the ring closes
            // without a gap.
            nib.Cut(11, [.. Enumerable.Range(0, 25).Select(i => new SKPoint(324 + MathF.Cos(i * .262f) * 136, 322 + MathF.Sin(i * .262f) * 136))]);
            nib.CutBox(280, 278, 368, 366);
        },
        ["ingot"] = nib =>
        {
            nib.Round(new(24, 176), new(104, 218), new(166, 214), new(256, 262), new(346, 214), new(408, 218), new(488, 176), new(440, 346), new(366, 408), new(146, 408), new(72, 346));
            nib.Round(new(150, 206), new(178, 128), new(256, 100), new(334, 128), new(362, 206), new(256, 244));
            // Parts the dome from the base, which would otherwise run together into one
            // silhouette.
            nib.Cut(16, new(140, 214), new(198, 246), new(256, 258), new(314, 246), new(372, 214));
            nib.Cut(14, new(116, 330), new(170, 366), new(256, 374));
        },
        ["flatbread"] = nib =>
        {
            nib.Oval(256, 268, 216, 176);
            nib.Cut(13, new(86, 300), new(146, 380), new(256, 408), new(366, 380), new(426, 300));
            // Each hole is turned 2.4 radians (about 137.5 degrees) from the last and lies farther
            // out, so they scatter instead of forming rows. The last, i = 12, is at most 150 units
            // aside and 101 up or down, well inside the bread.
            for (var i = 0; i < 13; i++)
                nib.CutOval(256 + MathF.Cos(i * 2.4f) * i * 12.5f, 244 + MathF.Sin(i * 2.4f) * i * 8.4f, 13, 8);
        },
        ["sugar-man"] = nib =>
        {
            // A puppet on a stick, with a topknot and wide sleeves.
            nib.Round(new(246, 380), new(266, 380), new(264, 500), new(248, 500));
            nib.Oval(256, 44, 26, 26);
            nib.Oval(256, 116, 62, 60);
            nib.Round(new(206, 190), new(306, 190), new(420, 236), new(452, 322), new(394, 336), new(322, 290), new(372, 398), new(140, 398), new(190, 290), new(118, 336), new(60, 322), new(92, 236));
            nib.CutOval(234, 112, 8, 10);
            nib.CutOval(278, 112, 8, 10);
            nib.Cut(8, new(230, 138), new(256, 152), new(282, 138));
            nib.Cut(12, new(214, 196), new(256, 250), new(298, 196));
            nib.Cut(14, new(188, 304), new(256, 316), new(324, 304));
        },
        ["bundle"] = nib =>
        {
            nib.Round(new(256, 200), new(404, 258), new(452, 372), new(388, 470), new(124, 470), new(60, 372), new(108, 258));
            // This corner and the next mirror each other, x becoming 512 - x, as with 84 and 428.
            // Change both together.
            nib.Round(new(250, 204), new(150, 178), new(84, 94), new(182, 108), new(258, 178));
            nib.Round(new(262, 204), new(362, 178), new(428, 94), new(330, 108), new(254, 178));
            nib.Cut(14, new(196, 222), new(256, 246), new(316, 222));
            nib.Cut(13, new(250, 262), new(206, 340), new(134, 384));
            nib.Cut(13, new(264, 262), new(306, 340), new(378, 384));
        },
        ["gift-box"] = nib =>
        {
            nib.Fill(new(64, 232), new(448, 232), new(432, 470), new(80, 470));
            nib.Fill(new(44, 156), new(468, 156), new(468, 214), new(44, 214));
            // Runs 6 units past the lid and the bottom, so that no ink is left at the ends. The
            // bow is drawn last, or this cut would eat into its knot.
            nib.Cut(24, new(256, 150), new(256, 476));
            nib.Cut(18, new(70, 346), new(442, 346));
            nib.Line(24, new(256, 152), new(196, 112), new(214, 62), new(256, 100), new(298, 62), new(316, 112), new(256, 152));
        },
        ["plaque"] = nib =>
        {
            nib.Line(18, new(130, 112), new(256, 30), new(382, 112));
            nib.Fill(new(60, 104), new(452, 104), new(452, 372), new(60, 372));
            // Columns of writing, listed from right to left. The longest end at 144 + 190 = 334,
            // above the lower edge of the board at 372.
            foreach (var (x, length) in new[] { (370f, 190f), (294, 150), (218, 190), (142, 120) })
                nib.Cut(26, new(x, 144), new(x, 144 + length));
            foreach (var x in new[] { 110f, 402 })
            {
                nib.Line(14, new(x, 372), new(x, 408));
                // Begins 4 units above the end of the cord, so that no gap shows. Brush.Tail
                // narrows it to nothing at the bottom.
                nib.Sweep(36, Brush.Tail, new(x, 404), new(x, 490));
            }
        },
        ["tally-boat"] = static nib => Tally(nib, "阮"),
        ["tally-villages"] = static nib => Tally(nib, "九乡"),
        ["shop-sign"] = nib =>
        {
            nib.Line(30, new(92, 30), new(92, 490));
            nib.Line(24, new(60, 82), new(444, 82));
            nib.Fill(new(152, 100), new(430, 100), new(422, 396), new(356, 348), new(290, 420), new(224, 348), new(160, 396));
            nib.CutOval(290, 220, 84, 84);
            nib.Oval(290, 220, 62, 62);
            // The first point is repeated at the end, because a line does not close by itself.
            nib.Cut(20, new(260, 190), new(320, 190), new(320, 250), new(260, 250), new(260, 190));
        },
        ["jian"] = nib => Jian(nib, 1),
        ["crossed-jian"] = nib =>
        {
            // The second blade covers the groove of the first where they cross, and its own groove
            // is then cut through both.
            Jian(nib, 1);
            Jian(nib, -1);
        },
        ["cups"] = nib =>
        {
            // The lean shifts the rim and tilts it. With 22 the left rim runs from (66, 218) to
            // (262, 174), with -22 the right one from (250, 174) to (446, 218), so the raised
            // edges overlap by 12 units in the middle.
            foreach (var (x, lean) in new[] { (142f, 22f), (370, -22) })
            {
                nib.Round(new(x - 98 + lean, 196 + lean), new(x + 98 + lean, 196 - lean), new(x + 62, 320), new(x + 24, 348), new(x - 24, 348), new(x - 62, 320));
                nib.Line(30, new(x, 336), new(x, 384));
                nib.Oval(x, 396, 62, 17);
            }
            foreach (var (x, y) in new[] { (256f, 92f), (196, 126), (316, 126) })
                nib.Sweep(22, Brush.Leaf, new(x, y - 42), new(x + 8, y), new(x, y + 30));
        },
        ["sinking-boat"] = nib =>
        {
            nib.Round(new(148, 330), new(196, 208), new(318, 84), new(402, 50), new(392, 168), new(336, 270), new(260, 340));
            nib.Cut(14, new(196, 296), new(268, 182), new(372, 92));
            // The second row is the same wave 66 units lower. Nothing is cut here, so the first
            // row joins the foot of the hull.
            for (var row = 0; row < 2; row++)
                nib.Line(26, new(40, 366 + row * 66), new(110, 336 + row * 66), new(186, 372 + row * 66), new(262, 338 + row * 66), new(338, 372 + row * 66), new(410, 338 + row * 66), new(474, 364 + row * 66));
        },
        ["brush-blade"] = nib =>
        {
            // The last blade is a brush.
            nib.Round(new(210, 338), new(188, 262), new(232, 128), new(330, 20), new(318, 166), new(292, 268), new(258, 346));
            nib.Cut(10, new(238, 306), new(252, 196), new(308, 76));
            nib.Fill(new(152, 318), new(300, 370), new(288, 402), new(140, 350));
            nib.Line(38, new(208, 382), new(166, 494));
            nib.Line(13, new(166, 490), new(222, 470), new(238, 500));
        },
    };

    public static bool Has(string name) => Named.ContainsKey(name) || Strokes.Has(name);

    public static void Paint(SKCanvas canvas, string name, SKPaint ink)
    {
        // Strokes needs the ink as well as the nib, because it changes the alpha of the paint that
        // the nib holds. In the other branch an unknown name throws, so ask Has first.
        if (Strokes.Has(name))
            Strokes.Paint(new(canvas, ink), name, ink);
        else
            Named[name](new(canvas, ink));
    }

    /// <summary>A small wooden plate that is worn on the belt, with what is carved into it.</summary>
    private static void Tally(Nib nib, string signs)
    {
        nib.Fill(new(190, 92), new(322, 92), new(382, 152), new(382, 488), new(130, 488), new(130, 152));
        nib.CutOval(256, 140, 20, 20);
        // The cord starts and ends inside the hole just cut, as if threaded through it. Drawn
        // before the cut, its ends would be erased.
        nib.Line(15, new(256, 144), new(196, 74), new(216, 24), new(296, 24), new(316, 74), new(256, 144));
        nib.CutBox(168, 190, 344, 456);
        // The middle of the box is (190 + 456) / 2 = 323. Two signs of 128 take 256 of its 266
        // units, so a third would not fit.
        nib.Write(signs, 256, 323, signs.Length == 1 ? 170 : 128);
    }

    /// <summary>A cloth shoe, with a white sole of many layers.</summary>
    private static void Shoe(Nib nib, float left, float down, float size)
    {
        // Scales around the centre, then shifts, using only half of left. In the smaller shoe (44,
        // 316) becomes 256 - 212 * .82 + 46 = 128 across and 256 + 60 * .82 - 88 = 217 down.
        SKPoint At(float x, float y) => new(256 + (x - 256) * size + left * .5f, 256 + (y - 256) * size + down);
        nib.Round(At(44, 316), At(50, 222), At(98, 178), At(142, 196), At(172, 252), At(262, 262), At(342, 214), At(430, 258), At(472, 316), At(256, 326));
        // Widths do not pass through At, so they are multiplied by size here.
        nib.Line(26 * size, At(42, 346), At(256, 354), At(476, 344));
        nib.Cut(12 * size, At(92, 206), At(128, 276), At(240, 292), At(332, 244));
        nib.Line(20 * size, At(152, 190), At(196, 172), At(252, 250));
        nib.CutOval(At(398, 284).X, At(398, 284).Y, 12 * size, 12 * size);
    }

    /// <summary>
    /// The side is 1 or -1. With -1 each x is mirrored about 256, so that 464 becomes 48, while y
    /// stays the same.
    /// </summary>
    private static void Jian(Nib nib, int side)
    {
        SKPoint At(float x, float y) => new(256 + (x - 256) * side, y);
        nib.Fill(At(60, 28), At(104, 46), At(372, 330), At(340, 360), At(58, 74));
        nib.Cut(8, At(86, 56), At(350, 338));
        nib.Fill(At(308, 402), At(404, 300), At(426, 318), At(330, 424));
        nib.Line(34, At(372, 364), At(452, 446));
        nib.Oval(At(464, 458).X, 458, 26, 26);
    }
}
