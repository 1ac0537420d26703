/*
 * Checks what a DesktopHost draws by comparing saved PNG files byte for byte. The constructor
 * opens a hidden screen, a window with its graphics device and the host that draws on it. The test
 * then changes the window's size, the letters and the textures in turn, and saves a picture after
 * the steps that matter. After each later Resize it calls NoticeWindowSize before it draws again,
 * since the host is built before those changes.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Desktop;

[Collection(HiddenDevices.Shared)]
public sealed class PictureTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-pictures-").FullName;
    /// <summary>
    /// Field initializers run from top to bottom, so the screen is open before the Game below is
    /// made.
    /// </summary>
    private readonly IDisposable? _screen = HiddenDevices.OpenScreen();
    private readonly Game _window = new();
    private readonly GraphicsDeviceManager _graphics;
    private readonly DesktopHost _host;

    public PictureTests()
    {
        _graphics = new GraphicsDeviceManager(_window) { GraphicsProfile = GraphicsProfile.HiDef };
        Resize(640, 360);
        _window.RunOneFrame();
        _host = new DesktopHost(_window.GraphicsDevice, FontFolder(), new SilentHost(), () => { });
    }

    public void Dispose()
    {
        // Taken down in the reverse order: the host draws with the device, and the window stands
        // on the screen.
        _host.Dispose();
        _graphics.Dispose();
        _window.Dispose();
        _screen?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Both are in one test, because the graphics device works only in the thread that has opened the first window.</summary>
    [Fact]
    public void Letters_are_drawn_anew_for_a_resized_window_and_nothing_is_left_of_a_released_texture()
    {
        var stage = new Stage(_host);
        new Element("Text", stage.Canvas) { Size = Stage.CanvasSize }.Add(new Text { Value = "墨锋", Size = 400, Colour = new Rgba(1, 1, 1) });
        var (empty, written) = (Save(new DrawList()), Save(stage.Compose()));
        Assert.NotEqual(empty, written);

        Resize(1280, 720);
        _host.NoticeWindowSize();
        Save(stage.Compose());
        var (first, second) = (Letter('甲'), Letter('乙'));
        _host.NoticeWindowSize();
        // The window has the same size, so the letters are not drawn anew: 乙 would now come first.
        Assert.Equal((second, first), (Letter('乙'), Letter('甲')));
        Resize(640, 360);
        _host.NoticeWindowSize();
        // Back at the first size the file must match to the byte, so nothing of the larger letters
        // may show.
        Assert.Equal(written, Save(stage.Compose()));

        var (below, above) = (OneColour(255, 0), OneColour(0, 255));
        var hidden = Save(All(below, above));
        // Green hides red until it is released. The same two numbers must then give the picture of
        // red alone, so a quad with a released texture leaves no trace.
        _host.ReleaseTexture(above);
        var open = Save(All(below, above));
        Assert.NotEqual(hidden, open);
        Assert.Equal(Save(All(below)), open);
    }

    private Glyph Letter(char letter) => _host.Fonts.Glyph(Face.Serif, 40, letter);

    private int OneColour(byte red, byte green) => ((IHost)_host).CreateTexture(1, 1, [red, green, 0, 255]);

    /// <summary>Draws each texture over the whole window, the last one on top.</summary>
    private DrawList All(params int[] textures)
    {
        var (width, height) = _host.WindowSize;
        var list = new DrawList();
        list.Reset(new PixelRect(0, 0, width, height));
        foreach (var texture in textures)
            list.Quad(texture, default, new(width, 0), new(width, height), new(0, height), 0, 0, 1, 1, uint.MaxValue);
        return list;
    }

    private byte[] Save(DrawList list)
    {
        // The same file is overwritten each time, so its bytes are read before the next picture is
        // saved.
        var file = Path.Combine(_folder, "picture.png");
        _host.SavePicture(list, file);
        return File.ReadAllBytes(file);
    }

    private void Resize(int width, int height)
    {
        (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight) = (width, height);
        _graphics.ApplyChanges();
    }

    private static string FontFolder()
    {
        // Climbs to the root, where GetDirectoryName gives null. BaseDirectory ends in a
        // separator, which the first step merely removes: /a/b/ becomes /a/b, then /a.
        for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Path.Combine(folder, "build", "content", "fonts") is var fonts && Directory.Exists(fonts))
                return fonts;
        throw new DirectoryNotFoundException("The content has to be built first");
    }
}
