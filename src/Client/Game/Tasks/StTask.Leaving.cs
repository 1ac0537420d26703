using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>The hero hands a task in, or gives it up.</summary>
public sealed partial class StTask
{
    /// <summary>Hands a task in, if the bag has room for the reward.</summary>
    /// <returns>Whether it was handed in.</returns>
    public bool HandIn(BpTask task, BpNPC? taker)
    {
        if (task.Status is not (BpTaskStatus.Tendtarge or BpTaskStatus.Ing) || Tables.GetDataQuest(Key(task.Id)) is not { } quest || !HasRoomForReward(quest))
            return false;
        Link.Together(() =>
        {
            task.Status = BpTaskStatus.Done;
            UpdateTaskStatus(task);
            Finished(task);
            if (taker is not null)
                Graduate(task, taker);
            WaitAtGates();
        });
        Game.Saving.SendCopy(); // a player who goes on with older files, or on another machine, still finds the task done
        Game.TasksMoved?.Invoke(true);
        return true;
    }

    /// <summary>Whether the bag has room for the reward of a task. If not, the player is told so.</summary>
    public static bool HasRoomForReward(DataQuest quest) => Game.Bag.HasFree(Game.Bag.CellsFor(quest.GetData(REWARD)));

    /// <summary>
    /// Takes a task off the hero's list. If it is <see cref="BpTaskStatus.Done"/>, its reward is asked for; otherwise it was given up. The
    /// caller sets its new status.
    /// </summary>
    public void RemoveFromTask(BpTask task)
    {
        if (!Game.GetUser().Task.Remove(task.Id))
        {
            Log.Info("移除任务没有成功 id = " + Key(task.Id));
            Game.GetUser().CurrentTask = 0;
            return;
        }

        Untrack(task.Id);
        if (Tables.GetDataQuest(Key(task.Id)) is { } quest)
        {
            if (task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge)
                Take(quest, GETITEM);
            if (task.Status == BpTaskStatus.Done)
                Settle(task, quest);
        }

        if (IsReported(task))
            Link.Send(new C2GS { FinishTask = new() { TaskId = task.Id } });
    }

    /// <summary>Gives a task up. The hero can take it again, a bounty also on the same day.</summary>
    public void GiveUp(BpTask task) => Link.Together(() =>
    {
        RemoveFromTask(task);
        task.Status = BpTaskStatus.Non;
        task.Ctime = "";
    });

    /// <summary>If this was the last task of the hero's school, he leaves it and can join another one.</summary>
    private static void Graduate(BpTask task, BpNPC master)
    {
        var user = Game.GetUser();
        if (!Game.EndsApprenticeship(task.Id) || Tables.GetDataNPC(Key(master.CfgId))?.GetInt(DataNPC.DataHeader.RELATIONSHIP) != user.Menpai)
            return;
        user.Chushimenpai.Add(user.Menpai);
        (user.Menpai, user.Gongxian, user.QingandayTime) = (0, 0, "");
        Game.Tips.Show("恭喜出师！");
    }

    // The costs are taken before the reward is asked for, so that the reward can use the room that they leave in the bag.
    private static void Settle(BpTask task, DataQuest quest)
    {
        Game.JudgeFunctionIsOpen();
        Game.setSwFun(task.Id);
        Take(quest, COST);
        if (Tables.GetDataItemBag(quest.GetData(REWARD)) is not { } reward)
            return;
        Game.GiveRewardsinSchool(reward);
        Game.Income.AskFor([quest.GetInt(REWARD)], StGame.AddItemType.Taskover, task.Id);
    }

    /// <summary>
    /// Takes things from the bag: what the task costs when it is handed in, or what it has handed out when the hero gives it up. Between reaching
    /// the goal and handing the task in he may have sold or used some of them. A thing of which the bag does not hold enough is left to him then,
    /// the others are taken, and the task ends all the same.
    /// </summary>
    private static void Take(DataQuest quest, DataQuest.DataHeader goods)
    {
        foreach (var (item, count) in Goods(quest, goods))
        {
            var held = Game.Bag.Count(item.Id);
            if (held < count)
            {
                Log.Error("ERROR,num_bag" + Key(held));
                continue;
            }

            if (Game.Bag.Find(item.Id) is { } entry)
                Game.Spending.Give(entry, count, StGame.RemoveItemType.task, quest.GetInt(SERIAL));
        }
    }

    private static IEnumerable<(BpItem Item, int Count)> Goods(DataQuest quest, DataQuest.DataHeader cell) =>
        from entry in ListCell.Entries(quest.GetData(cell), ':')
        where entry.Count == 2
        let item = Game.GetItem(entry[0])
        where item is not null
        select (item, entry.Int(1));
}
