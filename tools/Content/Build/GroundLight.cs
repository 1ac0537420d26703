using System.Globalization;
using System.Text;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Writes down the light that falls on the fighters before a painted background, in the same form as for the maps.</summary>
internal static class GroundLight
{
    /// <summary>Map units across and down the picture behind a duel.</summary>
    private const float Across = 20.16f, Down = 11.34f;

    /// <summary>How far the light of a lamp reaches people, as a multiple of the lamp's height.</summary>
    private const float Reach = 1.4f;

    public static string Of(Scene ground)
    {
        var air = Air(ground.Mood);
        var text = new StringBuilder($"{air.Red:X2}{air.Green:X2}{air.Blue:X2} {ground.Mood.Weather.ToString().ToLowerInvariant()}\n");
        Stroke[] lamps = [.. ground.Mood.Dark ? ground.Strokes.Where(static stroke => stroke.Kind is "lamp" or "lanterns") : []];
        foreach (var lamp in lamps)
            text.Append(CultureInfo.InvariantCulture, $"lamp {X(lamp):0.##} {(.5f - lamp.Number(1, 70) / 100) * Down:0.##} {lamp.Number(2, 25) / 100 * Down * Reach:0.##}\n");
        if (lamps.Length > 0)
            text.Append(CultureInfo.InvariantCulture, $"source {lamps.Average(X):0.##}\n");
        else if (ground.Strokes.FirstOrDefault(static stroke => stroke.Kind is "sun" or "moon") is { } sky)
            text.Append(CultureInfo.InvariantCulture, $"source {X(sky):0.##}\n");
        return text.ToString();
    }

    private static float X(Stroke thing) => (thing.Number(0, 50) / 100 - .5f) * Across;

    /// <summary>The colour that the air gives to everything: that of the horizon, as it would be on white instead of yellowish paper.</summary>
    private static SKColor Air(Mood mood)
    {
        return new(Share(mood.Low.Red, Palette.Paper.Red), Share(mood.Low.Green, Palette.Paper.Green), Share(mood.Low.Blue, Palette.Paper.Blue));

        static byte Share(byte colour, byte paper) => (byte)Math.Min(255, colour * 255 / paper);
    }
}
