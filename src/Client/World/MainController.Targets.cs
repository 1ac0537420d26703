using Mofeng.Client.Game;

namespace Mofeng.Client.World;

/// <summary>What happens in this scene brings tasks forward; the people of the map and the tracker show it.</summary>
public sealed partial class MainController
{
    private readonly StTask sttask = new();

    /// <summary>Goods have come or gone.</summary>
    public void UpdateTarget() => sttask.RecountGoods();

    /// <inheritdoc cref="StTask.Met"/>
    public BpTask? UpdateTarget_null(BpNPC npc) => sttask.Met(npc);

    /// <inheritdoc cref="StTask.WorkedAt"/>
    public void UpdateTarget_200(BpNPC npc) => sttask.WorkedAt(npc);

    /// <param name="isChanged">Some task has ended or can be handed in: there may be others on the map now.</param>
    private void ShowTasks(bool isChanged)
    {
        if (isChanged)
        {
            _visit = default; // the player has something else in mind now
            astar.UpdateNPCShow(true);
        }

        UpdateBombUI();
    }
}
