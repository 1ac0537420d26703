using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>How whoever is struck answers: a parry rings, a dodge leaves a trace, and a grave blow stops the picture for a breath.</summary>
public sealed partial class BattleController
{
    private const string Parried = "dang", Grave = "zhong", Again = "chan", Hurt = "hit";

    private static readonly Dictionary<Texiaotype, string> Answers = new()
    {
        [Texiaotype.zhaojia] = "SK_dang",
        [Texiaotype.duoshan] = "SK_ying",
        [Texiaotype.xishou] = "SK_hu",
        [Texiaotype.wudi] = "SK_hu",
        [Texiaotype.baoji] = "SK_zhong",
    };

    private static string AnswerTo(string cell, Combatant struck)
    {
        if (!cell.EndsWith('_' + Hurt, StringComparison.Ordinal))
            return cell;
        var answer = struck.Awaits(Texiaotype.baoji) ? Grave
            : struck.Awaits(Texiaotype.zhaojia) || struck.Awaits(Texiaotype.xishou) || struck.Awaits(Texiaotype.wudi) ? Parried
            : Hurt;
        return cell[..^Hurt.Length] + answer;
    }

    private void OnStruck(Combatant side, Texiaotype what)
    {
        var isEnemy = side == enemy;
        if (Answers.TryGetValue(what, out var ink))
            _effects.Create(ink, isEnemy ? Chest : Chest with { X = -Chest.X }, isMirrored: !isEnemy);
        FightSounds.PlayBlow(what, _weapon);
        if (what == Texiaotype.baoji)
        {
            me.Figure.HoldBreath();
            enemy.Figure.HoldBreath();
            World.Find<Engine.Motion.Animator>("camera").Play("AC_zhen");
        }
        else if (what is Texiaotype.putong or Texiaotype.cqixuedec && !side.Figure.IsMoving)
        {
            side.Figure.Move((isEnemy ? "AH_" : "EAH_") + Again);
        }
    }
}
