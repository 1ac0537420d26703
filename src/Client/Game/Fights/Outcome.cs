namespace Mofeng.Client.Game;

/// <summary>What the player wishes to do about a defeat.</summary>
public enum Remedy
{
    None,
    Equipment,
    Arts,
    Meridians,
}

/// <summary>How a fight has ended. It lasts until the main scene has brought the hero back to where he came from.</summary>
public sealed class Outcome(Fight fight, bool isWon)
{
    public Fight Fight => fight;

    public bool IsWon => isWon;

    /// <summary>The beaten one leaves something that the server will name.</summary>
    public bool HasLoot { get; internal set; }

    public Remedy Remedy { get; internal set; }
}
