using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Duels.Heroes;

/// <summary>A player in a certain chapter, to answer the conditions of the tables: he has done all main tasks so far and no others.</summary>
public sealed class Pilgrim : IPlayerState
{
    private const int MainTask = 1;

    private readonly GameTables _tables;
    private readonly HashSet<string> _done = [];

    public Pilgrim(GameTables tables, int chapter)
    {
        _tables = tables;
        var at = 1;
        foreach (var task in tables.data_task.Values.Where(task => task.GetInt(Quest.TYPE) == MainTask))
        {
            var next = ListCell.Single(task.GetData(Quest.chapter)) is { Count: > 1 } card ? card.Int(0) : at;
            if (next > chapter)
                break;
            // Tasks of the chapter itself count as done, since what they open is open. Their rewards are not given yet.
            _done.Add(task.GetData(Quest.SERIAL));
            if (at < chapter)
                Rewards.Add(task.GetData(Quest.REWARD));
            at = next;
        }
    }

    /// <summary>The bags that the story has given him.</summary>
    public List<string> Rewards { get; } = [];

    public int School => 0;
    public int Prestige => 0;
    public int Coins => int.MaxValue;

    /// <summary>Eight in the evening, so that people count who come only at night.</summary>
    public DateTime Now => default(DateTime).AddHours(20);


    /// <summary>Whether he can come there from the world map.</summary>
    public bool Reaches(string map) =>
        _tables.data_map.TryGetValue(map, out var row) && _tables.data_node.TryGetValue(row.GetData(DataMap.DataHeader.MAPGROUP), out var place)
        && place.GetInt(DataNode.DataHeader.OPEN) == 1
        && ListCell.Ids(place.GetData(DataNode.DataHeader.LIMIT_TASK)).All(task => task == "0" || _done.Contains(task));

    public int? TaskStatus(string task) => (int)(_done.Contains(task) ? BpTaskStatus.Done : BpTaskStatus.Non);

    public int ItemCount(string item) => 0;
    public int? SkillLevel(string skill) => 0;
    public int? FavourLevel(string npc) => 1;
    public int? FavourPoints(string npc) => 0;
    public int MeridianLayer(string meridian) => 0;
    public float? Attribute(int number) => 0;
    public int Draw() => 0;
}
