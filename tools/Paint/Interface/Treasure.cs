using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Heaps of ingots, the more the dearer: gold_2 to gold_6 belong to the packs of the shop.</summary>
internal static class Treasure
{
    private const int Side = 200;

    public static IEnumerable<Piece> All() =>
    [
        Heap("gold_2", 1), Heap("gold_3", 2, 1), Heap("gold_4", 3, 2), Heap("gold_5", 3, 2, 1), Heap("gold_6", 4, 3, 2, 1),
    ];

    /// <param name="name">The picture.</param>
    /// <param name="rows">How many lie side by side, from the ground up.</param>
    private static Piece Heap(string name, params int[] rows) => Piece.Of(name, Side, Side, Border.None, (canvas, dice) =>
    {
        var size = Side / (rows[0] + .6f);
        if (rows.Length == 1)
            size *= .8f;
        var ground = (Side + rows.Length * size * .4f) / 2;
        using (var shadow = new SKPaint { Color = Palette.Ink.Fade(.28f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) })
            canvas.DrawOval(Side / 2f, ground + 2, rows[0] * size * .5f, size * .13f, shadow);
        for (var row = 0; row < rows.Length; row++)
            for (var i = 0; i < rows[row]; i++)
                Ingot(canvas, dice, Side / 2f + (i - (rows[row] - 1) / 2f) * size, ground - row * size * .4f, size);
    });

    /// <summary>A little boat of gold with its dome, standing on the given point.</summary>
    private static void Ingot(SKCanvas canvas, Dice dice, float x, float y, float size)
    {
        var (wide, high) = (size * .5f, size * .42f);
        var dark = Palette.Gold.Mix(Palette.Ink, .45f);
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
}
