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

    /// <summary>The colour that a tag has set; null for the colour of the whole text.</summary>
    public Rgba? Colour;

    /// <summary>The width that the character takes in its line.</summary>
    public float Advance;

    /// <summary>Where the character begins on the baseline, from the upper left corner of the box, y downward.</summary>
    public float X, Y;
}
