using System.Numerics;
using System.Runtime.InteropServices;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Typesetting;

/// <summary>How a text is set. Lines longer than the limit are broken; alignment (0 left to 1 right) counts within the room.</summary>
public readonly record struct TextStyle(
    Face Face, float Size, bool IsRich, bool IsVertical, float LineSpacing, float Limit, float Room, float Align);

/// <summary>A text broken into lines, every character in its place.</summary>
public sealed class TextBlock
{
    /// <summary>Room for a column of vertical text, in parts of its size.</summary>
    private const float ColumnWidth = 1.2f;

    private readonly List<Letter> _letters = [];
    private readonly List<Line> _lines = [];
    private readonly List<int> _ends = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(_letters);

    public Vector2 Size { get; private set; }

    /// <summary>Length of the longest line if none had to be broken.</summary>
    public float NaturalLength { get; private set; }

    public int LineCount => _lines.Count;

    public void Set(IFonts fonts, string text, TextStyle style, float scale = 1)
    {
        RichText.Read(text, style.IsRich, style.Face, style.Size, _letters);
        KeepToOneHand(fonts);
        foreach (ref var letter in CollectionsMarshal.AsSpan(_letters))
        {
            letter.Size *= scale;
            letter.Advance = letter.Codepoint == '\n' ? 0
                : style.IsVertical ? letter.Size * style.LineSpacing
                : fonts.Advance(letter.Face, letter.Codepoint) * letter.Size;
        }

        Break(style.Limit);
        if (style.IsVertical)
            PlaceColumns(fonts, style);
        else
            PlaceLines(fonts, style, style.Size * scale);
    }

    /// <summary>
    /// The brush typeface lacks rare characters. If it lacks one of this text, all of the text is printed in the other face: two faces in
    /// one name look like a mistake.
    /// </summary>
    private void KeepToOneHand(IFonts fonts)
    {
        const int FirstChinese = 0x2E80;
        if (!_letters.Exists(letter => letter.Face == Face.Brush && letter.Codepoint >= FirstChinese && !fonts.Has(Face.Brush, letter.Codepoint)))
            return;
        foreach (ref var letter in CollectionsMarshal.AsSpan(_letters))
            if (letter.Face == Face.Brush)
                letter.Face = Face.SerifBold;
    }

    private void Break(float limit)
    {
        _lines.Clear();
        NaturalLength = 0;
        var letters = Letters;
        for (int start = 0, end; start <= letters.Length; start = end + 1)
        {
            end = start;
            while (end < letters.Length && letters[end].Codepoint != '\n')
                end++;
            var paragraph = letters[start..end];
            NaturalLength = Math.Max(NaturalLength, LineBreaks.LengthOf(paragraph));
            LineBreaks.Find(paragraph, limit, limit, _ends);
            var first = 0;
            foreach (var last in _ends)
            {
                _lines.Add(new Line(start + first, start + last, LineBreaks.LengthOf(paragraph[first..last])));
                first = last;
            }
        }
    }

    private void PlaceLines(IFonts fonts, TextStyle style, float size)
    {
        var letters = CollectionsMarshal.AsSpan(_letters);
        float width = 0, y = 0, bottom = 0;
        foreach (var line in _lines)
        {
            var own = fonts.Metrics(style.Face);
            float ascent = line.IsEmpty ? own.Ascent * size : 0, descent = line.IsEmpty ? own.Descent * size : 0;
            foreach (ref var letter in letters[line.Start..line.End])
            {
                var metrics = fonts.Metrics(letter.Face);
                ascent = Math.Max(ascent, metrics.Ascent * letter.Size);
                descent = Math.Max(descent, metrics.Descent * letter.Size);
            }

            var x = (style.Room - line.Length) * style.Align;
            foreach (ref var letter in letters[line.Start..line.End])
            {
                (letter.X, letter.Y) = (x, y + ascent);
                x += letter.Advance;
            }

            width = Math.Max(width, line.Length);
            bottom = y + ascent + descent;
            y += (ascent + descent) * style.LineSpacing;
        }

        Size = new Vector2(width, bottom);
    }

    /// <summary>One character under the other, columns from right to left.</summary>
    private void PlaceColumns(IFonts fonts, TextStyle style)
    {
        var letters = CollectionsMarshal.AsSpan(_letters);
        float height = 0, right = 0;
        foreach (var line in _lines)
        {
            float width = line.IsEmpty ? style.Size : 0, y = 0;
            foreach (ref var letter in letters[line.Start..line.End])
                width = Math.Max(width, letter.Size);
            width *= ColumnWidth;
            foreach (ref var letter in letters[line.Start..line.End])
            {
                // Faces leave room above and below a character for lines; a column needs only the character's own square.
                var metrics = fonts.Metrics(letter.Face);
                letter.X = right - (width / 2) - (fonts.Advance(letter.Face, letter.Codepoint) * letter.Size / 2);
                letter.Y = y + ((metrics.Ascent - ((metrics.Height - 1) / 2)) * letter.Size);
                y += letter.Advance;
            }

            height = Math.Max(height, line.Length);
            right -= width;
        }

        foreach (ref var letter in letters)
            letter.X -= right;
        Size = new Vector2(-right, height);
    }

    private readonly record struct Line(int Start, int End, float Length)
    {
        public bool IsEmpty => Start == End;
    }
}
