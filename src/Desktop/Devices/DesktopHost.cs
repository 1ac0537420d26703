using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Mofeng.Desktop.Drawing;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;

namespace Mofeng.Desktop.Devices;

/// <summary>Window, graphics card, sound card and typefaces behind the interface that the stage knows.</summary>
internal sealed class DesktopHost : IHost, IDisposable
{
    private readonly GraphicsDevice _device;
    private readonly TextureShelf _textures;
    private readonly QuadDrawer _drawer;
    private readonly GlyphShelf _glyphs;
    private readonly Action _quit;
    private DrawList? _latest;
    private bool _takesText;
    private (int Width, int Height) _glyphsFor;

    public DesktopHost(GraphicsDevice device, string fontFolder, ISpeaker speaker, Action quit)
    {
        (_device, _quit, Speaker) = (device, quit, speaker);
        _textures = new TextureShelf(device);
        _drawer = new QuadDrawer(device, _textures);
        _glyphs = new GlyphShelf(device, _textures, fontFolder);
        _glyphsFor = WindowSize;
    }

    public IFonts Fonts => _glyphs;

    public ISpeaker Speaker { get; }

    public (int Width, int Height) WindowSize =>
        (_device.PresentationParameters.BackBufferWidth, _device.PresentationParameters.BackBufferHeight);

    public string Clipboard
    {
        get => Sdl.Clipboard;
        set => Sdl.Clipboard = value;
    }

    /// <summary>Drawing calls of the latest picture.</summary>
    public int DrawingCalls => _drawer.Calls;

    public int BeginTexture(int width, int height) => _textures.Begin(width, height);

    public void FillTexture(int texture, int top, ReadOnlySpan<byte> rgba) => _textures.Fill(texture, top, rgba);

    public void ReleaseTexture(int texture) => _textures.Release(texture);

    public void Draw(DrawList list)
    {
        _latest = list;
        _drawer.Draw(list);
    }

    /// <summary>Shows the latest picture again, for a window that another one has covered.</summary>
    public bool DrawAgain()
    {
        if (_latest is null)
            return false;
        _drawer.Draw(_latest);
        return true;
    }

    /// <summary>Waits until the graphics card has finished drawing.</summary>
    public void Finish() => Sdl.FinishDrawing();

    public void SavePicture(DrawList list, string file)
    {
        var (width, height) = WindowSize;
        using var target = new RenderTarget2D(_device, width, height);
        _device.SetRenderTarget(target);
        _drawer.Draw(list);
        _device.SetRenderTarget(null);
        var pixels = new byte[width * height * 4];
        target.GetData(pixels);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        PngFile.Write(stream, width, height, pixels);
    }

    /// <summary>How opaque a texture is at each point of it, 0 to 1.</summary>
    public Func<System.Numerics.Vector2, float> OpacityOf(int texture) => _textures.OpacityOf(texture);

    /// <summary>Characters are drawn at their final size, so a window of another size needs all of them anew.</summary>
    public void NoticeWindowSize()
    {
        if (_glyphsFor == WindowSize)
            return;
        _glyphsFor = WindowSize;
        _glyphs.Clear();
    }

    public void PlaceTextInput(PixelRect? caret)
    {
        if (caret is { } place)
            Sdl.PlaceTextInput(place);
        if (_takesText == caret.HasValue)
            return; // starting again would delete what the player has half written
        _takesText = caret.HasValue;
        if (_takesText)
            Sdl.StartTextInput();
        else
            Sdl.StopTextInput();
    }

    public void OpenWebPage(string address)
    {
        // Only web addresses are opened: the system would also start programs this way.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return;
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception failure) when (failure is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Engine.Core.Log.Error($"No browser opened {uri}: {failure.Message}");
        }
    }

    public void Quit() => _quit();

    public void Dispose()
    {
        _glyphs.Dispose();
        _drawer.Dispose();
        _textures.Dispose();
    }
}
