using Mofeng.Client.Resources;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>
/// The hero's side. In auto-fight a sign tells for which art he waits; otherwise it warns the player before an art would end the hero's shield.
/// </summary>
public sealed class InformationController : Combatant
{
    public void ShowThought(Duel duel) =>
        ShowSign(duel.Want is { } art ? FightTexts.Want(art, StResource.GetInstance()) : duel.RisksShield ? FightTexts.ShieldAtRisk : null);
}
