using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>All colours of the game. Pictures, people and maps use only these and mixtures of them.</summary>
public static class Palette
{
    public static readonly SKColor Paper = new(0xEF, 0xE6, 0xD2);
    public static readonly SKColor Panel = new(0xF6, 0xEF, 0xDF);
    public static readonly SKColor Ink = new(0x2B, 0x26, 0x22);
    public static readonly SKColor Wash = new(0x6B, 0x5A, 0x45);
    public static readonly SKColor Pale = new(0x8A, 0x7A, 0x63);
    public static readonly SKColor Cinnabar = new(0xA6, 0x3A, 0x2B);
    public static readonly SKColor Jade = new(0x4F, 0x7A, 0x6A);
    public static readonly SKColor Gold = new(0xC9, 0xA4, 0x5C);
    public static readonly SKColor Indigo = new(0x3F, 0x6F, 0x86);

    /// <summary>Bluish ink for distant mountains, which makes them stand out from the warm paper.</summary>
    public static readonly SKColor Mountain = new(0x2C, 0x34, 0x38);

    private static readonly SKColor[] Qualities =
    [
        new(0x9A, 0x8F, 0x7C), new(0x4F, 0x7A, 0x6A), new(0x3F, 0x6F, 0x86), new(0x7A, 0x4F, 0x86), new(0xC0, 0x7A, 0x1F),
    ];

    /// <summary>The colour for an item's quality, from 1 to 5.</summary>
    public static SKColor Quality(int quality) => Qualities[quality - 1];

    public static SKColor Fade(this SKColor colour, float alpha) =>
        colour.WithAlpha((byte)Math.Clamp(colour.Alpha * alpha, 0, 255));

    public static SKColor Mix(this SKColor from, SKColor to, float share) =>
        new(Between(from.Red, to.Red, share), Between(from.Green, to.Green, share), Between(from.Blue, to.Blue, share), Between(from.Alpha, to.Alpha, share));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static byte Between(byte from, byte to, float share) => (byte)Math.Clamp(from + (to - from) * share + .5f, 0, 255);
}
