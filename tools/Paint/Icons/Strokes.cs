/*
 * Paints the eight strokes in one square and sets the alpha of each by the name asked for. Number
 * reads the stroke from the name, and Paint runs through All in order. The place of an outline in
 * All is its number less one, so the order must be kept.
 */
using SkiaSharp;

namespace Mofeng.Paint.Icons;

/// <summary>
/// The eight strokes of the character 永, from "stroke-1" to "stroke-8": each is dark in the otherwise pale character. On the icons
/// "rubbing-1" to "rubbing-8" each stands alone, so that the player finds out himself what they make. "rubbing-all" shows the character.
/// </summary>
internal static class Strokes
{
    private const string Prefix = "stroke-", Rubbing = "rubbing-", Found = "rubbing-all";
    private const float Pale = .2f;

    private static readonly Action<Nib>[] All =
    [
        nib => nib.Round(new(206, 26), new(262, 42), new(312, 88), new(306, 116), new(272, 112), new(232, 74)),
        nib => nib.Round(new(158, 164), new(186, 156), new(246, 158), new(278, 146), new(300, 162), new(292, 186), new(240, 186), new(182, 190)),
        nib => nib.Round(new(250, 160), new(286, 152), new(300, 184), new(288, 250), new(290, 350), new(294, 430), new(276, 460), new(250, 440), new(254, 340), new(252, 240)),
        nib => nib.Round(new(290, 424), new(292, 470), new(264, 488), new(226, 452), new(176, 404), new(214, 414), new(252, 432)),
        nib => nib.Round(new(42, 250), new(66, 238), new(150, 224), new(194, 202), new(214, 216), new(196, 242), new(126, 262), new(66, 272)),
        nib => nib.Round(new(182, 232), new(214, 226), new(204, 276), new(158, 348), new(92, 412), new(30, 444), new(84, 392), new(142, 316)),
        nib => nib.Round(new(406, 118), new(440, 140), new(408, 186), new(350, 232), new(298, 256), new(330, 220), new(376, 168)),
        nib => nib.Round(new(292, 222), new(314, 238), new(362, 312), new(424, 372), new(492, 406), new(452, 428), new(392, 434), new(344, 366), new(304, 286)),
    ];

    public static bool Has(string name) => name == Found || Number(name) is > 0 and <= 8;

    /// <summary>
    /// Takes 1 to 8 and leaves the ink as it is.
    /// </summary>
    public static void PaintAlone(Nib nib, int number) => All[number - 1](nib);

    /// <summary>
    /// The ink must be the very paint that the nib holds, or the changed alpha would have no
    /// effect.
    /// </summary>
    public static void Paint(Nib nib, string name, SKPaint ink)
    {
        // For "rubbing-all" Number gives 0, so no stroke is singled out and the factor 1 keeps
        // them all at full strength.
        var others = name == Found ? 1 : name.StartsWith(Rubbing, StringComparison.Ordinal) ? 0 : Pale;
        for (var i = 0; i < All.Length; i++)
        {
            var colour = ink.ColorF;
            if (i + 1 != Number(name))
                ink.ColorF = colour.WithAlpha(colour.Alpha * others);
            All[i](nib);
            // Without this the factors would multiply from stroke to stroke: .2, then .04.
            ink.ColorF = colour;
        }
    }

    /// <summary>
    /// Only one last character is read: "stroke-3" gives 3, but "stroke-12" gives 0, as "stroke-1"
    /// is no prefix. That character may be no digit, so Has checks the range.
    /// </summary>
    private static int Number(string name) =>
        name.Length > 1 && name[..^1] is Prefix or Rubbing ? name[^1] - '0' : 0;
}
