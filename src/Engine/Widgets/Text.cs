using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Typesetting;

namespace Mofeng.Engine.Widgets;

public enum TextAlign
{
    Left,
    Centre,
    Right,
}

public enum TextVerticalAlign
{
    Top,
    Middle,
    Bottom,
}

/// <summary>
/// A text in its element's rectangle. It is set anew only after a change, so showing it costs no more than its characters.
/// What players have written goes through <see cref="RichText.Escape"/> or into a text that is not <see cref="Rich"/>.
/// </summary>
public sealed class Text : Graphic, IMeasured
{
    private static readonly Vector2[] OutlineSteps =
        [new(-1, 0), new(1, 0), new(0, -1), new(0, 1), new(-0.7f, -0.7f), new(-0.7f, 0.7f), new(0.7f, -0.7f), new(0.7f, 0.7f)];

    private readonly TextBlock _block = new();
    private string _value = "";
    private Face _face;
    private float _size = 26, _minSize, _shrunk = 1, _lineSpacing = 1, _outlineWidth = 2;
    private bool _rich = true, _wrap = true, _vertical;
    private Rgba _outline = Rgba.Clear;
    private TextAlign _align;
    private TextVerticalAlign _verticalAlign = TextVerticalAlign.Middle;
    private bool _isStale = true;
    private Vector2 _setFor;

    /// <summary>A text has the colour "ink" unless the template sets another.</summary>
    public Text() => Colour = Palette.Read("ink") ?? new Rgba(0, 0, 0);

    [Setting]
    public string Value
    {
        get => _value;
        set => Reset(ref _value, value ?? "");
    }

    [Setting]
    public Face Face { get => _face; set => Reset(ref _face, value); }

    [Setting]
    public float Size { get => _size; set => Reset(ref _size, value); }

    /// <summary>Rather than standing out of its rectangle the text shrinks, down to this size. 0 lets it stand out.</summary>
    [Setting]
    public float MinSize { get => _minSize; set => Reset(ref _minSize, value); }

    [Setting]
    public TextAlign Align { get => _align; set => Reset(ref _align, value); }

    [Setting]
    public TextVerticalAlign VerticalAlign { get => _verticalAlign; set => Reset(ref _verticalAlign, value); }

    /// <summary>Understands tags.</summary>
    [Setting]
    public bool Rich { get => _rich; set => Reset(ref _rich, value); }

    /// <summary>Breaks lines at the element's width.</summary>
    [Setting]
    public bool Wrap { get => _wrap; set => Reset(ref _wrap, value); }

    /// <summary>One character under the other.</summary>
    [Setting]
    public bool Vertical { get => _vertical; set => Reset(ref _vertical, value); }

    [Setting]
    public float LineSpacing { get => _lineSpacing; set => Reset(ref _lineSpacing, value); }

    [Setting]
    public Rgba Outline { get => _outline; set => Repaint(ref _outline, value); }

    [Setting]
    public float OutlineWidth { get => _outlineWidth; set => Repaint(ref _outlineWidth, value); }

    /// <summary>The width of the text if nothing broke its lines or made it shrink, and its height in the element's present width.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            var block = Block();
            var length = block.NaturalLength / _shrunk;
            return _vertical ? new Vector2(block.Size.X, length) : new Vector2(length, block.Size.Y);
        }
    }

    /// <summary>Whether all of it stands in its rectangle. The margins of its outer characters may stand out.</summary>
    public bool HasRoom
    {
        get
        {
            Block();
            return Fits(Element.ActualSize + new Vector2(_size * _shrunk / 4), _shrunk);
        }
    }

    /// <summary>Lines as they are broken now.</summary>
    public int LineCount => Block().LineCount;

    /// <summary>Every character in its place, counted from <see cref="Corner"/>, y downward.</summary>
    public ReadOnlySpan<Letter> Letters => Block().Letters;

    /// <summary>Upper left corner of the lines, in the element's own space.</summary>
    public Vector2 Corner
    {
        get
        {
            var block = Block();
            Vector2 min = Element.LocalMin, free = Element.ActualSize - block.Size;
            var below = _verticalAlign switch { TextVerticalAlign.Top => free.Y, TextVerticalAlign.Middle => free.Y / 2, _ => 0 };
            return new Vector2(min.X + (_vertical ? free.X * Share(_align) : 0), min.Y + below + block.Size.Y);
        }
    }

    protected internal override void Paint(Painter painter)
    {
        if (_value.Length == 0)
            return;
        var corner = Corner;
        if (_outline.A > 0)
        {
            var colour = _outline with { A = (byte)(_outline.A * Rim(painter.Presence, Colour.A / 255f)) };
            foreach (var step in OutlineSteps)
                PaintLetters(painter, corner + (step * _outlineWidth), colour);
        }

        PaintLetters(painter, corner, null);
    }

    /// <summary>
    /// The opacity of each of the eight copies that form the outline. They overlap, so together they would look stronger than a letter that
    /// fades; this way they fade with the square of its opacity.
    /// </summary>
    private static float Rim(float presence, float colour)
    {
        const float prints = 4; // so many of the eight lie over each other at most places
        var letter = presence * colour;
        return letter >= 1 ? 1 : (1 - MathF.Pow(1 - (letter * letter), 1 / prints)) / MathF.Max(presence, 0.01f);
    }

    private void PaintLetters(Painter painter, Vector2 corner, Rgba? forAll)
    {
        foreach (ref readonly var letter in _block.Letters)
        {
            if (letter.Codepoint <= ' ')
                continue;
            var colour = forAll ?? (letter.Colour is { } own ? own with { A = (byte)(own.A * Colour.A / 255) } : Colour);
            painter.Glyph(letter.Face, letter.Size, letter.Codepoint, new Vector2(corner.X + letter.X, corner.Y - letter.Y), colour);
        }
    }

    private TextBlock Block()
    {
        var room = Element.ActualSize;
        if (!_isStale && room == _setFor)
            return _block;
        _isStale = false;
        _setFor = room;
        var fonts = Element.Stage.Host.Fonts;
        var along = _vertical ? room.Y : room.X;
        var style = new TextStyle(_face, _size, _rich, _vertical, _lineSpacing, _wrap ? along : float.PositiveInfinity, along, Share(_align));
        _shrunk = 1;
        _block.Set(fonts, _value, style);
        if (_minSize > 0 && _minSize < _size && !Fits(room, 1))
            Shrink(fonts, style, room);
        return _block;
    }

    private void Shrink(IFonts fonts, TextStyle style, Vector2 room)
    {
        int low = (int)_minSize, high = (int)_size; // the text fits at "low" (or is as small as allowed), and does not fit at "high"
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            _block.Set(fonts, _value, style, middle / _size);
            if (Fits(room, middle / _size))
                low = middle;
            else
                high = middle;
        }

        _shrunk = low / _size;
        _block.Set(fonts, _value, style, _shrunk);
    }

    private bool Fits(Vector2 room, float scale)
    {
        // Room above and below the characters of a line may stand out: nothing is drawn there.
        var slack = _vertical ? 0 : (Element.Stage.Host.Fonts.Metrics(_face).Height - 1) * _size * scale;
        return _block.Size.X <= room.X + 0.5f && _block.Size.Y - slack <= room.Y + 0.5f;
    }

    private static float Share(TextAlign align) => (int)align / 2f;

    private void Reset<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        _isStale = true;
        MarkLayout();
    }

    private void Repaint<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }
}
