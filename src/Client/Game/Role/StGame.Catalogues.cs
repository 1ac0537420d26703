/*
 * Fills the role's collections from the rule tables, one starting record per table row.
 * zairujianghu empties the role, runs these loaders and then puts the role's own data on top.
 * Loaders keyed by id skip records that exist, so a second call only adds what is missing; the
 * unlock list and the popularity list are instead cleared and rebuilt, which resets them.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// Everything that a hero can own, learn or visit, in the state in which a new role finds it. The role's own data is put over it
/// afterwards. Entries that exist already are kept.
/// </summary>
public sealed partial class StGame
{
    public void LoadItemData()
    {
        // Items and equipment share one dictionary, so an id found in both tables gets a single
        // record.
        foreach (var id in Tables.data_item.Keys.Concat(Tables.data_equipment.Keys))
            if (!listItem.ContainsKey(id))
                listItem.Add(id, KindOf(Number(id)));
    }

    public void LoadTaskData()
    {
        foreach (var (id, quest) in Tables.data_task)
        {
            if (bptask.ContainsKey(id))
                continue;
            var type = quest.Kind;
            // Xuanshang tasks start as Wait, all others as Non.
            bptask.Add(id, new BpTask { Id = Number(id), Type = type, Status = type == BpTaskType.Xuanshang ? BpTaskStatus.Wait : BpTaskStatus.Non });
        }

        // Runs after the loop, when each task in the table has its record.
        Bounties.Draw();
    }

    public void LoadSkillData()
    {
        foreach (var id in Tables.data_skill.Keys)
            if (!listSkill.ContainsKey(id))
                listSkill.Add(id, new BpSkill { Serial = Number(id) });
    }

    public void LoadWorkSkill()
    {
        // Every craft starts at level 1, so all share the experience from row "1"; without that
        // row it is 0.
        var need = Tables.data_workSkillLv.GetValueOrDefault("1")?.GetInt(DataWorkingSkillLv.DataHeader.exp) ?? 0;
        foreach (var (id, row) in Tables.data_workSkill)
            if (!listWorkSkill.ContainsKey(id))
                listWorkSkill.Add(id, new WorkSkill { Id = Number(id), Level = 1, NextExp = need, Name = row.GetData(DataWorkSkill.DataHeader.name) });
    }

    public void LoadSchoolData()
    {
        foreach (var id in Tables.date_school.Keys)
            if (!listSchool.ContainsKey(id))
                listSchool.Add(id, new BpSchool { Id = Number(id), Relation = BpSchool.Types.BpSchoolRelation.Null });
    }

    public void LoadNodeData()
    {
        // A lookup gives an empty sequence for an unknown key, so a place without maps gets an
        // empty list instead of an exception.
        var maps = Tables.data_map.Values.ToLookup(map => map.GetInt(DataMap.DataHeader.MAPGROUP));
        foreach (var id in Tables.data_node.Keys)
        {
            if (!listnode.TryGetValue(id, out var place))
                listnode.Add(id, place = new BpNode { Id = Number(id), Isfirst = true });
            // The maps are replaced even for a place that was kept: its other state survives, and
            // a repeated call does not double them.
            place.Maps.Clear();
            place.Maps.AddRange(maps[place.Id].Select(MapOf));
        }
    }

    /// <summary>The functions of the menu bar, all of them still closed.</summary>
    public void LoadUnlockdata()
    {
        ListUnlockData.Clear();
        ListUnlockData.AddRange(Tables.data_Unlock.Keys.Select(id => new UnlockTool { Id = Number(id) }));
    }

    public void loadShengwangDonate()
    {
        listPopularity.PopularityInfo.Clear();
        listPopularity.PopularityInfo.AddRange(Tables.data_SWDonate.Values.Select(row =>
            new PopularityInfo
            {
                MapId = row.GetInt(DataShengWangDonate.DataHeader.mapid),
                Level = 1,
                NextExp = FirstStep(row.GetInt(DataShengWangDonate.DataHeader.mapid)),
            }));
    }

    /// <summary>
    /// Takes the first row of the region in table order, which supplies the experience for level 1;
    /// 0 when the region has no row.
    /// </summary>
    private static int FirstStep(int region) => Tables.data_SWLevel.Values
        .FirstOrDefault(row => row.GetInt(DataShengWangLevel.DataHeader.mapid) == region)?.GetInt(DataShengWangLevel.DataHeader.exp) ?? 0;

    /// <summary>
    /// Describe fills a temporary bag record from the tables, and its fields are copied, so the
    /// catalogue entry and a bag item of the same id get their description by the same path.
    /// </summary>
    private static BpItem KindOf(int id)
    {
        var thing = new BpBagData { Id = id };
        thing.Describe(Tables);
        return new BpItem
        {
            Id = id,
            Type = thing.Type,
            Icon = thing.Icon,
            Name = thing.Name,
            Desc = thing.Desc,
            Price = thing.Price,
            Quality = thing.Quality,
            Quantity = thing.Quantity,
            Position = thing.Position,
            Passive = thing.Passive,
            ReqLv = thing.ReqLv,
            Effect = { thing.Effect },
            Attribute = { thing.Attribute },
        };
    }

    /// <summary>
    /// Split never returns an empty array: an empty CUT gives one empty string, and "a;b" gives two
    /// entries.
    /// </summary>
    private static BpMap MapOf(DataMap row) => new()
    {
        Id = row.GetInt(DataMap.DataHeader.SERIAL),
        Name = row.GetData(DataMap.DataHeader.NAME),
        Npcid = row.GetData(DataMap.DataHeader.NPCID),
        Cuts = { row.GetData(DataMap.DataHeader.CUT).Split(';') },
    };
}
