/*
 * Turns a band of the picture into water. Mirror works on the pixels of the sheet itself: it reads
 * rows above the far shore and lays them, bent by noise and mixed with the water's colour, over
 * the rows below. Ripples then draws short strokes on top through the canvas. What should be
 * mirrored must therefore be painted before the water, and what floats on it after.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>A river or lake. It mirrors what has been painted above it.</summary>
internal static class Water
{
    /// <summary>The line has: far shore, roughness from 0 to 100, near shore. Both shores are measured from the top.</summary>
    public static void Paint(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        var shore = (int)view.Y(stroke.Number(0, 75));
        var rough = stroke.Number(1, 20) / 100;
        // Row fails past the last line of the sheet, so the near shore is cut to the height.
        var end = Math.Min(view.Height, (int)view.Y(stroke.Number(2, 100)));
        Mirror(view, new(dice), shore, end, rough);
        Ripples(view, dice, shore, end, rough);
    }

    private static void Mirror(View view, Noise noise, int shore, int end, float rough)
    {
        var unit = view.Height / 1080f;
        var tone = view.Mood.Water;
        // Near the shore the ground shows through the water, which mirrors nothing there: else the edge would cut the sun's image in two.
        var shallows = end < view.Height ? 130 * unit : 0;
        for (var y = shore; y < end; y++)
        {
            // Goes from 1 down to almost 0 at the near shore: halfway through the shallows it is
            // .5. Without shallows the test also avoids a division by 0.
            var depth = shallows == 0 ? 1 : Math.Min(1, (end - y) / shallows);
            var away = y - shore;
            var near = (float)away / Math.Max(1, view.Height - shore);
            // The image is pressed together: 100 rows below the shore, the water shows the row 126
            // above it. Beyond the top of the picture, row 0 is repeated.
            var source = view.Row(Math.Max(0, (int)(shore - 1 - away * 1.25f)));
            var row = view.Row(y);
            // Waves are larger near the viewer.
            var length = (5 + 30 * near) * unit;
            for (var x = 0; x < view.Width; x++)
            {
                var wave = noise.At(x / (length * 7), y / length) + noise.At(x / (length * 2.4f), y / (length * .4f)) * .5f;
                // The column is held inside the picture before it becomes an offset of four bytes
                // per pixel.
                var from = Math.Clamp((int)(x + wave * (4 + 46 * rough) * (.3f + near) * unit), 0, view.Width - 1) * 4;
                var clear = (.5f - .34f * near) * (1 - rough * .45f) + wave * (.06f + .14f * rough);
                var glint = 1 + wave * (.025f + .13f * rough);
                clear = Math.Clamp(clear, 0, 1) * depth;
                // The cover grows over the first rows, by 1/3, 2/3 and 1 at a height of 1080,
                // which softens the line of the shore.
                View.Lay(row, x,
                    Math.Clamp((tone.Red + (source[from] - tone.Red) * clear) * glint, 0, 255),
                    Math.Clamp((tone.Green + (source[from + 1] - tone.Green) * clear) * glint, 0, 255),
                    Math.Clamp((tone.Blue + (source[from + 2] - tone.Blue) * clear) * glint, 0, 255),
                    Math.Min(1, (away + 1) / (3 * unit)));
            }
        }
    }

    private static void Ripples(View view, Dice dice, int shore, int end, float rough)
    {
        var unit = view.Height / 1080f;
        // Dividing by unit twice keeps the number the same at any picture size. For 1920 by 1080
        // pixels, a shore at 810, an end at 1080 and a rough of .2, it is 1920 * 270 / 5200 * 1.4,
        // so 139 ripples. No rows give none.
        for (var i = (int)(view.Width * (end - shore) / (5200 * unit * unit) * (1 + rough * 2)); i > 0; i--)
        {
            var near = dice.Next();
            // Squaring crowds the ripples towards the far shore: a draw of .5 becomes .25.
            near *= near;
            var y = shore + 4 + near * (end - shore);
            var length = (16 + 120 * near * dice.Next()) * unit;
            var x = dice.Next() * view.Width;
            var lift = (1 + 7 * rough * near) * unit * dice.Between(.4f, 1.6f);
            var dark = dice.Chance(.6f);
            var colour = dark ? view.Mood.Ink.Fade(.28f * view.Mood.Strength) : view.Mood.Low.Mix(SKColors.White, .35f).Fade(view.Mood.Dark ? .22f : .6f);
            Brush.Line(view.Canvas, [new(x - length, y), new(x - length * .3f, y - lift), new(x + length * .3f, y + lift * .4f), new(x + length, y - lift * .3f)],
                (1 + 2.2f * near) * unit, colour, Brush.Leaf);
        }
    }
}
