using Mofeng.Rules.Sums;
using Msg.Act;
using Msg.Aim;
using Msg.Gather;
using Msg.Reward;

namespace Mofeng.Client.Game;

/// <summary>What the hero gets from activities, from the month card and by fishing.</summary>
public sealed partial class StGame
{
    /// <summary>The server sends no more letters than this in one answer.</summary>
    private const int MostLetters = 50;

    /// <summary>The waiting letters that the server has sent.</summary>
    private readonly List<RewardMail> _letters = [];

    /// <summary>
    /// Whether there is a letter whose goods fit into the bag. The server sends only the newest 50 letters and the number of all; letters
    /// that it has not sent count as fitting.
    /// </summary>
    public bool HasLetterToClaim => RewardCount > _letters.Count || _letters.Exists(letter =>
        Bag.HasRoomFor(letter.Reward.SelectMany(static goods => goods.Item).Select(static thing => (thing.Id, thing.NumBag))));

    /// <summary>The server has told of new letters.</summary>
    public void ExpectMail(int count)
    {
        RewardCount += count;
        Action_RefreshRewardBtn?.Invoke();
        AskForLetters(); // the red point depends on the goods of each letter: it only shows if they fit into the bag
    }

    public void AskForLetters() => Link.Send(new C2GS { RewardCenter = new() });

    /// <summary>
    /// The player has signed in for today. The server signs the day on which it was asked; that is the day that was tapped, unless midnight
    /// has brought a new list meanwhile.
    /// </summary>
    public bool Apply(DailyPunchRet signing)
    {
        if (!IsGranted(signing.Result, signing.Reason))
            return false;
        if (ActivityData.Find(static activity => activity.ActivityType == ActivityConditionType.DailySign) is { ActivityDetail: var days } calendar)
        {
            var tapped = Link.About<Claim>()?.Step;
            Close(calendar, days.FirstOrDefault(day => ReferenceEquals(day, tapped)) ?? days.ElementAtOrDefault(GetDateTime(Gametime).Day - 1));
        }

        Income.Take(signing.Reward, Told.Things); // the player sees the money in his purse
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

        Income.Take(signing.Reward, Told.Things); // the player sees the money in his purse
        bp_user.Gold = signing.Gold; // the final sum: the reward may have held gold, too
        return true;
    }

    public bool Apply(DailyTotalRewardRet goal)
    {
        if (!IsGranted(goal.Result, goal.Reason))
            return false;
        if (Link.About<Claim>() is { } claim && Find(Find(claim.Activity.ActivityId), claim.Step.Id) is { } step)
            step.DetailStatus = DetailStatus.HasGetted;
        Income.Take(goal.Reward, Told.All);
        OnActiveRefesh?.Invoke(true);
        return true;
    }

    public bool Apply(ActivityRewardRet step)
    {
        if (!IsGranted(step.Result, step.Reason))
            return false;
        var asked = Link.Asked?.ActivityReward;
        if (Find(asked?.ActivityId ?? step.ActivityId) is { } activity)
            Close(activity, Find(activity, asked?.Id ?? step.DetailId));
        Income.Take(step.Reward, Told.All);
        return true;
    }

    /// <summary>The player has fetched the gold that a month card brings each day.</summary>
    public bool Apply(MonthCardRewardRet day)
    {
        if (!IsGranted(day.Result, day.Reason))
            return false;
        if (day.ChargeCard is { } card)
            ChargeCardInfo = card.Clone();
        if (day.AddGold > 0)
            bp_user.Gold = day.Gold;
        ChargeCardInfo.GetTime = Gametime; // fetched now, or earlier today
        ShowTips(day.AddGold > 0 ? $"获得元宝X{day.AddGold}" : WhyNoCardGold);
        RefreshMoney();
        OnActiveRefesh?.Invoke(true);
        return true;
    }

    /// <summary>
    /// The server has sent the waiting letters, or the newest of them. Old letters may have been deleted since they were counted.
    /// </summary>
    public bool Apply(RewardCenterRet letters)
    {
        var shown = letters.RewardCenter.Count;
        RewardCount = shown < MostLetters ? shown : Math.Max(RewardCount, shown);
        _letters.Clear();
        _letters.AddRange(letters.RewardCenter);
        Action_RefreshRewardBtn?.Invoke();
        return true;
    }

    /// <summary>The hero has pulled the line out. The page shows the fish, so no message tells of them.</summary>
    public bool Apply(FishingReceiptRet pull)
    {
        if (!IsGranted(pull.Result, pull.Reason))
            return false;
        bp_user.Vitality = pull.Vitality;
        if (pull.WorkSkill is { } craft && GetWorkSkillByID(KeyOf(Link.Asked?.FishingReceipt?.Id ?? craft.Id)) is { } skill)
            (skill.Level, skill.Exp, skill.NextExp) = (craft.Level, craft.Exp, craft.NextExp);
        if (!pull.IsSuccess)
            return true;
        Income.Take(pull.Reward, Told.Nothing);
        return true;
    }

    public bool Apply(VitalityRet vigour)
    {
        if (!IsGranted(vigour.Result, vigour.Reason))
            return false;
        bp_user.Vitality = vigour.Vitality;
        return true;
    }

    private ActivityRecord? Find(int activity) => ActivityData.Find(known => known.ActivityId == activity);

    private static ActivityDetail? Find(ActivityRecord? activity, int step) => activity?.ActivityDetail.FirstOrDefault(known => known.Id == step);

    /// <summary>Notes that the reward of a step was paid.</summary>
    private void Close(ActivityRecord activity, ActivityDetail? step)
    {
        activity.FinishCount++;
        if (step is not null)
            step.DetailStatus = DetailStatus.HasGetted;
        OnActiveRefesh?.Invoke(true);
    }
}
