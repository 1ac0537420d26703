using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>The opponent's side. It shows when he prepares a great blow, and when the hero has prevented it.</summary>
public sealed class Enemy : Combatant
{
    private const double SpoiltSeconds = 2;

    private Art? _planned;
    private string? _spoilt;
    private double _spoiltFor;

    /// <param name="stance">What his stance does until his next blow; shown while he prepares no great one.</param>
    public void ShowThreat(Art? blow, string? stance)
    {
        if (!AwaitsBlow || Side.HasTurn) // a fighter whose blow is about to be prevented keeps his pose until the hero's blow lands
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
        if (blow is not null || IsOver) // he prepares a new great blow, or the fight is over
            _spoiltFor = 0;
        else if (_planned is not null && !Side.HasTurn)
            (_spoilt, _spoiltFor) = (FightTexts.Spoilt(_planned, StResource.GetInstance()), SpoiltSeconds);
        _planned = blow;
    }
}
