using System.Globalization;
using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>What falls on people, on a map as in a duel: the colour of the hour, and lamps that warm the side that is turned to them.</summary>
public sealed class Light
{
    /// <summary>People take this share of the light's colour. With all of it their clothes would lose their own, by which the player knows them.</summary>
    private const float Taken = 0.4f;

    /// <summary>Half as broad as somebody is for a lamp, in map units.</summary>
    private const float Side = 0.5f;

    /// <summary>How fast people follow when they walk into another light, or night falls.</summary>
    private const float Pace = 0.35f;

    private static readonly Rgba Warm = new(255, 234, 202);

    private readonly List<Lamp> _lamps = [];
    private Rgba _hour = Rgba.White;

    /// <summary>The colour of the air.</summary>
    public Rgba Air { get; private set; } = Rgba.White;

    /// <summary>Where the sun, the moon or the brightest lamp of a landscape stands, from its middle; null where none is seen.</summary>
    public float? Source { get; private set; }

    /// <summary>Ink cannot be read before it.</summary>
    public bool IsDark => Air.G < 150;

    /// <param name="text">What the painter wrote down: first the air, then among others its lamps. Null for plain daylight.</param>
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

    /// <summary>Shows somebody in the light that there is at his place.</summary>
    /// <param name="share">Things are painted for the daylight of their maps, and some of them shine: they take less of it.</param>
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
