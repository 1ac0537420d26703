using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Mofeng.Desktop.Devices;

/// <summary>Keeps the size and the place that the player has given the window, and whether it fills the screen, for the next start.</summary>
internal sealed class WindowKeeper
{
    /// <summary>
    /// Milliseconds for which the window must not have moved before its place is kept. When the player maximises it, it already has the new size a
    /// moment before the system reports it as maximised.
    /// </summary>
    private const int Settled = 500;

    private readonly GameWindow _window;
    private readonly GraphicsDeviceManager _graphics;
    private readonly string? _folder;

    /// <summary>How the window opens; null when a size was asked for, and the framework finds the place.</summary>
    private readonly WindowPlace? _begins;

    /// <summary>What the window returns to from full screen: its size while it stands free, and whether it was maximised.</summary>
    private Point _windowSize;

    private bool _wasMaximised;

    /// <summary>The screens when the game began to fill one. If one has gone since, the place of the window may have gone with it.</summary>
    private IReadOnlyList<Rectangle> _screens = [];

    /// <summary>
    /// The window opens with the size that the player has given it, and fills the screen only then: some systems would otherwise not know to
    /// which size it returns.
    /// </summary>
    private bool _isToBeMaximised;

    /// <summary>
    /// Place and size of the window while it is neither maximised nor full screen: as seen in the latest frame, and the last ones that stayed for
    /// <see cref="Settled"/>.
    /// </summary>
    private Rectangle _seen, _place;

    /// <summary>Since when the window stands as seen, and since when it is back from full screen.</summary>
    private long _seenSince, _backSince;

    /// <param name="window">The window, which is not open yet.</param>
    /// <param name="graphics">Opens the window later, with the size that is set here.</param>
    /// <param name="size">A size that was asked for at this start only. The kept one is then neither used nor changed.</param>
    /// <param name="folder">The folder in which size and place are kept; null when a robot plays.</param>
    public WindowKeeper(GameWindow window, GraphicsDeviceManager graphics, (int Width, int Height)? size, string? folder)
    {
        (_window, _graphics, _folder) = (window, graphics, size is null ? folder : null);
        if (size is null)
            _begins = (_folder is null ? null : WindowPlace.Read(_folder)?.FitTo(Sdl.Screens)) ?? WindowPlace.FirstOn(Sdl.Screens.FirstOrDefault(WholeScreen));
        var (width, height) = size ?? (_begins!.Width, _begins.Height);
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (width, height);
        _windowSize = new Point(width, height);
    }

    /// <summary>To be called once the window is there, but not shown yet. Gives it its place.</summary>
    public void Restore()
    {
        if (_begins is null)
            return;
        _window.Position = new Point(_begins.X, _begins.Y);
        _seen = _place = new Rectangle(_begins.X, _begins.Y, _begins.Width, _begins.Height);
        if (!_begins.IsFullScreen)
        {
            _isToBeMaximised = _begins.IsMaximised;
            return;
        }

        ToggleFullScreen();
        _wasMaximised = _begins.IsMaximised;
    }

    /// <summary>To be called in each frame. Notes when the player has moved the window or changed its size.</summary>
    public void Watch()
    {
        if (_isToBeMaximised && Sdl.IsShown(_window.Handle))
        {
            Sdl.Maximise(_window.Handle);
            _isToBeMaximised = false;
        }

        if (_folder is null || !Sdl.StandsFree(_window.Handle))
            return;
        var now = new Rectangle(_window.Position - Sdl.ShiftOf(_window.Handle), _window.ClientBounds.Size);
        if (now != _seen)
            (_seen, _seenSince) = (now, Environment.TickCount64);
        else if (Environment.TickCount64 - _seenSince >= Settled)
            _place = _seen;
    }

    /// <summary>Switches full screen on or off. The size of the window is restored here, as the framework does not remember it.</summary>
    public void ToggleFullScreen()
    {
        if (!_graphics.IsFullScreen)
        {
            _wasMaximised = Sdl.IsMaximised(_window.Handle);
            if (!_wasMaximised && Environment.TickCount64 - _backSince >= Settled)
                _place = _seen; // also when the player has moved it only just now; but right after full screen, place and frame do not fit together yet
            _windowSize = _wasMaximised && !_place.IsEmpty ? _place.Size : _window.ClientBounds.Size;
        }

        _graphics.ToggleFullScreen();
        if (_graphics.IsFullScreen)
        {
            _screens = Sdl.Screens;
            return;
        }

        _backSince = Environment.TickCount64;
        (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight) = (_windowSize.X, _windowSize.Y);
        _graphics.ApplyChanges();
        if (!_place.IsEmpty && Sdl.Screens.SequenceEqual(_screens))
            _window.Position = _place.Location + Sdl.ShiftOf(_window.Handle); // the library forgets the frame, and the window would sink by its title
        if (_wasMaximised)
            Sdl.Maximise(_window.Handle);
    }

    public void Keep()
    {
        if (_folder is null)
            return;
        var place = Sdl.StandsFree(_window.Handle) || _place.IsEmpty ? _seen : _place;
        if (!place.IsEmpty)
            new WindowPlace(place.X, place.Y, place.Width, place.Height, _graphics.IsFullScreen ? _wasMaximised : Sdl.IsMaximised(_window.Handle), _graphics.IsFullScreen).Write(_folder);
    }

    private static Rectangle WholeScreen => new(0, 0, GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Width, GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Height);
}
