using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Travel;

/// <summary>Everybody can do them a little, and a record exists only of what was done.</summary>
internal static class LifeSkills
{
    public static int Level(Player player, int id) => Find(player, id)?.Level ?? 1;

    /// <summary>Adds experience. Returns the skill as the game keeps it.</summary>
    public static WorkSkill Train(Player player, int id, int experience)
    {
        if (Find(player, id) is not { } skill)
            player.Record.LifeSkill.Add(skill = new() { Id = id, Level = 1 });
        (skill.Level, skill.Exp) = Proficiency.AddLife(new(skill.Level, skill.Exp), experience, player.Tables);
        skill.NextExp = Proficiency.LifeNeed(skill.Level, player.Tables);
        return skill;
    }

    private static WorkSkill? Find(Player player, int id) => player.Record.LifeSkill.FirstOrDefault(skill => skill.Id == id);
}
