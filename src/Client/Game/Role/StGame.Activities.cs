namespace Mofeng.Client.Game;

/// <summary>What waits for the player among the activities.</summary>
public sealed partial class StGame
{
    /// <summary>The goals for many signed days stand behind the first days.</summary>
    private const int FirstGoal = 3;

    /// <summary>The notice of the fishing has been seen since the game was started.</summary>
    public bool fishIsClick;

    /// <summary>Whether an activity deserves a red point.</summary>
    public bool JudgeEventHaveCompleted(ActivityRecord activity)
    {
        var steps = activity.ActivityDetail;
        return activity.ActivityType switch
        {
            // After a change of the month the list may still be shorter than the date.
            ActivityConditionType.DailySign => steps.ElementAtOrDefault(GetDateTime(Gametime).Day - 1) is { DetailStatus: not DetailStatus.HasGetted }
                || steps.Skip(FirstGoal).Any(IsReached),
            ActivityConditionType.ShopActive => steps.Any(static step => step.DetailStatus != DetailStatus.HasGetted),
            ActivityConditionType.FishingActivity => !fishIsClick,
            _ => steps.Any(IsReached),
        };

        static bool IsReached(ActivityDetail step) => step.DetailStatus == DetailStatus.Completed;
    }
}
