using System.Diagnostics;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Draw;

/// <summary>Walks the tree and turns what is visible into quads in window pixels.</summary>
public sealed class Painter(DrawList list, IFonts fonts, TexturePage white)
{
    private Matrix3x2 _rootToWindow;
    private Matrix3x2 _toWindow;
    private float _alpha = 1;
    private Rgba _tint = Rgba.White;
    private Element? _curtain;
    private bool _isPatient, _hasLoaded, _isCanvas;
    private long _frameBegan;

    public IFonts Fonts => fonts;

    /// <summary>Window pixels in one canvas unit. Characters are drawn at their final size, so text stays sharp.</summary>
    public float PixelsPerUnit { get; private set; }

    public Matrix3x2 ToWindow => _toWindow;

    /// <summary>How much larger the present element is drawn than the canvas.</summary>
    private float Growth => MathF.Sqrt(MathF.Abs(_toWindow.GetDeterminant())) / PixelsPerUnit;

    /// <summary>Whether the present element neither grows nor turns.</summary>
    private bool IsPlain(float growth) => MathF.Abs(growth - 1) < 0.002f && MathF.Abs(_toWindow.M12) < 0.001f && _toWindow.M11 > 0;

    /// <summary>Called after each graphic has added its quads. Tests use it to find out what lies over what.</summary>
    internal Action<Graphic>? Painted { get; set; }

    /// <summary>Opacity of the present element with all its parents, 0 to 1.</summary>
    public float Presence => _alpha * _tint.A / 255;

    /// <summary>A picture below the curtain was left out, because it is not unpacked yet.</summary>
    internal bool HasLeftOut { get; private set; }

    /// <summary>A picture that the player would see was left out, because it is not unpacked yet.</summary>
    internal bool HasGaps { get; private set; }

    /// <summary>A picture is shown from a larger texture until the smaller one that fits is unpacked.</summary>
    internal bool HasStandIns { get; private set; }

    /// <summary>Whether this frame may hand one more texture to the host. The first one always goes; below a curtain there is no second one.</summary>
    private bool HasTime => !_hasLoaded || (_curtain is null && IsEarly);

    private bool IsEarly => Stopwatch.GetElapsedTime(_frameBegan) < Stage.TimeForTextures;

    /// <summary>Begins to draw everything anew.</summary>
    /// <param name="curtain">
    /// An element that covers everything painted before it. Textures below it are not waited for: those that are missing are unpacked on
    /// another thread and left out of the picture, and only one goes to the host in each frame.
    /// </param>
    /// <param name="isPatient">
    /// True when pictures that are not unpacked yet may be left out above the curtain, too. The caller then checks <see cref="HasGaps"/>
    /// before it shows the result.
    /// </param>
    /// <param name="frameBegan">When the frame began that the picture is for.</param>
    internal void BeginPicture(Element? curtain, bool isPatient, long frameBegan)
    {
        (_curtain, _isPatient, _frameBegan) = (curtain, isPatient, frameBegan);
        (HasLeftOut, HasGaps, HasStandIns, _hasLoaded) = (false, false, false, false);
    }

    internal void Begin(CanvasView view, Matrix3x2 rootToCanvas)
    {
        _rootToWindow = rootToCanvas * view.ToWindow;
        PixelsPerUnit = view.Scale;
        _isCanvas = rootToCanvas.IsIdentity;
        _alpha = 1;
        _tint = Rgba.White;
    }

    internal void Paint(Element element)
    {
        if (!element.Active || element.Alpha <= 0)
            return;
        if (element == _curtain)
            _curtain = null;
        var outerAlpha = _alpha;
        var outerTint = _tint;
        var outerClip = list.Clip;
        _alpha *= element.Alpha;
        if (element.Tint != Rgba.White)
            _tint = _tint.Times(element.Tint);

        var components = element.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic graphic)
                continue;
            _toWindow = element.World * _rootToWindow;
            try
            {
                graphic.Paint(this);
            }
            catch (Exception failure)
            {
                graphic.Stage.Failed(graphic, failure);
            }

            Painted?.Invoke(graphic);
        }

        if (ClipFor(element) is { } clip)
            list.Clip = outerClip.Intersect(clip);
        if (list.Clip is { Width: > 0, Height: > 0 })
        {
            var children = element.Children;
            for (var i = 0; i < children.Count; i++)
                Paint(children[i]);
        }

        list.Clip = outerClip;
        _alpha = outerAlpha;
        _tint = outerTint;
    }

    /// <summary>A rectangle of the element's own space, lower left corner first, showing a part of a texture.</summary>
    public void Quad(Sprite picture, Vector2 min, Vector2 max, float u0, float v0, float u1, float v1, Rgba colour) =>
        Quad(picture, min, max, u0, v0, u1, v1, colour, colour);

    /// <summary>Draws the same with a colour that changes evenly to <paramref name="atRight"/> at the right edge.</summary>
    public void Quad(Sprite picture, Vector2 min, Vector2 max, float u0, float v0, float u1, float v1, Rgba colour, Rgba atRight)
    {
        if (picture.Parts is not { Count: > 0 } parts || u0 == u1 || v0 == v1)
        {
            Quad(picture, 0, min, max, u0, v0, u1, v1, colour, atRight);
            return;
        }

        Vector2 page = picture.PageSize, stretch = (max - min) / new Vector2(u1 - u0, v1 - v0);
        float left = Math.Min(u0, u1), right = Math.Max(u0, u1);
        foreach (var part in parts)
        {
            float u2 = Math.Max(left, part.Left / page.X), u3 = Math.Min(right, part.Right / page.X);
            float v2 = Math.Max(v0, part.Top / page.Y), v3 = Math.Min(v1, part.Bottom / page.Y);
            if (u2 >= u3 || v2 >= v3)
                continue;
            if (u0 > u1)
                (u2, u3) = (u3, u2);
            Quad(picture, 0, new Vector2(min.X + ((u2 - u0) * stretch.X), max.Y - ((v3 - v0) * stretch.Y)),
                new Vector2(min.X + ((u3 - u0) * stretch.X), max.Y - ((v2 - v0) * stretch.Y)), u2, v2, u3, v3, ColourAt(u2), ColourAt(u3));
        }

        Rgba ColourAt(float u) => colour == atRight ? colour : Rgba.Lerp(colour, atRight, (u - u0) / (u1 - u0));
    }

    private void Quad(Sprite? picture, int texture, Vector2 min, Vector2 max, float u0, float v0, float u1, float v1, Rgba colour, Rgba atRight)
    {
        var a = Vector2.Transform(new Vector2(min.X, max.Y), _toWindow);
        var b = Vector2.Transform(max, _toWindow);
        var c = Vector2.Transform(new Vector2(max.X, min.Y), _toWindow);
        var d = Vector2.Transform(min, _toWindow);
        // A texture is not loaded for a picture outside the visible area.
        if (IsOutside(a, b, c, d))
            return;
        if (picture is not null)
        {
            if (Ready(picture, PixelsAcross(max.X - min.X) / (MathF.Abs(u1 - u0) * picture.PageSize.X)) is not { } page)
                return;
            texture = page.Texture;
        }

        var left = Packed(colour);
        list.Quad(texture, a, b, c, d, u0, v0, u1, v1, left, colour == atRight ? left : Packed(atRight));
    }

    /// <summary>Any four corners in the element's own space, all of one colour, for lines and shapes that no picture gives.</summary>
    public void Shape(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rgba colour)
    {
        list.Quad(white.Texture,
            Vector2.Transform(a, _toWindow), Vector2.Transform(b, _toWindow),
            Vector2.Transform(c, _toWindow), Vector2.Transform(d, _toWindow), 0, 0, 1, 1, Packed(colour));
    }

    /// <summary>A picture, or a plain square without one, around a point and turned by degrees.</summary>
    public void Turned(Sprite? picture, Vector2 centre, Vector2 size, float degrees, Rgba colour)
    {
        var (sine, cosine) = MathF.SinCos(degrees * MathF.PI / 180);
        Vector2 right = new Vector2(cosine, sine) * size.X / 2, up = new Vector2(-sine, cosine) * size.Y / 2;
        if (picture is null)
        {
            Shape(centre - right + up, centre + right + up, centre + right - up, centre - right - up, colour);
            return;
        }

        if (Ready(picture, PixelsAcross(size.X) / picture.Size.X) is not { } page)
            return;
        var (from, to) = picture.Filled;
        list.Quad(page.Texture, Corner(from.X, from.Y), Corner(to.X, from.Y), Corner(to.X, to.Y), Corner(from.X, to.Y),
            Across(from.X), Down(from.Y), Across(to.X), Down(to.Y), Packed(colour));

        Vector2 Corner(float x, float y) => Vector2.Transform(centre + (right * ((2 * x) - 1)) + (up * (1 - (2 * y))), _toWindow);
        float Across(float x) => picture.U0 + (x * (picture.U1 - picture.U0));
        float Down(float y) => picture.V0 + (y * (picture.V1 - picture.V0));
    }

    /// <summary>
    /// Puts the corners of a rectangle of the element's own space on whole pixels of the window. What grows, turns or lies on the map stays
    /// where it is, or it would tremble.
    /// </summary>
    public (Vector2 Min, Vector2 Max) OnPixels(Vector2 min, Vector2 max)
    {
        if (!_isCanvas || !IsPlain(Growth))
            return (min, max);
        var (scale, origin) = (new Vector2(_toWindow.M11, _toWindow.M22), _toWindow.Translation);
        Vector2 first = (min * scale) + origin, last = (max * scale) + origin;
        var (left, right) = OnPixels(first.X, last.X);
        var (bottom, top) = OnPixels(first.Y, last.Y);
        return ((new Vector2(left, bottom) - origin) / scale, (new Vector2(right, top) - origin) / scale);
    }

    /// <summary>A thin line has the same width wherever it stands. Anything else ends on the pixel on which its neighbours end, too.</summary>
    private static (float From, float To) OnPixels(float from, float to)
    {
        const float Thin = 8;
        var start = MathF.Floor(from + 0.5f);
        return (start, MathF.Abs(to - from) < Thin ? start + MathF.Round(to - from) : MathF.Floor(to + 0.5f));
    }

    /// <summary>Draws one character. It begins at the point <paramref name="pen"/> on its baseline, in the element's own space.</summary>
    public void Glyph(Face face, float size, int codepoint, Vector2 pen, Rgba colour)
    {
        var growth = Growth;
        var isPlain = IsPlain(growth);
        var pixels = Math.Max(1, (int)MathF.Round(size * PixelsPerUnit * (isPlain ? 1 : Step(growth))));
        var glyph = fonts.Glyph(face, pixels, codepoint);
        if (glyph.IsEmpty)
            return;
        if (isPlain)
        {
            SharpGlyph(glyph, Vector2.Transform(pen, _toWindow), colour);
            return;
        }

        var unit = size / pixels;
        float left = pen.X + (glyph.OffsetX * unit), top = pen.Y - (glyph.OffsetY * unit);
        Quad(null, glyph.Texture, new Vector2(left, top - (glyph.Height * unit)), new Vector2(left + (glyph.Width * unit), top),
            glyph.U0, glyph.V0, glyph.U1, glyph.V1, colour, colour);
    }

    /// <summary>Text that neither grows nor turns is put on whole pixels, one pixel of the glyph on one of the window.</summary>
    private void SharpGlyph(Glyph glyph, Vector2 pen, Rgba colour)
    {
        float left = MathF.Round(pen.X + glyph.OffsetX), top = MathF.Round(pen.Y + glyph.OffsetY);
        float right = left + glyph.Width, bottom = top + glyph.Height;
        Vector2 a = new(left, top), b = new(right, top), c = new(right, bottom), d = new(left, bottom);
        if (!IsOutside(a, b, c, d))
            list.Quad(glyph.Texture, a, b, c, d, glyph.U0, glyph.V0, glyph.U1, glyph.V1, Packed(colour));
    }

    /// <summary>Growing text uses glyphs of few sizes, or a page that pops up would have each character drawn anew in every frame.</summary>
    private static float Step(float growth) => MathF.Pow(2, MathF.Ceiling(MathF.Log2(Math.Max(growth, 0.01f) / 1.1f)));

    private uint Packed(Rgba colour) => (_tint == Rgba.White ? colour : colour.Times(_tint)).Packed(_alpha);

    private PixelRect? ClipFor(Element element)
    {
        if (element.GetOrNull<Clip>() is null)
            return null;
        var toWindow = element.World * _rootToWindow;
        Vector2 min = element.LocalMin, max = min + element.ActualSize;
        Vector2 a = Vector2.Transform(min, toWindow), b = Vector2.Transform(max, toWindow);
        int left = (int)MathF.Floor(Math.Min(a.X, b.X)), top = (int)MathF.Floor(Math.Min(a.Y, b.Y));
        return new PixelRect(left, top,
            (int)MathF.Ceiling(Math.Max(a.X, b.X)) - left, (int)MathF.Ceiling(Math.Max(a.Y, b.Y)) - top);
    }

    private bool IsOutside(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var clip = list.Clip;
        return Math.Max(Math.Max(a.X, b.X), Math.Max(c.X, d.X)) <= clip.X ||
               Math.Min(Math.Min(a.X, b.X), Math.Min(c.X, d.X)) >= clip.Right ||
               Math.Max(Math.Max(a.Y, b.Y), Math.Max(c.Y, d.Y)) <= clip.Y ||
               Math.Min(Math.Min(a.Y, b.Y), Math.Min(c.Y, d.Y)) >= clip.Bottom;
    }

    /// <summary>
    /// The width in window pixels, by which a texture size is chosen. On the canvas the scale of the element is ignored: a page that grows
    /// while it opens would load all sizes of its pictures one after the other.
    /// </summary>
    private float PixelsAcross(float width) =>
        width * (_isCanvas ? PixelsPerUnit : MathF.Sqrt((_toWindow.M11 * _toWindow.M11) + (_toWindow.M12 * _toWindow.M12)));

    /// <summary>Hands parts of the texture to the host as long as the frame has time.</summary>
    private bool Load(TexturePage page)
    {
        _hasLoaded = true;
        do
        {
            if (page.LoadPart())
                return true;
        }
        while (IsEarly);
        return false;
    }

    /// <summary>The texture to show a picture from; null while it is not there.</summary>
    private TexturePage? Ready(Sprite picture, float shrinking)
    {
        var page = picture.PageFor(shrinking);
        if (page.IsLoaded || (_curtain is null && !_isPatient))
            return page;
        if (page.Prepare() && HasTime && Load(page))
            return page;
        if (picture.IsLoaded)
        {
            HasStandIns = true;
            return picture.Page;
        }

        if (_curtain is null)
            HasGaps = true;
        else
            HasLeftOut = true;
        return null;
    }
}
