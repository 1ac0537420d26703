namespace Mofeng.Sound;

/// <summary>Random numbers that are the same for the same seed, on every machine and with every version of .NET.</summary>
public sealed class Noise(ulong seed)
{
    private ulong _state = seed * 0x9E3779B97F4A7C15 + 0xD1B54A32D192ED03;

    /// <summary>The next number between -1 and 1.</summary>
    public double Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 7;
        _state ^= _state << 17;
        return (long)_state / 9223372036854775808.0;
    }

    public double Between(double low, double high) => low + (high - low) * (Next() + 1) / 2;

    /// <summary>Random numbers for one name. When a voice is added to a piece, the others still get the same numbers.</summary>
    public static Noise For(int seed, string name)
    {
        var hash = 14695981039346656037;
        foreach (var letter in name)
            hash = (hash ^ letter) * 1099511628211;
        return new Noise(hash ^ (ulong)seed);
    }
}
