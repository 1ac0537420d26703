/*
 * Handles the daily sign-in, making up for missed days and the rewards for a total of days. Both
 * ways of signing go through Sign, which notes the day, raises the count, reports goals now
 * reached and pays the day's reward. The state lies in the progress of the running sign-in
 * activity, and without such an activity requests are refused.
 */
using Mofeng.Rules.Tables;
using Mofeng.Server.Activities;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;
using Msg.Aim;

namespace Mofeng.Server.Play.Gifts;

/// <summary>The player signs in once a day and gets a small reward, and more when he has signed in on many days of the month.</summary>
internal static class SigningIn
{
    public static DailyPunchRet Today(Player player, DailyPunch request) =>
        new() { Reward = Sign(player, player.World.Clock.Date.Day) };

    public static BuQianRet MakeUp(Player player, BuQian request)
    {
        // Only earlier days of the present month can be made up: on the 10th these are days 1 to
        // 9.
        if (request.Day < 1 || request.Day >= player.World.Clock.Date.Day)
            throw Refusal.Invalid;

        var progress = ActivityList.ProgressIn(player, Activity(player));
        // The price table has a row for each further day: after 2 made up, row 3 is read. Where
        // the rows end, so do the chances.
        if (!player.Tables.data_buqian.TryGetValue($"{progress.MadeUp + 1}", out var price))
            throw Refusal.DayLimit;
        player.PayGold(price.GetInt(DataBuQian.DataHeader.price));
        progress.MadeUp++;
        return new() { Reward = Sign(player, request.Day), Gold = player.User.Gold };
    }

    public static DailyTotalRewardRet ClaimGoal(Player player, DailyTotalReward request)
    {
        var activity = Activity(player);
        var progress = ActivityList.ProgressIn(player, activity);
        // The condition type is checked too, so that the step of a single day cannot be claimed
        // here as a goal.
        var goal = ActivityList.Steps(player, activity)
            .FirstOrDefault(step => step.Id == request.Id && step.ConditionType == ActivityConditionType.DailySignTotal) ?? throw Refusal.Invalid;
        if (progress.Claimed.Contains(goal.Id))
            throw Refusal.Taken;
        if (progress.Count < goal.NeedItemCount)
            throw Refusal.Condition;

        progress.Claimed.Add(goal.Id);
        return new() { Reward = ActivityGoods.Receive(player, goal) };
    }

    private static RewardBundle Sign(Player player, int day)
    {
        var activity = Activity(player);
        var progress = ActivityList.ProgressIn(player, activity);
        // Claimed holds signed days as well as the ids of fetched goals, so a goal's id must
        // differ from the day numbers.
        if (progress.Claimed.Contains(day))
            throw Refusal.Taken;

        progress.Claimed.Add(day);
        // Must come before ReachGoals, which compares the new count.
        progress.Count++;
        ReachGoals(player, activity, progress);
        return ActivityGoods.Receive(player, ActivityList.Steps(player, activity).First(step => step.Id == day));
    }

    private static void ReachGoals(Player player, DataActivity activity, ActivityProgress progress)
    {
        // The count grows by one at a time, so comparing for equality reports a goal just once, on
        // the day it is reached.
        foreach (var goal in ActivityList.Steps(player, activity)
            .Where(step => step.ConditionType == ActivityConditionType.DailySignTotal && step.NeedItemCount == progress.Count).ToList())
        {
            progress.Reached.Add(goal.Id);
            goal.DetailStatus = DetailStatus.Completed;
            player.Push(new SyncActivity
            {
                Activity = { new ActivityRecord { ActivityId = activity.GetInt(DataActivity.DataHeader.id), ActivityDetail = { goal } } },
            });
        }
    }

    private static DataActivity Activity(Player player) =>
        ActivityList.Running(player, ActivityConditionType.DailySign).FirstOrDefault() ?? throw Refusal.Invalid;
}
