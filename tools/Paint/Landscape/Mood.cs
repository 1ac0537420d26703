using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

public enum Weather { Clear, Rain, Snow }

/// <summary>The colours of one hour and weather, in which the same hills look different.</summary>
/// <param name="Top">The sky above. Towards the horizon it turns into <paramref name="Low"/>, which is also the colour of mist.</param>
/// <param name="Ink">The colour of hills, trees and houses.</param>
/// <param name="Strength">How dark the ink is: 1 on a clear day.</param>
/// <param name="Light">The colour of lamps and lit windows.</param>
public sealed record Mood(SKColor Top, SKColor Low, SKColor Ink, float Strength, SKColor Sun, SKColor Light, SKColor Water, Weather Weather = Weather.Clear)
{
    private static readonly SKColor Lamp = new(0xF2, 0xB0, 0x4E);

    private static readonly Dictionary<string, Mood> All = new()
    {
        ["day"] = new(Palette.Paper, Palette.Paper, Palette.Mountain, 1, Palette.Cinnabar, new(0xF0, 0xC8, 0x80), new(0xC9, 0xCF, 0xC4)),
        ["dawn"] = new(new(0xEA, 0xE2, 0xD0), new(0xF1, 0xDD, 0xC2), new(0x3A, 0x3E, 0x44), .92f, new(0xC2, 0x56, 0x3E), Lamp, new(0xD8, 0xCE, 0xBD)),
        ["dusk"] = new(new(0xD9, 0xC3, 0xA6), new(0xEB, 0xCB, 0x9E), new(0x38, 0x2A, 0x2A), 1.05f, new(0xB0, 0x3B, 0x28), Lamp, new(0xC7, 0xA9, 0x8A)),
        ["night"] = new(new(0x23, 0x2B, 0x33), new(0x4C, 0x5A, 0x63), new(0x10, 0x15, 0x1B), 1.1f, new(0xE9, 0xE2, 0xCB), Lamp, new(0x33, 0x40, 0x4A)),
        ["storm"] = new(new(0x1E, 0x24, 0x2A), new(0x45, 0x4E, 0x55), new(0x0D, 0x11, 0x15), 1.15f, new(0xB9, 0xB4, 0xA4), Lamp,
            new(0x2E, 0x38, 0x3F), Weather.Rain),
        ["rain"] = new(new(0xC6, 0xC5, 0xBA), new(0xDA, 0xD6, 0xC8), new(0x31, 0x3B, 0x40), .95f, new(0x9C, 0x57, 0x49), Lamp, new(0xB4, 0xBA, 0xB6), Weather.Rain),
        ["snow"] = new(new(0xD3, 0xD5, 0xD2), new(0xE8, 0xE7, 0xE1), new(0x3A, 0x42, 0x49), .85f, new(0xB3, 0x4A, 0x3A), Lamp, new(0xBF, 0xC7, 0xC8), Weather.Snow),
        ["pale"] = new(Palette.Paper, Palette.Paper, new(0x4A, 0x50, 0x50), .34f, new(0xC9, 0x7A, 0x64), Palette.Paper, new(0xE2, 0xDC, 0xCB)),
    };

    private static readonly Dictionary<string, SKColor> Tints = new()
    {
        ["jade"] = Palette.Jade,
        ["indigo"] = Palette.Indigo,
        ["cinnabar"] = Palette.Cinnabar,
        ["gold"] = Palette.Gold,
        ["mud"] = Palette.Wash,
        ["ink"] = Palette.Ink,
        ["peach"] = new(0xE0, 0x9C, 0x92),
    };

    public static IEnumerable<string> Names => All.Keys;

    public static Mood? Find(string name) => All.GetValueOrDefault(name);

    /// <summary>The same hour with another colour in the air. Each place has its own.</summary>
    public Mood Tinted(string name, float share)
    {
        if (!Tints.TryGetValue(name, out var tint))
            throw new FormatException($"there is no tint '{name}', only {string.Join(", ", Tints.Keys)}");
        return this with { Top = Top.Mix(tint, share), Low = Low.Mix(tint, share * .7f), Water = Water.Mix(tint, share * .8f), Ink = Ink.Mix(tint, share * .7f) };
    }

    public bool Dark => Low.Red < 0x80;

    /// <summary>The colour of distant hills: with distance, more of the air's colour is mixed in.</summary>
    public SKColor Far(float share) => Ink.Mix(Low, share);
}
