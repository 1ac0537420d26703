/*
 * Sets pairs of small ovals along a crest, one upright and one lower beside it, to look like
 * distant trees. Noise decides where woods stand, steep places need more of it, and spots fade out
 * towards the foot of the mountain. Larger depth values give larger spots.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Distant trees and moss: rows of small upright spots along the crest of a mountain.</summary>
internal static class Growth
{
    public static void Along(View view, Dice dice, Noise noise, float[] crest, float foot, float depth)
    {
        var unit = view.Height / 1080f;
        using var paint = new SKPaint { IsAntialias = true };
        var colour = view.Mood.Far(.5f * (1 - depth));
        // Staying 4 away from both ends keeps the look-ups 3 to each side inside the crest, which
        // needs an entry for every column of the view.
        for (var x = 4f; x < view.Width - 4; x += dice.Between(1.6f, 4.4f) * unit)
        {
            var wood = noise.Fractal(x / (120 * unit), 61, 3) + .1f;
            var steep = MathF.Abs(crest[(int)x + 3] - crest[(int)x - 3]) / 6;
            var clear = Math.Clamp((foot - crest[(int)x]) / (90 * unit) - .35f, 0, 1);
            if (wood < steep * .16f || clear <= 0)
                continue;
            var size = (2.5f + 9 * depth * MathF.Min(wood + .2f, .7f)) * unit * dice.Between(.6f, 1.25f);
            var root = crest[(int)x] + dice.Next() * dice.Next() * (8 + 40 * wood) * unit;
            paint.Color = colour.Fade(view.Mood.Strength * clear * dice.Between(.3f, .8f));
            view.Canvas.DrawOval(x, root - size * .5f, size * .4f, size * .75f, paint);
            view.Canvas.DrawOval(x + size * .4f, root - size * .2f, size * .45f, size * .4f, paint);
        }
    }
}
