/*
 * Reckon hands LogBlow its finished sums, and Holds calls LogCondition before it tests a row.
 * Lines leave through Tell, or through Blame when the numbers of a condition are outside the
 * expected ones. Nothing here changes the duel: a row that is blamed is still tested.
 */
using Mofeng.Rules.Sums;

namespace Mofeng.Rules.Fights;

// Writes the sums of a duel into the game's log. Without a <see cref="Log"/> no line is made.
public sealed partial class Duel
{
    /// <summary>Takes a line, and whether it tells of a fault in the tables.</summary>
    public Action<string, bool>? Log { get; init; }

    private void LogBlow(in BlowSums blow, Blow outcome, float factor, Terms terms)
    {
        if (Log is null)
            return;

        Tell($"基础伤害{Figures.Text(blow.Base)}");
        // A critical blow is not rolled for dodge or parry, so its factor is told instead, 1.5 for
        // 150 %.
        if (outcome.IsCritical)
        {
            Tell($"暴击加成{Figures.Text(factor)}");
        }
        else
        {
            Tell($"闪避{outcome.IsDodged}");
            Tell($"招架{outcome.IsParried}");
        }

        // This is the damage before Land, so a dodged or absorbed blow still shows its full
        // number. The spread is written as a factor: a roll of 97 becomes 0.97.
        Tell($"dmg_final={blow.Damage}=(({Figures.Text(blow.Rolled)})*(1+{Figures.Text(terms.More)})+(1-{Figures.Text(terms.Less)}))*"
            + Figures.Text(blow.SpreadRoll * Percent));
    }

    private void LogPlaced(Fighter caster, Fighter bearer, State state, StateRule rule)
    {
        // A pool state that the opponent places on the hero is not logged.
        if (Log is null || (rule.Kind == StateKind.Pool && bearer.IsHero && !caster.IsHero))
            return;

        if (caster.IsHero && bearer.IsHero && state.ChangesAttribute && rule is { Lasting: Lasting.Held, Value: Attribute.Health })
            Tell("段时间改变血量的buff");
        // The last text serves every kind without an arm of its own, StateKind.Pool among them,
        // and would serve a new kind too.
        var kind = rule.Kind switch
        {
            StateKind.Lifesteal => "吸血 ，层 = ",
            StateKind.Invincible => "无敌 ，层 = ",
            StateKind.Reflection => "反伤 ，层 = ",
            StateKind.Shield => "护盾 ，层 = ",
            StateKind.AttributeShare => "增减属性-百分比方式，层 = ",
            StateKind.AttributeAmount => " 增减属性-固定值方式，层 = ",
            StateKind.AttributeOfCaster => "  增减属性-计算值方式，层 = ",
            StateKind.Answer => " 事件判定，层 = ",
            _ => " 增减资源-固定值方式，层 = "
        };
        Tell(kind + state.Layers);
    }

    private void LogCondition(Effect row)
    {
        // Holds lets -1 pass before it calls this, so a row without a condition is not blamed.
        // Conditions 7, 8 and 9 use no kind, so none is checked for them.
        if (row.Condition is < 1 or > 10)
            Blame($"condType = {row.Condition}");
        else if (row.Condition is 1 or 2 or 3 && row.ConditionKind is < More or > Less || row.Condition == 4 && row.ConditionKind is not (More or Less))
            Blame($"condType2 = {row.ConditionKind}");
        else if (row.Condition == 10 && row.ConditionKind is not (1 or 2))
            Blame($"condType2{row.ConditionKind}");
    }

    private void Tell(string line) => Log?.Invoke(line, false);

    private void Blame(string line) => Log?.Invoke(line, true);
}
