/*
 * Draws a market stall into a given rectangle, from back to front: posts, counter, wares, and last
 * the awning, which hides what lies behind it. The dice choose wares and cloth one after another,
 * so an added or moved throw changes the choices that follow.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Stalls under striped awnings.</summary>
public static class Market
{
    private static readonly SKColor[] Cloths = [Palette.Cinnabar, Palette.Indigo, Palette.Jade, Palette.Quality(5)];

    public static void Stall(SKCanvas canvas, Dice dice, SKRect lot)
    {
        var ground = lot.Bottom - 16;
        SKRect counter = new(lot.Left + 16, ground - 58, lot.Right - 16, ground - 30);
        foreach (var x in new[] { lot.Left + 18, lot.Right - 18 })
            Pen.Line(canvas, new(x, ground), new(x, lot.Top + 30), 8, Pen.DarkWood);
        Pen.Block(canvas, counter, 30, Pen.Wood.Mix(Palette.Paper, .2f));
        // A lot 120 wide has a counter of 88, with wares at 14, 38 and 62 from its left end.
        for (var x = counter.Left + 14; x < counter.Right - 8; x += 24)
        {
            var ware = Cloths[dice.Below(Cloths.Length)].Mix(Palette.Paper, dice.Between(.1f, .5f));
            if (dice.Chance(.5f))
                Pen.Oval(canvas, x, counter.Top + 8, 10, 8, ware, 1.8f);
            else
                Pen.Rect(canvas, new(x - 9, counter.Top - 6, x + 9, counter.Top + 12), ware, 1.8f);
        }
        Awning(canvas, new(lot.Left - 4, lot.Top + lot.Height * .16f, lot.Right + 4, counter.Top - 26), dice.Pick(Cloths).Mix(Palette.Paper, .18f));
    }

    private static void Awning(SKCanvas canvas, SKRect box, SKColor cloth)
    {
        // Whole stripes are stretched to fill the box: a width of 128 gives 4 stripes of 32.
        var stripes = (int)(box.Width / 30);
        var wide = box.Width / stripes;
        using var whole = new SKPath();
        for (var i = 0; i < stripes; i++)
        {
            float left = box.Left + i * wide, right = left + wide;
            // Pulls the upper edge towards the middle, so that the awning seems to slope back.
            float Back(float x) => box.MidX + (x - box.MidX) * .86f;
            using var stripe = new SKPath();
            stripe.MoveTo(Back(left), box.Top);
            stripe.LineTo(Back(right), box.Top);
            stripe.LineTo(right, box.Bottom);
            // Half an oval from right to left makes the hanging scallop, 13 below the box.
            stripe.ArcTo(new(left, box.Bottom - 11, right, box.Bottom + 13), 0, 180, false);
            stripe.Close();
            Pen.Fill(canvas, stripe, i % 2 == 0 ? cloth : Palette.Panel, 2);
            // Gathers all stripes, so that one shadow runs over the whole cloth.
            whole.AddPath(stripe);
        }
        using var shade = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [Palette.Ink.Fade(.26f), Palette.Ink.Fade(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawPath(whole, paint);
    }
}
