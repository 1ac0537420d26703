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
        // After a victory nobody has another turn: this is the next fight. So it is when the game has ended meanwhile, unless it
        // is still telling of what it could not tell then.
        if (player.Play.Fight is not { IsWon: false } fight || (fight.IsLeft && !player.Connection.Repeats.AreOpen))
            player.Play.Fight = fight = new();
        fight.Turns = Math.Min(MostTurns, fight.Turns + 1);
        return new();
    }

    /// <summary>The fight, if it has begun.</summary>
    /// <exception cref="Refusal">Nobody fights.</exception>
    public static Fight Of(Player player) => player.Play.Fight is { Turns: > 0 } fight ? fight : throw Refusal.Invalid;

    public static SyncAttrRet CountTurnAgain(Player player, SyncAttr report) => new();

    /// <summary>No fight goes on after the game has ended. But it may have been won, and what that brings is still to be asked for.</summary>
    public static void Leave(Player player)
    {
        if (player.Play.Fight is { } fight)
            fight.IsLeft = true;
    }

    /// <summary>A contest of which nobody has heard yet when its player comes back has lost its opponent on the way. It costs nothing.</summary>
    public static void CallOff(Player player)
    {
        if (player.Play.Fight is not { Rival: not 0, Turns: 0 })
            return;
        player.Play.Fight = null;
        player.Today.Contests = Math.Max(0, player.Today.Contests - 1);
    }
}
