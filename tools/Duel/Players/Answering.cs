using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>Plays as somebody else would, but sometimes answers with a card of its own.</summary>
/// <param name="hand">Who plays in all other turns.</param>
/// <param name="card">The answer.</param>
/// <param name="when">The turns that ask for it, if it can be paid.</param>
public sealed class Answering(IHand hand, int card, Func<Duel, bool> when) : IHand
{
    public void Begin() => hand.Begin();

    public int Choose(Duel duel) => duel.Cards[card] is { } answer && duel.Hero.CanPay(answer) && when(duel) ? card : hand.Choose(duel);
}
