using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Tasks;

internal static class TaskRewards
{
    /// <summary>Whether the reward is still to be paid. From now on it is not.</summary>
    /// <exception cref="Refusal">This task has another reward.</exception>
    public static bool Claim(Player player, int task, int bag)
    {
        if (!player.Tables.data_task.TryGetValue($"{task}", out var quest) || quest.GetInt(DataQuest.DataHeader.REWARD) != bag)
            throw Refusal.Invalid;

        var paid = (BpTaskType)quest.GetInt(DataQuest.DataHeader.TYPE) is BpTaskType.Xuanshang or BpTaskType.DailyTask or BpTaskType.FantasyTask
            ? player.Today.PaidTask
            : player.Play.PaidTask;
        if (paid.Contains(task))
            return false;

        paid.Add(task);
        Graduate(player, task);
        return true;
    }

    /// <summary>The last task of an apprenticeship ends it, and the contribution to the school with it.</summary>
    private static void Graduate(Player player, int task)
    {
        var user = player.User;
        if (user.Menpai == 0 || !player.Tables.date_school.TryGetValue($"{user.Menpai}", out var school)
            || school.GetInt(DataSchool.DataHeader.chushi) != task)
            return;

        if (!player.Play.LeftSchool.Contains(user.Menpai))
            player.Play.LeftSchool.Add(user.Menpai);
        user.Gongxian = 0;
        user.Menpai = 0;
    }
}
