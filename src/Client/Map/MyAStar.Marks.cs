using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>The marks beside people's names: who has a task for the hero, and who takes one back.</summary>
public sealed partial class MyAStar
{
    private IEnumerable<Cell> PeopledCells => elements.Cast<Cell?>().OfType<Cell>().Where(cell => cell.npc);

    /// <summary>Sets the marks of all people anew.</summary>
    public void IUpdateNPCListUI()
    {
        ShowTrades();
        foreach (var cell in PeopledCells)
        {
            var npc = cell.CurrentNpc!;
            if (Tables.GetDataMapEvemt(npc.MapEventID) is not { } place)
                continue;
            cell.Person!.Mark = MarkOf(npc);
            if (place.Kind is not (NPCType.InteractedNonDestroyedItem or NPCType.InteractedDestroyedNonrenewedItem or
                NPCType.InteractedDestroyedRenewedItem or NPCType.SendWorld or NPCType.SendOther))
                continue;
            if (stTask.CheckNpc(npc))
                CreateShanShuo(cell, place.GetData(FLASH));
            else
                DestroyShanShuo(cell);
        }
    }

    /// <summary>A teacher shows the sign of his trade only while he still has an art that the hero does not know.</summary>
    private void ShowTrades()
    {
        foreach (var cell in PeopledCells)
            if (Tables.GetDataNPC(KeyOf(cell.CurrentNpc!.CfgId)) is { } row && row.GetInt(DataNPC.DataHeader.MAKETYPE) == (int)SubScriptType.Skill)
                cell.Person!.ShowTrade(Game.NewArtsOf(cell.CurrentNpc).Any());
    }

    /// <summary>True for herbs and similar things that no task of the hero asks for. There are many, and he walks past them.</summary>
    public bool IsLeftAlone(Cell cell) =>
        cell.CurrentNpc is { } npc && Tables.GetDataMapEvemt(npc.MapEventID) is { } place && IsRoamingThing(place.Kind) && !stTask.IsToGather(npc);

    /// <summary>A signpost, or the bell that calls the ferry.</summary>
    public static bool IsWayOut(Cell cell) =>
        cell.CurrentNpc is { } npc && Tables.GetDataMapEvemt(npc.MapEventID) is { } place && place.Kind is NPCType.SendWorld or NPCType.SendOther;

    /// <summary>True when the only goal left is to talk to the person who takes the task back.</summary>
    public bool checktalkandendnpc(BpTask task)
    {
        if (task.Status != BpTaskStatus.Ing || Tables.GetDataQuest(KeyOf(task.Id)) is not { } quest)
            return false;
        return task.Targrt.Where(target => target.Status != BpTargetStatus.Done).ToList() is [var last] &&
               Tables.GetDataTARGET(KeyOf(last.Id))?.Kind is BpTargetType.Duihua or BpTargetType.Movetoendnpc &&
               last.TargetId == quest.GetData(DataQuest.DataHeader.ENDNPC) && last.Progress < last.TotalProgress;
    }

    // If several marks fit, the last one here is shown.
    private SubScriptType MarkOf(BpNPC npc)
    {
        var mark = SubScriptType.Non;
        var ending = TasksEndingAt(npc).ToList();
        if (ending.Exists(task => task.Status == BpTaskStatus.Ing))
            mark = SubScriptType.Nonwanc;
        if (stTask.CheckTaskToList_1(npc).Count > 0)
            mark = SubScriptType.Zhixian;
        if (stTask.CheckTaskToList(npc) is { } first) // on a board these are only the better bounties
            mark = first.Type == BpTaskType.Zhuxian ? SubScriptType.Zhuxian : SubScriptType.Zhixian;
        foreach (var task in ending.Where(checktalkandendnpc))
            mark = DoneMark(task);
        foreach (var task in ending.Where(task => task.Status == BpTaskStatus.Tendtarge))
            mark = DoneMark(task);
        return mark;
    }

    private static SubScriptType DoneMark(BpTask task) =>
        KindOf(task) == BpTaskType.Zhuxian ? SubScriptType.Zhuxianwanc : SubScriptType.Zhixianwanc;

    private static BpTaskType KindOf(BpTask task) => Tables.GetDataQuest(KeyOf(task.Id))?.Kind ?? BpTaskType.Nonetasktype;

    /// <summary>The hero's tasks that are handed in to this person.</summary>
    private static IEnumerable<BpTask> TasksEndingAt(BpNPC npc) =>
        from id in User.Task
        let task = Game.GetTask(KeyOf(id))
        where task is not null && Tables.GetDataQuest(KeyOf(id))?.GetData(DataQuest.DataHeader.ENDNPC) == npc.MapEventID
        where KindOf(task) is >= BpTaskType.Zhuxian and <= BpTaskType.FantasyTask
        select task;
}
