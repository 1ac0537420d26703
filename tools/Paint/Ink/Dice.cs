namespace Mofeng.Paint.Ink;

/// <summary>
/// Random numbers that are the same on every machine and in every version of .NET, so that each picture always comes out the same.
/// </summary>
public sealed class Dice(uint seed)
{
    private uint state = seed;

    /// <summary>Dice for a name of a person, a place or a picture. The same name always gives the same numbers.</summary>
    public static Dice For(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619u;
        return new(hash);
    }

    public uint Roll()
    {
        state += 0x9E3779B9u;
        var mixed = state;
        mixed = (mixed ^ (mixed >> 16)) * 0x21F0AAADu;
        mixed = (mixed ^ (mixed >> 15)) * 0x735A2D97u;
        return mixed ^ (mixed >> 15);
    }

    /// <summary>From 0 up to 1, but never 1 itself.</summary>
    public float Next() => (Roll() >> 8) * (1f / (1 << 24));

    public float Between(float low, float high) => low + (high - low) * Next();

    /// <summary>Around <paramref name="middle"/>: mostly near it, and at most <paramref name="spread"/> away.</summary>
    public float Near(float middle, float spread) => middle + (Next() + Next() + Next() - 1.5f) / 1.5f * spread;

    public int Below(int count) => (int)(Next() * count);

    public bool Chance(float share) => Next() < share;

    public T Pick<T>(IReadOnlyList<T> things) => things[Below(things.Count)];

    /// <summary>New dice for one part of a picture. When that part is changed later, the others stay as they are.</summary>
    public Dice Split() => new(Roll());
}
