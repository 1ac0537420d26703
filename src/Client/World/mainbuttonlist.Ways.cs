using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>Ways to people, for a page that speaks of them.</summary>
public sealed partial class mainbuttonlist
{
    private readonly StTask _tasks = new();

    public bool Reaches(DataMapEvent who) => _tasks.Reaches(who);

    public bool HasWayTo(DataMapEvent who) => _scene.HasWayTo(who);

    public void GoTo(DataMapEvent who) => _scene.GoTo(who);
}
