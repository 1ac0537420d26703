using System.Numerics;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>People who have something for the hero today, besides the main story.</summary>
public sealed partial class StTask
{
    private const string ByTheClock = "9:", From = "1";
    private const int Dusk = 1700;

    /// <summary>A person of the hero's school who has a task for him. The task with which he leaves the school does not count.</summary>
    public DataMapEvent? SchoolErrand() =>
        Offered(BpTaskType.SchoolTask).Where(quest => !Game.EndsApprenticeship(quest.GetInt(DataQuest.DataHeader.SERIAL)) && CheckTask(quest)).Select(GiverOf).FirstOrDefault(IsThere);

    /// <summary>
    /// The person at the nearest school that the hero can ask to join with his letter; null when he has no letter, or has asked at a school
    /// already.
    /// </summary>
    public DataMapEvent? NearestGate()
    {
        var gates = Game.GetTask().Values
            .Select(static task => (task.Status, Quest: Tables.GetDataQuest(Key(task.Id))))
            .Where(static task => task.Quest is not null && Apprenticeship.JoinedBy(task.Quest, Tables) is not null).ToList();
        return gates.Exists(static gate => UnderWay.Contains(gate.Status)) ? null
            : gates.Where(gate => gate.Status == BpTaskStatus.Non && CheckTask(gate.Quest!)).Select(static gate => GiverOf(gate.Quest!)).Where(IsThere).MinBy(DistanceTo);
    }

    /// <summary>Boards with bounties that the hero can still take today. Those at the place where he is come first.</summary>
    public IEnumerable<DataMapEvent> Boards()
    {
        if (Bounties.Left <= 0)
            return [];
        return Offered(BpTaskType.Xuanshang).Select(GiverOf).OfType<DataMapEvent>().Distinct()
            .OrderBy(static board => Tables.GetDataMap(board.GetData(DataMapEvent.DataHeader.MAPID))?.GetInt(DataMap.DataHeader.MAPGROUP) != Game.GetUser().Guanka);
    }

    /// <summary>
    /// People who have a task for the hero only after the end of the main story. The best of these tasks stands last in the table, so the
    /// order is turned round.
    /// </summary>
    public IEnumerable<DataMapEvent> AfterTheStory()
    {
        var isTold = $"1:{StGame.LastOfStory?.GetData(DataQuest.DataHeader.SERIAL)}:{(int)BpTaskStatus.Done}";
        return Offered(BpTaskType.Congxian).Where(quest => Limits.Any(limit => quest.GetData(limit).Split(';').Contains(isTold)) && CheckTask(quest))
            .Reverse().Select(GiverOf).Where(IsThere).OfType<DataMapEvent>();
    }

    /// <summary>People who have a task for the hero only in the evening, and from which hour on.</summary>
    /// <param name="now">Only those whose hour it is.</param>
    public IEnumerable<(DataMapEvent Who, int Hour)> AfterDark(bool now = false) =>
        from quest in Offered(BpTaskType.FantasyTask)
        let limits = Limits.Select(quest.GetData)
        let hour = limits.Select(HourAfterDusk).FirstOrDefault(static hour => hour is not null)
        where hour is not null && limits.All(limit => IsAboutTime(limit) || Check(limit))
        where !now || CheckTask(quest)
        let who = GiverOf(quest)
        where IsThere(who)
        select (who, hour.Value);

    private static IEnumerable<DataQuest> Offered(BpTaskType type) =>
        from task in Game.GetTask().Values
        where task.Type == type && task.Status == BpTaskStatus.Non
        let quest = Tables.GetDataQuest(Key(task.Id))
        where quest is not null
        select quest;

    private static DataMapEvent? GiverOf(DataQuest quest)
    {
        var id = quest.GetData(DataQuest.DataHeader.SERIAL);
        return Tables.data_mapEvemt.Values.FirstOrDefault(place => Tables.data_questList.TryGetValue(place.GetData(DataMapEvent.DataHeader.TASK), out var offered)
            && (Has(offered, DataQuestList.DataHeader.QUEST1) || Has(offered, DataQuestList.DataHeader.QUEST2)));

        bool Has(DataQuestList offered, DataQuestList.DataHeader list) => ListCell.Ids(offered.GetData(list), ':').Contains(id);
    }

    /// <summary>The distance from the hero to this person on the world map.</summary>
    private static float DistanceTo(DataMapEvent? who)
    {
        return Vector2.Distance(At(Game.GetUser().Guanka), At(Tables.GetDataMap(who?.GetData(DataMapEvent.DataHeader.MAPID) ?? "")?.GetInt(DataMap.DataHeader.MAPGROUP) ?? 0));

        static Vector2 At(int place) =>
            Tables.data_node.TryGetValue(Key(place), out var node) ? new(node.GetInt(DataNode.DataHeader.X), node.GetInt(DataNode.DataHeader.Y)) : default;
    }

    private static bool IsAboutTime(string limit) => limit.StartsWith(ByTheClock, StringComparison.Ordinal);

    /// <summary>The hour from which a condition is true, if it is in the evening; otherwise null.</summary>
    private static int? HourAfterDusk(string limit)
    {
        foreach (var clause in limit.Split(';').Where(IsAboutTime))
            if (clause.Split(':') is [_, From, var time] && int.TryParse(time, out var begins) && begins >= Dusk)
                return begins / 100;
        return null;
    }
}
