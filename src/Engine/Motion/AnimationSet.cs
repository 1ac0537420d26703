using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Motion;

/// <summary>All animations that content describes, by name.</summary>
public sealed class AnimationSet
{
    /// <summary>
    /// In letters. When an animation is missing, another one may play instead if its name begins with at least so many of the same letters.
    /// </summary>
    private const int LeastKinship = 2;

    private readonly SortedDictionary<string, Animation> _byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> _missed = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Where picture tracks get their pictures from.</summary>
    public Func<string, Sprite?> Pictures { get; set; } = static _ => null;

    public IEnumerable<string> Names => _byName.Keys;

    /// <summary>Adds the animations of a text. Lines that cannot be read are reported and left out.</summary>
    public void Add(string text, string source = "animations", Action<string>? complain = null)
    {
        foreach (var animation in AnimationReader.Read(text, source, complain ?? Log.Error))
            foreach (var name in animation.Name.Split(','))
                _byName[name] = animation;
    }

    public bool Has(string name) => _byName.ContainsKey(name);

    /// <summary>
    /// The animation of this name. If there is none: the one whose name begins most like it, or null if no name is similar. Each missing
    /// name is logged once.
    /// </summary>
    public Animation? Find(string name)
    {
        if (_byName.TryGetValue(name, out var animation))
            return animation;
        var closest = LeastKinship - 1;
        foreach (var (other, candidate) in _byName)
        {
            var kinship = Kinship(name, other);
            if (kinship <= closest)
                continue;
            closest = kinship;
            animation = candidate;
        }

        if (_missed.Add(name))
            Log.Error($"There is no animation \"{name}\"; {(animation is null ? "nothing" : animation.Name)} plays instead");
        return animation;
    }

    private static int Kinship(string a, string b)
    {
        var length = 0;
        while (length < a.Length && length < b.Length && char.ToUpperInvariant(a[length]) == char.ToUpperInvariant(b[length]))
            length++;
        return length;
    }
}
