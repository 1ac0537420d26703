using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// The list of tasks that the hero has taken, and the three of them that are shown on the map: the main story and the two newest others.
/// </summary>
public sealed partial class StTask
{
    public void AddTaskTobomb(BpTask task)
    {
        var user = Game.GetUser();
        task.Nodeid = user.Guanka;
        task.Ctime = GameDate.Text(Game.GetDateTime(Game.Gametime).Date);
        if (task.Type == BpTaskType.Zhuxian)
        {
            user.CurrentTask0 = user.CurrentTask = task.Id;
        }
        else
        {
            user.CurrentTask2 = user.CurrentTask1;
            user.CurrentTask1 = task.Id;
            if (user.CurrentTask0 == 0 || user.CurrentTask == 0)
                user.CurrentTask = task.Id;
        }

        if (user.Task.Contains(task.Id))
        {
            Log.Info("已加入的任务尝试再次加入");
            return;
        }

        user.Task.Add(task.Id);
        if (IsReported(task))
            Link.Send(new C2GS { ReceiptTask = new() { TaskId = task.Id } });
    }

    /// <summary>
    /// The player follows this task. The list on the map has room for the main story and two others: if the task is none of the first two,
    /// it takes the second place, and the task there moves to the last.
    /// </summary>
    public void Follow(BpTask task)
    {
        var user = Game.GetUser();
        user.CurrentTask = task.Id;
        if (task.Id != user.CurrentTask0 && task.Id != user.CurrentTask1)
            (user.CurrentTask1, user.CurrentTask2) = (task.Id, user.CurrentTask1);
    }

    /// <summary>The player follows no task any more.</summary>
    public void Unfollow() => Game.GetUser().CurrentTask = 0;

    /// <summary>
    /// Takes all tasks off the hero's list. Called on the first map before the first talk, where a new hero must have none.
    /// </summary>
    public void DropAll()
    {
        var user = Game.GetUser();
        user.Task.Clear();
        user.CurrentTask = user.CurrentTask0 = user.CurrentTask1 = user.CurrentTask2 = 0;
    }

    /// <summary>Takes tasks off the list that the tables no longer have, in a role from another version of the game.</summary>
    public void DropUnknown()
    {
        foreach (var id in Game.GetUser().Task.Where(id => Game.GetTask(Key(id)) is null).ToArray())
        {
            Log.Info("The tables no longer know task " + Key(id));
            RemoveFromTask(new BpTask { Id = id });
        }
    }

    private static void Untrack(int task)
    {
        var user = Game.GetUser();
        if (task == user.CurrentTask0)
        {
            user.CurrentTask0 = user.CurrentTask = 0;
            return;
        }

        if (task == user.CurrentTask1)
            user.CurrentTask1 = user.CurrentTask2;
        else if (task != user.CurrentTask2)
            return;
        user.CurrentTask2 = 0;
        user.CurrentTask2 = user.Task.LastOrDefault(other => other != user.CurrentTask0 && other != user.CurrentTask1);
        user.CurrentTask = user.CurrentTask0 != 0 ? user.CurrentTask0 : user.CurrentTask1;
    }

    /// <summary>
    /// The server is told only of the main story and of side tasks. Of bounties and tasks of the day it learns when it pays them.
    /// </summary>
    private static bool IsReported(BpTask task) => task.Type is BpTaskType.Zhuxian or BpTaskType.Congxian;
}
