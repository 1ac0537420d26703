using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataSkill.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Learning a martial art and what knowing it gives.</summary>
public static class SkillLearning
{
    private static readonly DataTeach.DataHeader[] Lessons =
        [DataTeach.DataHeader.SKILL1, DataTeach.DataHeader.SKILL2, DataTeach.DataHeader.SKILL3, DataTeach.DataHeader.SKILL4, DataTeach.DataHeader.SKILL5];

    /// <summary>The chance of a lesson in whole percent.</summary>
    public static int Chance(DataSkill skill, float comprehension, GameTables tables)
    {
        var talent = (comprehension - 5) * tables.data_parameter.GetInt(DataParameter.DataHeader.COM_TO_LEARNSUC) + 100;
        return Figures.Cut(Math.Min(100, skill.GetFloat(base_suc) * talent / 100));
    }

    /// <summary>Outer and inner arts are used in battle and stand in loadouts; the others only strengthen the hero.</summary>
    public static bool IsForBattle(DataSkill skill) => skill.GetInt(TYPE) is 1 or 2;

    /// <summary>An inner art that lays a shield around the fighter who uses it: the answer to any great blow.</summary>
    public static bool IsShield(DataSkill skill, GameTables tables)
    {
        const int shield = 4;
        return Lays(skill, tables, static state => state.GetInt(DataSkillBuff.DataHeader.BUFF_EFFECT) == shield);
    }

    /// <summary>An inner art that gives health back.</summary>
    public static bool IsHealing(DataSkill skill, GameTables tables)
    {
        const int raises = 1, health = 20;
        return Lays(skill, tables, static state =>
            state.GetInt(DataSkillBuff.DataHeader.BUFF_EFFECT2) == raises && state.GetInt(DataSkillBuff.DataHeader.BUFF_VALUE) == health);
    }

    /// <summary>An art that removes all good states from the opponent, also those that prepare his next blow.</summary>
    public static bool IsBreaking(DataSkill skill, GameTables tables)
    {
        const string opponent = "2", special = "3", clears = "2", good = "1";
        return ListCell.Ids(skill.GetData(EFFECT)).Any(step => tables.date_skillEffect.TryGetValue(step, out var row)
            && row.GetData(DataSkillEffect.DataHeader.TARGET) == opponent && row.GetData(DataSkillEffect.DataHeader.EFFECTTYPE) == special
            && row.GetData(DataSkillEffect.DataHeader.EFFECTTYPE2) == clears && row.GetData(DataSkillEffect.DataHeader.EFFECT_VALUE) == good);
    }

    private static bool Lays(DataSkill skill, GameTables tables, Func<DataSkillBuff, bool> isWanted)
    {
        const int inner = 2;
        return skill.GetInt(TYPE) == inner && ListCell.Ids(skill.GetData(EFFECT)).Any(step =>
            tables.date_skillEffect.TryGetValue(step, out var row) && tables.date_skillBuff.TryGetValue(row.GetData(DataSkillEffect.DataHeader.EFFECT_VALUE), out var state)
            && isWanted(state));
    }

    /// <summary>The arts that one teacher teaches.</summary>
    public static IEnumerable<string> Taught(DataTeach lessons) => Lessons.Select(lessons.GetData);

    /// <summary>What the role gains with some more levels. Learning is the first level.</summary>
    public static List<AttrChange> PassiveGain(DataSkill skill, int levels, GameTables tables) =>
        ListCell.Single(skill.GetData(PAS_ATTR)) is { Count: >= 2 } gain && levels > 0
            ? Growth.Gain((BpAttributeName)gain.Int(0), levels * gain.Float(1), tables)
            : [];
}
