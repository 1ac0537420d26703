using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>Hears what the rules decide, and lets it be seen.</summary>
public sealed partial class BattleController : IDuelWatcher
{
    private FightSounds.Weapon _weapon;

    void IDuelWatcher.TurnOpened(Fighter side)
    {
        if (!side.IsHero)
        {
            _time.Open(side, arrived: null);
            return;
        }

        Report(side.Attributes);
        _time.ShowTime();
        _time.Open(side, () => btn_skip.Interactable = !_duel.IsPlaying);
        UseSkillyindao_2();
        ShowCostlyCard();
    }

    void IDuelWatcher.TurnClosed(Fighter side)
    {
        _time.Close(side);
        if (!side.IsHero)
            return;
        _time.HideTime();
        btn_skip.Interactable = false;
    }

    void IDuelWatcher.ArtUsed(Fighter side, Art art)
    {
        _time.HideTime();
        btn_skip.Interactable = false;
        _isStriking = true;
    }

    void IDuelWatcher.ArtPlays(Fighter side, string timeline)
    {
        List<Cue> cues = [.. Cue.Read(Tables.GetDataSkillTexiao(timeline))];
        _weapon = FightSounds.WeaponOf(cues);
        StartRoutine(PlayAnim(side, cues));
    }

    void IDuelWatcher.Shows(Fighter side, Texiaotype what, float value) => SideOf(side).Add(what, value);

    void IDuelWatcher.ShowsState(Fighter side, Texiaotype what, float value)
    {
        SideOf(side).Add(what, value);
        ShowAtOnce(side);
    }

    void IDuelWatcher.ShowNow(Fighter side) => ShowAtOnce(side);

    void IDuelWatcher.Died(Fighter side)
    {
        SideOf(side).Add(Texiaotype.shiwang, 0);
        Decide();
        ShowAtOnce(side);
    }

    /// <summary>Unless a blow is on its way: then it is seen where that lands, with what the blow has done.</summary>
    private void ShowAtOnce(Fighter side)
    {
        if (!_isStriking)
            SideOf(side).ShowWaiting();
    }

    private Combatant SideOf(Fighter side) => side.IsHero ? me : enemy;
}
