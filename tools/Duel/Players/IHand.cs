using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>Somebody who taps the hero's cards.</summary>
public interface IHand
{
    /// <summary>A new duel.</summary>
    void Begin();

    /// <summary>The card for this turn, 0 to 4, or -1 to let it pass.</summary>
    int Choose(Duel duel);
}
