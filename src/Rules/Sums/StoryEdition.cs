namespace Mofeng.Rules.Sums;

/// <summary>
/// Numbers the saves of a hero's story, so that the later of two copies can be told. The number grows with each save, also if the disk has
/// not taken it. A story saved before there were numbers has 0.
/// </summary>
public static class StoryEdition
{
    /// <summary>The game never saves so often between two copies that it sends to the server.</summary>
    private const int MostUnheard = 10_000;

    /// <summary>
    /// The highest number that the server takes from a game. No hero is ever saved so often, and from a faulty higher number the next ones
    /// would soon run over.
    /// </summary>
    public const int Highest = int.MaxValue / 2;

    /// <summary>
    /// The number for a story that continues from the server's copy, or begins anew. It is higher than that of any save that a machine may
    /// have made since that copy.
    /// </summary>
    public static int After(int serverCopy) => serverCopy + MostUnheard;
}
