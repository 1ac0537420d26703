namespace Mofeng.Client.Game;

// The game itself uses Letters.
public sealed partial class StGame
{
    /// <summary>How many letters with goods are waiting.</summary>
    public int RewardCount { get => Letters.Waiting; set => Letters.Waiting = value; }
}
