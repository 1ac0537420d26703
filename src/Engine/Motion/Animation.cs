using System.Numerics;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Motion;

internal readonly record struct Key<T>(float Time, T Value, Ease Ease);

/// <summary>Values over time. Before the first key and after the last one the value stands still.</summary>
internal sealed class Track<T>(IReadOnlyList<Key<T>> keys, Func<T, T, float, T> mix)
{
    public float Length => keys[^1].Time;

    public T At(float time)
    {
        var next = 0;
        while (next < keys.Count && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys[0].Value;
        if (next == keys.Count)
            return keys[^1].Value;
        Key<T> from = keys[next - 1], to = keys[next];
        return mix(from.Value, to.Value, Easing.Of(to.Ease, (time - from.Time) / (to.Time - from.Time)));
    }
}

/// <summary>A named movement, as its text describes it. Everything is relative to how the element rests.</summary>
public sealed class Animation
{
    internal Animation(string name) => Name = name;

    public string Name { get; }

    public float Seconds { get; internal set; }

    public bool Loops { get; internal set; }

    /// <summary>A few pictures a second are enough for it; see <see cref="Core.Clock.CalmPictures"/>.</summary>
    public bool Calm { get; internal set; }

    internal Track<Vector2>? Move { get; set; }

    internal Track<Vector2>? Scale { get; set; }

    internal Track<float>? Turn { get; set; }

    internal Track<float>? Alpha { get; set; }

    internal Track<Rgba>? Colour { get; set; }

    internal Track<string>? Picture { get; set; }

    internal List<(float Time, string Name)> Marks { get; } = [];

    /// <summary>The name of the picture that is shown at this time, if the movement changes pictures at all.</summary>
    public string? PictureAt(float time) => Picture?.At(time);
}
