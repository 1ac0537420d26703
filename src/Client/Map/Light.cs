using System.Globalization;
using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>The light on people, on the map and in a duel: the colour of the hour, and lamps that warm the side turned towards them.</summary>
public sealed class Light
{
    /// <summary>
    /// Figures take this share of the hour's colour (<see cref="Air"/>). With all of it, clothes would lose their own colours, by which the
    /// player knows the people.
    /// </summary>
    private const float Taken = 0.4f;

    /// <summary>In map units: how far to the left and right of a figure's middle the light on its two sides is measured.</summary>
    private const float Side = 0.5f;

    /// <summary>
    /// When the light on a figure changes, its colour moves by this share of the difference with each calm picture, so eight times a
    /// second.
    /// </summary>
    private const float Pace = 0.35f;

    private static readonly Rgba Warm = new(255, 234, 202);

    private readonly List<Lamp> _lamps = [];
    private Rgba _hour = Rgba.White;

    /// <summary>The colour that the present hour gives to everything; white by day.</summary>
    public Rgba Air { get; private set; } = Rgba.White;

    /// <summary>How far to the side of the landscape's middle the sun, the moon or the brightest lamp stands; null where none is seen.</summary>
    public float? Source { get; private set; }

    /// <summary>The background is so dark that black ink could not be read on it.</summary>
    public bool IsDark => Air.G < 150;

    /// <param name="text">As the painting tool has written it: first the colour of the air, then lamps and other things. Null for daylight.</param>
    public static Light Read(string? text)
    {
        var light = new Light();
        foreach (var line in (text ?? "").Split('\n'))
        {
            var words = line.Split(' ');
            if (words is [var air, _] && Rgba.TryParse("#" + air, out var colour))
                (light.Air, light._hour) = (colour, Rgba.Lerp(Rgba.White, colour, Taken));
            else if (words is ["lamp", var x, var y, var reach])
                light._lamps.Add(new(new Vector2(Number(x), Number(y)), Number(reach)));
            else if (words is ["source", var place])
                light.Source = Number(place);
        }

        return light;

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>Colours a figure by the light at its place.</summary>
    /// <param name="share">
    /// How much of the light the figure takes, 0 to 1. Things take less than people: they are painted for the light of their map, and some
    /// shine.
    /// </param>
    /// <param name="isSudden">At once, and not little by little.</param>
    public void FallOn(Image figure, Vector2 place, float share = 1, bool isSudden = false)
    {
        var left = Rgba.Lerp(Rgba.White, At(place - new Vector2(Side, 0)), share);
        var right = Rgba.Lerp(Rgba.White, At(place + new Vector2(Side, 0)), share);
        if (figure.ColourAtRight is not { } before || isSudden)
            (figure.Colour, figure.ColourAtRight) = (left, right);
        else
            (figure.Colour, figure.ColourAtRight) = (Towards(figure.Colour, left), Towards(before, right));
    }

    private Rgba At(Vector2 place)
    {
        var warmth = 0f;
        foreach (var lamp in _lamps)
        {
            var near = 1 - (Vector2.Distance(lamp.Place, place) / lamp.Reach);
            if (near > 0)
                warmth += near * (2 - near);
        }

        return Rgba.Lerp(_hour, Warm, MathF.Min(1, warmth));
    }

    private static Rgba Towards(Rgba now, Rgba then)
    {
        const int seen = 4;
        return Math.Abs(now.R - then.R) + Math.Abs(now.G - then.G) + Math.Abs(now.B - then.B) < seen ? then : Rgba.Lerp(now, then, Pace);
    }

    private readonly record struct Lamp(Vector2 Place, float Reach);
}
