using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Host;

/// <summary>
/// Everything that touches a device: window, graphics card, sound, clipboard. The stage works in the same way with any host, so tests use
/// one that draws nothing.
/// </summary>
public interface IHost
{
    IFonts Fonts { get; }

    ISpeaker Speaker { get; }

    /// <summary>The drawable area of the window in pixels.</summary>
    (int Width, int Height) WindowSize { get; }

    /// <summary>
    /// Makes room for a texture and returns its number for draw commands. The texture may be drawn when all its rows are filled.
    /// </summary>
    int BeginTexture(int width, int height);

    /// <summary>
    /// Fills whole rows of a texture, from row <paramref name="top"/> downwards, with premultiplied RGBA. A large texture comes in several
    /// parts, so that no frame is late because of it.
    /// </summary>
    void FillTexture(int texture, int top, ReadOnlySpan<byte> rgba);

    int CreateTexture(int width, int height, ReadOnlySpan<byte> rgba)
    {
        var texture = BeginTexture(width, height);
        FillTexture(texture, 0, rgba);
        return texture;
    }

    void ReleaseTexture(int texture);

    void Draw(DrawList list);

    /// <summary>
    /// Tells the system where the player writes, so that it can put its window for Chinese input beside that place; null when no field has
    /// the focus.
    /// </summary>
    void PlaceTextInput(PixelRect? caret);

    /// <summary>The system's clipboard; empty when it holds no text.</summary>
    string Clipboard { get; set; }

    void OpenWebPage(string address);

    void Quit();
}

public readonly record struct PixelRect(int X, int Y, int Width, int Height)
{
    public int Right => X + Width;

    public int Bottom => Y + Height;

    public PixelRect Intersect(PixelRect other)
    {
        int x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new PixelRect(x, y,
            Math.Max(0, Math.Min(Right, other.Right) - x),
            Math.Max(0, Math.Min(Bottom, other.Bottom) - y));
    }
}
