/*
 * Draws a month of sign-in days and one reward for the total of days signed. Fill splits the
 * activity's details by condition type, gives each seventh day to a list of its own, and then has
 * ShowTotal choose the goal to display. A press on a day ends in a claim, in a paid make-up
 * through ShowBuQianPopup, in nothing, or in a look at the reward. The chosen goal and the count
 * of days it was chosen at outlive a fill, so the next one can tell whether the player has signed
 * since.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Activities;

/// <summary>
/// The calendar of the month. The player signs in each day, can buy missed days for gold, and gets a reward for many days together.
/// </summary>
public sealed class ActiveQiDaoPanel : ActivePage
{
    private const int Week = 7;

    [Part("month")] private readonly Text labMonth = null!;
    [Part("everyday")] private readonly Rows everyitems = null!;
    [Part("vip")] private readonly Rows doubleItems = null!;
    [Part("total")] private readonly Text labToteInfo = null!;
    [Part("totalItem")] private readonly Thing totleItem = null!;
    [Part("totalMore")] private readonly Thing _more = null!;
    [Part("totalName")] private readonly Text labTotalName = null!;
    [Part("totalMark")] private readonly Element _totalPoint = null!;
    [Part("totalGot")] private readonly Element _totalGot = null!;

    /// <summary>
    /// The reward for many days that is shown. It stays until the player signs another day, so that he sees what he has just got, or until
    /// the next one waits.
    /// </summary>
    private ActivityDetail? nowtotal;

    private int _days;

    protected override void Fill()
    {
        var today = Game.GetDateTime(Game.Gametime);
        labMonth.Value = $"{today.Month}月";
        // The index is taken after the filter, so the goals for a total do not shift the day
        // numbers: index 0 is day 1.
        var days = active.ActivityDetail.Where(static step => step.ConditionType != ActivityConditionType.DailySignTotal).Index().ToList();
        // Day 7 has index 6, and 6 % 7 is 6, so it goes to the other list together with days 14,
        // 21 and 28.
        everyitems.Show<DayCell, (int, ActivityDetail)>(days.Where(static day => day.Index % Week != Week - 1), Show);
        doubleItems.Show<DayCell, (int, ActivityDetail)>(days.Where(static day => day.Index % Week == Week - 1), Show);
        ShowTotal();

        void Show(DayCell cell, (int Index, ActivityDetail Step) day)
        {
            var (number, isSigned) = (day.Index + 1, day.Step.DetailStatus == DetailStatus.HasGetted);
            var isMissed = number < today.Day && !isSigned;
            cell.Show(number, day.Step, isSigned, isMissed, isToday: number == today.Day);
            // The order of the cases matters. If today is the 10th, day 12 gets null, an unsigned
            // day 8 asks for gold, a signed day 8 gets an empty action because null would open the
            // card, and only an unsigned day 10 is claimed for free.
            cell.SetClick(
                number > today.Day ? null // a press on a day to come only tells what it will bring
                : isMissed ? () => ShowBuQianPopup(cell, day.Step, number)
                : isSigned ? static () => { }
            : () => Claim(day.Step, new C2GS { DailyPunch = new() }, cell.Button));
        }
    }

    private void ShowTotal()
    {
        var goals = active.ActivityDetail.Where(static step => step.ConditionType == ActivityConditionType.DailySignTotal).OrderBy(static step => step.NeedItemCount).ToList();
        // A goal ready to claim wins, the smallest first. Otherwise the goal shown before stays
        // while the count of days is unchanged, then comes the first one not yet received, and at
        // last the highest. The old count is compared here, so _days may only be updated
        // afterwards.
        nowtotal = goals.Find(static goal => goal.DetailStatus == DetailStatus.Completed)
            ?? goals.Find(goal => goal.Id == nowtotal?.Id && active.FinishCount == _days)
            ?? goals.Find(static goal => goal.DetailStatus != DetailStatus.HasGetted) ?? goals.LastOrDefault();
        _days = active.FinishCount;
        if (nowtotal is not { Item.Count: > 0 } goal)
            return;
        var isReached = active.FinishCount >= goal.NeedItemCount;
        Show(totleItem, goal.Item[0]);
        _more.Element.Active = goal.Item.Count > 1;
        if (_more.Element.Active)
            Show(_more, goal.Item[1]);
        labTotalName.Value = string.Join('、', goal.Item.Select(static thing => Catalogue.Name(thing.ItemId, Tables)));
        labToteInfo.Value = $"已累计签到\n<size=50><color=#AC5C58>{active.FinishCount}</color>/{goal.NeedItemCount}</size>";
        _totalGot.Active = goal.DetailStatus == DetailStatus.HasGetted;
        _totalPoint.Active = isReached && !_totalGot.Active;

        void Show(Thing cell, ActivityItem thing)
        {
            cell.Show(thing);
            cell.SetClick(isReached ? () => Claim(goal, new C2GS { DailyTotalReward = new() { Id = goal.Id } }, cell.Element.Get<Button>()) : null);
        }
    }

    private void ShowBuQianPopup(DayCell cell, ActivityDetail day, int number)
    {
        // The price depends on how many days were already made up; without a next price no
        // question appears.
        if (GoldPrices.Next(Tables.data_buqian, DataBuQian.DataHeader.price, active.FixCount) is { } price)
            Game.Ask($"是否花费{price}元宝补签", "确认", "取消", () => Claim(day, new C2GS { Buqian = new() { Day = number } }, cell.Button));
    }
}
