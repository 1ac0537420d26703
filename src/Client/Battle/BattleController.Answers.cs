using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>
/// What the player sees and hears when a fighter is struck: a parry rings, a dodge leaves a trace of ink, and a heavy blow stops the
/// picture for a moment.
/// </summary>
public sealed partial class BattleController
{
    private const string Parried = "dang", Grave = "zhong", Again = "chan", Hurt = "hit", Felled = "mie", Unhurt = "idle", Shaken = "zhen", Torn = "beng", Thud = "dao";

    /// <summary>The strokes of ink that are shown for each kind of result.</summary>
    private static readonly Dictionary<Texiaotype, string> Answers = new()
    {
        [Texiaotype.zhaojia] = "dang",
        [Texiaotype.duoshan] = "ying",
        [Texiaotype.xishou] = "hu",
        [Texiaotype.wudi] = "hu",
        [Texiaotype.baoji] = "zhong",
    };

    /// <summary>A great blow has just played its sound and shaken the picture, so the number that follows plays neither.</summary>
    private bool _isLandingGreatly;

    private Cue AnswerTo(Cue hit, Combatant struck) => hit.Name != Hurt ? hit : hit.As(
        struck.IsBeaten ? Felled
            : LandsGreatly(struck) || (struck.Awaits(Texiaotype.baoji) && struck.AwaitsWound) ? Grave
            : struck.Awaits(Texiaotype.zhaojia) || struck.Awaits(Texiaotype.xishou) || struck.Awaits(Texiaotype.wudi) ? Parried
            : Hurt);

    /// <summary>
    /// Whether a great blow gets its own sound and picture: only if it wounds. If it is parried, or held by a shield, it rings like any other.
    /// </summary>
    private bool LandsGreatly(Combatant struck) => _duel.IsGreat && (struck.IsBeaten || struck.AwaitsWound);

    private void LandGreatly(Cue hit, Combatant struck)
    {
        _isLandingGreatly = true;
        FightSounds.PlayGreat();
        Stroke.Land(hit.ByHero, struck.IsBeaten);
        Scenery.Play(Cue.Landing(CueKind.Camera, hit.AtHero, Torn));
        KeepTime();
    }

    /// <summary>The blow meets its target and is heard. The sparks of a parry fly with its sound.</summary>
    private void Sound(Combatant struck)
    {
        if (struck.Meet() is not { } what)
            return;
        FightSounds.PlayBlow(what, _weapon);
        if (what == Texiaotype.zhaojia)
            Scenery.Play(Cue.Landing(CueKind.Ink, atHero: struck == me, Answers[what]), struck.Figure.Advance);
    }

    private void OnStruck(Combatant side, Texiaotype what)
    {
        if (what == Texiaotype.shiwang)
            ShowFall(side);
        if (_isLandingGreatly)
        {
            _isLandingGreatly = false;
            return;
        }

        if (Answers.TryGetValue(what, out var ink) && !side.ShowsShielded && !(side.IsHeard && what == Texiaotype.zhaojia))
            Scenery.Play(Cue.Landing(CueKind.Ink, atHero: side == me, ink), side.Figure.Advance);
        if (!side.IsHeard)
            FightSounds.PlayBlow(what, _weapon);
        if (what == Texiaotype.baoji)
        {
            me.Figure.HoldBreath();
            enemy.Figure.HoldBreath();
            Scenery.Play(Cue.Landing(CueKind.Camera, atHero: side == me, Shaken));
        }
        else if (what is Texiaotype.putong or Texiaotype.cqixuedec && !side.Figure.IsMoving)
        {
            side.Figure.Move(Cue.Landing(CueKind.Hit, atHero: side == me, side.IsBeaten ? Felled : Again));
        }
    }

    private void ShowFall(Combatant side)
    {
        Stroke.End();
        Scenery.Play(Cue.Landing(CueKind.Camera, atHero: side == me, Thud));
        if (side == enemy)
            me.Figure.Bow();
    }
}
