using System.Diagnostics;
using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Input;
using Mofeng.Engine.Motion;

namespace Mofeng.Engine.Core;

/// <summary>
/// The place where everything lives and the order in which a tick happens:
/// layout, fixed steps, input, first frames, frames, timed routines, tweens, late frames, layout.
/// </summary>
public sealed class Stage
{
    /// <summary>The canvas has this size in every window.</summary>
    public static readonly Vector2 CanvasSize = new(1920, 1080);

    /// <summary>
    /// When a frame has lasted so long, it hands no further texture to the graphics card, or it would last even longer. The first texture
    /// that the picture needs is always handed over.
    /// </summary>
    internal static readonly TimeSpan TimeForTextures = TimeSpan.FromMilliseconds(15);

    /// <summary>
    /// In each frame, so much time is spent on textures that were announced by <see cref="Expect"/> and are not on the screen yet.
    /// </summary>
    private static readonly TimeSpan SpareTime = TimeSpan.FromMilliseconds(2);

    internal const int MostLayoutPasses = 12;

    private readonly List<Component> _frame = [];
    private readonly List<Component> _late = [];
    private readonly List<Component> _fixed = [];
    private readonly List<Component> _newcomers = [];
    private readonly List<Component> _all = [];
    private readonly Queue<TexturePage> _expected = [];
    private readonly List<(Func<bool> IsComplete, long LastFrame)> _awaited = [];
    private readonly DrawList _list = new();
    private readonly Painter _painter;
    private bool _layoutIsStale;
    private bool _isPaused, _hasLostFocus;
    private bool _changed = true;
    private (int, int) _drawnFor;
    private long _frameBegan;

    public Stage(IHost host)
    {
        Host = host;
        Map = new Element(this, "Map") { Size = Vector2.Zero };
        Canvas = new Element(this, "Canvas") { Size = CanvasSize };
        Pointer = new Pointer(this);
        Haste = new Haste(this);
        Keyboard = new Keyboard(this);
        _painter = new Painter(_list, host.Fonts, new TexturePage(1, 1, () => host.CreateTexture(1, 1, [255, 255, 255, 255])));
    }

    public IHost Host { get; }

    public Clock Clock { get; } = new();

    /// <summary>Everything that moves with the camera, in map units.</summary>
    public Element Map { get; }

    /// <summary>Pages, origin in the centre. They stand in front of the map, and what touches them never reaches it.</summary>
    public Element Canvas { get; }

    public Camera Camera => field ??= new Camera(this);

    public Pointer Pointer { get; }

    public Haste Haste { get; }

    public Keyboard Keyboard { get; }

    /// <summary>What <see cref="Animator"/> components can play.</summary>
    public AnimationSet Animations { get; } = new();

    /// <summary>
    /// Tells whether an element lies behind an open page. Endless animations stand still there, since the player does not look at them. Set
    /// by the game, which knows its pages.
    /// </summary>
    public Func<Element, bool> IsBehind { get; set; } = static _ => false;

    /// <summary>
    /// The element that covers the whole screen while the next scene is made ready. While it is opaque, the pictures below it are unpacked
    /// on another thread, and no frame waits for them.
    /// </summary>
    public Element? Curtain { get; set; }

    /// <summary>True when no picture below the <see cref="Curtain"/> is still being unpacked.</summary>
    public bool IsComplete => !_painter.HasLeftOut;

    /// <summary>True while the game's window is the one in front and not minimised. A host that reports neither counts as in front.</summary>
    public bool IsInFront => !_isPaused && !_hasLostFocus;

    /// <summary>The next picture is not drawn yet, because it is not complete.</summary>
    public bool IsWaiting { get; private set; }

    /// <summary>The player still sees the last picture, because somebody has asked for that by <see cref="KeepPicture"/>.</summary>
    public bool KeepsPicture => _awaited.Count > 0;

    /// <summary>How often something was laid out. An unchanged page does not add to it.</summary>
    public long LayoutPasses { get; private set; }

    /// <summary>Failures of components and routines since the start; tests and the robot player look here.</summary>
    public int Failures { get; private set; }

    private bool HasTimeForTextures => Stopwatch.GetElapsedTime(_frameBegan) < TimeForTextures;

    internal Routines Routines => field ??= new Routines(this);

    internal Tweens Tweens => field ??= new Tweens(this);

    /// <summary>Plays on by so many seconds of real time.</summary>
    public void Tick(double seconds) => Tick(seconds, seconds);

    /// <summary>
    /// Plays on by so many seconds of the game's time, while only <paramref name="wallSeconds"/> have passed outside: tests play faster
    /// than the clock.
    /// </summary>
    public void Tick(double seconds, double wallSeconds)
    {
        _frameBegan = Stopwatch.GetTimestamp();
        Clock.Advance(seconds, wallSeconds);
        Layout();
        while (Clock.FixedDebt >= Clock.FixedStep)
        {
            Clock.FixedDebt -= Clock.FixedStep;
            RunAll(_fixed, Beats.Fixed);
            Routines.ResumeAfterFixedStep();
            Layout();
        }

        Pointer.Deliver();
        Keyboard.Deliver();
        RunFirstFrames();
        RunAll(_frame, Beats.Frame);
        Routines.ResumeAfterFrame();
        Tweens.Advance();
        RunAll(_late, Beats.Late);
        Layout();
        if (KeepsPicture)
            _awaited.RemoveAll(one => Clock.Frame >= one.LastFrame || one.IsComplete());
    }

    /// <summary>
    /// To be called when something is half made at the end of this frame, such as a new scene: the last picture stays until the next one is
    /// complete.
    /// </summary>
    /// <param name="isComplete">Tells whether it is. Asked at the end of each frame.</param>
    /// <param name="frames">The picture changes after so many frames at the latest.</param>
    public void KeepPicture(Func<bool> isComplete, int frames = int.MaxValue) => _awaited.Add((isComplete, Clock.Frame + frames));

    /// <summary>
    /// Announces a picture that will soon be on the screen. It is unpacked on another thread and goes to the host in parts, so that the
    /// first frame that shows it has nothing left to do for it.
    /// </summary>
    public void Expect(Sprite? picture)
    {
        if (picture is null or { IsLoaded: true } || picture.Page.IsExpected)
            return;
        picture.Page.IsExpected = true;
        picture.Prepare();
        _expected.Enqueue(picture.Page);
    }

    /// <summary>
    /// Draws when something has changed since the last time, and tells whether it did. A picture that needs textures is drawn when
    /// all of them are there: they are unpacked beside the game, and the last picture stays until then. It also stays while
    /// <see cref="KeepsPicture"/>; textures of the next one are unpacked meanwhile.
    /// </summary>
    public bool Draw()
    {
        HandOver();
        if (!_changed && _drawnFor == Host.WindowSize)
            return false;
        _changed = false;
        for (Compose(isPatient: true); _painter.HasGaps && HasTimeForTextures; Compose(isPatient: true))
            Thread.Sleep(1);
        IsWaiting = _painter.HasGaps || KeepsPicture;
        if (IsWaiting)
        {
            _changed = true;
            return false;
        }

        _drawnFor = Host.WindowSize;
        Host.Draw(_list);
        return true;
    }

    private void HandOver()
    {
        var begun = Stopwatch.GetTimestamp();
        while (HasTimeForTextures && Stopwatch.GetElapsedTime(begun) < SpareTime && _expected.TryPeek(out var page) && (!page.IsExpected || page.Prepare()))
        {
            try
            {
                if (page.IsExpected && !page.LoadPart())
                    continue;
            }
            catch (Exception failure)
            {
                Failed("A texture", failure);
            }

            page.IsExpected = false;
            _expected.Dequeue();
        }
    }

    /// <summary>All quads of the present moment, for tests and tools that draw to no window.</summary>
    public DrawList Compose() => Compose(isPatient: false);

    /// <summary>Composes the picture, and reports after each graphic how many quads there are by then.</summary>
    internal DrawList Compose(Action<Graphic, int> painted)
    {
        _painter.Painted = graphic => painted(graphic, _list.QuadCount);
        try
        {
            return Compose();
        }
        finally
        {
            _painter.Painted = null;
        }
    }

    private DrawList Compose(bool isPatient)
    {
        var view = CanvasView.For(Host.WindowSize);
        _list.Reset(view.Area);
        _painter.BeginPicture(Curtain is { ActiveInTree: true, Alpha: 1 } ? Curtain : null, isPatient, _frameBegan);
        _painter.Begin(view, Camera.View);
        _painter.Paint(Map);
        _painter.Begin(view, Matrix3x2.Identity);
        _painter.Paint(Canvas);
        _changed |= _painter.HasLeftOut || _painter.HasStandIns;
        return _list;
    }

    public void TellPaused(bool paused)
    {
        _isPaused = paused;
        TellAll(StageEvent.Paused, paused);
    }

    public void TellFocus(bool focused)
    {
        _hasLostFocus = !focused;
        if (!focused)
            Keyboard.ReleaseAll(); // the system reports the release of a key to the window in front, which is another one now
        TellAll(StageEvent.Focus, focused);
    }

    public void TellClosing() => TellAll(StageEvent.Closing, true);

    internal void MarkChanged() => _changed = true;

    internal void MarkLayoutStale() => _layoutIsStale = true;

    internal void Join(Component component)
    {
        _all.Add(component);
        if (component.Beats == 0)
            return;
        if ((component.Beats & Beats.First) != 0 && !component.HadFirstFrame)
            _newcomers.Add(component);
        if ((component.Beats & Beats.Frame) != 0)
            _frame.Add(component);
        if ((component.Beats & Beats.Late) != 0)
            _late.Add(component);
        if ((component.Beats & Beats.Fixed) != 0)
            _fixed.Add(component);
    }

    internal void Leave(Component component)
    {
        // Most pages close in the reverse order of their opening, so the search begins at the end.
        _all.RemoveAt(_all.LastIndexOf(component));
        if (component.Beats == 0)
            return;
        _newcomers.Remove(component);
        Clear(_frame, component);
        Clear(_late, component);
        Clear(_fixed, component);
    }

    internal void Failed(Component component, Exception failure)
    {
        Failures++;
        Log.Error($"{component}: {failure}");
    }

    internal void Failed(string what, Exception failure)
    {
        Failures++;
        Log.Error($"{what}: {failure}");
    }

    private void Layout()
    {
        for (var pass = 0; _layoutIsStale && pass < MostLayoutPasses; pass++)
        {
            _layoutIsStale = false;
            LayoutPasses++;
            Map.Arrange();
            Canvas.Arrange();
            _layoutIsStale = Map.LayoutIsStale || Canvas.LayoutIsStale;
        }
    }

    private void RunFirstFrames()
    {
        // What is first shown during this loop has its first frame in the next tick.
        var count = _newcomers.Count;
        if (count == 0)
            return;
        var now = _newcomers.GetRange(0, count);
        _newcomers.RemoveRange(0, count);
        foreach (var component in now)
        {
            if (!component.IsEnabled || component.HadFirstFrame)
                continue;
            component.HadFirstFrame = true;
            component.Run(Beats.First);
        }
    }

    private static void RunAll(List<Component> list, Beats beat)
    {
        var count = list.Count;
        for (var i = 0; i < count; i++)
        {
            var component = list[i];
            if (component is { IsEnabled: true } && (component.HadFirstFrame || (component.Beats & Beats.First) == 0))
                component.Run(beat);
        }

        list.RemoveAll(static component => component is null);
    }

    // The stage may be going through this list right now. So the place only becomes null here; <see cref="RunAll"/> removes it afterwards.
    private static void Clear(List<Component> list, Component component)
    {
        var index = list.LastIndexOf(component);
        if (index >= 0)
            list[index] = null!;
    }

    private void TellAll(StageEvent what, bool flag)
    {
        foreach (var component in _all.ToArray())
            if (component.IsEnabled)
                component.Tell(what, flag);
    }
}
