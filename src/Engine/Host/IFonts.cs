namespace Mofeng.Engine.Host;

/// <summary>The two typefaces of the game, and a bold cut of the one that is read.</summary>
public enum Face
{
    Serif,
    SerifBold,
    Brush,
}

/// <summary>Measures of a face in parts of its size, so that a page is laid out alike in every window.</summary>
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

    /// <summary>Whether the face itself has the character. What it lacks is drawn from another one, if any has it.</summary>
    bool Has(Face face, int codepoint);

    /// <summary>How far the pen moves, in parts of the size.</summary>
    float Advance(Face face, int codepoint);

    /// <summary>Draws the character into a texture when it is asked for the first time. Repeated calls allocate nothing.</summary>
    Glyph Glyph(Face face, int pixelSize, int codepoint);
}
