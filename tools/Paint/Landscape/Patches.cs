using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Pieces of ground and water without a straight edge, for small pictures that are laid over others.</summary>
internal static class Patches
{
    /// <summary>A piece of ground. Its line has: across, down for its highest point, height, breadth.</summary>
    public static void Knoll(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var half = view.X(stroke.Number(3, 70)) / 2;
        var soil = view.Mood.Low.Mix(view.Mood.Ink, .3f);
        using var ground = Shape.Smooth([
            new(x - half, y + size * .62f), new(x - half * .78f, y + size * .2f), new(x - half * .3f, y), new(x + half * .25f, y + size * .05f),
            new(x + half * .8f, y + size * .24f), new(x + half, y + size * .58f), new(x + half * .55f, y + size * .92f), new(x - half * .5f, y + size)]);
        Wash.Fill(canvas, ground, soil, size * .09f, 0);
        for (var i = 0; i < 70; i++)
        {
            float across = dice.Near(0, .9f), down = dice.Between(.12f, .8f) * (1 - across * across * .5f);
            float at = x + across * half, from = y + size * (down + across * across * .3f), wide = half * dice.Between(.03f, .12f);
            Brush.Line(canvas, [new(at - wide, from), new(at, from - wide * .14f), new(at + wide, from + wide * .05f)], view.Height * .006f,
                view.Mood.Ink.Fade(dice.Between(.15f, .5f)), Brush.Leaf);
        }
    }

    /// <summary>Open water without a shore. Its line has: across, down for its middle, height, breadth, and how much ink colours it.</summary>
    public static void Ripples(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var half = view.X(stroke.Number(3, 80)) / 2;
        var water = view.Mood.Water.Mix(Palette.Indigo, view.Mood.Dark ? .2f : .38f).Mix(Palette.Ink, stroke.Number(4, 0) / 100);
        Wash.Cloud(canvas, x, y, half * 1.1f, size * .62f, water);
        Wash.Cloud(canvas, x, y, half * 1.05f, size * .55f, water.Fade(.8f));
        for (var i = (int)(half / size * 16); i > 0; i--)
        {
            float across = dice.Near(0, 1), down = dice.Near(0, .42f) * (1 - MathF.Abs(across) * .6f);
            float at = x + across * half * .9f, wide = size * dice.Between(.2f, .75f), from = y + down * size;
            Brush.Line(canvas, [new(at - wide, from), new(at - wide * .35f, from - size * .035f), new(at + wide * .3f, from + size * .02f),
                new(at + wide, from)],
                view.Height * .009f, (dice.Chance(.68f) ? Palette.Indigo.Mix(Palette.Ink, .5f) : SKColors.White).Fade(dice.Between(.4f, .8f)), Brush.Leaf);
        }
    }
}
