using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>The other side. He shows when he gathers himself for a great blow, and when the hero has spoilt it.</summary>
public sealed class Enemy : Combatant
{
    private const double SpoiltSeconds = 2;

    private Art? _planned;
    private string? _spoilt;
    private double _spoiltFor;

    /// <param name="stance">What he does until his next blow, if he does not gather himself.</param>
    public void ShowThreat(Art? blow, string? stance)
    {
        if (!AwaitsBlow || Side.HasTurn) // whoever is about to be shaken stands firm until then
            Figure.Gathers = blow is not null;
        NoticeSpoilt(blow);
        if (blow is not null)
            ShowSign(FightTexts.Warning(blow, StResource.GetInstance()));
        else if (ShowSign(_spoiltFor > 0 ? _spoilt : stance))
            _spoiltFor -= Clock.FixedStep;
    }

    /// <summary>The opponent had announced a great blow and can no longer pay for it: for two seconds a sign over his head says so.</summary>
    private void NoticeSpoilt(Art? blow)
    {
        if (blow is not null || IsOver) // he gathers himself anew; or nobody is left whom he could strike
            _spoiltFor = 0;
        else if (_planned is not null && !Side.HasTurn)
            (_spoilt, _spoiltFor) = (FightTexts.Spoilt(_planned, StResource.GetInstance()), SpoiltSeconds);
        _planned = blow;
    }
}
