using Mofeng.Client.Game;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>Shows the player what the rules decide.</summary>
public sealed partial class BattleController : IDuelWatcher
{
    /// <summary>
    /// States that strike when they run out, by their row in the table. Their art was played long before, so the blow shows a name and a
    /// stroke of ink of its own.
    /// </summary>
    private static readonly Dictionary<string, (string Name, string Ink)> LateBlows = new() { ["155"] = ("水到", "shui") };

    private FightSounds.Weapon _weapon;
    private Hindsight _hindsight = null!;

    void IDuelWatcher.TurnOpened(Fighter side)
    {
        _hindsight.TurnOpened(side);
        if (!side.IsHero)
        {
            _time.Open(side, arrived: null);
            return;
        }

        Report(side.Attributes);
        _time.ShowTime();
        _time.Open(side, () => _skip.Interactable = !_duel.IsPlaying);
        UseSkillyindao_2();
        ShowCostlyCard();
    }

    void IDuelWatcher.TurnClosed(Fighter side)
    {
        _hindsight.TurnClosed(side);
        _time.Close(side);
        if (!side.IsHero)
            return;
        _time.HideTime();
        _skip.Interactable = false;
        GoOnAfterBlow();
    }

    void IDuelWatcher.ArtUsed(Fighter side, Art art)
    {
        _hindsight.ArtUsed(side, art);
        _time.HideTime();
        _skip.Interactable = false;
        _qi.UpdateQIUI(_duel); // the cost is shown as paid at once; what the art brings or takes is shown when its blow lands
        me.Hold();
        enemy.Hold();
    }

    void IDuelWatcher.ArtPlays(Fighter side, string timeline)
    {
        _hindsight.ArtPlays(side, timeline);
        var row = Tables.GetDataSkillTexiao(timeline);
        List<Cue> cues = [.. _duel.IsGreat ? Cue.ReadGreat(row, side.IsHero) : Cue.Read(row)];
        _weapon = FightSounds.WeaponOf(cues);
        if (_duel.IsGreat)
            FightSounds.PlayGathering();
        StartRoutine(PlayAnim(side, cues));
    }

    void IDuelWatcher.Shows(Fighter side, Texiaotype what, float value, float left) => SideOf(side).Add(what, value, left);

    void IDuelWatcher.StateRunsOut(Fighter bearer, State state)
    {
        if (!LateBlows.TryGetValue(state.Row, out var blow))
            return;
        var struck = SideOf(bearer.Opponent);
        struck.Name(blow.Name);
        Scenery.Play(Cue.Landing(CueKind.Ink, atHero: struck == me, blow.Ink));
    }

    void IDuelWatcher.ShieldTaken(Fighter side)
    {
        _hindsight.ShieldTaken(side);
        SideOf(side).Take(FightTexts.ShieldTaken);
    }

    void IDuelWatcher.Died(Fighter side)
    {
        Decide();
        SideOf(side).Add(Texiaotype.shiwang, 0, 0);
    }

    private Combatant SideOf(Fighter side) => side.IsHero ? me : enemy;
}
