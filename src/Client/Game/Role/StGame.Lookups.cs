using System.Globalization;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Finds the records of the role for the pages. Pages only read them; all changes are made by the game's own classes.</summary>
public sealed partial class StGame
{
    public BpUser GetUser() => bp_user;

    public BpItem? GetItem(string id) => Logged(listItem, id, " item miss id = ");

    public OrderedDictionary<string, BpBagData> GetBagData() => listBagData;

    /// <param name="id">The item id, or for a piece of equipment its own number.</param>
    public BpBagData? GetBagData(string id) => Logged(listBagData, id, " item miss id = ");

    /// <summary>The records of all tasks, whether the hero has taken them or not.</summary>
    public OrderedDictionary<string, BpTask> GetTask() => bptask;

    public BpTask? GetTask(string id) => bptask.GetValueOrDefault(id);

    public BpNode? GetNode(string id) => Logged(listnode, id, " node miss id = ");

    public OrderedDictionary<string, BpSkill> GetSkill() => listSkill;

    public BpSkill? GetSkill(string id) => Logged(listSkill, id, " skill miss id = ");

    public BpNPC? GetNPC(string id) => listNPC.GetValueOrDefault(id);

    /// <summary>The first record of a person; there may be several.</summary>
    public BpNPC? GetNPCForTableid(string id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out var person) ? listNPC.Values.FirstOrDefault(npc => npc.CfgId == person) : null;

    public Popularity GetPopularity() => listPopularity;

    public PopularityInfo? GetPopularity(int mapid) => listPopularity.PopularityInfo.FirstOrDefault(region => region.MapId == mapid);

    public WorkSkill? GetWorkSkillByID(string id) => listWorkSkill.GetValueOrDefault(id);

    private static T? Logged<T>(IReadOnlyDictionary<string, T> records, string id, string missed) where T : class
    {
        if (records.TryGetValue(id, out var record))
            return record;
        Log.Info(missed + id);
        return null;
    }
}
