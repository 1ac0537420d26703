using System.Numerics;

namespace Mofeng.Engine.Draw;

/// <summary>Widths of the parts at a picture's edges that keep their size when it is stretched.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => Left == 0 && Top == 0 && Right == 0 && Bottom == 0;
}

/// <summary>A named part of a texture. The texture is loaded when a picture on it is first shown.</summary>
/// <param name="filled">The part of the picture that lies on the texture. The rest is clear, and other pictures use its room.</param>
public sealed class Sprite(string name, TexturePage page, int x, int y, int width, int height, Border border = default, PartOfTexture? filled = null)
{
    /// <summary>In pixels. For a smaller picture it is faster to draw the air than to leave it out.</summary>
    private const int Large = 200 * 200;

    private Coverage? _coverage;
    private List<PartOfTexture> _parts = filled is { } part ? [part] : [];

    public string Name => name;

    public Vector2 Size { get; } = new(width, height);

    public Border Border => border;

    public int Texture => page.Texture;

    /// <summary>The smallest version of the texture that still has a pixel for each one of the window.</summary>
    /// <param name="shrinking">Pixels of the window for each of the picture.</param>
    internal TexturePage PageFor(float shrinking)
    {
        var fitting = page;
        // Pictures with borders always use the full size, since their borders are not scaled down with the rest.
        for (; border.IsEmpty && shrinking <= 0.5f && fitting.Smaller is { } smaller; shrinking *= 2)
            fitting = smaller;
        return fitting;
    }

    /// <summary>The texture at full size. It is shown until a smaller one that fits better is ready.</summary>
    internal TexturePage Page => page;

    /// <summary>Begins to load the texture beside the game, so that the frame that first shows it need not wait.</summary>
    /// <returns>True when the texture is ready to be drawn.</returns>
    public bool Prepare() => page.Prepare();

    public bool IsLoaded => page.IsLoaded;

    /// <summary>The parts of a picture where there is anything to see; none when it has to be drawn whole.</summary>
    internal List<PartOfTexture> Parts
    {
        get
        {
            if (width * height >= Large && page.Coverage is { } coverage && coverage != _coverage)
                (_coverage, _parts) = (coverage, coverage.PartsOf(filled ?? new PartOfTexture(x, y, x + width, y + height)));
            return _parts;
        }
    }

    /// <summary>The corners of what lies on the texture: (0, 0) is the picture's upper left one, (1, 1) the lower right one.</summary>
    internal (Vector2 From, Vector2 To) Filled { get; } = filled is { } area
        ? (new Vector2(area.Left - x, area.Top - y) / new Vector2(width, height), new Vector2(area.Right - x, area.Bottom - y) / new Vector2(width, height))
        : (Vector2.Zero, Vector2.One);

    internal Vector2 PageSize => new(page.Width, page.Height);

    public float U0 { get; } = (float)x / page.Width;

    public float V0 { get; } = (float)y / page.Height;

    public float U1 { get; } = (float)(x + width) / page.Width;

    public float V1 { get; } = (float)(y + height) / page.Height;
}

/// <summary>A texture with many pictures, handed to the host when the first of them is drawn.</summary>
/// <param name="prepare">Begins to unpack the texture on another thread, and returns whether that is done.</param>
/// <param name="drop">Throws away what has been prepared and never drawn.</param>
/// <param name="loadPart">
/// Hands one part of the texture to the host, and returns the texture's number with the last part. Without it the texture goes as a whole.
/// </param>
public sealed class TexturePage(int width, int height, Func<int> load, Func<bool>? prepare = null, Action? drop = null, Func<int?>? loadPart = null)
{
    private int? _texture;

    /// <summary>Known once the texture has been loaded, if parts of it are clear.</summary>
    public Coverage? Coverage { get; set; }

    /// <summary>The same texture at half the size, made when the archive was packed. The large one drawn so small would have jagged lines.</summary>
    public TexturePage? Smaller { get; set; }

    public int Width => width;

    public int Height => height;

    public int Texture => _texture ??= load();

    public bool IsLoaded => _texture.HasValue;

    /// <summary>Announced by <see cref="Core.Stage.Expect"/>, and not given back since.</summary>
    internal bool IsExpected { get; set; }

    /// <summary>Hands a part of it to the host, and tells whether that was the last one.</summary>
    internal bool LoadPart()
    {
        _texture ??= loadPart is null ? load() : loadPart();
        return IsLoaded;
    }

    public bool Prepare() => IsLoaded || prepare is null || prepare();

    /// <summary>Gives the texture back; the next use loads it again.</summary>
    public int? Forget()
    {
        IsExpected = false;
        drop?.Invoke();
        var texture = _texture;
        _texture = null;
        return texture;
    }
}
