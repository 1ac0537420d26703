namespace Mofeng.Client.Game;

/// <summary>What the player wants to improve after a defeat.</summary>
public enum Remedy
{
    None,
    Equipment,
    Arts,
    Meridians,
}

/// <summary>How a fight has ended. Kept until the main scene has brought the hero back to where he came from.</summary>
public sealed class Outcome(Fight fight, bool isWon)
{
    public Fight Fight => fight;

    public bool IsWon => isWon;

    /// <summary>Whether the beaten opponent leaves something for the hero. What it is, the server tells later.</summary>
    public bool HasLoot { get; internal set; }

    public Remedy Remedy { get; internal set; }
}
