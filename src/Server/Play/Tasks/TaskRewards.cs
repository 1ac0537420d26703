using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Tasks;

internal static class TaskRewards
{
    /// <summary>Whether the reward of the task has not been paid yet. If so, it counts as paid from now on.</summary>
    /// <exception cref="Refusal">This task has another reward.</exception>
    public static bool Claim(Player player, int task, int bag)
    {
        if (!player.Tables.data_task.TryGetValue($"{task}", out var quest) || quest.GetInt(DataQuest.DataHeader.REWARD) != bag)
            throw Refusal.Invalid;
        if (player.User.Menpai != 0 && Apprenticeship.JoinedBy(quest, player.Tables) is { } school && school != player.User.Menpai)
            return false;

        var paid = IsOfOneDay(quest) ? player.Today.PaidTask : player.Play.PaidTask;
        if (paid.Contains(task))
            return false;

        paid.Add(task);
        if (task == Meridian.LessonTask && !player.Play.LivedTask.Contains(task))
            TrueQi.Exhaust(player); // so that the pill of this lesson has something to fill up
        Graduate(player, task);
        return true;
    }

    /// <summary>Rolls what is in the reward. With some rewards the hero also joins a school.</summary>
    public static RewardBundle Open(Player player, DataItemBag bag, int task)
    {
        if (player.User.Menpai == 0 && RewardBag.School(bag) is { } school)
            player.User.Menpai = school.Id;
        var reward = Parcel.Roll(player, bag);
        if (player.Play.LivedTask.Contains(task))
            reward.Lilianzhi = 0;
        return reward;
    }

    /// <summary>Sends rewards by mail for which the game never asked: it was closed before the request got out.</summary>
    public static void SendMissed(Player player, IEnumerable<BpTask> tasks)
    {
        foreach (var task in tasks.Where(task => task.Status == BpTaskStatus.Done))
            if (player.Tables.data_task.TryGetValue($"{task.Id}", out var quest) && !IsOfOneDay(quest)
                && player.Tables.data_itembag.TryGetValue(quest.GetData(DataQuest.DataHeader.REWARD), out var bag)
                && Claim(player, task.Id, quest.GetInt(DataQuest.DataHeader.REWARD)))
                Mails.Send(player, Mails.Missed, Open(player, bag, task.Id));
    }

    private static bool IsOfOneDay(DataQuest quest) =>
        quest.Kind is BpTaskType.Xuanshang or BpTaskType.DailyTask or BpTaskType.FantasyTask;

    /// <summary>The last task in a school ends the hero's time there and takes his contribution to it.</summary>
    private static void Graduate(Player player, int task)
    {
        var user = player.User;
        if (user.Menpai == 0 || Apprenticeship.LeftBy(task, player.Tables) != user.Menpai)
            return;

        if (!player.Play.LeftSchool.Contains(user.Menpai))
            player.Play.LeftSchool.Add(user.Menpai);
        user.Gongxian = 0;
        user.Menpai = 0;
    }
}
