/*
 * Turns a painted scene into one at a certain hour and in a certain weather. A Light is found by
 * name in a fixed table, and its Paint lays effects over the finished canvas in a set order: the
 * colour wash, mist, sun, lamps and, if asked, whatever falls from the sky. Lamps come after the
 * wash, so that it doesn't dim them. Shine draws sun and lamps alike, and uses ShineBehind where
 * buildings stand in front of a lamp. Daylight and HasWindows are worked out from the same values.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

public enum Weather { Fair, Rain, Snow, Petals, Leaves, Dust }

/// <summary>The hour and the weather of a map: a thin colour over everything, mist, and the light of lamps.</summary>
/// <param name="Wash">The colour with which the whole picture is multiplied.</param>
/// <param name="Mist">How thick the mist is, from 0 to 1.</param>
/// <param name="Lamps">How bright lamps are, from 0 by day to 1 at night.</param>
public sealed record Light(SKColor Wash, float Mist = 0, float Lamps = 0, Weather Weather = Weather.Fair, SKColor? Sun = null)
{
    /// <summary>
    /// These must stay above the table. Static fields are set in the order of the text, so further
    /// down they would still be empty when the table reads them.
    /// </summary>
    private static readonly SKColor Warm = new(0xFF, 0xE9, 0xB8), Ember = new(0xFF, 0xB3, 0x7A);

    private static readonly Dictionary<string, Light> ByName = new()
    {
        ["haze"] = new(new(0xF0, 0xF2, 0xEC), .75f),
        ["green"] = new(new(0xEA, 0xF4, 0xE4), .35f, Sun: Warm),
        ["ember"] = new(new(0xF2, 0xE6, 0xDC), .25f, .35f, Sun: Ember),
        ["market"] = new(new(0xFF, 0xF6, 0xE6), 0, 0, Sun: Warm),
        ["dusk"] = new(new(0xEB, 0xC9, 0xAE), .3f, .6f, Sun: Ember),
        ["dawn"] = new(new(0xFA, 0xE0, 0xD2), .55f, .3f, Sun: new(0xFF, 0xC2, 0xA0)),
        ["lanterns"] = new(new(0x6E, 0x74, 0x94), .1f, 1),
        ["tower"] = new(new(0x66, 0x78, 0x98), .3f, 1),
        ["unlit"] = new(new(0x5A, 0x69, 0x8A), .25f, 1) { HasWindows = false },
        ["nightwater"] = new(new(0x70, 0x84, 0x9C), .35f, 1),
        ["moon"] = new(new(0x8F, 0x98, 0xB4), .45f, .9f),
        ["under"] = new(new(0x8C, 0x84, 0x78), .1f, 1, Weather.Dust) { IsBuried = true },
        ["torches"] = new(new(0x8C, 0x7C, 0x80), .15f, 1),
        ["dust"] = new(new(0xE2, 0xCC, 0xA8), .3f, .3f, Weather.Dust, Ember),
        ["woods"] = new(new(0xD8, 0xDC, 0xCC), .5f, .5f),
        ["overcast"] = new(new(0xDA, 0xDE, 0xDA), .5f),
        ["rain"] = new(new(0xB6, 0xC2, 0xC4), .4f, .6f, Weather.Rain),
        ["storm"] = new(new(0x94, 0xA0, 0xAE), .35f, .8f, Weather.Rain),
        ["snow"] = new(new(0xF2, 0xF5, 0xF8), .3f, 0, Weather.Snow),
        ["snowlight"] = new(new(0xEC, 0xEC, 0xE8), .25f),
        ["blossom"] = new(new(0xFF, 0xF0, 0xEA), .45f, 0, Weather.Petals, Warm),
        ["autumn"] = new(new(0xFC, 0xEE, 0xD4), .1f, 0, Weather.Leaves, Warm),
        ["cloud"] = new(new(0xF7, 0xF2, 0xE8), .5f, 0, Weather.Fair, Warm),
        ["noon"] = new(new(0xFF, 0xFA, 0xEC), Sun: new(0xFF, 0xF4, 0xDC)),
        ["morning"] = new(new(0xFB, 0xF3, 0xE4), .4f, 0, Weather.Fair, Warm),
    };

    /// <summary>The names that can stand in a map's text.</summary>
    public static IReadOnlyCollection<string> Names => ByName.Keys;

    /// <summary>
    /// An unknown name gives the morning light, so that entry has to stay in the table, even for
    /// names that are found.
    /// </summary>
    public static Light Named(string name) => ByName.GetValueOrDefault(name, ByName["morning"]);

    /// <summary>
    /// How strong the light of the sky is, and so the shadows: full on a clear morning, little under clouds, 0 when only lamps give light.
    /// </summary>
    public float Daylight => Lamps >= .8f || Weather == Weather.Rain ? 0 : Sun is null ? .4f : 1 - Lamps * .4f;

    /// <summary>Whether the windows of houses are lit at night.</summary>
    public bool HasWindows { get => field && Lamps > .5f; private init; } = true;

    /// <summary>Whether the map is under the ground, without any sky.</summary>
    public bool IsBuried { get; private init; }

    /// <param name="scene">The scene, which has to be painted already.</param>
    public void Paint(SKCanvas canvas, Dice dice, Scene scene, bool still)
    {
        int width = scene.View.Width, height = scene.View.Height;
        // Multiplying can only darken, and a white wash would change nothing.
        using (var wash = new SKPaint { Color = Wash, BlendMode = SKBlendMode.Multiply })
            canvas.DrawRect(0, 0, width, height, wash);
        if (Mist > 0)
            Veil(canvas, dice, width, height);
        // The centre is above the upper left of the picture. At a height of 1000 it lies 200 above
        // the edge, and the light ends 1300 below that edge.
        if (Sun is { } sun)
            Shine(canvas, new(width * .1f, -height * .2f), height * 1.5f, sun.Fade(.34f), SKBlendMode.SoftLight);
        if (Lamps > 0)
            foreach (var lamp in scene.Lamps)
            {
                var (spot, reach, flat, _) = lamp;
                var before = scene.InFrontOf(lamp);
                // Two passes: a wide one that warms the colours already there, then a narrower one
                // that adds light, even on dark ground. Both weaken with Lamps.
                Shine(canvas, spot, reach * 1.5f, new SKColor(0xFF, 0xB4, 0x5C).Fade(.62f * Lamps), SKBlendMode.Overlay, flat, before);
                Shine(canvas, spot, reach, new SKColor(0xFF, 0xAE, 0x50).Fade(.4f * Lamps), SKBlendMode.Screen, flat, before);
            }
        // Without this flag nothing falls in the picture, whatever the weather.
        if (still)
            Fall(canvas, dice, width, height);
    }

    private void Veil(SKCanvas canvas, Dice dice, int width, int height)
    {
        // At night the mist takes most of its colour from the wash, or pale bands would glow in
        // the dark.
        var colour = Palette.Panel.Mix(Wash, Lamps > .7f ? .75f : .3f);
        for (var i = 0; i < 4; i++)
        {
            // One band for each quarter of the height, moved at random. At a height of 800, the
            // second starts between 160 and 300.
            var y = height * (i + dice.Between(-.2f, .5f)) / 4;
            // Mist alone would mean this record's own number, so the class needs its namespace.
            // The bands run 50 pixels past both sides, to keep their ends out of view.
            Ink.Mist.Band(canvas, dice, new(-50, y, width + 50, y + height * dice.Between(.16f, .3f)), colour, Mist * .5f);
        }
    }

    /// <param name="before">Buildings between the light and the viewer, which stay dark.</param>
    private static void Shine(SKCanvas canvas, SKPoint spot, float reach, SKColor colour, SKBlendMode mode, float flat = 1, IReadOnlyList<SKPicture>? before = null)
    {
        // The last stop keeps the hue and loses only its alpha, so the light ends without an edge.
        using var fade = SKShader.CreateRadialGradient(spot, reach, [colour, colour.Fade(.45f), colour.WithAlpha(0)], [0, .4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, BlendMode = mode };
        SKRect box = new(spot.X - reach, spot.Y - reach, spot.X + reach, spot.Y + reach);
        canvas.Save();
        // Flattens the circle about its own centre: a reach of 200 with flat at .5 gives a pool
        // 400 wide and 200 high.
        canvas.Scale(1, flat, spot.X, spot.Y);
        if (before is { Count: > 0 })
            ShineBehind(canvas, box, paint, before);
        else
            canvas.DrawRect(box, paint);
        canvas.Restore();
    }

    private static void ShineBehind(SKCanvas canvas, SKRect box, SKPaint light, IReadOnlyList<SKPicture> before)
    {
        // Takes over the light's blend mode before that is reset below. The mode must apply once,
        // when the finished layer meets the map, and not inside the empty layer.
        using var whole = new SKPaint { BlendMode = light.BlendMode };
        using var away = new SKPaint { BlendMode = SKBlendMode.DstOut };
        light.BlendMode = SKBlendMode.SrcOver;
        // Not undone here. The caller has saved the canvas and restores it afterwards.
        canvas.ClipRect(box);
        canvas.SaveLayer(box, whole);
        canvas.DrawRect(box, light);
        // The buildings are gathered in a second layer, and closing it cuts their shapes out of
        // the light. Drawn straight onto the canvas, DstOut would cut them out of the map instead.
        canvas.SaveLayer(box, away);
        foreach (var shape in before)
            canvas.DrawPicture(shape);
        canvas.Restore();
        canvas.Restore();
    }

    private void Fall(SKCanvas canvas, Dice dice, int width, int height)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        // One for every 9000 pixels: 120 on 1200 by 900. Dust keeps a third of them, 40, and
        // petals or leaves half, 60. In fair weather the loop ends at once.
        var count = width * height / 9000;
        for (var i = 0; i < count && Weather != Weather.Fair; i++)
        {
            float x = dice.Between(0, width), y = dice.Between(0, height);
            switch (Weather)
            {
                case Weather.Rain:
                    paint.Color = Palette.Panel.Fade(dice.Between(.1f, .38f));
                    paint.StrokeWidth = dice.Between(1, 2);
                    var length = dice.Between(24, 60);
                    // Rain slants to the left: a streak 50 long in height ends 11 pixels further
                    // left.
                    canvas.DrawLine(x, y, x - length * .22f, y + length, paint);
                    break;
                case Weather.Snow:
                    paint.Color = SKColors.White.Fade(dice.Between(.5f, .95f));
                    canvas.DrawCircle(x, y, dice.Between(1.5f, 4.5f), paint);
                    break;
                case Weather.Dust when i % 3 == 0:
                    paint.Color = Warm.Fade(dice.Between(.1f, .4f));
                    canvas.DrawCircle(x, y, dice.Between(1, 2.6f), paint);
                    break;
                case Weather.Petals or Weather.Leaves when i % 2 == 0:
                    paint.Color = (Weather == Weather.Petals ? new SKColor(0xE3, 0xA0, 0xA2) : new SKColor(0xC9, 0x95, 0x3A)).Fade(dice.Between(.5f, .9f));
                    canvas.Save();
                    // The origin moves to the leaf first, so that it turns about its own centre
                    // and not about the corner of the picture.
                    canvas.Translate(x, y);
                    canvas.RotateDegrees(dice.Between(0, 180));
                    canvas.DrawOval(0, 0, dice.Between(4, 7), dice.Between(2, 3.4f), paint);
                    canvas.Restore();
                    break;
            }
        }
    }
}
