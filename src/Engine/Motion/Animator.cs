using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Engine.Motion;

/// <summary>
/// Plays named animations on its element, one at a time. Each starts from how the element rests, and what it ends with stays
/// until the next one or <see cref="Rest"/>.
/// </summary>
public sealed class Animator : Component
{
    private Animation? _playing;
    private (Vector2 Scale, float Turn)? _rest;
    private float _time;
    private Sprite? _restPicture;
    private string? _shownPicture;
    private int _nextMark;

    /// <summary>Plays whenever the element is shown.</summary>
    [Setting]
    public string Auto { get; set; } = "";

    /// <summary>Mirrors all movements, for a figure that looks to the other side.</summary>
    [Setting]
    public bool Mirrored { get; set; }

    /// <summary>Whether the animation goes on while the stage's time stands still.</summary>
    [Setting]
    public bool RealTime { get; set; }

    [Setting]
    public float Speed { get; set; } = 1;

    /// <summary>Finds the pictures for tracks of pictures. Set for a figure that has poses of its own.</summary>
    public Func<string, Sprite?>? Poses { get; set; }

    /// <summary>An animation has passed a mark of this name.</summary>
    public event Action<string>? Marked;

    /// <summary>The animation of this name has come to its end.</summary>
    public event Action<string>? Ended;

    public bool IsPlaying => _playing is not null;

    /// <summary>
    /// Starts an animation from its beginning and returns how many seconds it lasts. If no animation has this name or a similar one,
    /// nothing moves.
    /// </summary>
    public float Play(string name)
    {
        Rest();
        _playing = Stage.Animations.Find(name);
        if (_playing is null)
            return 0;
        Show(_playing, 0);
        return _playing.Seconds / Math.Max(0.01f, Speed);
    }

    /// <summary>Stops, and puts the element back to how it was before it moved.</summary>
    public void Rest()
    {
        var (scale, turn) = _rest ??= (Element.Scale, Element.Rotation);
        _playing = null;
        _time = 0;
        _nextMark = 0;
        Element.Shift = Vector2.Zero;
        Element.Tint = Rgba.White;
        Element.Scale = scale;
        Element.Rotation = turn;
        if (_shownPicture is not null && Element.GetOrNull<Image>() is { } image)
            image.Picture = _restPicture;
        _shownPicture = null;
    }

    protected override void Enabled()
    {
        if (Auto.Length > 0)
            Play(Auto);
    }

    protected override void EachFrame()
    {
        if (_playing is not { } animation)
            return;
        var past = animation.Calm ? Stage.Clock.CalmDelta : RealTime ? Stage.Clock.RealDelta : Stage.Clock.Delta;
        if (past == 0 || (animation.Calm && Stage.IsBehind(Element)))
            return;
        _time += past * Speed;
        var isOver = _time >= animation.Seconds;
        if (isOver && !animation.Loops)
            _playing = null;
        Show(animation, Math.Min(_time, animation.Seconds));
        if (!isOver)
            return;
        if (animation.Loops)
        {
            _time = animation.Seconds > 0 ? _time % animation.Seconds : 0;
            _nextMark = 0;
        }
        else
        {
            Ended?.Invoke(animation.Name);
        }
    }

    private void Show(Animation animation, float time)
    {
        if (animation.Move is { } move)
            Element.Shift = move.At(time) * (Mirrored ? new Vector2(-1, 1) : Vector2.One);
        var rest = _rest!.Value;
        if (animation.Scale is { } scale)
            Element.Scale = rest.Scale * scale.At(time);
        if (animation.Turn is { } turn)
            Element.Rotation = rest.Turn + (turn.At(time) * (Mirrored ? -1 : 1));
        if (animation.Colour is not null || animation.Alpha is not null)
        {
            var colour = animation.Colour?.At(time) ?? Rgba.White;
            Element.Tint = colour.WithAlpha(colour.A / 255f * (animation.Alpha?.At(time) ?? 1));
        }

        if (animation.Picture is { } pictures)
            ShowPicture(pictures.At(time));
        while (_nextMark < animation.Marks.Count && animation.Marks[_nextMark].Time <= time)
        {
            var mark = animation.Marks[_nextMark++].Name;
            Marked?.Invoke(mark);
        }
    }

    private void ShowPicture(string name)
    {
        if (name == _shownPicture || Element.GetOrNull<Image>() is not { } image)
            return;
        if (_shownPicture is null)
            _restPicture = image.Picture;
        _shownPicture = name;
        image.Picture = (Poses ?? Stage.Animations.Pictures)(name) ?? image.Picture;
    }
}
