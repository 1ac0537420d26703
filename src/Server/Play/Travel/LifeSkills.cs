using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Travel;

/// <summary>Every hero has all life skills at their first level; only those that he has used have a record.</summary>
internal static class LifeSkills
{
    public static int Level(Player player, int id) => Of(player, id).Level;

    /// <summary>The skill as the game keeps it.</summary>
    public static WorkSkill Of(Player player, int id) =>
        Find(player, id) ?? new() { Id = id, Level = 1, NextExp = Proficiency.LifeNeed(1, player.Tables) };

    public static WorkSkill Train(Player player, int id, int experience)
    {
        var skill = Of(player, id);
        if (Find(player, id) is null)
            player.Record.LifeSkill.Add(skill);
        (skill.Level, skill.Exp) = Proficiency.AddLife(new(skill.Level, skill.Exp), experience, player.Tables);
        skill.NextExp = Proficiency.LifeNeed(skill.Level, player.Tables);
        return skill;
    }

    private static WorkSkill? Find(Player player, int id) => player.Record.LifeSkill.FirstOrDefault(skill => skill.Id == id);
}
