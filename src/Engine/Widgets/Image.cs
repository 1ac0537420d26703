using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Widgets;

public enum ImageFill
{
    /// <summary>Stretched to the element; a picture with borders keeps them.</summary>
    Stretched,

    /// <summary>As large as fits without a change of shape.</summary>
    Whole,

    Tiled,

    /// <summary>Shown from one side up to <see cref="Image.Amount"/>, as bars do.</summary>
    FromLeft,

    FromRight,

    FromBottom,
}

/// <summary>A picture. Without one it shows nothing, so a missing icon leaves a gap and no white box.</summary>
public sealed class Image : Graphic, IMeasured
{
    private Sprite? _picture;
    private float _amount = 1;

    public Image() => Solid = true;

    [Setting]
    public Sprite? Picture
    {
        get => _picture;
        set
        {
            if (ReferenceEquals(_picture, value))
                return;
            _picture = value;
            MarkLayout();
        }
    }

    [Setting]
    public ImageFill Fill
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }

    /// <summary>The visible part, 0 to 1, of an image that fills from a side. Values outside are cut.</summary>
    [Setting]
    public float Amount
    {
        get => _amount;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (_amount == value)
                return;
            _amount = value;
            Redraw();
        }
    }

    [Setting]
    public bool Mirrored
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }

    /// <summary>What its colour turns into at the right edge, for a light that comes from one side; null for the same everywhere.</summary>
    public Rgba? ColourAtRight
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }

    /// <summary>
    /// In units. The picture is drawn so much taller, upwards from its foot: people on the map breathe by it, and no layout has to run.
    /// </summary>
    public float Swell
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }

    /// <summary>
    /// The picture that a <see cref="Button"/> shows while it is off, drawn in place of the usual one. Only the button sets it, never a
    /// page, and a copy of the element starts without it.
    /// </summary>
    internal Sprite? Instead
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            field = value;
            Redraw();
        }
    }

    public Vector2 PreferredSize => _picture?.Size ?? Vector2.Zero;

    public void TakeNaturalSize()
    {
        if (_picture is not null)
            Element.Size = _picture.Size;
    }

    protected internal override void Paint(Painter painter)
    {
        if ((Instead ?? _picture) is not { } sprite)
            return;
        Vector2 min = Element.LocalMin, size = Element.ActualSize + new Vector2(0, Swell);
        switch (Fill)
        {
            case ImageFill.Stretched when !sprite.Border.IsEmpty:
                PaintNineParts(painter, sprite, min, size);
                break;
            case ImageFill.Tiled:
                PaintTiles(painter, sprite, min, size);
                break;
            case ImageFill.Whole:
                var scale = Math.Min(size.X / sprite.Size.X, size.Y / sprite.Size.Y);
                var shown = sprite.Size * scale;
                Part(painter, sprite, min + ((size - shown) / 2), shown, 0, 0, 1, 1);
                break;
            case ImageFill.FromLeft:
                Part(painter, sprite, min, size with { X = size.X * _amount }, 0, 0, _amount, 1);
                break;
            case ImageFill.FromRight:
                Part(painter, sprite, min with { X = min.X + (size.X * (1 - _amount)) }, size with { X = size.X * _amount }, 1 - _amount, 0, 1, 1);
                break;
            case ImageFill.FromBottom:
                Part(painter, sprite, min, size with { Y = size.Y * _amount }, 0, 1 - _amount, 1, 1);
                break;
            default:
                Part(painter, sprite, min, size, 0, 0, 1, 1);
                break;
        }
    }

    // Parts of the picture are given from its upper left corner, places in the element from the lower left one.
    private void Part(Painter painter, Sprite sprite, Vector2 min, Vector2 size, float u0, float v0, float u1, float v1)
    {
        if (size.X <= 0 || size.Y <= 0)
            return;
        float width = sprite.U1 - sprite.U0, height = sprite.V1 - sprite.V0;
        float left = sprite.U0 + (u0 * width), right = sprite.U0 + (u1 * width);
        if (Mirrored)
            (left, right) = (right, left);
        float top = sprite.V0 + (v0 * height), bottom = sprite.V0 + (v1 * height);
        if (ColourAtRight is { } far && far != Colour)
            painter.Quad(sprite, min, min + size, left, top, right, bottom, Rgba.Lerp(Colour, far, u0), Rgba.Lerp(Colour, far, u1));
        else
            painter.Quad(sprite, min, min + size, left, top, right, bottom, Colour);
    }

    private void PaintNineParts(Painter painter, Sprite sprite, Vector2 min, Vector2 size)
    {
        (min, var max) = painter.OnPixels(min, min + size); // or the thin lines of a frame would be of different strength
        size = max - min;
        var border = sprite.Border;
        // Edges shrink together when the element is smaller than both of them.
        var shrinkX = Math.Min(1, size.X / Math.Max(1, border.Left + border.Right));
        var shrinkY = Math.Min(1, size.Y / Math.Max(1, border.Top + border.Bottom));
        Span<float> xs = [0, border.Left * shrinkX, size.X - (border.Right * shrinkX), size.X];
        Span<float> ys = [0, border.Top * shrinkY, size.Y - (border.Bottom * shrinkY), size.Y];
        Span<float> us = [0, border.Left / sprite.Size.X, 1 - (border.Right / sprite.Size.X), 1];
        Span<float> vs = [0, border.Top / sprite.Size.Y, 1 - (border.Bottom / sprite.Size.Y), 1];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var part = new Vector2(xs[column + 1] - xs[column], ys[row + 1] - ys[row]);
                Part(painter, sprite, new Vector2(min.X + xs[column], min.Y + size.Y - ys[row + 1]), part,
                    us[column], vs[row], us[column + 1], vs[row + 1]);
            }
        }
    }

    private void PaintTiles(Painter painter, Sprite sprite, Vector2 min, Vector2 size)
    {
        for (float y = 0; y < size.Y; y += sprite.Size.Y)
        {
            for (float x = 0; x < size.X; x += sprite.Size.X)
            {
                float width = Math.Min(sprite.Size.X, size.X - x), height = Math.Min(sprite.Size.Y, size.Y - y);
                Part(painter, sprite, new Vector2(min.X + x, min.Y + size.Y - y - height), new Vector2(width, height),
                    0, 0, width / sprite.Size.X, height / sprite.Size.Y);
            }
        }
    }
}
