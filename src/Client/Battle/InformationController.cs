using Mofeng.Client.Resources;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>The hero's side. Who fights by himself says what he waits for.</summary>
public sealed class InformationController : Combatant
{
    public void ShowWant(Art? art) => ShowSign(art is null ? null : FightTexts.Want(art, StResource.GetInstance()));
}
