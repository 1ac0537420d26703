using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Tests.Client.Game;

/// <summary>Goes to all maps that are open to the hero, at several hours of the day, and finds out whom he can meet there.</summary>
internal sealed class Wanderer(StGame game)
{
    private const long Hour = 3600;

    private static readonly int[] Hours = [11, 19, 23, 3];

    private readonly StTask _rules = new();
    private readonly ILookup<string, KeyValuePair<string, DataMapEvent>> _maps =
        Story.Tables.data_mapEvemt.ToLookup(place => place.Value.GetData(Event.MAPID));

    public bool Meets(string mapEvent) => AtAllHours().Any(people => people.Contains(mapEvent));

    /// <summary>The tasks that people and boards offer the hero now.</summary>
    public IEnumerable<BpTask> Offers() =>
        from people in AtAllHours()
        from person in people
        let npc = new BpNPC { MapEventID = person }
        from task in _rules.CheckTaskToList_1(npc).Append(_rules.CheckTaskToList(npc))
        where task is not null
        select task;

    /// <summary>Who can be met at each of these hours. The game's clock is set to the hour while the caller works with its people.</summary>
    public IEnumerable<HashSet<string>> AtAllHours()
    {
        foreach (var hour in Hours)
        {
            var now = game.GetDateTime(game.Gametime).TimeOfDay;
            game.Gametime += (hour * Hour) - (long)now.TotalSeconds;
            yield return People();
        }
    }

    private HashSet<string> People()
    {
        var walker = game.Scenes.City.Get<MyAStar>();
        var people = new HashSet<string>();
        var seen = new HashSet<string>();
        var next = new Stack<string>(
            from node in Story.Tables.data_node
            where (node.Value.GetInt(DataNode.DataHeader.OPEN) != 0 || game.KindOfPlace(int.Parse(node.Key)) == NodeType.ShiLian) && game.IsOpen(node.Value)
            select $"{game.listnode[node.Key].Maps[0].Id}");
        while (next.TryPop(out var map))
        {
            if (!seen.Add(map))
                continue;
            walker.dic_DataMapEvemt.Clear();
            foreach (var (id, place) in _maps[map])
                walker.dic_DataMapEvemt.Add(id, place);
            foreach (var (id, place) in walker.ValidDataMapEventList().Concat(walker.ValidDataMapEventListOnce()))
            {
                if (!_rules.CheckNpc(new BpNPC { MapEventID = id }))
                    continue;
                people.Add(id);
                if (place.Kind != NPCType.SendOther)
                    continue;
                foreach (var way in ListCell.Ids(Story.Tables.GetDataNPC(place.GetData(Event.NPCID))!.GetData(DataNPC.DataHeader.Tp)))
                    if (Story.Tables.data_tp.TryGetValue(way, out var end))
                        next.Push(end.GetData(DataTP.DataHeader.MAP));
            }
        }

        return people;
    }
}
