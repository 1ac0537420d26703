/*
 * Plays the activity page of a running client and checks its marks, red points, prices and
 * rewards. InitializeAsync begins on the first of a month, lets ten days pass and opens the page,
 * so each test starts on day 11 with 1000 gold. The tests press buttons below _hub or change the
 * client's data by hand, and wait with Until where an answer has to arrive first. Choose,
 * HasPoint, Day and Mark turn button and day numbers into elements of the page.
 */
using Mofeng.Client.Game;
using Mofeng.Drive;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Activities;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Activities;

/// <summary>
/// xUnit runs the tests of one collection one after another, so they do not play at the same time.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class ActivityTests : IAsyncLifetime
{
    /// <summary>
    /// Rows in the page's list of buttons. The same numbers, as far as the tests use them there,
    /// find the activity in ActivityData.
    /// </summary>
    private const int SignIn = 0, SevenDays = 1, Places = 2, Shop = 4, Fishing = 5, Codes = 6, Card = 7;

    private WorldGame _world = null!;
    private Element _hub = null!;

    public async Task InitializeAsync()
    {
        var today = TestDay.Start;
        // Only year and month come from the test day. Day 1 plus the ten days below gives day 11
        // in any month, and the tests count on that number.
        _world = await WorldGame.Begin(date: new DateTime(today.Year, today.Month, 1, 12, 0, 0));
        _world.Pass(TimeSpan.FromDays(10)); // the calendar has ten missed days that the player can make up
        // The activities arrive some time after the start, and the page is opened only once they
        // are there.
        _world.Until(() => _world.Game.ActivityData.Count > 0);
        _world.Become(static player => player.User.Gold = 1000);
        _hub = _world.OpenPage("ActivePanel");
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Fact]
    public void Today_is_signed_free_of_charge_and_missed_days_have_their_price()
    {
        Day(11).Click();
        _world.Until(() => Mark(11, "ling"));
        Assert.False(Mark(11, "bu"));
        Assert.Equal(1000, _world.User.Gold);

        for (var day = 1; day <= 4; day++)
        {
            Day(day).Click();
            // Takes the price from the question itself by cutting four characters off each end:
            // 是否花费20元宝补签 would give 20. The test therefore holds the game to the price it names,
            // whatever that is.
            var price = int.Parse(_world.Game.notice.Element.Find<Text>("tips/des").Value["是否花费".Length..^"元宝补签".Length]);
            var gold = _world.User.Gold;
            _world.Answer(yes: true);
            _world.Until(() => Mark(day, "ling"));
            Assert.Equal(gold - price, _world.User.Gold);
        }

        // Day 11 and the four days made up are five signed days, just enough for the first total.
        Assert.Contains(">5</color>/5", _hub.Find<Text>("page/days/total").Value);
        _world.Pass(0.5); // so that the tip about the last day's reward is not added to this one
        _hub.Find<Button>("page/days/totalItem").Click();
        _world.WaitForTip("获得元宝X20");
        _world.WaitForTip("获得回气丹X3");
        Assert.False(HasPoint(SignIn));
        _world.Agrees();

        // The page is opened anew to show that the claimed total of 5 has given way to the next
        // one, 10.
        _hub.Destroy();
        _hub = _world.OpenPage("ActivePanel");
        Assert.Contains("/10<", _hub.Find<Text>("page/days/total").Value);
        _world.Pass(TimeSpan.FromDays(1));
        // The new day is the chosen one, not yet signed, and so the point is back.
        _world.Until(() => Mark(12, "choose") && !Mark(12, "ling") && HasPoint(SignIn));
    }

    [Fact]
    public void Two_quick_claims_mark_each_its_own_step()
    {
        // One more day makes the second step claimable too, which gives two claims to press.
        _world.Pass(TimeSpan.FromDays(1));
        Choose(SevenDays);
        var steps = _hub.Find<Rows>("page/goals/steps");
        _world.Until(() => Caption(1) == "领取");
        // Both buttons are pressed before either answer is awaited. An answer that marked the
        // wrong row, or the same row twice, would leave one caption unchanged.
        steps[0].Find<Button>("btnGet").Click();
        steps[1].Find<Button>("btnGet").Click();
        _world.Until(() => Caption(0) == "已领取" && Caption(1) == "已领取");
        Assert.False(steps[0].Find<Button>("btnGet").Interactable);
        _world.Agrees();

        string Caption(int step) => steps[step].Find<Text>("btnGet/Text").Value;
    }

    [Fact]
    public void Points_go_out_with_what_they_stand_for()
    {
        Assert.False(HasPoint(Shop)); // the shop itself is still closed
        Choose(Shop);
        Assert.False(_hub.Find("page/shop/Button").Active);
        // The closed shop has just been looked at. New account data, a detail set back and the
        // unlocked function together give it a reason to call the player.
        _world.Game.accountdata = new();
        _world.Game.ActivityData[Shop].ActivityDetail[0].DetailStatus = DetailStatus.NotCompelete;
        _world.Game.setFunconUnlock(StGame.ShopFunction);
        // Another page is chosen first, so the shop's point is checked while the player is not
        // looking at the shop.
        Choose(SignIn);
        Assert.True(HasPoint(Shop));
        Choose(Shop);
        Assert.False(HasPoint(Shop));
        _world.Game.ActivityData[Shop].ActivityDetail[0].DetailStatus = DetailStatus.NotCompelete; // the server says so again at the next login
        Choose(SignIn);
        Assert.False(HasPoint(Shop));
        Assert.Equal(8, _hub.Find<Rows>("page/shop/goods").Count);

        var calendar = _world.Game.ActivityData[SignIn];
        calendar.ActivityDetail.Clear(); // as long as the server has not sent the new month
        // An empty calendar has to give false and must not fail for want of a first entry.
        Assert.False(_world.Game.JudgeEventHaveCompleted(calendar));
    }

    /// <summary>
    /// A red point has called the player. The reward may lie further down in a list, so the page scrolls to it when it opens.
    /// </summary>
    [Fact]
    public void A_page_opens_where_something_waits()
    {
        // Places 0 to 11 are fetched and the rest wait, so the first reward lies at row 12, below
        // the top of the list.
        foreach (var (place, step) in _world.Game.ActivityData[Places].ActivityDetail.Index())
            step.DetailStatus = place < 12 ? DetailStatus.HasGetted : DetailStatus.Completed;
        Choose(Places);
        var steps = _hub.Find<Rows>("page/places/steps");
        // A share near 0 or 1 would mean that the list stands at one of its ends and not at the
        // waiting row.
        Assert.InRange(steps.Element.Get<ScrollList>().Share.Y, 0.1f, 0.9f);

        var calendar = _world.Game.ActivityData[SignIn];
        // The totals up to 10 are all made claimable, and the page has to name the lowest one that
        // still waits: first 5, then 10 once 5 is fetched.
        foreach (var goal in calendar.ActivityDetail.Where(static step => step.ConditionType == ActivityConditionType.DailySignTotal && step.NeedItemCount <= 10))
            goal.DetailStatus = DetailStatus.Completed;
        calendar.FinishCount = 10;
        Choose(SignIn);
        Assert.Contains("/5<", _hub.Find<Text>("page/days/total").Value);
        calendar.ActivityDetail.First(static step => step.DetailStatus == DetailStatus.Completed && step.NeedItemCount == 5).DetailStatus = DetailStatus.HasGetted;
        // The page stays open here, so it has to follow this call and count towards 10 without
        // being opened again.
        _world.Game.OnActiveRefesh?.Invoke(true);
        Assert.Contains("/10<", _hub.Find<Text>("page/days/total").Value);
    }

    [Fact]
    public void Won_fights_are_paid_for()
    {
        const int Fights = 3;
        _world.Stored(static player =>
        {
            // No fight takes place. The progress is written into the stored player, and the line
            // after this block sets the client's copy to match, so the claim finds the step
            // reached on both sides.
            ActivityList.ProgressIn(player, ActivityList.Running(player, ActivityConditionType.FightEnemy).Single()).Reached.Add(1);
            return true;
        });
        _world.Game.ActivityData[Fights].ActivityDetail[0].DetailStatus = DetailStatus.Completed;
        Choose(Fights);
        Assert.True(HasPoint(Fights));
        var claim = _hub.Find<Rows>("page/goals/steps")[0].Find<Button>("btnGet");
        claim.Click();
        _world.Until(() => claim.Element.Find<Text>("Text").Value == "已领取");
        Assert.False(HasPoint(Fights));
        _world.Agrees();
    }

    [Fact]
    public void A_notice_calls_again_only_when_it_has_news()
    {
        _world.Game.accountdata = new();
        _world.Game.setFunconUnlock(StGame.ShopFunction);
        foreach (var place in new[] { Shop, Fishing })
        {
            var notice = _world.Game.ActivityData[place];
            Assert.True(_world.Game.JudgeEventHaveCompleted(notice));
            _world.Game.LookAtNotice(notice);
            // A day of 86,400 seconds passes, and the notice stays quiet: time alone is no news.
            _world.Game.Gametime += 86_400;
            Assert.False(_world.Game.JudgeEventHaveCompleted(notice));
        }

        // One changed item id in the goods is enough for the shop to call again after it was
        // looked at.
        _world.Game.ActivityData[Shop].ActivityDetail[0].Item[0].ItemId++;
        Assert.True(_world.Game.JudgeEventHaveCompleted(_world.Game.ActivityData[Shop]));
    }

    /// <summary>Who has no month card is not called to buy one. Who has one is called while the gold of the day waits.</summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(30, 1, true)]
    [InlineData(30, 0, false)]
    public void The_month_card_has_its_point_only_while_gold_waits(int days, int daysSince, bool hasPoint)
    {
        // With 30 days left, daysSince 1 means the gold was last taken yesterday and waits again,
        // while 0 means it was taken just now. With 0 days left there is no card, so the date does
        // not matter.
        _world.Game.accountdata = new();
        (_world.Game.ChargeCardInfo.ContinueDays, _world.Game.ChargeCardInfo.GetTime) = (days, _world.Game.Gametime - (daysSince * 86_400));
        _world.Game.OnActiveRefesh!(true);
        // The card's button comes two places after the last activity: with six activities, 0 to 5,
        // this is 7.
        Assert.Equal(hasPoint, HasPoint(_world.Game.ActivityData.Count + 1));
    }

    [Fact]
    public void The_menu_keeps_its_point_until_everything_is_done()
    {
        // The menu's point stands for several pages, so each is settled in turn: fishing by its
        // flag, the calendar by signing, the shop by a look. After that only the seven days keep
        // it lit.
        _world.Game.fishIsClick = true;
        Day(11).Click();
        _world.Until(() => Mark(11, "ling"));
        Choose(Shop);
        Assert.True(MenuHasPoint());
        Choose(SevenDays);
        // Index keeps the row of each step through the filter. ToList fixes the choice before the
        // first click, since every claim changes the status that the filter reads.
        foreach (var step in _world.Game.ActivityData[SevenDays].ActivityDetail.Index().Where(static step => step.Item.DetailStatus == DetailStatus.Completed).ToList())
        {
            _hub.Find<Rows>("page/goals/steps")[step.Index].Find<Button>("btnGet").Click();
            _world.Settle();
        }

        Assert.False(MenuHasPoint());
        _world.Pass(TimeSpan.FromDays(1));
        _world.Until(MenuHasPoint);

        bool MenuHasPoint() => _world.City.Find("Buttons/btn_active/Image").Active;
    }

    [Fact]
    public void A_code_is_answered_each_time_and_its_goods_wait_in_a_letter()
    {
        var letters = _world.Game.Letters.Waiting;
        Choose(Codes);
        _hub.Find<InputField>("page/code/num").Value = "江湖初见";
        var send = _hub.Find<Button>("page/code/btnGet");
        send.Click();
        // The button comes back with the answer to the first press, so the next press is a second
        // request and not a click on a disabled button.
        _world.Until(() => send.Interactable);
        send.Click(); // a second press, right after the answer
        _world.WaitForTip("兑换成功，请到奖励中心领取！");
        _world.Settle();
        // The stored player has one try, so the hasty second press was not counted.
        Assert.Single(_world.Stored(static player => player.Play.CodeTry.ToArray()));
        _world.Pass(1);
        send.Click();
        _world.WaitForTip("兑换码已使用！");
        // Three presses have brought one letter: the first was paid, and the last was told that
        // the code is used.
        Assert.Equal(letters + 1, _world.Game.Letters.Waiting);
    }

    [Fact]
    public void One_payment_is_one_month_however_many_pages_sell()
    {
        // A second page that sells stays open, so the payment finds two pages that could each act
        // on it.
        var shop = _world.OpenPage("ShopScr");
        Choose(Card);
        _hub.Find<Button>("page/card/buy").Click();
        _hub.Find<Button>("page/card/buy").Click(); // does nothing: the button is off until the server has answered
        _world.Until(() => _world.Game.Element.TryFind("Payment") is not null);
        _world.Game.Element.Find<Button>("Payment/panel/confirm").Click();
        // 1000 gold and 30 from one payment. Settle then leaves time for a second booking, which
        // would show as 60 days below.
        _world.Until(() => _world.User.Gold == 1030);
        _world.WaitForTip("购买成功！");
        _world.Settle();
        Assert.Null(_world.Game.Element.TryFind("Payment"));
        Assert.Equal(30, _world.Game.ChargeCardInfo.ContinueDays);
        Assert.False(shop.IsDestroyed);

        var get = _hub.Find<Button>("page/card/get");
        Assert.True(HasPoint(Card));
        get.Click();
        _world.WaitForTip("获得元宝X20");
        Assert.Equal((false, false, "今日已领取"), (HasPoint(Card), get.Interactable, get.Element.Find<Text>("Text").Value));
        get.Click();
        _world.WaitForTip("今日已领取！");
        _world.Become(static _ => { }); // the role is loaded anew from the server, which remembers it too
        Assert.False(HasPoint(Card) || get.Interactable);
        _world.Pass(TimeSpan.FromDays(1));
        // One of the 30 days is used up, and the gold of the new day can be taken.
        _world.Until(() => _hub.Find<Text>("page/card/card/contentday").Value.Contains(">29<") && HasPoint(Card) && get.Interactable);
        _world.Agrees();
    }

    private void Choose(int button) => _hub.Find<Rows>("buttons")[button].Get<Button>().Click();

    private bool HasPoint(int button) => _hub.Find<Rows>("buttons")[button].Find("Image").Active;

    /// <summary>
    /// Every seventh day is in a list of its own. Day 14 is at 14 / 7 - 1 = 1 there. Other days
    /// skip the sevenths before them: day 11 is at 11 - 1 - 1 = 9.
    /// </summary>
    private Element Cell(int day) => _hub.Find<Rows>(day % 7 == 0 ? "page/days/vip" : "page/days/everyday")[day % 7 == 0 ? day / 7 - 1 : day - day / 7 - 1];

    private Button Day(int day) => Cell(day).Find<Button>("thing");

    private bool Mark(int day, string mark) => Cell(day).Find(mark).Active;
}
