using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;

namespace Mofeng.Paint.Landscape;

/// <summary>Things for fishing.</summary>
internal static class Fishing
{
    /// <summary>
    /// A fishing rod that reaches out to the left, with its float. Its line has: across and down for the hand, and the length.
    /// </summary>
    public static void Rod(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 50);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        Brush.Line(canvas, [new(x + size * .12f, y + size * .05f), new(x - size * .5f, y - size * .32f), new(x - size, y - size * .4f)], size * .02f,
            ink, way => 1.1f - way * .8f);
        Brush.Line(canvas, [new(x - size, y - size * .4f), new(x - size * 1.03f, y), new(x - size * 1.02f, y + size * .42f)], size * .005f,
            ink.Fade(.8f), _ => 1);
        Draw.Disc(canvas, x - size * 1.02f, y + size * .42f, size * .02f, Palette.Cinnabar);
        foreach (var ring in (float[])[.06f, .12f, .2f])
            Brush.Line(canvas, [new(x - size * (1.02f + ring), y + size * .44f), new(x - size * 1.02f, y + size * (.44f + ring * .2f)),
                new(x - size * (1.02f - ring), y + size * .44f)],
                size * .007f, ink.Fade(.5f), Brush.Leaf);
    }
}
