using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>Plays like another player, but answers certain turns with a card of its own.</summary>
/// <param name="hand">Who plays in all other turns.</param>
/// <param name="card">The answer; null lets the turn pass.</param>
/// <param name="when">The turns that ask for it, if it can be paid.</param>
public sealed class Answering(IHand hand, int? card, Func<Duel, bool> when) : IHand
{
    public void Begin() => hand.Begin();

    public int Choose(Duel duel) => (card is not { } place || duel.Cards[place] is { } answer && duel.Hero.CanPay(answer)) && when(duel) ? card ?? -1 : hand.Choose(duel);
}
