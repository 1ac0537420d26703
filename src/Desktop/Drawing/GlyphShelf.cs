using FontStashSharp;
using FontStashSharp.Interfaces;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Mofeng.Engine.Host;
using Glyph = Mofeng.Engine.Host.Glyph;

namespace Mofeng.Desktop.Drawing;

/// <summary>Draws each character once for each face and size, and remembers where it stands.</summary>
internal sealed class GlyphShelf : IFonts, IDisposable
{
    private const int PageSize = 2048;

    /// <summary>
    /// In pixels: the clear edge around a character. It keeps the edge soft when the character is scaled, and keeps neighbours out of the
    /// picture.
    /// </summary>
    private const int Margin = 1;

    /// <summary>
    /// In pixels: a second clear edge, which is never shown. When a character is enlarged, the graphics card blends in the pixels next to
    /// it, and those of a new texture hold anything.
    /// </summary>
    private const int Gap = 1;

    private readonly GraphicsDevice _device;
    private readonly TextureShelf _textures;
    private readonly Typeface _serif, _bold, _brush;
    private readonly Dictionary<(Face, int, int), Glyph> _glyphs = [];
    private readonly List<int> _pages = [];
    private FontAtlas? _page;
    private byte[] _shape = [];
    private uint[] _pixels = [];

    public GlyphShelf(GraphicsDevice device, TextureShelf textures, string folder)
    {
        (_device, _textures) = (device, textures);
        _serif = new Typeface(Path.Combine(folder, "NotoSerifSC_500Medium.ttf"));
        _bold = new Typeface(Path.Combine(folder, "NotoSerifSC_700Bold.ttf"));
        _brush = new Typeface(Path.Combine(folder, "MaShanZheng_400Regular.ttf"));
    }

    public FaceMetrics Metrics(Face face) => For(face).Metrics;

    public bool Has(Face face, int codepoint) => For(face).Has(codepoint);

    public float Advance(Face face, int codepoint) => For(face, codepoint).Advance(codepoint);

    public Glyph Glyph(Face face, int pixelSize, int codepoint)
    {
        var key = (face, pixelSize, codepoint);
        if (_glyphs.TryGetValue(key, out var glyph))
            return glyph;
        return _glyphs[key] = Draw(For(face, codepoint), pixelSize, codepoint);
    }

    /// <summary>Gives the textures back: after a change of the window's size all characters have other sizes.</summary>
    public void Clear()
    {
        _glyphs.Clear();
        foreach (var page in _pages)
            _textures.Release(page);
        _pages.Clear();
        _page = null;
    }

    public void Dispose()
    {
        _serif.Dispose();
        _bold.Dispose();
        _brush.Dispose();
    }

    private Typeface For(Face face) => face switch
    {
        Face.Brush => _brush,
        Face.SerifBold => _bold,
        _ => _serif,
    };

    // The brush face lacks rare characters, and a name may hold any.
    private Typeface For(Face face, int codepoint) =>
        face == Face.Brush && (MisleadsInBrush(codepoint) || !_brush.Has(codepoint)) ? _bold : For(face);

    // In the brush typeface a 4 looks like a 9.
    private static bool MisleadsInBrush(int codepoint) => codepoint is >= '0' and <= '9';

    private Glyph Draw(Typeface face, int pixelSize, int codepoint)
    {
        var source = face.Source;
        var size = face.SourceSize(pixelSize);
        var id = source.GetGlyphId(codepoint) ?? 0;
        source.GetGlyphMetrics(id, size, out _, out var left, out var top, out var right, out var bottom);
        const int Border = Margin + Gap;
        int width = right - left, height = bottom - top;
        int outerWidth = width + (2 * Border), outerHeight = height + (2 * Border), pixels = outerWidth * outerHeight;
        if (width <= 0 || height <= 0 || outerWidth > PageSize || outerHeight > PageSize)
            return default;

        var place = MakeRoom(outerWidth, outerHeight);
        if (_shape.Length < pixels)
            (_shape, _pixels) = (new byte[pixels], new uint[pixels]);
        Array.Clear(_shape, 0, pixels);
        source.RasterizeGlyphBitmap(id, size, _shape, (Border * outerWidth) + Border, width, height, outerWidth);
        if (face == _brush && codepoint == '料')
            PutRice(source, size, new Rectangle(left, top, width, height), Border, outerWidth);
        for (var i = 0; i < pixels; i++)
            _pixels[i] = _shape[i] * 0x0101_0101u; // white, as opaque as the character covers the pixel
        _page!.Texture.SetData(0, new Rectangle(place.X, place.Y, outerWidth, outerHeight), _pixels, 0, pixels);

        const float Pixel = 1f / PageSize;
        return new Glyph(_pages[^1],
            (place.X + Gap) * Pixel, (place.Y + Gap) * Pixel, (place.X + outerWidth - Gap) * Pixel, (place.Y + outerHeight - Gap) * Pixel,
            left - Margin, top - Margin, width + (2 * Margin), height + (2 * Margin));
    }

    /// <summary>The brush typeface wrongly shows 科 for 料, so 材料 would read 材科. The left half of 粮 is drawn over it to make it right.</summary>
    private void PutRice(IFontSource source, float size, Rectangle shape, int border, int rowLength)
    {
        const float Seam = 0.413f; // where the two halves meet without touching
        var id = source.GetGlyphId('粮') ?? 0;
        source.GetGlyphMetrics(id, size, out _, out var left, out var top, out var right, out var bottom);
        var rice = new Rectangle(left, top, right - left, bottom - top);
        var pixels = new byte[rice.Width * rice.Height];
        source.RasterizeGlyphBitmap(id, size, pixels, 0, rice.Width, rice.Height, rice.Width);
        for (var y = shape.Top; y < shape.Bottom; y++)
            for (var x = shape.Left; x < shape.Left + (int)(shape.Width * Seam); x++)
                _shape[((border + y - shape.Top) * rowLength) + border + x - shape.Left] =
                    rice.Contains(x, y) ? pixels[((y - rice.Top) * rice.Width) + x - rice.Left] : (byte)0;
    }

    private Point MakeRoom(int width, int height)
    {
        int x = 0, y = 0;
        if (_page is null || !_page.AddRect(width, height, ref x, ref y))
        {
            var texture = new Texture2D(_device, PageSize, PageSize);
            _pages.Add(_textures.Add(texture));
            _page = new FontAtlas(PageSize, PageSize, 256, texture);
            _page.AddRect(width, height, ref x, ref y);
        }

        return new Point(x, y);
    }
}
