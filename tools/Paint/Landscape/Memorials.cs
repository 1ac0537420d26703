/*
 * Paints a gravestone from the back to the front: shadow, slab, five columns of eight names, and
 * last the foot. Everything is measured from one foot point and one size, and the same dice
 * roughen the edges and choose the names.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Monuments for the dead.</summary>
internal static class Memorials
{
    /// <summary>
    /// One character is drawn at random for each place, so names can repeat. Every entry must be a
    /// name of a single character; a longer one would be torn apart.
    /// </summary>
    private const string Families = "王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗梁宋郑谢韩唐冯于董萧程曹袁邓许傅沈曾彭吕";

    /// <summary>A stone with names on it, row by row.</summary>
    public static void Stele(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 50);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        Wash.Cloud(canvas, x, y, size * .6f, size * .07f, ink.Fade(.6f));
        using var slab = Shape.Torn(dice, [new(x - size * .3f, y - size * .1f), new(x - size * .3f, y - size * .86f), new(x - size * .18f, y - size),
            new(x + size * .18f, y - size),
            new(x + size * .3f, y - size * .86f), new(x + size * .3f, y - size * .1f)], size * .012f);
        Wash.Fill(canvas, slab, view.Mood.Low.Mix(ink, .45f), 0, .9f);
        // Rows of family names.
        for (var column = -2; column <= 2; column++)
            for (var row = 0; row < 8; row++)
                Seals.Write(canvas, Families[dice.Below(Families.Length)].ToString(), x + column * size * .1f, y - size * (.86f - row * .093f),
                    size * .082f, Palette.Panel.Fade(.9f));
        // The foot reaches up to .12 while the slab ends at .1, so it hides the slab's lower edge.
        using var foot = Shape.Torn(dice, new SKRect(x - size * .42f, y - size * .12f, x + size * .42f, y), size * .01f);
        Wash.Fill(canvas, foot, view.Mood.Low.Mix(ink, .62f), 0, .8f);
    }
}
