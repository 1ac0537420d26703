using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Shops;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;
using Msg.Aim;
using static Mofeng.Rules.Tables.DataActivity.DataHeader;
using Item = Data.Activity.ItemType;
using Step = Mofeng.Rules.Tables.DataActivityStep.DataHeader;

namespace Mofeng.Server.Activities;

/// <summary>The activities that run now, as the activity hub shows them.</summary>
internal static class ActivityList
{
    private const int CoinItem = 30000;
    private const int GoldItem = 30001;

    /// <summary>The sign-in table has a row for every possible day of a month and then the goals.</summary>
    private const int LongestMonth = 31;

    /// <summary>Months of the sign-in that are kept besides the present one.</summary>
    private const int MonthsKept = 2;

    public static SyncActivity Whole(Player player) => new() { IsAll = true, Activity = { Of(player) } };

    public static IEnumerable<ActivityRecord> Of(Player player) => Running(player).Select(row => Describe(player, row));

    public static IEnumerable<DataActivity> Running(Player player, ActivityConditionType? kind = null) =>
        player.World.ServerTables.Activity.Values.Where(row =>
            (kind is null || Kind(row) == kind)
            && (Time(row, start) ?? 0) <= player.Now && player.Now < (Time(row, end) ?? long.MaxValue));

    /// <summary>
    /// The player's progress in an activity. The sign-in has one for each month. Those of the last months are kept: after some hours with a
    /// wrong clock the player finds the right one again.
    /// </summary>
    public static ActivityProgress ProgressIn(Player player, DataActivity row)
    {
        var (number, all) = (row.GetInt(id), player.Record.Activity);
        var month = Kind(row) == ActivityConditionType.DailySign ? MonthOf(player.World.Clock.Date) : 0;
        if (all.FirstOrDefault(one => one.Activity == number && one.Month == month) is { } progress)
            return progress;

        foreach (var old in all.Where(one => one.Activity == number).SkipLast(MonthsKept).ToList())
            all.Remove(old);
        all.Add(progress = new() { Activity = number, Month = month });
        return progress;
    }

    /// <summary>
    /// After the clock has been set back: a login on a later date counts as today's. The sign-in needs no change, since each day of the
    /// calendar is signed only once anyway.
    /// </summary>
    public static void BringBack(Player player)
    {
        foreach (var progress in player.Record.Activity)
            progress.LastDay = Math.Min(progress.LastDay, player.World.Clock.Day);
    }

    public static IEnumerable<ActivityDetail> Steps(Player player, DataActivity row)
    {
        var progress = ProgressIn(player, row);
        return Kind(row) == ActivityConditionType.DailySign ? SignIn(player, progress) : Listed(player, row, progress);
    }

    private static int MonthOf(DateTime date) => date.Year * 100 + date.Month;

    private static ActivityRecord Describe(Player player, DataActivity row)
    {
        var progress = ProgressIn(player, row);
        return new()
        {
            ActivityId = row.GetInt(id),
            ActivityType = Kind(row),
            Title = row.GetData(title),
            Content = row.GetData(content),
            TitleIcon = row.GetData(icon),
            StartTime = Time(row, start) ?? 0,
            EndTime = Time(row, end) ?? 0,
            FinishCount = Kind(row) == ActivityConditionType.DailySign ? progress.Count : progress.Claimed.Count,
            FixCount = progress.MadeUp,
            ActivityDetail = { Steps(player, row) },
        };
    }

    private static IEnumerable<ActivityDetail> Listed(Player player, DataActivity row, ActivityProgress progress) =>
        player.World.ServerTables.ActivityStep.Values.Where(step => step.GetInt(Step.activity) == row.GetInt(id)).Select(step => new ActivityDetail
        {
            Id = step.GetInt(Step.step),
            Content = step.GetData(Step.content),
            ConditionType = (ActivityConditionType)step.GetInt(Step.condition),
            NeedItemId = step.GetInt(Step.need),
            NeedItemCount = step.GetInt(Step.count),
            HasCount = Math.Min(progress.Count, step.GetInt(Step.count)),
            DetailStatus = Status(progress, step.GetInt(Step.step)),
            Item = { Kind(row) == ActivityConditionType.ShopActive ? Offers(player) : Rewards(step.GetData(Step.rewards)) },
        });

    private static IEnumerable<ActivityItem> Offers(Player player) =>
        PremiumShop.Offers(player).Select(static offer => new ActivityItem { ItemId = offer.GoodsId, Num = offer.Num, Type = Item.Item });

    private static IEnumerable<ActivityDetail> SignIn(Player player, ActivityProgress progress)
    {
        var today = player.World.Clock.Date;
        var rows = player.World.ServerTables.SignIn.Values.ToList();

        var days = rows.Take(DateTime.DaysInMonth(today.Year, today.Month)).Select((row, index) => new ActivityDetail
        {
            Id = index + 1,
            ConditionType = ActivityConditionType.DailySign,
            DetailStatus = Status(progress, index + 1),
            Item = { Rewards(row.GetData(DataSignIn.DataHeader.rewards)) },
        });
        var goals = rows.Skip(LongestMonth).Select(row => row.GetInt(DataSignIn.DataHeader.day) is var need ? new ActivityDetail
        {
            Id = GoalId(need),
            ConditionType = ActivityConditionType.DailySignTotal,
            NeedItemCount = need,
            DetailStatus = Status(progress, GoalId(need)),
            Item = { Rewards(row.GetData(DataSignIn.DataHeader.rewards)) },
        } : null!);
        return days.Concat(goals);
    }

    /// <summary>The number of the reward for signing in on so many days. It is above 100, since the single days have the numbers 1 to 31.</summary>
    public static int GoalId(int days) => 100 + days;

    private static DetailStatus Status(ActivityProgress progress, int step) =>
        progress.Claimed.Contains(step) ? DetailStatus.HasGetted
        : progress.Reached.Contains(step) ? DetailStatus.Completed
        : DetailStatus.NotCompelete;

    private static IEnumerable<ActivityItem> Rewards(string cell) => ListCell.Entries(cell, ':').Select(entry => new ActivityItem
    {
        ItemId = entry.Int(0),
        Num = entry.Int(1),
        Type = entry.Int(0) switch { CoinItem => Item.Coin, GoldItem => Item.Gold, _ => Item.Item },
    });

    private static ActivityConditionType Kind(DataActivity row) => (ActivityConditionType)row.GetInt(type);

    private static long? Time(DataActivity row, DataActivity.DataHeader column) =>
        DateTime.TryParse(row.GetData(column), CultureInfo.InvariantCulture, out var date) ? (long)(date - GameDate.Of(0)).TotalSeconds : null;
}
