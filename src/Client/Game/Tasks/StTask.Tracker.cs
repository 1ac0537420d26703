using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>The list of the tasks taken, and the three of them that the tracker shows: the main story and the two newest others.</summary>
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
    /// Puts a task at the head of the tracker, which has three places: the followed task, the newest other one and the one before. A task
    /// that was not shown there pushes the oldest out.
    /// </summary>
    public void Follow(BpTask task)
    {
        var user = Game.GetUser();
        user.CurrentTask = task.Id;
        if (task.Id != user.CurrentTask0 && task.Id != user.CurrentTask1)
            (user.CurrentTask1, user.CurrentTask2) = (task.Id, user.CurrentTask1);
    }

    /// <summary>No task stands at the head of the tracker.</summary>
    public void Unfollow() => Game.GetUser().CurrentTask = 0;

    /// <summary>Called on the first map, before the first talk: a new hero has no tasks.</summary>
    public void DropAll()
    {
        var user = Game.GetUser();
        user.Task.Clear();
        user.CurrentTask = user.CurrentTask0 = user.CurrentTask1 = user.CurrentTask2 = 0;
    }

    /// <summary>Clears the list of a role that comes from a game with other tasks.</summary>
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

    /// <summary>The server follows the stories. Bounties and the tasks of a day it knows by their rewards.</summary>
    private static bool IsReported(BpTask task) => task.Type is BpTaskType.Zhuxian or BpTaskType.Congxian;
}
