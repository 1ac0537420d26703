/*
 * Turns the name of a dye into a colour, from a fixed table or from a hex code after a # sign.
 */
using System.Globalization;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>The colours for cloth, hair and skin, by the names that people.csv uses.</summary>
public static class Dye
{
    /// <summary>
    /// Names are matched with their case. A few entries take their value from Palette and change
    /// with it.
    /// </summary>
    private static readonly Dictionary<string, SKColor> Cloth = new()
    {
        ["ink"] = new(0x3A, 0x37, 0x38),
        ["grey"] = new(0x85, 0x83, 0x7C),
        ["ash"] = new(0xA9, 0xA4, 0x99),
        ["white"] = new(0xEC, 0xE7, 0xDA),
        ["cream"] = new(0xE0, 0xD2, 0xB2),
        ["straw"] = new(0xC6, 0xA8, 0x6A),
        ["ochre"] = new(0xB8, 0x90, 0x50),
        ["brown"] = new(0x7A, 0x5B, 0x43),
        ["leather"] = new(0x8F, 0x62, 0x40),
        ["rust"] = new(0x9C, 0x62, 0x4A),
        ["red"] = new(0x9E, 0x42, 0x35),
        ["wine"] = new(0x78, 0x34, 0x3A),
        ["peach"] = new(0xDD, 0xA2, 0x8E),
        ["rose"] = new(0xC4, 0x7A, 0x7E),
        ["plum"] = Palette.Quality(4),
        ["violet"] = new(0x8C, 0x7C, 0xA2),
        ["indigo"] = new(0x3E, 0x5C, 0x78),
        ["blue"] = new(0x66, 0x84, 0x92),
        ["ice"] = new(0xB4, 0xCB, 0xD2),
        ["teal"] = new(0x3F, 0x74, 0x74),
        ["jade"] = Palette.Jade,
        ["green"] = new(0x76, 0x84, 0x62),
        ["moss"] = new(0x70, 0x74, 0x4A),
        ["gold"] = Palette.Gold,
        ["mud"] = new(0x8E, 0x7C, 0x60),
        ["black"] = new(0x26, 0x24, 0x26),
        ["silver"] = new(0xB9, 0xB6, 0xAE),
        ["steel"] = new(0x8B, 0x94, 0x99),
    };

    /// <summary>
    /// The table is asked first. A code such as #9E4235 is read as one number and the OR makes it
    /// opaque: 0xFF9E4235, the same as red. So six digits are needed, as #FFF would give
    /// 0xFF000FFF. A lone # or any other unknown text throws a FormatException.
    /// </summary>
    public static SKColor Named(string name) => name switch
    {
        _ when Cloth.TryGetValue(name, out var colour) => colour,
        ['#', .. var code] when uint.TryParse(code, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value) => new(0xFF000000 | value),
        _ => throw new FormatException($"There is no dye called '{name}'."),
    };
}
