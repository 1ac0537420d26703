using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;
using Msg.Skill;
using static Mofeng.Rules.Tables.DataSkillCollect.DataHeader;

namespace Mofeng.Server.Play.Arts;

/// <summary>Sets of martial arts. When the hero knows all arts of a set, his attributes rise.</summary>
internal static class Handbook
{
    /// <summary>
    /// By set, the attributes that it gave in the first version, where those have changed. For roles that finished the set before the game
    /// began to note what it gave.
    /// </summary>
    private static readonly Dictionary<int, string> First = new() { [10] = "37|5" };

    /// <summary>Called after the hero has learned an art. Raises his attributes for each set that is complete now, and tells the game.</summary>
    public static void Check(Player player)
    {
        foreach (var set in ArtSets.Finish(player.Play.FinishedSet, [.. player.Skills.Select(art => art.Serial)], player.Tables))
        {
            var gains = ArtSets.Gain(set, player.Tables);
            player.User.Attributes.Apply(gains);
            player.Push(new SkillCollectRet { Id = set.GetInt(SERIAL), Name = set.GetData(name), Attr = { gains } });
            player.Play.SetGain.Add(new SetGain { Set = set.GetInt(SERIAL), Attr = set.GetData(attr) });
        }
    }

    /// <summary>
    /// If this version of the game gives other attributes for a set, a role that has finished the set before gets the difference.
    /// </summary>
    public static void Renew(Player player)
    {
        var noted = player.Play.SetGain.ToDictionary(static gain => gain.Set, static gain => gain.Attr);
        player.Play.SetGain.Clear();
        foreach (var set in player.Tables.data_skillcollect.Values.Where(set => player.Play.FinishedSet.Contains(set.GetInt(SERIAL))))
        {
            var (id, now) = (set.GetInt(SERIAL), set.GetData(attr));
            if ((noted.GetValueOrDefault(id) ?? First.GetValueOrDefault(id, now)) is var before && before != now)
            {
                player.User.Attributes.Apply(RoleAttributes.Read(before).SelectMany(old => Growth.Gain(old.Name, -old.Value, player.Tables)));
                player.User.Attributes.Apply(ArtSets.Gain(set, player.Tables));
            }

            player.Play.SetGain.Add(new SetGain { Set = id, Attr = now });
        }
    }

    /// <summary>The number of the last page that the hero may see. The next one opens when all sets on the pages before it are complete.</summary>
    public static int Level(Player player)
    {
        var sets = player.Tables.data_skillcollect.Values;
        var last = sets.Select(set => set.GetInt(level)).DefaultIfEmpty(1).Max();
        var open = sets.Where(set => !player.Play.FinishedSet.Contains(set.GetInt(SERIAL))).Select(set => set.GetInt(level));
        return Math.Max(1, open.Append(last).Min());
    }
}
