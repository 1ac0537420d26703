using System.Globalization;

namespace Mofeng.Client.Game;

/// <summary>What waits for the player among the activities.</summary>
public sealed partial class StGame
{
    /// <summary>The goals for many signed days stand behind the first days.</summary>
    private const int FirstGoal = 3;

    /// <summary>The notice of the fishing has been seen since the game was started.</summary>
    public bool fishIsClick;

    /// <summary>A notice asks for nothing but a look, and not twice a day.</summary>
    public void LookAtNotice(ActivityRecord notice)
    {
        if (accountdata is null || IsSeenToday(notice))
            return;
        (accountdata.NoticesSeen ??= [])[NoticeKey(notice)] = Today;
        SaveAccount();
    }

    /// <summary>Whether an activity deserves a red point.</summary>
    public bool JudgeEventHaveCompleted(ActivityRecord activity)
    {
        var steps = activity.ActivityDetail;
        return activity.ActivityType switch
        {
            // After a change of the month the list may still be shorter than the date.
            ActivityConditionType.DailySign => steps.ElementAtOrDefault(GetDateTime(Gametime).Day - 1) is { DetailStatus: not DetailStatus.HasGetted }
                || steps.Skip(FirstGoal).Any(IsReached),
            ActivityConditionType.ShopActive => GetfunctionIsOpen(ShopFunction) && !IsSeenToday(activity) && steps.Any(static step => step.DetailStatus != DetailStatus.HasGetted),
            ActivityConditionType.FishingActivity => !fishIsClick && !IsSeenToday(activity),
            _ => steps.Any(IsReached),
        };

        static bool IsReached(ActivityDetail step) => step.DetailStatus == DetailStatus.Completed;
    }

    private string Today => GetDateTime(Gametime).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private string NoticeKey(ActivityRecord notice) => $"{KeyOf(bp_user.Id)}:{KeyOf(notice.ActivityId)}";

    private bool IsSeenToday(ActivityRecord notice) => accountdata?.NoticesSeen?.GetValueOrDefault(NoticeKey(notice)) == Today;
}
