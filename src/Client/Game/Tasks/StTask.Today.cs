using System.Numerics;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Who has something for the hero today, beside the story.</summary>
public sealed partial class StTask
{
    private const string ByTheClock = "9:", From = "1";
    private const int Dusk = 1700;

    /// <summary>Somebody of his school who sends him on an errand. The farewell is none.</summary>
    public DataMapEvent? SchoolErrand() =>
        Offered(BpTaskType.SchoolTask).Where(quest => !Game.EndsApprenticeship(quest.GetInt(DataQuest.DataHeader.SERIAL)) && CheckTask(quest)).Select(GiverOf).FirstOrDefault(IsThere);

    /// <summary>
    /// Who opens the nearest gate for the hero's letter of introduction; null when he has none, or has asked at a gate already.
    /// </summary>
    public DataMapEvent? NearestGate()
    {
        var gates = Game.GetTask().Values
            .Select(static task => (task.Status, Quest: Tables.GetDataQuest(Key(task.Id))))
            .Where(static task => task.Quest is not null && Apprenticeship.JoinedBy(task.Quest, Tables) is not null).ToList();
        return gates.Exists(static gate => UnderWay.Contains(gate.Status)) ? null
            : gates.Where(gate => gate.Status == BpTaskStatus.Non && CheckTask(gate.Quest!)).Select(static gate => GiverOf(gate.Quest!)).Where(IsThere).MinBy(DistanceTo);
    }

    /// <summary>Boards with bounties that can still be taken today, those of the place where the hero is before others.</summary>
    public IEnumerable<DataMapEvent> Boards()
    {
        if (Game.GetNumXuanshang() >= Game.BountyLimit)
            return [];
        return Offered(BpTaskType.Xuanshang).Select(GiverOf).OfType<DataMapEvent>().Distinct()
            .OrderBy(static board => Tables.GetDataMap(board.GetData(DataMapEvent.DataHeader.MAPID))?.GetInt(DataMap.DataHeader.MAPGROUP) != Game.GetUser().Guanka);
    }

    /// <summary>People who ask for something only when the whole story has been told. The best of it stands last in the table, and comes first here.</summary>
    public IEnumerable<DataMapEvent> AfterTheStory()
    {
        var isTold = $"1:{StGame.LastOfStory?.GetData(DataQuest.DataHeader.SERIAL)}:{(int)BpTaskStatus.Done}";
        return Offered(BpTaskType.Congxian).Where(quest => Limits.Any(limit => quest.GetData(limit).Split(';').Contains(isTold)) && CheckTask(quest))
            .Reverse().Select(GiverOf).Where(IsThere).OfType<DataMapEvent>();
    }

    /// <summary>People who would have something to ask if it were dark, and from which hour on. Those for whom it is the hour come first.</summary>
    /// <param name="now">Only those.</param>
    public IEnumerable<(DataMapEvent Who, int Hour)> AfterDark(bool now = false) =>
        from quest in Offered(BpTaskType.FantasyTask)
        let limits = Limits.Select(quest.GetData)
        let hour = limits.Select(HourAfterDusk).FirstOrDefault(static hour => hour is not null)
        where hour is not null && limits.All(limit => IsAboutTime(limit) || Check(limit))
        let isNow = CheckTask(quest)
        where isNow || !now
        let who = GiverOf(quest)
        where IsThere(who)
        orderby isNow descending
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

    /// <summary>On the map of the world.</summary>
    private static float DistanceTo(DataMapEvent? who)
    {
        return Vector2.Distance(At(Game.GetUser().Guanka), At(Tables.GetDataMap(who?.GetData(DataMapEvent.DataHeader.MAPID) ?? "")?.GetInt(DataMap.DataHeader.MAPGROUP) ?? 0));

        static Vector2 At(int place) =>
            Tables.data_node.TryGetValue(Key(place), out var node) ? new(node.GetInt(DataNode.DataHeader.X), node.GetInt(DataNode.DataHeader.Y)) : default;
    }

    private static bool IsAboutTime(string limit) => limit.StartsWith(ByTheClock, StringComparison.Ordinal);

    /// <summary>The hour from which on somebody speaks, when that is in the evening.</summary>
    private static int? HourAfterDusk(string limit)
    {
        foreach (var clause in limit.Split(';').Where(IsAboutTime))
            if (clause.Split(':') is [_, From, var time] && int.TryParse(time, out var begins) && begins >= Dusk)
                return begins / 100;
        return null;
    }
}
