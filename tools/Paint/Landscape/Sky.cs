/*
 * Paints the sky and whatever falls in front of the land. Ground makes the bitmap a picture starts
 * from, so it comes first; the other methods draw on the canvas of a view. Sun, Clouds, Haze and
 * Birds read the numbers of their line by position and use a default for a missing one, and they
 * take their dice from the view. Fall has no line: it goes by the weather of the mood, uses its
 * caller's dice, and draws nothing unless there is rain or snow.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Everything above the hills, and rain and snow.</summary>
internal static class Sky
{
    /// <summary>
    /// The bitmap is handed over undisposed, so the caller must dispose of it; only the canvas and
    /// the paint used here end with the method.
    /// </summary>
    public static SKBitmap Ground(Scene scene)
    {
        var sheet = Paper.Ground(scene.Width, scene.Height, scene.Seed, scene.Mood.Low);
        // With equal colours there is nothing to blend, and the paper stays as it was made.
        if (scene.Mood.Top == scene.Mood.Low)
            return sheet;
        using var canvas = new SKCanvas(sheet);
        // The colour thins out from the upper edge to 72 % of the height: in a picture 1080 high,
        // the middle stop lies at about 350 and the last one at about 778. That last stop is Top
        // without opacity, so the hue does not drift on the way, and Clamp leaves the paper below
        // it bare.
        using var fall = SKShader.CreateLinearGradient(new(0, 0), new(0, scene.Height * .72f),
            [scene.Mood.Top, scene.Mood.Top.Fade(.55f), scene.Mood.Top.WithAlpha(0)], [0, .45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fall, IsDither = true };
        canvas.DrawPaint(paint);
        return sheet;
    }

    /// <summary>The sun or the moon. Its line has: across, down, radius.</summary>
    public static void Sun(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        // The radius goes through view.Y like the height of the centre, so a wider picture does
        // not make a bigger sun.
        float x = view.X(stroke.Number(0, 70)), y = view.Y(stroke.Number(1, 24)), radius = view.Y(stroke.Number(2, 8));
        var colour = view.Mood.Sun;
        // The glow reaches 2.6 times as far as the disc and must come first, so that the disc lies
        // over it.
        Wash.Cloud(view.Canvas, x, y, radius * 2.6f, radius * 2.6f, colour.Fade(view.Mood.Dark ? .3f : .16f));
        using var disc = Shape.Blob(dice, x, y, radius, radius, .004f);
        Wash.Fill(view.Canvas, disc, colour.Fade(.88f * MathF.Min(1, view.Mood.Strength + .1f)), radius * .018f, view.Mood.Dark ? 0 : .22f);
    }

    /// <summary>Clouds of thin ink. Their line has: across, down, breadth, height.</summary>
    public static void Clouds(View view, Stroke stroke)
    {
        // Across and down are the middle of the cloud: 50 with a breadth of 60 spans 20 to 80 % of
        // the width.
        float x = view.X(stroke.Number(0, 50)), y = view.Y(stroke.Number(1, 20)), wide = view.X(stroke.Number(2, 60)), high = view.Y(stroke.Number(3, 20));
        Mist.Band(view.Canvas, view.Dice(stroke), new(x - wide / 2, y - high / 2, x + wide / 2, y + high / 2), view.Mood.Ink, .5f * view.Mood.Strength);
    }

    /// <summary>A band of mist across the picture. Its line has: down, height, density in percent.</summary>
    public static void Haze(View view, Stroke stroke)
    {
        float y = view.Y(stroke.Number(0, 60)), high = view.Y(stroke.Number(1, 16));
        // The band starts a fifth of the width outside the picture and ends as far beyond the
        // other side, which keeps its ends out of sight.
        Mist.Band(view.Canvas, view.Dice(stroke), new(view.Width * -.2f, y - high / 2, view.Width * 1.2f, y + high / 2), view.Mood.Low, stroke.Number(2, 70) / 100);
    }

    /// <summary>A flock of birds. Its line has: across, down, how many, size.</summary>
    public static void Birds(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        var size = view.Y(stroke.Number(3, 1.5f));
        // The number is cut to a whole one, so 2.9 gives two birds, and zero or less gives none.
        for (var i = (int)stroke.Number(2, 5); i > 0; i--)
        {
            float x = view.X(stroke.Number(0, 70)) + dice.Near(0, size * 9), y = view.Y(stroke.Number(1, 30)) + dice.Near(0, size * 3.6f);
            float wing = size * dice.Between(.55f, 1.1f), lift = dice.Between(.25f, .6f), tilt = dice.Between(-.2f, .2f);
            var ink = view.Mood.Ink.Fade(.8f * view.Mood.Strength);
            // This wing is drawn from its tip to the body and the next one from the body outwards,
            // so the width functions make both thickest at the body. The tilt is added here and
            // subtracted there, which raises one tip and lowers the other.
            Brush.Line(view.Canvas, [new(x - wing, y - wing * (lift + tilt)), new(x - wing * .45f, y - wing * (lift + .18f)), new(x, y)], size * .16f,
                ink, way => .3f + way * .7f);
            Brush.Line(view.Canvas, [new(x, y), new(x + wing * .45f, y - wing * (lift + .18f)), new(x + wing, y - wing * (lift - tilt))], size * .16f,
                ink, way => 1 - way * .75f);
        }
    }

    public static void Fall(View view, Dice dice)
    {
        if (view.Mood.Weather == Weather.Rain)
            Rain(view, dice);
        else if (view.Mood.Weather == Weather.Snow)
            Snow(view, dice);
    }

    private static void Rain(View view, Dice dice)
    {
        using var light = new SKPath();
        using var dark = new SKPath();
        var unit = view.Height / 1080f;
        // The count follows the area: 1920 by 1080 gives 797 streaks.
        for (var i = view.Width * view.Height / 2600; i > 0; i--)
        {
            // Gathering the streaks in two paths means two draw calls, and streaks of one path
            // that cross do not add up to a stronger spot.
            var path = dice.Chance(.6f) ? light : dark;
            var length = dice.Between(14, 60) * unit;
            // Streaks lean to the left as they fall, so some start up to a tenth of the width
            // beyond the right edge to reach that side too.
            path.MoveTo(dice.Next() * view.Width * 1.1f, dice.Next() * view.Height);
            path.RLineTo(-length * .22f, length);
        }
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 1.1f * unit,
            Color = SKColors.White.Fade(view.Mood.Dark ? .13f : .3f)
        };
        view.Canvas.DrawPath(light, paint);
        paint.Color = view.Mood.Ink.Fade(.16f);
        view.Canvas.DrawPath(dark, paint);
    }

    private static void Snow(View view, Dice dice)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var unit = view.Height / 1080f;
        for (var i = view.Width * view.Height / 2400; i > 0; i--)
        {
            paint.Color = SKColors.White.Fade(dice.Between(.35f, .95f));
            // The upper limit of the radius lies between 1.4 and 4.4. Multiplying two throws keeps
            // it mostly low, so large flakes are rare.
            view.Canvas.DrawCircle(dice.Next() * view.Width, dice.Next() * view.Height, dice.Between(.7f, 1.4f + 3 * dice.Next() * dice.Next()) * unit, paint);
        }
    }
}
