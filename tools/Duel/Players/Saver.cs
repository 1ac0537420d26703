using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>A player with one heavy blow, which he plays whenever he has saved enough for it.</summary>
/// <param name="heavy">Its card.</param>
/// <param name="meanwhile">The card that he plays until then; null when he lets those turns pass.</param>
public sealed class Saver(int heavy, int? meanwhile) : IHand
{
    public void Begin() { }

    public int Choose(Duel duel) => duel.Hero.CanPay(duel.Cards[heavy]!) ? heavy : meanwhile ?? -1;
}
