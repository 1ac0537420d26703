using Mofeng.Rules.Sums;
using Mofeng.Rules.Texts;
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
        foreach (var set in player.Tables.data_skillcollect.Values)
        {
            var id = set.GetInt(SERIAL);
            if (player.Play.FinishedSet.Contains(id)
                || ListCell.Ids(set.GetData(need)) is not { Length: > 0 } arts || !arts.All(art => Knows(player, art)))
                continue;

            player.Play.FinishedSet.Add(id);
            var gains = ListCell.Entries(set.GetData(attr))
                .SelectMany(gain => Growth.Gain((BpAttributeName)gain.Int(0), gain.Float(1), player.Tables))
                .ToList();
            player.User.Attributes.Apply(gains);
            player.Push(new SkillCollectRet { Id = id, Name = set.GetData(name), Attr = { gains } });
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

    private static bool Knows(Player player, string art) => player.Skills.Any(known => $"{known.Serial}" == art);
}
