using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

/// <summary>A level, and the proficiency gathered towards the next one.</summary>
public readonly record struct Progress(int Level, int Exp);

public static class Proficiency
{
    /// <summary>
    /// Adds proficiency to a martial art. At the level <paramref name="cap"/> the art stops growing, and the rest of the gain is lost.
    /// </summary>
    public static Progress Add(Progress skill, int gain, int cap, GameTables tables) =>
        Add(skill, gain, cap, level => tables.date_skillLv.TryGetValue($"{level}", out var row) ? row.GetInt(DataSkillLv.DataHeader.EXP) : -1);

    /// <summary>How much of a gain the art can use before it reaches the level <paramref name="cap"/>.</summary>
    public static int Usable(Progress skill, int gain, int cap, GameTables tables)
    {
        var room = -(long)skill.Exp;
        for (var level = skill.Level; level < cap && room < gain; level++)
            room += tables.date_skillLv.TryGetValue($"{level}", out var row) ? row.GetInt(DataSkillLv.DataHeader.EXP) : 0;
        return (int)Math.Clamp(room, 0, gain);
    }

    /// <summary>
    /// Adds proficiency to a life skill. Life skills need no breakthroughs: the last level is the one with a negative cell in the table.
    /// </summary>
    public static Progress AddLife(Progress skill, int gain, GameTables tables) =>
        Add(skill, gain, int.MaxValue, level => LifeNeed(level, tables));

    /// <summary>The proficiency that a life skill needs for the next level; negative at the last level.</summary>
    public static int LifeNeed(int level, GameTables tables) =>
        tables.data_workSkillLv.TryGetValue($"{level}", out var row) ? row.GetInt(DataWorkingSkillLv.DataHeader.exp) : -1;

    private static Progress Add(Progress skill, int gain, int cap, Func<int, int> need)
    {
        var (level, _) = skill;
        if (level >= cap || gain <= 0)
            return skill;

        var gathered = (long)skill.Exp + gain;
        while (level < cap)
        {
            var next = need(level);
            if (next <= 0)
                return new(level, 0);
            if (gathered < next)
                return new(level, (int)gathered);
            gathered -= next;
            level++;
        }
        return new(level, 0);
    }
}
