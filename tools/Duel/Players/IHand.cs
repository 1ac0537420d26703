using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>A player who chooses the hero's cards in a measured duel.</summary>
public interface IHand
{
    /// <summary>Called when a new duel begins.</summary>
    void Begin();

    /// <summary>The card for this turn, 0 to 4, or -1 to let it pass.</summary>
    int Choose(Duel duel);
}
