using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>Tells pages whether the hero can go to a person of whom they speak.</summary>
public sealed partial class mainbuttonlist
{
    private readonly StTask _tasks = new();

    public bool Reaches(DataMapEvent who) => _tasks.Reaches(who);
}
