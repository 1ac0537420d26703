using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>Somebody who has one heavy blow, and strikes it whenever he has saved enough.</summary>
/// <param name="heavy">Its card.</param>
/// <param name="meanwhile">The card that he plays until then; null when he lets those turns pass.</param>
public sealed class Saver(int heavy, int? meanwhile) : IHand
{
    public void Begin() { }

    public int Choose(Duel duel) => duel.Hero.CanPay(duel.Cards[heavy]!) ? heavy : meanwhile ?? -1;
}
