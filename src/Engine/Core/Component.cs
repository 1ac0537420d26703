using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Mofeng.Engine.Core;

/// <summary>
/// Behaviour of an element. The stage calls, in this order: <see cref="Wake"/> inside the call that first shows the element,
/// <see cref="Enabled"/>, then in later ticks <see cref="FirstFrame"/>, <see cref="EachFrame"/>, <see cref="LateFrame"/>;
/// <see cref="FixedStep"/> beside them; at the end <see cref="Disabled"/> and <see cref="Destroyed"/>.
/// </summary>
public abstract class Component
{
    private static readonly ConcurrentDictionary<Type, Beats> BeatsByType = new();

    private Element? _element;
    private bool _isBroken;
    private long _wokeIn;

    /// <summary>The element this component lives on.</summary>
    public Element Element => _element ?? throw new InvalidOperationException($"{GetType().Name} is not on an element yet");

    public Stage Stage => Element.Stage;

    /// <summary>A destroyed component must not be used any more. <see cref="LifeExtensions.Alive{T}"/> turns it into null.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>It has just woken, and the player has not seen it yet.</summary>
    public bool HasJustWoken => IsAwake && Stage.Clock.Frame <= _wokeIn + 1;

    internal bool IsAwake { get; private set; }

    internal bool IsEnabled { get; private set; }

    internal bool HadFirstFrame { get; set; }

    /// <summary>Which of the recurring calls this type takes part in; the others cost nothing.</summary>
    internal Beats Beats { get; private set; }

    protected virtual void Wake() { }

    protected virtual void Enabled() { }

    protected virtual void FirstFrame() { }

    protected virtual void EachFrame() { }

    protected virtual void LateFrame() { }

    protected virtual void FixedStep() { }

    protected virtual void Disabled() { }

    protected virtual void Destroyed() { }

    /// <summary>The window was minimised (true) or shown again (false).</summary>
    protected virtual void Paused(bool paused) { }

    protected virtual void FocusChanged(bool focused) { }

    /// <summary>The program ends after this call.</summary>
    protected virtual void Closing() { }

    /// <summary>Runs the routine's first step at once. It ends with this component, or when the element is hidden.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        if (IsDestroyed || !Element.ActiveInTree)
            throw new InvalidOperationException($"{Element.Path} is hidden: it cannot start a timed routine");
        return Stage.Routines.Start(steps, this);
    }

    /// <summary>Says that the next picture differs. Safe before the component is on an element.</summary>
    protected void Redraw() => _element?.Redraw();

    /// <summary>Says that sizes may have changed.</summary>
    protected void MarkLayout() => _element?.MarkLayout();

    public void StopRoutines() => Stage.Routines.StopAll(this);

    public override string ToString() => _element is null ? GetType().Name : $"{GetType().Name} on {_element.Path}";

    internal void Attach(Element element)
    {
        _element = element;
        Beats = BeatsByType.GetOrAdd(GetType(), FindBeats);
    }

    internal void Show()
    {
        if (!IsAwake)
        {
            IsAwake = true;
            _wokeIn = Stage.Clock.Frame;
            _isBroken = !Guard(static c =>
            {
                Parts.Bind(c, strict: true);
                c.Wake();
            });
        }

        if (!Element.ActiveInTree)
            Stage.Routines.StopAll(this); // the component has hidden its element while it woke

        // A component whose <c>Wake</c> has failed is never called again: each call would fail too, with a less telling message.
        if (_isBroken || IsEnabled || IsDestroyed || !Element.ActiveInTree)
            return;
        IsEnabled = true;
        Stage.Join(this);
        Guard(static c => c.Enabled());
    }

    internal void Hide()
    {
        if (!IsEnabled)
            return;
        IsEnabled = false;
        Stage.Leave(this);
        Stage.Routines.StopAll(this);
        Guard(static c => c.Disabled());
    }

    internal void Destroy()
    {
        if (IsDestroyed)
            return;
        Hide();
        IsDestroyed = true;
        if (IsAwake)
            Guard(static c => c.Destroyed());
    }

    internal void Run(Beats beat)
    {
        switch (beat)
        {
            case Beats.First: Guard(static c => c.FirstFrame()); break;
            case Beats.Frame: Guard(static c => c.EachFrame()); break;
            case Beats.Late: Guard(static c => c.LateFrame()); break;
            case Beats.Fixed: Guard(static c => c.FixedStep()); break;
        }
    }

    internal void Tell(StageEvent what, bool flag)
    {
        switch (what)
        {
            case StageEvent.Paused when flag: Guard(static c => c.Paused(true)); break;
            case StageEvent.Paused: Guard(static c => c.Paused(false)); break;
            case StageEvent.Focus when flag: Guard(static c => c.FocusChanged(true)); break;
            case StageEvent.Focus: Guard(static c => c.FocusChanged(false)); break;
            case StageEvent.Closing: Guard(static c => c.Closing()); break;
        }
    }

    /// <summary>An exception in one component is logged, so that the others go on.</summary>
    private bool Guard(Action<Component> call)
    {
        try
        {
            call(this);
            return true;
        }
        catch (Exception failure)
        {
            Stage.Failed(this, failure);
            return false;
        }
    }

    private static Beats FindBeats(Type type) =>
        Has(type, nameof(FirstFrame), Beats.First) | Has(type, nameof(EachFrame), Beats.Frame) |
        Has(type, nameof(LateFrame), Beats.Late) | Has(type, nameof(FixedStep), Beats.Fixed);

    private static Beats Has(Type type, string method, Beats beat) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component) ? beat : 0;
}

[Flags]
internal enum Beats
{
    First = 1,
    Frame = 2,
    Late = 4,
    Fixed = 8,
}

internal enum StageEvent
{
    Paused,
    Focus,
    Closing,
}

public static class LifeExtensions
{
    /// <summary>The component, or null once it has been destroyed. For references that outlive a screen.</summary>
    public static T? Alive<T>(this T? component) where T : Component => component is { IsDestroyed: false } ? component : null;

    /// <summary>The element, or null once it has been destroyed.</summary>
    public static Element? Alive(this Element? element) => element is { IsDestroyed: false } ? element : null;
}
