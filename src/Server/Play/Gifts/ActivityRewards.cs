/*
 * Pays the reward of one step of a running activity, once its status shows that it is completed
 * and not yet fetched.
 */
using Mofeng.Rules.Tables;
using Mofeng.Server.Activities;
using Mofeng.Server.Slots;
using Msg.Aim;

namespace Mofeng.Server.Play.Gifts;

internal static class ActivityRewards
{
    public static ActivityRewardRet Claim(Player player, ActivityReward request)
    {
        var activity = ActivityList.Running(player).FirstOrDefault(row => row.GetInt(DataActivity.DataHeader.id) == request.ActivityId) ?? throw Refusal.Invalid;
        var step = ActivityList.Steps(player, activity).FirstOrDefault(step => step.Id == request.Id);
        switch (step?.DetailStatus)
        {
            // Null stands for a step that was not found, so past this switch the step exists.
            case null: throw Refusal.Invalid;
            case DetailStatus.HasGetted: throw Refusal.Taken;
            case DetailStatus.NotCompelete: throw Refusal.Condition;
        }

        // Noted in the activity's progress, which is kept apart from the step itself.
        ActivityList.ProgressIn(player, activity).Claimed.Add(request.Id);
        return new() { ActivityId = request.ActivityId, DetailId = request.Id, Reward = ActivityGoods.Receive(player, step) };
    }
}
