using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;
using Mofeng.Engine.Host;

namespace Mofeng.Desktop.Drawing;

/// <summary>
/// A typeface file. The size of a text is the width of one Chinese character, as in print,
/// while the rasteriser counts from the highest ascender to the lowest descender.
/// </summary>
internal sealed class Typeface : IDisposable
{
    // The rasteriser measures in whole pixels. At this size the rounding does not matter.
    private const float Large = 4096;

    private static readonly StbTrueTypeSharpLoader Loader = new(default);

    private readonly float _sizeOfSource;
    private readonly Dictionary<int, float> _advances = [];

    public Typeface(string file)
    {
        Source = Loader.Load(File.ReadAllBytes(file));
        Source.GetGlyphMetrics(Source.GetGlyphId('一') ?? 0, Large, out var width, out _, out _, out _, out _);
        _sizeOfSource = Large / width;
        Source.GetMetricsForSize(Large * _sizeOfSource, out var ascent, out var descent, out _);
        Metrics = new FaceMetrics(ascent / Large, -descent / Large);
    }

    public IFontSource Source { get; }

    public FaceMetrics Metrics { get; }

    public bool Has(int codepoint) => Source.GetGlyphId(codepoint) is > 0;

    public float SourceSize(int pixelSize) => pixelSize * _sizeOfSource;

    public float Advance(int codepoint)
    {
        if (_advances.TryGetValue(codepoint, out var advance))
            return advance;
        Source.GetGlyphMetrics(Source.GetGlyphId(codepoint) ?? 0, SourceSize((int)Large), out var width, out _, out _, out _, out _);
        return _advances[codepoint] = width / Large;
    }

    public void Dispose() => Source.Dispose();
}
