using Mofeng.Client.Game;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.World;

// The game itself does not use these names, but pages that are written elsewhere may.
public sealed partial class MainController
{
    /// <summary>Another task has been handed in.</summary>
    public void UpdateTarget_compeletetask(BpTask task) => sttask.Finished(task);

    /// <inheritdoc cref="StTask.TalkedWith"/>
    public BpTask? UpdateTarget_100(BpNPC npc) => sttask.TalkedWith(npc);

    public void UpdateNPCListUI() => astar.IUpdateNPCListUI();

    public void ShowNotice(string text) => Game.Tips.Show(text);

    public void HideTaskBox()
    {
        transform_cityMap_dialogAndTaskBox.Active = true;
        transform_dialogAndTaskBox_taskBox.Active = false;
    }

    /// <summary>Takes the hero to another spot of the place he is in.</summary>
    public void Trigger(string s)
    {
        if (Tables.GetDataTP(s) is not null && EndOf(ListCell.Single(s).Int(0), CurrentPlace()) is { } end)
            JinruMap(end.Place, end.Map, end.Cell);
    }
}
