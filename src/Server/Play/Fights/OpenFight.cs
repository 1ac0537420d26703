using Mofeng.Server.Slots;
using Msg.Pvpserver;

namespace Mofeng.Server.Play.Fights;

/// <summary>
/// The fight that is on. The game fights it and tells of its beginning and of the hero's turns, but not of a duel that is lost or
/// left. So one often stands open until the next begins, and what a fight brings is paid for the one that is open, once.
/// </summary>
internal static class OpenFight
{
    /// <summary>No fight has more turns.</summary>
    private const int MostTurns = 200;

    /// <summary>Comes when a fight is set up and at each of the hero's turns. The values that it carries hold for that fight only.</summary>
    public static SyncAttrRet CountTurn(Player player, SyncAttr report)
    {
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
    /// <exception cref="Refusal">Nobody fights.</exception>
    public static Fight Of(Player player) => player.Play.Fight is { Turns: > 0 } fight ? fight : throw Refusal.Invalid;

    public static SyncAttrRet CountTurnAgain(Player player, SyncAttr report) => new();

    /// <summary>
    /// No fight goes on after the game was closed. Its record stays: it may have been won, and the game has yet to ask for the
    /// reward.
    /// </summary>
    public static void Leave(Player player)
    {
        if (player.Play.Fight is { } fight)
            fight.IsLeft = true;
    }

    /// <summary>
    /// Of a contest without a first turn the game never heard: the answer that named the opponent was lost. It costs no challenge.
    /// </summary>
    public static void CallOff(Player player)
    {
        if (player.Play.Fight is not { Rival: not 0, Turns: 0 })
            return;
        player.Play.Fight = null;
        player.Today.Contests = Math.Max(0, player.Today.Contests - 1);
    }
}
