using System.Globalization;
using System.Text;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Typesetting;

/// <summary>
/// Reads the tags <c>&lt;color=name&gt;</c>, <c>&lt;size=30&gt;</c> and <c>&lt;b&gt;</c>. They nest, may overlap and need no end.
/// Anything else in angle brackets is text.
/// </summary>
public static class RichText
{
    private const char ZeroWidthSpace = '\u200B';

    /// <summary>Changes a text that a player has written so that it is shown as it is, even if it contains tags.</summary>
    public static string Escape(string text) => text.Contains('<') ? text.Replace("<", "<" + ZeroWidthSpace) : text;

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        if (!text.Contains('<'))
            return text;
        var letters = new List<Letter>();
        Read(text, isRich: true, Face.Serif, 1, letters);
        var plain = new StringBuilder(letters.Count);
        foreach (var letter in letters)
            plain.Append(new Rune(letter.Codepoint).ToString());
        return plain.ToString();
    }

    internal static void Read(string text, bool isRich, Face face, float size, List<Letter> letters)
    {
        letters.Clear();
        var look = new Look(face, size);
        for (var i = 0; i < text.Length;)
        {
            if (isRich && text[i] == '<' && look.TakeTag(text.AsSpan(i)) is var tag and > 0)
            {
                i += tag;
                continue;
            }

            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length);
            if (!IsUnseen(rune.Value))
            {
                letters.Add(new Letter { Codepoint = rune.Value, Index = i, Face = look.Face, Size = look.Size, Colour = look.Colour });
            }

            i += length;
        }
    }

    private static bool IsUnseen(int codepoint) => codepoint is '\r' or ZeroWidthSpace or 0xFEFF or 0xFE0F or 0x200D;

    private struct Look(Face face, float size)
    {
        private const int LongestTag = 48;

        // Each kind of tag has its own stack. So an end tag always ends its own kind, even if tags are closed in the wrong order.
        private Stack<Rgba?>? _colours;
        private Stack<float>? _sizes;
        private int _bold;

        public Rgba? Colour { get; private set; }

        public float Size { get; private set; } = size;

        public readonly Face Face => _bold > 0 && face == Face.Serif ? Face.SerifBold : face;

        /// <summary>The tag's length, or 0 if this is no tag.</summary>
        public int TakeTag(ReadOnlySpan<char> text)
        {
            var end = text[..Math.Min(text.Length, LongestTag)].IndexOf('>');
            if (end < 2)
                return 0;
            var tag = text[1..end];
            if (Is(tag, "b"))
                _bold++;
            else if (Is(tag, "/b"))
                _bold = Math.Max(0, _bold - 1);
            else if (Is(tag, "/color"))
                Colour = _colours?.TryPop(out var outer) == true ? outer : Colour;
            else if (Is(tag, "/size"))
                Size = _sizes?.TryPop(out var outer) == true ? outer : Size;
            else if (tag.StartsWith("color=", StringComparison.OrdinalIgnoreCase))
            {
                (_colours ??= []).Push(Colour);
                Colour = Palette.Read(tag[6..].Trim("\"' ")) ?? Colour;
            }
            else if (tag.StartsWith("size=", StringComparison.OrdinalIgnoreCase))
            {
                (_sizes ??= []).Push(Size);
                if (float.TryParse(tag[5..].Trim("\"' "), NumberStyles.Float, CultureInfo.InvariantCulture, out var wanted) && wanted is > 0 and < 1000)
                    Size = wanted;
            }
            else
                return 0;
            return end + 1;
        }

        private static bool Is(ReadOnlySpan<char> tag, string name) => tag.Equals(name, StringComparison.OrdinalIgnoreCase);
    }
}
