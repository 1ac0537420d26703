namespace Mofeng.Engine.Host;

/// <summary>The two typefaces of the game, and a bold version of the one for texts.</summary>
public enum Face
{
    Serif,
    SerifBold,
    Brush,
}

/// <summary>Measures of a typeface as shares of the character size, so that a page has the same layout in a window of any size.</summary>
public readonly record struct FaceMetrics(float Ascent, float Descent)
{
    public float Height => Ascent + Descent;
}

/// <summary>A drawn character: its place in a texture, and its offset from the pen on the baseline, y downward, in pixels.</summary>
public readonly record struct Glyph(
    int Texture, float U0, float V0, float U1, float V1, float OffsetX, float OffsetY, float Width, float Height)
{
    public bool IsEmpty => Width <= 0;
}

public interface IFonts
{
    FaceMetrics Metrics(Face face);

    /// <summary>
    /// Whether the typeface itself has the character. If it has not, the character is taken from another typeface that has it.
    /// </summary>
    bool Has(Face face, int codepoint);

    /// <summary>The width that the character takes in a line, as a share of the character size.</summary>
    float Advance(Face face, int codepoint);

    /// <summary>Draws the character into a texture when it is asked for the first time. Repeated calls allocate nothing.</summary>
    Glyph Glyph(Face face, int pixelSize, int codepoint);
}
