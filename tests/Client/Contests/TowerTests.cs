/*
 * Plays the page of the tower with a real server behind it: winning floors, taking rewards,
 * beginning anew and running up again. Climb wins floors without any page, Open then shows them,
 * and States and Rewards turn the rows into one short text that a test can compare. Each test has
 * its own WorldGame in _world, and Floor, States and Rewards read from the page in _page. Where
 * something must last, the test destroys the page and opens it again, so that the answer cannot
 * come from the old page.
 */
using Mofeng.Client.Contests;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Contests;

/// <summary>The page of the tower, on the real server.</summary>
[Collection(GameCollection.Name)]
public sealed class TowerTests : IAsyncLifetime
{
    private const int FirstKeeper = 30001;

    private WorldGame _world = null!;
    private Element _page = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void A_climb_is_told_once_and_only_the_next_floor_has_a_way_in()
    {
        // Won before any page is open, so the news has to wait in Contests.News until the page
        // tells it.
        Climb(2);
        Open();
        _world.WaitForTip("成功通关第1层");
        // With two floors won, the third can be fought and the fourth stays locked.
        Assert.Equal("胜 胜 战 锁", States());
        _page.Destroy();
        Open();
        Assert.Empty(_world.Game.Contests.News);
    }

    [Fact]
    public void It_is_closed_until_the_story_opens_it()
    {
        _world.City.Find<Button>("objxiuxing/btn_tower").Click();
        _world.WaitForTip("此功能暂未开放！");
        Assert.Null(_world.City.TryFind("Tower"));
    }

    [Fact]
    public void A_reward_is_taken_once_and_stays_taken()
    {
        Climb(2);
        Open();
        Assert.Equal("点一下领取 点一下领取 首通奖励", Rewards());
        Floor(0).Find<Button>("Image_reward").Click();
        // The second press comes before the server has answered the first and must change nothing.
        Floor(0).Find<Button>("Image_reward").Click();
        _world.Until(() => Rewards() == "已领取 点一下领取 首通奖励");
        _page.Destroy();
        Open();
        Assert.Equal("已领取 点一下领取 首通奖励", Rewards());
        Assert.False(Floor(0).Find<Button>("Image_reward").Interactable);
    }

    [Fact]
    public void All_rewards_are_taken_with_one_press_in_the_tower_and_before_it()
    {
        foreach (var (page, button) in new[] { ("Tower", "rewards/Take"), ("Rank", "BottomTower/reward/Take") })
        {
            // The second round climbs on from where the first has ended, so there are three new
            // rewards to take again.
            Climb(3);
            _page = WorldGame.Assets.Pages.Open(page, _world.City);
            // Only the page "Rank" has this component. For "Tower" the result is null and Init is
            // skipped.
            _page.GetOrNull<Rank>()?.Init(FightKind.Tower);
            _world.Until(() => _page.Find(button).ActiveInTree);
            Assert.Equal("领取首通奖励(3)", _page.Find<Text>(button + "/Text").Value);
            _page.Find<Button>(button).Click();
            _world.Until(() => _world.Game.TowerClimb.Rewards.Count == 0);
            _world.Settle();
            Assert.False(_page.Find(button).Active);
            _page.Destroy();
        }

        // The player closes the page before the answer comes. From then on the game tells him again at once what he gains.
        Climb(2);
        Open();
        _page.Find<Button>("rewards/Take").Click();
        // While the answer is awaited, gains are added up instead of being told one by one.
        // Closing the page has to end this, or later gains would stay untold.
        Assert.True(_world.Game.Gains.AreAddedUp);
        _page.Destroy();
        Assert.False(_world.Game.Gains.AreAddedUp);
    }

    [Fact]
    public void Beginning_anew_is_told_when_the_new_list_says_so()
    {
        Climb(2);
        Open();
        Press("Btnlist/2");
        _world.WaitForTip("重置成功！");
        // Back at the foot, only the first floor can be fought.
        Assert.Equal("战 锁 锁 锁", States());
        Assert.Equal("剩余次数:<color=red>0</color>/1", _page.Find<Text>("Btnlist/resert").Value);
        Assert.False(_page.Find<Button>("Btnlist/2").Interactable);
        // Runs up to the best floor of before, which was 2, so the third is open again.
        _page.Find<Button>("Btnlist/1").Click();
        _world.Until(() => States() == "胜 胜 战 锁");

        var gold = _world.User.Gold;
        Press("Btnlist/Add");
        _world.Until(() => _page.Find<Button>("Btnlist/2").Interactable);
        // The purchase raises both numbers: from 0 of 1 to 1 of 2.
        Assert.Equal("剩余次数:1/2", _page.Find<Text>("Btnlist/resert").Value);
        Assert.Equal(gold - 80, _world.User.Gold);
    }

    [Fact]
    public void Before_the_tower_one_sees_how_high_he_has_come_in_there()
    {
        Climb(2);
        _world.Game.setFunconUnlock(8);
        var outside = WorldGame.Assets.Pages.Open("Rank", _world.City);
        outside.Get<Rank>().Init(FightKind.Tower);
        // Two floors won make the third the next one. The same text is expected at the end, after
        // the hero has been down to 0 and up to 2 again.
        _world.Until(() => outside.Find<Text>("BottomTower/next/Text").Value == "挑战第3层");
        outside.Find<Button>("BottomTower/Clear").Click();
        // The press has opened the tower over the page outside, so it is looked up here instead of
        // being opened by Open.
        _page = _world.City.Find("Tower");
        _world.Until(() => _page.Find("floors").ActiveInTree);
        Press("Btnlist/2");
        _world.WaitForTip("重置成功！");
        _page.Find<Button>("Btnlist/1").Click();
        _world.Until(() => States() == "胜 胜 战 锁");
        _page.Find<Button>("Title/return").Click();
        _world.Until(() => outside.Find<Text>("BottomTower/next/Text").Value == "挑战第3层");
        outside.Destroy();
    }

    [Fact]
    public void At_its_foot_nobody_loses_the_new_start_of_the_day()
    {
        Open();
        _page.Find<Button>("Btnlist/2").Click();
        // Nothing is asked, because a yes would use up the day's only reset for a hero who has no
        // floor to lose.
        Assert.False(_world.Game.notice.IsAsking);
        _world.WaitForTip("你就在塔底，不用重置。");
    }

    /// <summary>
    /// The red point asks the hero to climb a floor and to fetch its reward. When he has done both, it stays away until the next day.
    /// </summary>
    [Fact]
    public void Red_point_goes_out_when_a_floor_is_won_and_its_reward_taken()
    {
        _world.Game.setFunconUnlock(8);
        var point = _world.City.Find("objxiuxing/btn_tower/redpoint");
        Assert.True(point.Active);
        Climb(1);
        Open();
        // Winning the floor is only half of it: the point stays until the reward is fetched.
        Assert.True(point.Active);
        Floor(0).Find<Button>("Image_reward").Click();
        _world.Until(() => !point.Active);
        // Asks the server for the day's data once more, because that answer must not light the
        // point again.
        _world.Game.SendMessageGetDailyDoData();
        _world.Settle();
        Assert.False(point.Active);
    }

    [Fact]
    public void Who_has_no_martial_art_ready_is_asked_and_may_fight_all_the_same()
    {
        _world.User.Taolu = 0;
        Open();
        Floor(0).Find<Button>("Btn/Button").Click();
        Assert.Equal("当前套路没有武功，是否前往设置", _world.Game.notice.Element.Find<Text>("tips/des").Value);
        Assert.False(_world.Game.Tower);
        _world.Answer(yes: false);
        // No means no visit to the settings, and the fight begins. The index of -1 tells it apart
        // from a fight with a master, whose index starts at 0.
        Assert.Equal((true, false, -1, FirstKeeper), (_world.Game.Tower, _world.Game.rank, _world.Game.MingwangNowindex, _world.User.Duijuduishou));
    }

    /// <summary>
    /// Wins the given number of floors above the one in TowerClimb.Floor, without needing a page.
    /// The sum names one keeper after the other only while Floor stays put during the loop: with
    /// Floor at 3 it gives 30004, 30005, 30006. A page has to fetch the list before Climb is called
    /// again.
    /// </summary>
    private void Climb(int floors)
    {
        for (var floor = 0; floor < floors; floor++)
        {
            // Each win adds a line to the news, so a higher count shows that the server has
            // answered and the next fight may begin.
            var news = _world.Game.Contests.News.Count;
            _world.User.Duijuduishou = FirstKeeper + floor + _world.Game.TowerClimb.Floor;
            StNetworkController.GetInstance().Send(new C2GS { SyncAttr = new() }); // tells the server that a fight begins
            _world.Game.BattleWin([]);
            _world.Until(() => _world.Game.Contests.News.Count > news);
        }
    }

    /// <summary>
    /// The floors appear only when the list has come, so the rows can be read after this.
    /// </summary>
    private void Open()
    {
        _page = WorldGame.Assets.Pages.Open("Tower", _world.City);
        _world.Until(() => _page.Find("floors").ActiveInTree);
    }

    /// <summary>
    /// Only for buttons that ask first, since it answers yes at once.
    /// </summary>
    private void Press(string button)
    {
        _page.Find<Button>(button).Click();
        _world.Answer(yes: true);
    }

    private Element Floor(int place) => _page.Find("floors").Get<Mofeng.Client.Game.Rows>()[place];

    /// <summary>
    /// Gives one sign per floor, from the lowest up: won, open to fight, locked. A question mark
    /// shows a row with none of the three pictures.
    /// </summary>
    private string States() => string.Join(' ', Enumerable.Range(0, 4).Select(Floor).Select(floor =>
        floor.Find("Btn/Image_2").Active ? "胜" : floor.Find("Btn/Button").Active ? "战" : floor.Find("Btn/Image_1").Active ? "锁" : "?"));

    private string Rewards() => string.Join(' ', Enumerable.Range(0, 3).Select(place => Floor(place).Find<Text>("rewardText").Value));
}
