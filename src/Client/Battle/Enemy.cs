using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>The other side. He shows when he gathers himself for a great blow.</summary>
public sealed class Enemy : Combatant
{
    [Part("Threat")] private readonly Element _threat = null!;
    [Part("Threat/Text")] private readonly Text _warning = null!;

    public void ShowThreat(Art? blow)
    {
        _threat.Active = blow is not null;
        if (blow is not null)
            _warning.Value = FightTexts.Warning(blow, StResource.GetInstance());
    }
}
