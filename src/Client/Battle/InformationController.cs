using Mofeng.Client.Resources;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>The hero's side. Who fights by himself says what he waits for, and the player is warned before he gives up his shield.</summary>
public sealed class InformationController : Combatant
{
    public void ShowThought(Duel duel) =>
        ShowSign(duel.Want is { } art ? FightTexts.Want(art, StResource.GetInstance()) : duel.RisksShield ? FightTexts.ShieldAtRisk : null);
}
