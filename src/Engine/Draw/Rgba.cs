/*
 * Holds a colour in four bytes; scaling and blending return new values, and fractional results go
 * through Byte, while Times stays in whole numbers.
 */
using System.Globalization;

namespace Mofeng.Engine.Draw;

/// <summary>A colour with straight (not premultiplied) alpha.</summary>
public readonly record struct Rgba(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Rgba White = new(255, 255, 255);
    /// <summary>
    /// White without alpha, so blending from here to White changes only the opacity and passes
    /// through no grey.
    /// </summary>
    public static readonly Rgba Clear = new(255, 255, 255, 0);

    public Rgba WithAlpha(float alpha) => this with { A = Byte(alpha * 255) };

    /// <summary>
    /// Division rounds down, and 255 leaves the other factor as it is: 128 times 128 gives 64.
    /// </summary>
    public Rgba Times(Rgba other) => new(
        (byte)(R * other.R / 255), (byte)(G * other.G / 255), (byte)(B * other.B / 255), (byte)(A * other.A / 255));

    public static Rgba Lerp(Rgba a, Rgba b, float t) => new(
        Byte(a.R + ((b.R - a.R) * t)), Byte(a.G + ((b.G - a.G) * t)),
        Byte(a.B + ((b.B - a.B) * t)), Byte(a.A + ((b.A - a.A) * t)));

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Rgba colour)
    {
        colour = White;
        if (text.Length is not (7 or 9) || text[0] != '#' ||
            !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // Six digits move up a byte to make room for full opacity: 0x336699 becomes 0x336699FF.
        if (text.Length == 7)
            value = (value << 8) | 0xFF;
        colour = new Rgba((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    /// <summary>The colour as a vertex carries it: premultiplied, red in the lowest byte.</summary>
    public uint Packed(float alpha)
    {
        // Both opacities in one factor: A 128 at alpha 0.5 gives about 0.25, so R 200 is stored as
        // 50.
        var a = A * alpha / 255f;
        return Byte(R * a) | ((uint)Byte(G * a) << 8) | ((uint)Byte(B * a) << 16) | ((uint)Byte(a * 255f) << 24);
    }

    public override string ToString() => A == 255 ? $"#{R:X2}{G:X2}{B:X2}" : $"#{R:X2}{G:X2}{B:X2}{A:X2}";

    /// <summary>
    /// The cast cuts off fractions, so adding a half first rounds to nearest; the clamp keeps 255.5
    /// at 255.
    /// </summary>
    private static byte Byte(float value) => (byte)Math.Clamp(value + 0.5f, 0f, 255f);
}
