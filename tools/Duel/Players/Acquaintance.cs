using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>
/// What a player knows of his opponent's next arts. He has met him before, so he knows what may come; in which order, he sees only when
/// it has come once. Before that he knows the next one if he is warned of it, or if somebody saves his stamina for it.
/// </summary>
public sealed class Acquaintance(Contestant foe) : IDuelWatcher
{
    private int _seen;
    private bool _saves;

    /// <summary>The opponent as he may go on, with the duel as it has been behind him.</summary>
    /// <param name="guess">Another one, another order.</param>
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
