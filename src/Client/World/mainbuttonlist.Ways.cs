using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>Ways to people, for a page that speaks of them.</summary>
public sealed partial class mainbuttonlist
{
    private readonly StTask _tasks = new();

    /// <summary>Whether the hero can go to somebody, and finds him there.</summary>
    public bool Reaches(DataMapEvent who) => _tasks.IsThere(who) &&
        Tables.GetDataMap(who.GetData(DataMapEvent.DataHeader.MAPID)) is { } map &&
        Tables.data_node.TryGetValue(map.GetData(DataMap.DataHeader.MAPGROUP), out var place) && Node.IsOpen(place);

    public bool HasWayTo(DataMapEvent who) => _scene.HasWayTo(who);

    public void GoTo(DataMapEvent who) => _scene.GoTo(who);
}
