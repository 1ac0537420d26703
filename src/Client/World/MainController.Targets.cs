using Mofeng.Client.Game;

namespace Mofeng.Client.World;

/// <summary>Passes on what happens in this scene to the tasks, and shows on the map and in the tracker what changes by it.</summary>
public sealed partial class MainController
{
    private readonly StTask sttask = new();

    /// <summary>The bag has changed: counts again what tasks ask for.</summary>
    public void UpdateTarget() => sttask.RecountGoods();

    /// <inheritdoc cref="StTask.Met"/>
    public BpTask? UpdateTarget_null(BpNPC npc) => sttask.Met(npc);

    /// <inheritdoc cref="StTask.WorkedAt"/>
    public void UpdateTarget_200(BpNPC npc) => sttask.WorkedAt(npc);

    /// <param name="isChanged">A task has ended or can be handed in, so other people may be on the map now.</param>
    private void ShowTasks(bool isChanged)
    {
        if (isChanged)
            astar.UpdateNPCShow(true);
        UpdateBombUI();
    }
}
