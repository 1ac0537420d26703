using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Files;

/// <summary>
/// Gives the random numbers that a file lists, and after those the numbers that follow from its seed. So the duel is the same every time.
/// </summary>
public sealed class WrittenDice(IReadOnlyList<long> draws, ulong seed) : IDice
{
    private ulong _state = seed;

    /// <summary>How many numbers were drawn so far.</summary>
    public int Taken { get; private set; }

    public int Roll(int lowest, int count)
    {
        var draw = Taken < draws.Count ? draws[Taken] : Next();
        Taken++;
        var rest = (draw - 1) % count;
        return lowest + (int)(rest < 0 ? rest + count : rest);
    }

    private long Next()
    {
        _state += 0x9E3779B97F4A7C15;
        var mixed = (_state ^ (_state >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return (long)((mixed ^ (mixed >> 31)) >> 33) + 1;
    }
}
