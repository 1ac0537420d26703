using Mofeng.Engine.Core;

namespace Mofeng.Engine.Motion;

/// <summary>
/// Changes a value over time. It begins in the next frame, so the starting call can still set its delay, rounds and so on. When its element
/// is destroyed it ends without calling any handler.
/// </summary>
public abstract class Tween
{
    public const float Arrival = 0.2f;

    private float _seconds, _delay, _past;
    private int _rounds = 1;
    private bool _thereAndBack, _realTime;
    private Ease _ease = Motion.Ease.Out;
    private Action? _arrived, _ended;

    internal Tween(Element owner, float seconds)
    {
        Owner = owner;
        _seconds = Math.Max(0, seconds);
    }

    public bool Ended { get; private set; }

    internal Element Owner { get; }

    internal long StartedInFrame { private get; set; }

    public Tween Ease(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Tween Delay(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>How many times the value goes from its start to its goal; there and back count as two. 0 means for ever.</summary>
    public Tween Repeat(int rounds = 0)
    {
        _rounds = rounds;
        return this;
    }

    /// <summary>Every second round leads back. One round becomes two, unless <see cref="Repeat"/> says more.</summary>
    public Tween ThereAndBack()
    {
        _thereAndBack = true;
        if (_rounds == 1)
            _rounds = 2;
        return this;
    }

    /// <summary>The tween goes on while the stage's time stands still.</summary>
    public Tween InRealTime()
    {
        _realTime = true;
        return this;
    }

    /// <summary>Runs when the value has reached its goal, also by <see cref="Kill"/> with <c>complete</c>.</summary>
    public Tween Then(Action action)
    {
        _arrived += action;
        return this;
    }

    /// <summary>Runs however the tween ends, as long as its element lives.</summary>
    public Tween Finally(Action action)
    {
        _ended += action;
        return this;
    }

    /// <summary>Ends the tween. The value stays where it is, or jumps to its goal.</summary>
    public void Kill(bool complete = false)
    {
        if (Ended)
            return;
        if (complete)
            Finish();
        else
            End();
    }

    /// <summary>Ends the tween without calling its handlers, because one of them has just thrown an exception.</summary>
    internal void Abandon() => Ended = true;

    internal abstract bool IsSameAs(Tween other);

    internal void Advance(Clock clock)
    {
        if (Ended || StartedInFrame == clock.Frame)
            return;
        if (Owner.IsDestroyed)
        {
            Ended = true;
            return;
        }

        // An endless tween on a hidden element does not move, or the stage would draw again and again for nothing.
        if (_rounds == 0 && !Owner.ActiveInTree)
            return;
        // An endless tween that goes there and back, like a breathing button, moves only eight times a second (see Clock.CalmPictures).
        // That saves processor time.
        var seconds = _realTime ? clock.RealDelta : _rounds == 0 && _thereAndBack ? clock.CalmDelta : clock.Delta;
        if (seconds == 0)
            return;
        _past += seconds;
        if (_past < _delay)
            return;
        var rounds = _seconds == 0 ? float.PositiveInfinity : (_past - _delay) / _seconds;
        if (_rounds > 0 && rounds >= _rounds)
            Finish();
        else if (float.IsFinite(rounds))
            Set(Easing.Of(_ease, Way(rounds)));
    }

    /// <summary>Sets the value to this share of its way. The first call notes the value at which the way begins.</summary>
    protected abstract void Set(float share);

    private float Way(float rounds)
    {
        var whole = (int)rounds;
        var part = rounds - whole;
        return _thereAndBack && whole % 2 == 1 ? 1 - part : part;
    }

    private void Finish()
    {
        Set(_thereAndBack && _rounds % 2 == 0 ? 0 : 1);
        Ended = true;
        _arrived?.Invoke();
        _ended?.Invoke();
    }

    private void End()
    {
        Ended = true;
        _ended?.Invoke();
    }
}

/// <summary>Changes one property. Of two tweens for the same property of the same target only the later one goes on.</summary>
internal sealed class Tween<TTarget, TValue>(
    Element owner, TTarget target, TValue goal, float seconds,
    Func<TTarget, TValue> get, Action<TTarget, TValue> set, Func<TValue, TValue, float, TValue> mix) : Tween(owner, seconds)
    where TTarget : class
{
    private TValue _start = default!;
    private bool _hasStart;

    private readonly Action<TTarget, TValue> _set = set;
    private readonly TTarget _target = target;

    internal override bool IsSameAs(Tween other) =>
        other is Tween<TTarget, TValue> same && ReferenceEquals(same._target, _target) && same._set == _set;

    protected override void Set(float share)
    {
        if (!_hasStart)
        {
            _start = get(_target);
            _hasStart = true;
        }

        _set(_target, mix(_start, goal, share));
    }
}
