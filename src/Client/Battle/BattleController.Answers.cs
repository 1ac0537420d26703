using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>How whoever is struck answers: a parry rings, a dodge leaves a trace, and a grave blow stops the picture for a breath.</summary>
public sealed partial class BattleController
{
    private const string Parried = "dang", Grave = "zhong", Again = "chan", Hurt = "hit", Shaken = "zhen";

    /// <summary>The strokes of ink of each.</summary>
    private static readonly Dictionary<Texiaotype, string> Answers = new()
    {
        [Texiaotype.zhaojia] = "dang",
        [Texiaotype.duoshan] = "ying",
        [Texiaotype.xishou] = "hu",
        [Texiaotype.wudi] = "hu",
        [Texiaotype.baoji] = "zhong",
    };

    private static Cue AnswerTo(Cue hit, Combatant struck) => hit.Name != Hurt ? hit : hit.As(
        struck.Awaits(Texiaotype.baoji) ? Grave
            : struck.Awaits(Texiaotype.zhaojia) || struck.Awaits(Texiaotype.xishou) || struck.Awaits(Texiaotype.wudi) ? Parried
            : Hurt);

    private void OnStruck(Combatant side, Texiaotype what)
    {
        if (Answers.TryGetValue(what, out var ink))
            _scenery.Play(Cue.Landing(CueKind.Ink, atHero: side == me, ink));
        FightSounds.PlayBlow(what, _weapon);
        if (what == Texiaotype.baoji)
        {
            me.Figure.HoldBreath();
            enemy.Figure.HoldBreath();
            _scenery.Play(Cue.Landing(CueKind.Camera, atHero: side == me, Shaken));
        }
        else if (what is Texiaotype.putong or Texiaotype.cqixuedec && !side.Figure.IsMoving)
        {
            side.Figure.Move(Cue.Landing(CueKind.Hit, atHero: side == me, Again));
        }
    }
}
