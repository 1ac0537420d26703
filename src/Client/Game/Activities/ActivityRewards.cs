using Msg.Aim;

namespace Mofeng.Client.Game;

/// <summary>What the player gets for signing in each day, and for the steps of other activities.</summary>
public sealed class ActivityRewards : Room
{
    /// <summary>
    /// The player has signed in for today. The server signs the day on which it was asked; that is the day that was tapped, unless midnight
    /// has brought a new list meanwhile.
    /// </summary>
    public bool Apply(DailyPunchRet signing)
    {
        if (!IsGranted(signing.Result, signing.Reason))
            return false;
        if (Game.ActivityData.Find(static activity => activity.ActivityType == ActivityConditionType.DailySign) is { ActivityDetail: var days } calendar)
        {
            var tapped = Link.About<Claim>()?.Step;
            Close(calendar, days.FirstOrDefault(day => ReferenceEquals(day, tapped)) ?? days.ElementAtOrDefault(Game.GetDateTime(Game.Gametime).Day - 1));
        }

        Game.Income.Take(signing.Reward, Told.Things); // the player sees the money in his purse
        return true;
    }

    /// <summary>The player has made up for a missed day with gold.</summary>
    public bool Apply(BuQianRet signing)
    {
        if (!IsGranted(signing.Result, signing.Reason))
            return false;
        if (Link.About<Claim>() is { } claim && Find(claim.Activity.ActivityId) is { } calendar)
        {
            calendar.FixCount++;
            Close(calendar, Find(calendar, claim.Step.Id));
        }

        Game.Income.Take(signing.Reward, Told.Things);
        Hero.Gold = signing.Gold; // the final sum: the reward may have held gold, too
        return true;
    }

    /// <summary>The player has signed in on so many days that he gets something more.</summary>
    public bool Apply(DailyTotalRewardRet goal)
    {
        if (!IsGranted(goal.Result, goal.Reason))
            return false;
        if (Link.About<Claim>() is { } claim && Find(Find(claim.Activity.ActivityId), claim.Step.Id) is { } step)
            step.DetailStatus = DetailStatus.HasGetted;
        Game.Income.Take(goal.Reward, Told.All);
        Game.OnActiveRefesh?.Invoke(true);
        return true;
    }

    public bool Apply(ActivityRewardRet step)
    {
        if (!IsGranted(step.Result, step.Reason))
            return false;
        var asked = Link.Asked?.ActivityReward;
        if (Find(asked?.ActivityId ?? step.ActivityId) is { } activity)
            Close(activity, Find(activity, asked?.Id ?? step.DetailId));
        Game.Income.Take(step.Reward, Told.All);
        return true;
    }

    private static ActivityRecord? Find(int activity) => Game.ActivityData.Find(known => known.ActivityId == activity);

    private static ActivityDetail? Find(ActivityRecord? activity, int step) => activity?.ActivityDetail.FirstOrDefault(known => known.Id == step);

    /// <summary>Notes that the reward of a step was paid.</summary>
    private static void Close(ActivityRecord activity, ActivityDetail? step)
    {
        activity.FinishCount++;
        if (step is not null)
            step.DetailStatus = DetailStatus.HasGetted;
        Game.OnActiveRefesh?.Invoke(true);
    }
}
