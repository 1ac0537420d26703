using Mofeng.Server.Slots;
using Msg.Pvpserver;

namespace Mofeng.Server.Play.Fights;

/// <summary>
/// The fight that a role has open. The game plays it and reports its beginning and each of the hero's turns, but not that he has lost or
/// left. So a fight often stays open until the next one begins. Its reward is paid once.
/// </summary>
internal static class OpenFight
{
    /// <summary>A fight never has more turns than this.</summary>
    private const int MostTurns = 200;

    /// <summary>
    /// The game reports a new fight or a turn of the hero. It also sends attributes; they only hold for that fight, and are not stored.
    /// </summary>
    public static SyncAttrRet CountTurn(Player player, SyncAttr report)
    {
        player.Connection.Fought = DateTimeOffset.UtcNow;

        // A turn after a victory belongs to the next fight. So does one after the game was closed, unless the game is still sending
        // the turns that had no answer then.
        if (player.Play.Fight is not { IsWon: false } fight || (fight.IsLeft && !player.Connection.Repeats.AreOpen))
            player.Play.Fight = fight = new();
        fight.Turns = Math.Min(MostTurns, fight.Turns + 1);
        if (player.Play.TrialRun is { } run)
            run.UnfoughtDay = 0;
        return new();
    }

    /// <summary>The fight, if it has begun.</summary>
    /// <exception cref="Refusal">No fight has begun.</exception>
    public static Fight Of(Player player) => player.Play.Fight is { Turns: > 0 } fight ? fight : throw Refusal.Invalid;

    public static SyncAttrRet CountTurnAgain(Player player, SyncAttr report) => new();

    /// <summary>
    /// Called when a role is entered: the game was closed, so its fight does not go on. The record is kept, since the fight may be won and
    /// the game may still ask for the reward.
    /// </summary>
    public static void Leave(Player player)
    {
        if (player.Play.Fight is { } fight)
            fight.IsLeft = true;
    }

    /// <summary>
    /// A contest that is open but has had no turn never began: the answer that named the opponent was lost. The hero gets the challenge
    /// back.
    /// </summary>
    public static void CallOff(Player player)
    {
        if (player.Play.Fight is not { Rival: not 0, Turns: 0 })
            return;
        player.Play.Fight = null;
        player.Today.Contests = Math.Max(0, player.Today.Contests - 1);
    }
}
