/*
 * Builds stamps of rock, from a boulder to a mountain, out of several rough blocks painted over
 * one another. Boulder, Crag and Peak choose the boxes, tones and numbers of ledges, and start
 * with the rear blocks because later ones cover them. Block paints one rock into its box and gets
 * both sides from Ledges as fractions of that box. The dice are drawn while the stamp's callback
 * runs, so reordering the steps changes which draw each one gets.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Rocks with ledges at their sides, cracks that run down from them, and moss on top.</summary>
public static class Stone
{
    private static readonly SKColor Moss = new(0x6F, 0x87, 0x62);

    /// <summary>
    /// The high bulk keeps boulders steep: at way .5 a side has moved in by .14 of its reach, while
    /// the default of 1.5 would give .35.
    /// </summary>
    public static Stamp Boulder(Dice dice, SKColor tone) => new(180, 140, 90, 122, canvas =>
    {
        Block(canvas, dice, new(10, 56, 92, 124), tone, 3, 2.8f);
        Block(canvas, dice, new(86, 66, 168, 126), tone, 3, 2.8f);
        Block(canvas, dice, new(38, 30, 134, 128), tone, 4, 2.6f);
    });

    /// <summary>Part of a mountain, higher than a house.</summary>
    public static Stamp Crag(Dice dice, SKColor tone) => new(260, 260, 130, 232, canvas =>
    {
        Block(canvas, dice, new(14, 84, 118, 238), tone.Mix(Palette.Paper, .14f), 5);
        Block(canvas, dice, new(136, 96, 246, 240), tone.Mix(Palette.Paper, .08f), 5);
        Block(canvas, dice, new(56, 14, 198, 246), tone, 7);
    });

    /// <summary>A whole mountain, for places far from all paths.</summary>
    public static Stamp Peak(Dice dice, SKColor tone) => new(460, 470, 230, 430, canvas =>
    {
        Block(canvas, dice, new(20, 190, 190, 440), tone.Mix(Palette.Paper, .16f), 6);
        Block(canvas, dice, new(276, 160, 444, 442), tone.Mix(Palette.Paper, .1f), 6);
        Block(canvas, dice, new(110, 16, 352, 448), tone, 9, 1.7f);
        Block(canvas, dice, new(60, 300, 210, 450), tone.Mix(Palette.Mountain, .1f), 5);
    });

    private static void Block(SKCanvas canvas, Dice dice, SKRect box, SKColor tone, int ledges, float bulk = 1.5f)
    {
        float wide = box.Width, high = box.Height;
        SKPoint At(float x, float y) => new(box.Left + x * wide, box.Top + y * high);
        var peak = dice.Between(.34f, .58f);
        // Ledges runs from foot to top. The right side is mirrored with 1 - x and then reversed,
        // so that the joined edge goes up the left, across the top and down the right. ToArray
        // fixes the points, as the iterator would draw the dice again at each reading.
        var left = Ledges(dice, ledges, peak, bulk).Select(step => At(step.X, step.Y)).ToArray();
        var right = Ledges(dice, ledges, 1 - peak, bulk).Select(step => At(1 - step.X, step.Y)).Reverse().ToArray();
        SKPoint[] edge = [.. left, .. right];

        // The layer holds this block alone. Without it, the DstIn step at the end would also thin
        // the rocks painted earlier.
        canvas.SaveLayer();
        using var body = Shape.Outline(edge);
        using var fill = new SKPaint { IsAntialias = true };
        using (var light = SKShader.CreateLinearGradient(At(.1f, 0), At(.8f, 1),
            [tone.Mix(Palette.Panel, .62f), tone.Mix(Palette.Paper, .2f), tone.Mix(Palette.Mountain, .3f)], [0, .4f, 1], SKShaderTileMode.Clamp))
        {
            fill.Shader = light;
            canvas.DrawPath(body, fill);
            fill.Shader = null;
        }
        canvas.Save();
        canvas.ClipPath(body, SKClipOperation.Intersect, true);
        // Below each ledge of the right side lies a shadow, which makes the rock look solid.
        foreach (var corner in right.Take(ledges))
        {
            var foot = corner.Y + high * dice.Between(.3f, .6f);
            // The points of the right side begin at the top, so the first ones are its upper
            // corners. The face reaches half a width beyond the corner, and the clip cuts off what
            // leaves the rock.
            using var face = Shape.Outline([corner, new(corner.X - wide * dice.Between(.1f, .2f), corner.Y + high * .16f),
                new(corner.X - wide * dice.Between(.04f, .2f), foot), new(corner.X + wide * .5f, foot + high * .1f), new(corner.X + wide * .5f, corner.Y)]);
            fill.Color = Palette.Mountain.Fade(.17f);
            canvas.DrawPath(face, fill);
        }
        for (var i = (int)(wide * high / 300); i > 0; i--)
        {
            var from = At(dice.Between(.02f, 1), dice.Between(.1f, .95f));
            var length = dice.Between(.07f, .2f) * high;
            // Cracks spread away from the middle: at the right edge this factor lies between .2
            // and .6, near the left edge between -.49 and -.09.
            var slant = ((from.X - box.MidX) / wide * .7f + dice.Between(-.15f, .25f)) * length;
            Brush.Line(canvas, [from, new(from.X + slant * .2f, from.Y + length * .55f), new(from.X + slant, from.Y + length)],
                dice.Between(1.2f, 4), Palette.Mountain.Fade(dice.Between(.14f, .46f)), Brush.Tail);
        }
        foreach (var corner in left.Concat(right).Where(corner => corner.Y < box.Top + high * .62f))
            Wash.Cloud(canvas, corner.X, corner.Y + 3, wide * .2f, high * .09f + 4, Moss.Fade(.62f));
        canvas.Restore();
        // The clip is gone by now, so the line keeps its outer half, but the layer is still open,
        // so the line fades at the foot too.
        Brush.Line(canvas, edge, MathF.Min(5, 2 + wide * .022f), Palette.Mountain.Fade(.85f), way => .45f + .55f * MathF.Abs(MathF.Sin(way * 11 + peak * 9)));
        // The foot fades out into the ground.
        using (var melt = SKShader.CreateLinearGradient(At(0, .8f), At(0, 1), [SKColors.White, SKColors.White.Fade(.04f)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = melt, BlendMode = SKBlendMode.DstIn })
            canvas.DrawPaint(paint);
        canvas.Restore();
    }

    /// <summary>The points of one side from the foot up to the top: steep, then flat, then steep again.</summary>
    /// <param name="bulk">1 gives an even slope. With more, the side is steeper and the top broader.</param>
    private static IEnumerable<SKPoint> Ledges(Dice dice, int count, float peak, float bulk)
    {
        yield return new(0, 1);
        for (var i = 0; i < count; i++)
        {
            // Each ledge has its own part of the way, so the corners climb in order: three ledges
            // fall into .08 to .23, .42 to .57 and .75 to .9.
            var way = (i + dice.Between(.25f, .7f)) / count;
            var x = peak * MathF.Pow(way, bulk);
            var y = 1 - MathF.Pow(way, .8f);
            yield return new(x, y);
            yield return new(x + peak * dice.Between(.05f, .13f), y - dice.Between(0, .035f));
        }
    }
}
