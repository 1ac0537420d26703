using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;
using Msg.Skill;
using static Mofeng.Rules.Tables.DataSkillCollect.DataHeader;

namespace Mofeng.Server.Play.Arts;

/// <summary>Sets of martial arts that give something when all of a set are known.</summary>
internal static class Handbook
{
    /// <summary>Gives what has become complete and tells the player.</summary>
    public static void Check(Player player)
    {
        foreach (var set in ArtSets.Finish(player.Play.FinishedSet, [.. player.Skills.Select(art => art.Serial)], player.Tables))
        {
            var gains = ArtSets.Gain(set, player.Tables);
            player.User.Attributes.Apply(gains);
            player.Push(new SkillCollectRet { Id = set.GetInt(SERIAL), Name = set.GetData(name), Attr = { gains } });
        }
    }

    /// <summary>The pages that are open: one more than those whose sets are all complete, as far as there are pages.</summary>
    public static int Level(Player player)
    {
        var sets = player.Tables.data_skillcollect.Values;
        var last = sets.Select(set => set.GetInt(level)).DefaultIfEmpty(1).Max();
        var open = sets.Where(set => !player.Play.FinishedSet.Contains(set.GetInt(SERIAL))).Select(set => set.GetInt(level));
        return Math.Max(1, open.Append(last).Min());
    }
}
