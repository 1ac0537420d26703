namespace Mofeng.Client.Game;

/// <summary>What waits for the player among the activities.</summary>
public sealed partial class StGame
{
    /// <summary>The goals for many signed days stand behind the first days.</summary>
    private const int FirstGoal = 3;

    private const string NoCard = "none";

    /// <summary>The notice of the fishing has been seen since the game was started.</summary>
    public bool fishIsClick;

    /// <summary>Something behind the button of the activities deserves a red point.</summary>
    public bool HasActivityWaiting => IsCardWaiting || ActivityData.Exists(JudgeEventHaveCompleted);

    /// <summary>For the red point: today's gold waits, or no card runs and the player has not opened its page since the last one ended.</summary>
    public bool IsCardWaiting => IsCardGoldWaiting || (!HasCard && accountdata is { } account && account.NoticesSeen?.GetValueOrDefault(CardKey) != NoCard);

    /// <summary>The month card runs, and today's gold has not been fetched.</summary>
    public bool IsCardGoldWaiting => ChargeCardInfo.ContinueDays > 0 && GetDateTime(ChargeCardInfo.GetTime).Date < GetDateTime(Gametime).Date;

    private bool HasCard => ChargeCardInfo.ContinueDays > 0;

    private string CardKey => $"{KeyOf(bp_user.Id)}:card";

    /// <summary>Said to those who want the month card's gold when there is none for them.</summary>
    public string WhyNoCardGold => ChargeCardInfo.ContinueDays < 1 ? "请先加入豪杰联盟，方可领取！" : "今日已领取！";

    /// <summary>The player has opened the page of this notice: its red point goes, and comes back when the notice has new content.</summary>
    public void LookAtNotice(ActivityRecord notice)
    {
        if (accountdata is null || IsSeen(notice))
            return;
        (accountdata.NoticesSeen ??= [])[NoticeKey(notice)] = NewsOf(notice);
        SaveAccount();
    }

    /// <summary>The player sees whether a month card runs. When it has ended he is called once more.</summary>
    public void LookAtCard()
    {
        var seen = HasCard ? "" : NoCard;
        if (accountdata is null || accountdata.NoticesSeen?.GetValueOrDefault(CardKey) == seen)
            return;
        (accountdata.NoticesSeen ??= [])[CardKey] = seen;
        SaveAccount();
    }

    /// <summary>Whether an activity deserves a red point.</summary>
    public bool JudgeEventHaveCompleted(ActivityRecord activity)
    {
        var steps = activity.ActivityDetail;
        return activity.ActivityType switch
        {
            // After a change of the month the list may still be shorter than the date.
            ActivityConditionType.DailySign => steps.ElementAtOrDefault(GetDateTime(Gametime).Day - 1) is { DetailStatus: not DetailStatus.HasGetted } today && HasRoomFor(today)
                || steps.Skip(FirstGoal).Any(IsReached),
            ActivityConditionType.ShopActive => GetfunctionIsOpen(ShopFunction) && !IsSeen(activity) && steps.Any(static step => step.DetailStatus != DetailStatus.HasGetted),
            ActivityConditionType.FishingActivity => !fishIsClick && !IsSeen(activity),
            _ => steps.Any(IsReached),
        };

        bool IsReached(ActivityDetail step) => step.DetailStatus == DetailStatus.Completed && HasRoomFor(step);
    }

    private bool HasRoomFor(ActivityDetail step) =>
        HasRoomFor(step.Item.Where(static thing => thing.Type == Data.Activity.ItemType.Item).Select(static thing => (thing.ItemId, thing.Num)));

    private string NoticeKey(ActivityRecord notice) => $"{KeyOf(bp_user.Id)}:{KeyOf(notice.ActivityId)}";

    private bool IsSeen(ActivityRecord notice) => accountdata?.NoticesSeen?.GetValueOrDefault(NoticeKey(notice)) == NewsOf(notice);

    /// <summary>What a notice tells: since when, and of which goods.</summary>
    private static string NewsOf(ActivityRecord notice) =>
        string.Join(' ', notice.ActivityDetail.SelectMany(static step => step.Item).Select(static goods => KeyOf(goods.ItemId)).Prepend(KeyOf(notice.StartTime)));
}
