using Mofeng.Client.Resources;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>The other side. He shows when he gathers himself for a great blow.</summary>
public sealed class Enemy : Combatant
{
    public void ShowThreat(Art? blow)
    {
        Figure.Gathers = blow is not null;
        ShowSign(blow is null ? null : FightTexts.Warning(blow, StResource.GetInstance()));
    }
}
