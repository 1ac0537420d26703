using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Typesetting;

/// <summary>A character with its look. <see cref="Index"/> is its place in the text that it was read from, tags included.</summary>
public struct Letter
{
    public int Codepoint;
    public int Index;
    public Face Face;
    public float Size;

    /// <summary>From a tag; null takes the colour of the whole text.</summary>
    public Rgba? Colour;

    /// <summary>Room in writing direction.</summary>
    public float Advance;

    /// <summary>The pen on the baseline, counted from the upper left corner of the box, y downward.</summary>
    public float X, Y;
}
