using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataTARGET.DataHeader;

namespace Mofeng.Client.World;

/// <summary>Follows the targets of the tasks that the hero has taken: every kind of event brings its own kinds of target forward.</summary>
public sealed partial class MainController
{
    private readonly Client.Game.StTask sttask = new();

    /// <summary>A fight has ended.</summary>
    public void UpdateTarget_zhandou()
    {
        if (User.Task.Count == 0)
        {
            HideDialogAndTaskBox();
            return;
        }

        var opponent = Game.GetNPC(Key(User.Duijuduishou))?.MapEventID;
        Advance((target, row, kind) =>
        {
            if ((kind != BpTargetType.Zhandou || !Game.win) && kind != BpTargetType.FightOnce)
                return;
            if (opponent != row.GetData(TARGETID))
                return;
            target.Progress++;
            if (target.Progress >= row.GetInt(COUNT))
                Finish(target, row);
        });
    }

    /// <summary>Goods have come or gone: what is no longer held in full number is asked for again.</summary>
    public void UpdateTarget() => Advance(static (target, row, kind) =>
    {
        if (kind == BpTargetType.Huode)
            Recount(target, row);
    });

    /// <summary>Another task has been handed in.</summary>
    public void UpdateTarget_compeletetask(BpTask task) => Advance((target, row, kind) =>
    {
        if (kind == BpTargetType.Huode)
            Recount(target, row);
        if (kind == BpTargetType.Completetask && target.Status != BpTargetStatus.Done && ListCell.Ids(row.GetData(TARGETID), '|').Contains(Key(task.Id)))
            Finish(target, row);
    });

    /// <summary>The hero has come to somebody.</summary>
    /// <returns>The first task that can be handed in there now.</returns>
    public BpTask? UpdateTarget_null(BpNPC npc) => Reach(npc, BpTargetType.Movetoendnpc);

    /// <summary>The hero has talked with somebody.</summary>
    /// <inheritdoc cref="UpdateTarget_null"/>
    public BpTask? UpdateTarget_100(BpNPC npc) => Reach(npc, BpTargetType.Duihua);

    /// <summary>The hero has used or emptied something.</summary>
    public void UpdateTarget_200(BpNPC npc) => Reach(npc, BpTargetType.Zhixing);

    public void UpdateNPCListUI() => astar.IUpdateNPCListUI();

    private BpTask? Reach(BpNPC npc, BpTargetType wanted) => Advance((target, row, kind) =>
    {
        if (kind == wanted && target.Status != BpTargetStatus.Done && row.GetData(TARGETID) == npc.MapEventID)
            Finish(target, row);
    }, npc.MapEventID);

    /// <summary>
    /// Shows the event to every target of every task under way. A bounty has one target and ends with it; any other task is
    /// handed in to somebody.
    /// </summary>
    private BpTask? Advance(Action<BpTarget, DataTARGET, BpTargetType> look, string? endsAt = null)
    {
        BpTask? ready = null;
        var isChanged = false;
        foreach (var id in User.Task.ToArray()) // a bounty that ends leaves the list
        {
            if (!User.Task.Contains(id) || Game.GetTask(Key(id)) is not { Status: BpTaskStatus.Ing } task)
                continue;
            var isBounty = task.Type == BpTaskType.Xuanshang;
            foreach (var target in isBounty ? task.Targrt.Take(1) : task.Targrt)
                if (Tables.GetDataTARGET(Key(target.Id)) is { } row)
                    look(target, row, (BpTargetType)row.GetInt(TYPE));

            if (isBounty && task.Targrt is [{ Status: BpTargetStatus.Done }, ..])
            {
                task.Status = BpTaskStatus.Done;
                UpdateTarget_compeletetask(task);
                sttask.UpdateTaskStatus(task);
                isChanged = true;
            }
            else if (!isBounty && sttask.CheckTarget(task))
            {
                isChanged = true;
                if (endsAt is not null && Tables.GetDataQuest(Key(id))?.GetData(DataQuest.DataHeader.ENDNPC) == endsAt)
                    ready ??= task;
            }
        }

        if (isChanged)
        {
            astar.UpdateNPCShow(true);
            UpdateNPCListUI();
        }

        if (User.Task.Count > 0 || isChanged)
            UpdateBombUI();
        return ready;
    }

    private static void Recount(BpTarget target, DataTARGET row)
    {
        target.Progress = Game.GetBagSomeItemnum(row.GetData(TARGETID));
        if (target.Progress >= row.GetInt(COUNT))
            Finish(target, row);
        else
            target.Status = BpTargetStatus.Ing;
    }

    private static void Finish(BpTarget target, DataTARGET row)
    {
        if (target.Status != BpTargetStatus.Done)
            Log.Info("完成了" + row.GetData(DESC));
        target.Status = BpTargetStatus.Done;
        target.Progress = row.GetInt(COUNT);
    }
}
