using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>The step to a higher stage, which lets a martial art grow further.</summary>
public static class Breakthrough
{
    /// <summary>The highest level within a stage; 0 when there is no such stage.</summary>
    public static int LevelCap(int stage, GameTables tables) =>
        Stage(stage, tables)?.GetInt(DataSkillTupo.DataHeader.MAXLV) ?? 0;

    /// <summary>
    /// The chance in percent before what earlier failures and a pill add, at most 100. What they add may go beyond.
    /// </summary>
    public static float BaseChance(DataSkill skill, int stage, float comprehension, GameTables tables)
    {
        var talent = (comprehension - 5) * tables.data_parameter.GetFloat(DataParameter.DataHeader.COM_TO_TUPOSUC) + 100;
        var factor = Stage(stage, tables)?.GetFloat(DataSkillTupo.DataHeader.RE_SUC) ?? 0;
        return Math.Min(100, skill.GetFloat(DataSkill.DataHeader.base_suc) * factor * talent / 10000);
    }

    /// <summary>What a pill adds at this stage; nothing when it does not help there.</summary>
    public static float? PillBonus(int item, int stage, GameTables tables) =>
        ListCell.Entries(Stage(stage, tables)?.GetData(DataSkillTupo.DataHeader.item) ?? "")
            .Where(entry => entry.Int(0) == item)
            .Select(entry => (float?)entry.Float(1))
            .LastOrDefault();

    /// <summary>The row of itembag.csv with the price of the next breakthrough; "0" when it costs nothing.</summary>
    public static string CostBag(DataSkill skill, int stage, GameTables tables)
    {
        if (!tables.data_skillcost.TryGetValue(skill.GetData(DataSkill.DataHeader.TUPO_COST), out var costs))
            return "0";

        var bags = ListCell.Ids(costs.GetData(DataSkillCost.DataHeader.Cost));
        return stage >= 0 && stage < bags.Length ? bags[stage] : "0";
    }

    private static DataSkillTupo? Stage(int stage, GameTables tables) => tables.date_skillTupo.GetValueOrDefault($"{stage}");
}
