using Mofeng.Server.Slots;
using Msg.Task;

namespace Mofeng.Server.Play.Tasks;

/// <summary>The game runs the tasks and tells when one of the story is taken and when it leaves the list.</summary>
internal static class TaskReports
{
    public static ReceiptTaskRet Taken(Player player, ReceiptTask report)
    {
        if (player.Tables.data_task.TryGetValue($"{report.TaskId}", out var quest))
        {
            if (!player.Play.TakenTask.Contains(report.TaskId))
                player.Play.TakenTask.Add(report.TaskId);
            StartItems.Promise(player, report.TaskId, quest);
        }
        return new() { TaskId = report.TaskId };
    }

    /// <summary>The report does not say whether the task was finished or given up, so it grants nothing.</summary>
    public static FinishTaskRet Left(Player player, FinishTask report)
    {
        StartItems.Forget(player, report.TaskId);
        return new() { TaskId = report.TaskId };
    }
}
