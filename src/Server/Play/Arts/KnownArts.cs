using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Arts;

/// <summary>The martial arts of a role and what it gains by them.</summary>
internal static class KnownArts
{
    public static BpSkill? Art(this Player player, int id) => player.Skills.FirstOrDefault(art => art.Serial == id);

    /// <summary>Teaches an art that the role does not know yet. Returns what the role gains.</summary>
    public static List<AttrChange> Learn(this Player player, DataSkill art)
    {
        player.Skills.Add(new BpSkill { Serial = art.GetInt(DataSkill.DataHeader.SERIAL), Level = 1 });
        var gains = SkillLearning.PassiveGain(art, 1, player.Tables);
        player.User.Attributes.Apply(gains);
        Handbook.Check(player);
        return gains;
    }

    /// <summary>Adds proficiency to an art. Returns what the role gains with its new levels.</summary>
    public static List<AttrChange> Train(this Player player, BpSkill art, int proficiency)
    {
        var before = art.Level;
        (art.Level, art.Exp) = Proficiency.Add(
            new(art.Level, art.Exp), proficiency, Breakthrough.LevelCap(art.Tupo, player.Tables), player.Tables);
        var gains = SkillLearning.PassiveGain(player.Tables.data_skill[$"{art.Serial}"], art.Level - before, player.Tables);
        player.User.Attributes.Apply(gains);
        return gains;
    }
}
