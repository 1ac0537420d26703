using Mofeng.Client.Game;

namespace Mofeng.Client.World;

/// <summary>What happens in this scene brings tasks forward; the people of the map and the tracker show it.</summary>
public sealed partial class MainController
{
    private readonly StTask sttask = new();

    /// <summary>Goods have come or gone.</summary>
    public void UpdateTarget() => sttask.RecountGoods();

    /// <summary>Another task has been handed in.</summary>
    public void UpdateTarget_compeletetask(BpTask task) => sttask.Finished(task);

    /// <inheritdoc cref="StTask.Met"/>
    public BpTask? UpdateTarget_null(BpNPC npc) => sttask.Met(npc);

    /// <inheritdoc cref="StTask.TalkedWith"/>
    public BpTask? UpdateTarget_100(BpNPC npc) => sttask.TalkedWith(npc);

    /// <inheritdoc cref="StTask.WorkedAt"/>
    public void UpdateTarget_200(BpNPC npc) => sttask.WorkedAt(npc);

    public void UpdateNPCListUI() => astar.IUpdateNPCListUI();

    /// <param name="isChanged">Some task has ended or can be handed in: there may be others on the map now.</param>
    private void ShowTasks(bool isChanged)
    {
        if (isChanged)
        {
            _visit = default; // he has something else in mind now
            astar.UpdateNPCShow(true);
        }

        UpdateBombUI();
    }
}
