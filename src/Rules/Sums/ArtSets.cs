using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataSkillCollect.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Sets of martial arts: a hero who knows all arts of a set gets a reward for it, once.</summary>
public static class ArtSets
{
    /// <summary>The sets that have become complete just now.</summary>
    /// <param name="finished">The numbers of the sets that have been rewarded. New ones are added here.</param>
    public static IEnumerable<DataSkillCollect> Finish(ICollection<int> finished, IReadOnlyCollection<int> known, GameTables tables)
    {
        foreach (var set in tables.data_skillcollect.Values)
            if (!finished.Contains(set.GetInt(SERIAL)) && ListCell.Ids(set.GetData(need)) is { Length: > 0 } arts && arts.All(art => int.TryParse(art, out var id) && known.Contains(id)))
            {
                finished.Add(set.GetInt(SERIAL));
                yield return set;
            }
    }

    public static List<AttrChange> Gain(DataSkillCollect set, GameTables tables) =>
        [.. RoleAttributes.Read(set.GetData(attr)).SelectMany(gain => Growth.Gain(gain.Name, gain.Value, tables))];
}
