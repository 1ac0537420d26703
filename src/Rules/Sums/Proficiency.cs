using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

/// <summary>A level and what has been gathered towards the next one.</summary>
public readonly record struct Progress(int Level, int Exp);

public static class Proficiency
{
    /// <summary>
    /// Adds to the proficiency of a martial art. At the level <paramref name="cap"/> it stops, and the rest is lost; an art that has reached that
    /// level already does not change.
    /// </summary>
    public static Progress Add(Progress skill, int gain, int cap, GameTables tables) =>
        Add(skill, gain, cap, level => tables.date_skillLv.TryGetValue($"{level}", out var row) ? row.GetInt(DataSkillLv.DataHeader.EXP) : -1);

    /// <summary>How much of a gain an art can still take before it stands at <paramref name="cap"/>.</summary>
    public static int Usable(Progress skill, int gain, int cap, GameTables tables)
    {
        var room = -(long)skill.Exp;
        for (var level = skill.Level; level < cap && room < gain; level++)
            room += tables.date_skillLv.TryGetValue($"{level}", out var row) ? row.GetInt(DataSkillLv.DataHeader.EXP) : 0;
        return (int)Math.Clamp(room, 0, gain);
    }

    /// <summary>The same for a life skill, which knows no breakthroughs: a negative cell marks its last level.</summary>
    public static Progress AddLife(Progress skill, int gain, GameTables tables) =>
        Add(skill, gain, int.MaxValue, level => LifeNeed(level, tables));

    /// <summary>What a life skill needs to leave this level; negative at the last one.</summary>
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
