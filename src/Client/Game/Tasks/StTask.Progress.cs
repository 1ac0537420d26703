using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>The hero takes a task and does it until it can be handed in.</summary>
public sealed partial class StTask
{
    /// <summary>
    /// Moves a task on by its status: takes it if it can be taken, checks the goals of one that is under way, and ends one that was handed in.
    /// </summary>
    /// <param name="trigger">The way by which the hero travels when he takes this task; he has set out already.</param>
    /// <param name="StatusChanged">People on the map may have something new to say, so their marks must be checked.</param>
    public BpTask UpdateTaskStatus(BpTask task, out string trigger, out bool StatusChanged)
    {
        trigger = "";
        StatusChanged = false;
        if (Tables.GetDataQuest(Key(task.Id)) is not { } quest)
            return task;
        if (task.Status == BpTaskStatus.Non)
        {
            Accept(task, quest);
            if (task.Type == BpTaskType.Zhuxian)
            {
                Game.GetUser().MasterTask = task.Id;
                KeepDiary();
            }

            trigger = quest.GetData(GETTTP);
            Lesson.Begin(task.Id, Lesson.Moment.Taken);
            StatusChanged = true;
        }

        StatusChanged |= Proceed(task);
        Travel(trigger);
        return task;
    }

    /// <summary>Moves a task on by its status. For tasks without a journey and without a lesson, such as bounties.</summary>
    public BpTask UpdateTaskStatus(BpTask task)
    {
        if (task.Status == BpTaskStatus.Non && Tables.GetDataQuest(Key(task.Id)) is { } quest)
            Accept(task, quest);
        Proceed(task);
        return task;
    }

    /// <summary>Whether the hero has done all that the task asks for. Then it can be handed in.</summary>
    public bool CheckTarget(BpTask task)
    {
        if (task.Status == BpTaskStatus.Tendtarge)
        {
            Log.Info("校验任务的target是否全部完成的过程中发现任务状态不是进行中");
            return true;
        }

        if (task.Status != BpTaskStatus.Ing || task.Targrt.Any(IsLeft) || (Tables.GetDataQuest(Key(task.Id)) is { } quest && Hindrance(quest) is not null))
            return false;
        task.Status = BpTaskStatus.Tendtarge;
        return true;
    }

    /// <summary>
    /// Called when a role is loaded. Asks the server again for things that the main story has given and the hero does not have: the first request
    /// may have been lost when the game ended, and the story could not go on without them. Things that the hero may have used are left out.
    /// </summary>
    public void AskForMissing()
    {
        foreach (var task in Game.GetTask().Values)
            if (task is { Type: BpTaskType.Zhuxian, Status: BpTaskStatus.Ing } && Tables.GetDataQuest(Key(task.Id)) is { } quest)
                foreach (var (item, count) in Goods(quest, GETITEM))
                    if (Tables.GetDataItem(Key(item.Id)) is { } row && Catalogue.IsToBeKept(row) && Game.Bag.Count(item.Id) == 0)
                        Game.Income.AskFor(item, count, StGame.AddItemType.getitem);
    }

    /// <summary>
    /// Notes at each place the tasks of the main story that belong there, as far as the hero has taken them. This is done again whenever a
    /// role is loaded, since newer tables may have moved a task to another place.
    /// </summary>
    public static void KeepDiary()
    {
        var taken = Tables.data_task.Where(static quest => Game.GetTask(quest.Key) is { Type: BpTaskType.Zhuxian, Status: not BpTaskStatus.Non })
            .ToLookup(static quest => quest.Value.GetData(node), static quest => ":" + quest.Key);
        foreach (var (id, place) in Game.listnode)
            place.Desc = string.Concat(taken[id]);
    }

    private void Accept(BpTask task, DataQuest quest) => Link.Together(() =>
    {
        AddTaskTobomb(task);
        task.Status = BpTaskStatus.Ing;
        task.Targrt.Clear();
        foreach (var id in ListCell.Ids(quest.GetData(TARGET), ':'))
            if (Tables.GetDataTARGET(id) is { } target)
                task.Targrt.Add(new BpTarget
                {
                    Id = target.GetInt(DataTARGET.DataHeader.SERIAL),
                    TargetId = target.GetData(DataTARGET.DataHeader.TARGETID),
                    TotalProgress = target.Count,
                    Status = BpTargetStatus.Ing,
                });
        foreach (var (item, count) in Goods(quest, GETITEM))
            Game.Income.AskFor(item, count, StGame.AddItemType.getitem);
    });

    /// <returns>Whether the task can now be handed in.</returns>
    private bool Proceed(BpTask task)
    {
        if (task.Status == BpTaskStatus.Done)
            RemoveFromTask(task);
        if (task.Status != BpTaskStatus.Ing)
            return false;
        foreach (var target in task.Targrt.Where(target => target.Status != BpTargetStatus.Done))
            CountWhatIsDone(target);
        return CheckTarget(task);
    }

    /// <summary>
    /// Whether a goal is still open. One that newer tables no longer have does not count: the hero could never reach it, and a task of the
    /// main story cannot be given up.
    /// </summary>
    private static bool IsLeft(BpTarget target) => target.Status != BpTargetStatus.Done && Tables.GetDataTARGET(Key(target.Id)) is not null;

    /// <summary>
    /// Counts what the hero had or had done before he took the task: goods in his bag, and finished tasks. Everything else is reported when
    /// it happens.
    /// </summary>
    private static void CountWhatIsDone(BpTarget target)
    {
        if (Tables.GetDataTARGET(Key(target.Id)) is not { } row)
            return;
        switch (row.Kind)
        {
            case BpTargetType.Completetask when ListCell.Ids(row.GetData(DataTARGET.DataHeader.TARGETID), '|').Any(static task => Game.GetTask(task)?.Status == BpTaskStatus.Done):
                Finish(target, row);
                break;
            case BpTargetType.Huode:
                Recount(target, row);
                break;
        }
    }

    /// <summary>Some tasks begin at another place: the hero travels there at once.</summary>
    private static void Travel(string way)
    {
        if (int.TryParse(way, CultureInfo.InvariantCulture, out var id) && id != 0)
            Game.TravelBegins?.Invoke(id);
    }
}
