using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Game;

/// <summary>Which activities have something for the player.</summary>
public sealed partial class StGame
{
    /// <summary>
    /// The calendar's list begins with its single days. Rewards for signing in on many days come after those, so the first entries need not
    /// be searched for one.
    /// </summary>
    private const int FirstGoal = 3;

    /// <summary>The player has seen the notice about fishing since the game was started.</summary>
    public bool fishIsClick;

    /// <summary>Whether the button of the activities gets a red point.</summary>
    public bool HasActivityWaiting => Recharge.IsCardGoldWaiting || ActivityData.Exists(JudgeEventHaveCompleted);

    /// <summary>The player has opened the page of this notice: its red point goes, and comes back when the notice has new content.</summary>
    public void LookAtNotice(ActivityRecord notice)
    {
        if (accountdata is null || IsSeen(notice))
            return;
        (accountdata.NoticesSeen ??= [])[NoticeKey(notice)] = NewsOf(notice);
        SaveAccount();
    }

    /// <summary>Whether an activity gets a red point.</summary>
    public bool JudgeEventHaveCompleted(ActivityRecord activity)
    {
        var steps = activity.ActivityDetail;
        return activity.ActivityType switch
        {
            // Just after the turn of a month the list may still be the old one, and too short for today's date.
            ActivityConditionType.DailySign => steps.ElementAtOrDefault(GetDateTime(Gametime).Day - 1) is { DetailStatus: not DetailStatus.HasGetted } today && HasRoomFor(today)
                || steps.Skip(FirstGoal).Any(IsReached),
            ActivityConditionType.ShopActive => GetfunctionIsOpen(ShopFunction) && !IsSeen(activity) && steps.Any(static step => step.DetailStatus != DetailStatus.HasGetted),
            ActivityConditionType.FishingActivity => !fishIsClick && !IsSeen(activity),
            _ => steps.Any(IsReached),
        };

        bool IsReached(ActivityDetail step) => step.DetailStatus == DetailStatus.Completed && HasRoomFor(step);
    }

    /// <summary>Shows the picture of an activity. These pictures are loaded when the first one is needed.</summary>
    public void GetActiveImage(string name, Action<Sprite> show)
    {
        const StResource.ResoureType Kind = StResource.ResoureType.active;
        if (Assets.list_ab[Kind].Count == 0)
            Assets.LoadAssetBundle(Kind);
        if (Assets.list_ab[Kind].Select(archive => archive.Sprite(name)).FirstOrDefault(picture => picture is not null) is { } found)
            show(found);
        else
            Log.Info("Not Find ItemIcon " + name);
    }

    private bool HasRoomFor(ActivityDetail step) =>
        Bag.HasRoomFor(step.Item.Where(static thing => thing.Type == Data.Activity.ItemType.Item).Select(static thing => (thing.ItemId, thing.Num)));

    private string NoticeKey(ActivityRecord notice) => $"{KeyOf(bp_user.Id)}:{KeyOf(notice.ActivityId)}";

    private bool IsSeen(ActivityRecord notice) => accountdata?.NoticesSeen?.GetValueOrDefault(NoticeKey(notice)) == NewsOf(notice);

    /// <summary>The content of a notice as one text: its start and its goods. If it changes, the notice is new to the player.</summary>
    private static string NewsOf(ActivityRecord notice) =>
        string.Join(' ', notice.ActivityDetail.SelectMany(static step => step.Item).Select(static goods => KeyOf(goods.ItemId)).Prepend(KeyOf(notice.StartTime)));
}
