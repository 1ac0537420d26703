using Mofeng.Paint.Ink;

namespace Mofeng.Paint.Landscape;

/// <summary>
/// One chain of mountains. Its folds and the strokes of the brush are noise that runs down from the crest, so they stay within the
/// mountain. Its foot disappears in mist.
/// </summary>
internal static class Ridge
{
    private const int Shoulders = 4;

    /// <param name="depth">0 is the chain furthest away, in the palest ink, 1 the nearest and darkest.</param>
    public static void Paint(View view, Stroke stroke, float depth)
    {
        var dice = view.Dice(stroke);
        var noise = new Noise(dice);
        var foot = view.Y(stroke.Number(0, 70));
        var peaks = stroke.Peaks.Length > 0 ? stroke.Peaks : Crest.Random(dice);
        Fold(view, dice, noise, Crest.Line(view, dice, noise, peaks, foot, depth), foot, depth);
        // Lower peaks in front of the others make the mountain look solid.
        for (var i = 0; i < Shoulders; i++)
            Fold(view, dice, new(dice), Crest.Line(view, dice, noise, Crest.Shoulders(dice, peaks, (i + 1f) / (Shoulders + 1)), foot, depth), foot, depth);
    }

    private static void Fold(View view, Dice dice, Noise noise, float[] crest, float foot, float depth)
    {
        Body(view, noise, crest, foot, depth);
        if (depth > .3f)
            Growth.Along(view, dice, noise, crest, foot, depth);
    }

    private static void Body(View view, Noise noise, float[] crest, float foot, float depth)
    {
        var mood = view.Mood;
        var slope = Crest.Slope(crest, view.Width / 40);
        var sharp = Crest.Sharpness(crest);
        var unit = view.Height / 1080f;
        var fold = (66 + 58 * depth) * unit;
        var fade = (74 + 66 * depth) * unit;
        var ink = mood.Far(.66f * (1 - depth));
        var body = mood.Low.Mix(mood.Ink, mood.Dark ? .16f + .2f * depth : .03f);
        var snow = mood.Weather == Weather.Snow;
        var first = Math.Max(0, (int)crest.Min() - 2);
        var last = Math.Min(view.Height, (int)(foot + fade * .6f));
        var edge = new float[view.Width];
        for (var x = 0; x < edge.Length; x++)
            edge[x] = .6f + noise.At(x / (31 * unit), 77);
        for (var y = first; y < last; y++)
        {
            var row = view.Row(y);
            for (var x = 0; x < view.Width; x++)
            {
                var down = y - crest[x];
                if (down < -20)
                    continue;
                var drift = noise.Fractal(x / (230 * unit), y / (74 * unit) + 40, 2);
                var mist = Smooth((y - foot + fade * 2.2f + drift * fade * 2f) / (fade * 2.6f));
                var cover = Math.Clamp(down * sharp[x] + .5f, 0, 1) * (1 - mist) * MathF.Min(1, (last - y) / fade);
                if (cover <= .004f)
                    continue;
                down = MathF.Max(0, down);

                // Lets the strokes follow the slope, so that they hang down from the crest.
                var hang = 210 * unit * (1 - MathF.Exp(-down / (210 * unit)));
                var u = x - slope[x] * hang + noise.Fractal(x / (150 * unit), y / (190 * unit), 2) * 20 * unit;
                // Where this noise changes its sign, a ridge runs down, with one side in the light and the other in the shade.
                var spur = noise.Fractal(u / fold, down / (fold * 2.3f), 3);
                var turn = MathF.Abs(noise.Fractal(u / fold + .09f, down / (fold * 2.3f), 3)) - MathF.Abs(spur);
                var shadow = Smooth(.46f + turn * 4.2f);
                var hairs = noise.At(u / (fold * .075f), down / (fold * .5f)) + noise.At(u / (fold * .036f) + 9, down / (fold * .23f)) * .7f;
                var grain = noise.At(x / 1.9f, y / 1.9f);

                var top = MathF.Exp(-down / fade);
                var texture = Smooth((hairs + shadow * .8f - .38f + grain * .3f) * 1.5f) * (.25f + .75f * shadow);
                var line = MathF.Max(0, 1 - MathF.Abs(spur) * fold / (3.2f * unit)) * Smooth(hairs + .6f);
                var rim = MathF.Max(0, 1 - down / ((1.3f + 2.6f * depth) * unit)) * edge[x];
                var tone = .07f + (.24f + .3f * depth) * top
                    + shadow * (.11f + .34f * top) * (.45f + .6f * depth)
                    + texture * (.1f + .5f * depth) * (.3f + .7f * top)
                    + line * .34f * depth + rim * .5f;
                if (snow)
                    tone *= .3f + .8f * Smooth((down / unit - 14 + 60 * (shadow - .6f)) / 70);
                tone *= mood.Strength * (1 + .4f * depth);
                tone = Math.Clamp(tone, 0, .97f);
                View.Lay(row, x, Mix(body.Red, ink.Red, tone), Mix(body.Green, ink.Green, tone), Mix(body.Blue, ink.Blue, tone), cover);
            }
        }
    }

    private static float Mix(byte from, byte to, float share) => from + (to - from) * share;

    private static float Smooth(float value)
    {
        value = Math.Clamp(value, 0, 1);
        return value * value * (3 - 2 * value);
    }
}
