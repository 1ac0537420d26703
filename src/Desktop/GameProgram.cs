using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using Mofeng.Client;
using Mofeng.Desktop.Devices;
using Mofeng.Desktop.Robot;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;

namespace Mofeng.Desktop;

/// <summary>The game's window with its stage, and the loop of thirty frames a second.</summary>
internal sealed class GameProgram : Game, IRobotProgram
{
    private const string Name = "墨锋";

    private const double FrameSeconds = 1.0 / 30;

    /// <summary>Milliseconds between two pictures with --fast. The robot needs none, but without any the graphics driver would free no memory.</summary>
    private const int RarePicture = 300;

    private readonly Options _options;
    private readonly LocalServer? _server;
    private readonly Farewell _farewell;
    private readonly bool _isSecond;
    private readonly WindowKeeper _keeper;
    private readonly Speaker _speaker;
    private readonly RealTimes _times = new();
    private DesktopHost _host = null!;
    private Stage _stage = null!;
    private WindowInput _input = null!;
    private RobotSeat? _robot;
    private double _firstPageAfter;
    private long _lastPicture, _frameBegan;
    private double _unplayed;

    /// <param name="options">What the player has set.</param>
    /// <param name="server">The server that belongs to this game; nothing when it plays on another.</param>
    /// <param name="farewell">Tells when the system asks the game to end.</param>
    /// <param name="isSecond">Another game runs on this machine and has the player's own folder.</param>
    public GameProgram(Options options, LocalServer? server, Farewell farewell, bool isSecond)
    {
        (_options, _server, _farewell, _isSecond) = (options, server, farewell, isSecond);
        _speaker = new Speaker(silent: options.Fast);
        var graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
            HardwareModeSwitch = false,
        };
        _keeper = new WindowKeeper(Window, graphics, options.Size, folder: options.Robot ? null : options.Data);
        Window.Title = Name;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        IsFixedTimeStep = !options.Fast;
        TargetElapsedTime = TimeSpan.FromSeconds(FrameSeconds);
        MaxElapsedTime = (2 * TargetElapsedTime) - TimeSpan.FromTicks(1); // a picture never takes two updates: NextStep makes one long step in their place
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>The graphics driver has given the game a window. What fails from now on is not the driver's fault.</summary>
    public bool HasWindow { get; private set; }

    /// <summary>The window is open and the game has started in it.</summary>
    public bool HasBegun { get; private set; }

    protected override void LoadContent()
    {
        HasWindow = true;
        // On Windows, the framework opens the window with a title in the system's code page, which may lack Chinese characters. A later
        // title is shown correctly, but only if it differs from the one before.
        Window.Title = "Mofeng";
        Window.Title = Name;
        _keeper.Restore();
        // The buffer takes on the window's size only after a picture. The player sees nothing of this one: the window is not shown yet.
        GraphicsDevice.Present();
        _host = new DesktopHost(GraphicsDevice, Path.Combine(_options.Content, "fonts"), _speaker, Exit);
        _stage = new Stage(_host);
        // The system repeats a key that is held down. This has to hear of it before the stage, which notes it as held.
        Window.KeyDown += (_, pressed) =>
        {
            if (pressed.Key == Keys.F11 && !_stage.Keyboard.IsHeld(Key.F11))
                _keeper.ToggleFullScreen();
        };
        _input = new WindowInput(_stage, Window);
        Activated += (_, _) => _stage.TellFocus(true);
        Deactivated += (_, _) => _stage.TellFocus(false);
        if (_options.Robot)
            _robot = new RobotSeat(_stage, this, _options.Fast);
        Begin(_options.Page);
        _frameBegan = Stopwatch.GetTimestamp();
        HasBegun = true;
    }

    protected override void Update(GameTime time)
    {
        if (_farewell.IsAskedFor)
            Exit();
        _times.FrameBegins();
        _unplayed += Stopwatch.GetElapsedTime(_frameBegan).TotalSeconds;
        _frameBegan = Stopwatch.GetTimestamp();
        _host.NoticeWindowSize();
        _keeper.Watch();
        if (_options.Fast && _robot is not null)
        {
            _robot.PlayFast(FrameSeconds);
            return;
        }

        _stage.Tick(NextStep());
        _speaker.Tidy(rests: _input.IsMinimised);
        _robot?.AfterTick();
    }

    /// <summary>
    /// After a long frame the game takes one long step. Several in a row before the next picture would make that one late too, and
    /// what is spread over frames would come all at once.
    /// </summary>
    private double NextStep()
    {
        var step = Math.Max(1, Math.Round(_unplayed / FrameSeconds)) * FrameSeconds;
        _unplayed -= step;
        return step;
    }

    /// <summary>Draws here and not in <see cref="Game.Draw"/>: only from here a frame without news can be left out.</summary>
    protected override bool BeginDraw()
    {
        if (!base.BeginDraw())
            return false;
        _times.DrawingBegins();
        if (_input.IsMinimised && !_options.Fast)
        {
            _times.FrameEnds();
            Rest();
            return false;
        }

        if (_options.Fast && !_input.IsExposed && Environment.TickCount64 - _lastPicture < RarePicture)
        {
            _times.FrameEnds();
            return false;
        }

        _lastPicture = Environment.TickCount64;
        if (_options.Fast)
            _stage.Curtain = null; // textures are not put off here: the next picture comes too late for them
        if (_stage.Draw() || _options.Fast || (_input.IsExposed && !_stage.IsWaiting && _host.DrawAgain()))
            return true;
        _times.FrameEnds(_stage.IsWaiting);
        Rest();
        return false;
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        _input.NotePicture();
        _times.FrameEnds();
        if (_firstPageAfter == 0)
            _firstPageAfter = SecondsSinceStart();
        Rest();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        _keeper.Keep();
        _stage.TellClosing();
        base.OnExiting(sender, args);
    }

    protected override void UnloadContent() => _host.Dispose();

    void IRobotProgram.SavePicture(string file)
    {
        _host.SavePicture(_stage.Compose(), file);
        _times.ForgetFrame();
    }

    Func<System.Numerics.Vector2, float> IRobotProgram.OpacityOf(int texture) => _host.OpacityOf(texture);

    void IRobotProgram.ShowPage(string name)
    {
        if (GameStart.OpenOverMap(_stage, name))
            return;
        GameStart.End(_stage);
        Begin(name);
    }

    void IRobotProgram.TurnWheel(int notches) => Sdl.TurnWheel(notches);

    void IRobotProgram.SetDate(string date) => (_server ?? throw new RobotFault("the clock is another machine's")).SetDate(date);

    string IRobotProgram.Measure()
    {
        var played = _times.Tell();
        var measured = FrameTimes.Measure(_stage, _host, FrameSeconds, _firstPageAfter);
        _times.BeginAnew();
        return $"{measured}; {played}";
    }

    void IRobotProgram.Close() => Exit();

    private void Begin(string? page)
    {
        var settings = new GameSettings
        {
            PackageFolder = _options.Content,
            DataFolder = _options.Data,
            Page = page,
            IsSecondGame = _isSecond,
            Luck = _options.Luck,
            ServerTrouble = () => _server?.Trouble,
            ReplaceServer = () => _server?.Replace(),
        };
        if (_server is not null)
            settings = settings with { OwnServer = () => _server.Ports };
        GameStart.Begin(_stage, _options.Server is { } host ? settings with { ConfigurationHost = host } : settings);
        if (_options.Fast && _firstPageAfter == 0)
            _firstPageAfter = SecondsSinceStart();
    }

    /// <summary>Sleeps for the rest of the frame in one go. The framework itself would wake up each millisecond.</summary>
    private void Rest()
    {
        var left = TargetElapsedTime - Stopwatch.GetElapsedTime(_frameBegan);
        if (!_input.IsMinimised)
            left -= TimeSpan.FromMilliseconds(1); // the last millisecond is left to the framework, which waits without sleeping and is exact
        if (IsFixedTimeStep && left > TimeSpan.Zero)
            Thread.Sleep(left);
    }

    private static double SecondsSinceStart()
    {
        using var process = Process.GetCurrentProcess();
        return (DateTime.Now - process.StartTime).TotalSeconds;
    }
}
