using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>
/// What a player knows of the opponent's next arts. He has fought him before, so he knows all of them, but their order only after it has
/// come round once. Before that he knows just the next one, and only if a sign warns him of a great blow or the opponent lets a turn pass
/// to save for it.
/// </summary>
public sealed class Acquaintance(Contestant foe) : IDuelWatcher
{
    private int _seen;
    private bool _saves;

    /// <summary>The opponent as the player expects him to go on: the arts that he knows in their true order, then the rest in a guessed one.</summary>
    /// <param name="guess">Each number gives another order.</param>
    public Contestant Imagined(Duel duel, int guess)
    {
        var told = _seen + (duel.Threat is not null || _saves ? 1 : 0);
        return told >= foe.Arts.Count ? foe
            : foe with { Arts = [.. foe.Arts.Take(told), .. Enumerable.Range(guess, 4 * foe.Arts.Count).Select(turn => foe.Arts[turn % foe.Arts.Count])] };
    }

    void IDuelWatcher.TurnOpened(Fighter side) => _saves |= !side.IsHero;

    void IDuelWatcher.ArtUsed(Fighter side, Art art)
    {
        if (side.IsHero)
            return;
        _seen++;
        _saves = false;
    }
}
