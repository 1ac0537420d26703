namespace Mofeng.Rules.Sums;

/// <summary>
/// Tells which of two copies of a hero's story is the later one. Each save has a higher number than the one before, whether or not
/// the disk has taken it. Stories from before there were numbers have 0.
/// </summary>
public static class StoryEdition
{
    /// <summary>More than are ever saved before the server has heard of one.</summary>
    private const int MostUnheard = 10_000;

    /// <summary>Nobody saves so often. A game that says so would soon drive the number beyond all numbers.</summary>
    public const int Highest = int.MaxValue / 2;

    /// <summary>
    /// The number with which a story goes on from the server's copy, or begins anew: it is later than what any machine has saved
    /// meanwhile, however long that has become.
    /// </summary>
    public static int After(int serverCopy) => serverCopy + MostUnheard;
}
