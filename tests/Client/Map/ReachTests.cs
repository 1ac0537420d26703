using Mofeng.Rules.Tables;
using Cell = Mofeng.Client.Map.Element;

namespace Mofeng.Tests.Client.Map;

/// <summary>The story puts people on a map at different times. None of them may close the hero's way to another one.</summary>
[Collection(GameCollection.Name)]
public sealed class ReachTests : IDisposable
{
    /// <summary>Each map is entered so often, because some people and herbs stand on other cells each time.</summary>
    private const int Visits = 4;

    private readonly MapGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Everybody_can_be_reached_at_any_time_of_the_story()
    {
        const int Step = 5;
        var story = MapGame.Tables.data_task.Values.Where(static quest => quest.IsMain).ToList();
        var closed = new List<string>();
        foreach (var (done, quest) in story.Index())
        {
            MapGame.SetTask(quest.GetInt(DataQuest.DataHeader.SERIAL), BpTaskStatus.Done);
            if (done % Step == 0 || done == story.Count - 1)
                closed.AddRange(
                    from node in MapGame.Game.listnode.Values.ToList()
                    from map in node.Maps
                    from who in Enumerable.Range(0, Visits).SelectMany(_ => Closed(node, map)).Distinct()
                    select $"{who} on {map.Id} after {quest.GetData(DataQuest.DataHeader.NAME)}");
        }

        Assert.Empty(closed);
        Assert.Empty(_game.Lines.Split('\n').Where(static line => line.Contains("has no free cell")).Distinct());
    }

    /// <summary>The people and things on this map to which no way leads from the cell where the hero arrives.</summary>
    private static IEnumerable<string> Closed(BpNode node, BpMap map)
    {
        MapGame.Game.first_map = true;
        if (map == node.Maps[0])
            MapGame.Walker.Init(node);
        else if (MapGame.Tables.data_tp.Values.FirstOrDefault(place => place.GetData(DataTP.DataHeader.MAP) == $"{map.Id}") is { } gate)
            MapGame.Walker.Init(node, map, (gate.GetInt(DataTP.DataHeader.X), gate.GetInt(DataTP.DataHeader.Y)));
        else
            return [];
        return MapGame.Walker.elements.Cast<Cell?>().OfType<Cell>().Where(static cell => cell.npc && !LeadsTo(cell)).Select(static cell => cell.CurrentNpc!.MapEventID);
    }

    private static bool LeadsTo(Cell cell)
    {
        MapGame.Walker.MouseDown(cell, penetrate: true, npc: true);
        return MapGame.Walker.b_mouseclick;
    }
}
