using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Host;

/// <summary>
/// A host without a device: it counts textures, measures characters by a simple rule and plays sounds in silence.
/// Tests run the whole game on it.
/// </summary>
public sealed class SilentHost : IHost, IFonts, ISpeaker
{
    private readonly HashSet<int> _held = [];
    private int _textures, _preparedClips;

    public IFonts Fonts => this;

    public ISpeaker Speaker => this;

    public (int Width, int Height) WindowSize { get; set; } = (1920, 1080);

    public int TextureCount => _held.Count;

    public PixelRect? InputWindow { get; private set; }

    public string Clipboard { get; set; } = "";

    public bool HasQuit { get; private set; }

    public List<string> OpenedPages { get; } = [];

    public List<(AudioClip Clip, bool Loop, float Volume)> Played { get; } = [];

    public int PreparedClips => _preparedClips;

    public DrawList? LastPicture { get; private set; }

    public int BeginTexture(int width, int height)
    {
        _held.Add(++_textures);
        return _textures;
    }

    /// <summary>Whether this texture was made and has not been given back.</summary>
    public bool Holds(int texture) => _held.Contains(texture);

    public void FillTexture(int texture, int top, ReadOnlySpan<byte> rgba)
    {
    }

    public void ReleaseTexture(int texture) => _held.Remove(texture);

    public void Draw(DrawList list) => LastPicture = list;

    public void PlaceTextInput(PixelRect? caret) => InputWindow = caret;

    public void OpenWebPage(string address) => OpenedPages.Add(address);

    public void Quit() => HasQuit = true;

    public FaceMetrics Metrics(Face face) => new(0.9f, 0.3f);

    /// <summary>Characters that a typeface does not have. Tests set them.</summary>
    public HashSet<(Face, int)> Unknown { get; } = [];

    public bool Has(Face face, int codepoint) => !Unknown.Contains((face, codepoint));

    /// <summary>Chinese characters are as wide as they are high, all others half as wide.</summary>
    public float Advance(Face face, int codepoint) => codepoint < 0x2E80 ? 0.5f : 1;

    public Glyph Glyph(Face face, int pixelSize, int codepoint) => codepoint <= ' '
        ? default
        : new Glyph(0, 0, 0, 1, 1, 0, -0.9f * pixelSize, Advance(face, codepoint) * pixelSize, pixelSize);

    public void Prepare(AudioClip clip) => Interlocked.Increment(ref _preparedClips);

    public IVoice Play(AudioClip clip, bool loop, float volume)
    {
        Played.Add((clip, loop, volume));
        return new SilentVoice(clip, loop) { Volume = volume };
    }
}
