namespace Mofeng.Client.Game;

/// <summary>
/// A class beside <see cref="StGame"/> that keeps one matter of the role and changes it as the server's replies say. Here is what every
/// such class needs. The pages use its public members; what is internal is for the game alone.
/// </summary>
public abstract class Room : GamePart
{
    protected static BpUser Hero => Game.bp_user;

    /// <summary>
    /// Forgets the hero, since another may come. Called for every room when a role is left, and again before one is loaded. A room that keeps
    /// something of the hero in fields of its own empties them here.
    /// </summary>
    internal virtual void Clear() { }

    /// <inheritdoc cref="StGame.IsGranted"/>
    protected static bool IsGranted(ResultType result, string reason) => Game.IsGranted(result, reason);

    /// <summary>Tells the player something in a short message.</summary>
    protected static void Tell(string words) => Game.Tips.Show(words);

    /// <inheritdoc cref="StGame.ShowAnew"/>
    private protected static void ShowAnew(Stale what) => Game.ShowAnew(what);
}
