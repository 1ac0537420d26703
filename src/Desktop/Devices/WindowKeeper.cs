using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Mofeng.Desktop.Devices;

/// <summary>The size of the window, its place on the screen and whether it fills it: chosen by the player and kept until the next evening.</summary>
internal sealed class WindowKeeper
{
    /// <summary>
    /// Milliseconds for which a window must stand still before its place counts. One that is being maximised has its new size a moment before
    /// the system says why.
    /// </summary>
    private const int Settled = 500;

    private readonly GameWindow _window;
    private readonly GraphicsDeviceManager _graphics;
    private readonly string? _folder;
    private readonly WindowPlace? _last;
    private Point _windowSize;

    /// <summary>The window as it stands on the screen among others, and as it did before its latest change.</summary>
    private Rectangle _seen, _place;

    private long _seenSince;

    /// <param name="window">Not open yet.</param>
    /// <param name="graphics">Opens it.</param>
    /// <param name="size">Asked for this time; the player's own window is neither used then nor changed.</param>
    /// <param name="folder">Where the player's window is kept; nothing when a robot plays.</param>
    public WindowKeeper(GameWindow window, GraphicsDeviceManager graphics, (int Width, int Height)? size, string? folder)
    {
        (_window, _graphics, _folder) = (window, graphics, size is null ? folder : null);
        _last = _folder is null ? null : WindowPlace.Read(_folder)?.FitTo(Sdl.Screens);
        var (width, height) = size ?? (_last is null ? SizeFor(GraphicsAdapter.DefaultAdapter.CurrentDisplayMode) : (_last.Width, _last.Height));
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (width, height);
        _windowSize = new Point(width, height);
    }

    /// <summary>To be called when the window is there.</summary>
    public void Restore()
    {
        if (_last is null)
            return;
        _window.Position = new Point(_last.X, _last.Y);
        _seen = _place = new Rectangle(_last.X, _last.Y, _last.Width, _last.Height);
        if (_last.IsMaximised)
            Sdl.Maximise(_window.Handle);
        if (_last.IsFullScreen)
            ToggleFullScreen();
    }

    /// <summary>To be called in each frame.</summary>
    public void Watch()
    {
        if (_folder is null || !Sdl.StandsFree(_window.Handle))
            return;
        var now = new Rectangle(_window.Position - Sdl.ShiftOf(_window.Handle), _window.ClientBounds.Size);
        if (now != _seen)
            (_seen, _seenSince) = (now, Environment.TickCount64);
        else if (Environment.TickCount64 - _seenSince >= Settled)
            _place = _seen;
    }

    /// <summary>The framework forgets how large the window was.</summary>
    public void ToggleFullScreen()
    {
        if (!_graphics.IsFullScreen)
            _windowSize = _window.ClientBounds.Size;
        _graphics.ToggleFullScreen();
        if (_graphics.IsFullScreen)
            return;
        (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight) = (_windowSize.X, _windowSize.Y);
        _graphics.ApplyChanges();
    }

    public void Keep()
    {
        if (_folder is null)
            return;
        var place = Sdl.StandsFree(_window.Handle) || _place.IsEmpty ? _seen : _place;
        if (!place.IsEmpty)
            new WindowPlace(place.X, place.Y, place.Width, place.Height, Sdl.IsMaximised(_window.Handle), _graphics.IsFullScreen).Write(_folder);
    }

    // A window as large as the screen would hide its own edges behind the system's bars, and on a very fine one it would be tiny.
    private static (int Width, int Height) SizeFor(DisplayMode screen)
    {
        const int Width = 1600, Height = 900;
        var fits = Math.Min(Math.Max(1, screen.Width * 0.6f / Width), Math.Min(screen.Width * 0.94f / Width, screen.Height * 0.9f / Height));
        return ((int)(Width * fits), (int)(Height * fits));
    }
}
