/*
 * Drives the page of the contests by pressing its buttons and reading its texts, while a server
 * answers behind it. xUnit makes a new instance for each test, so InitializeAsync gives every test
 * its own WorldGame and DisposeAsync ends it. A test sets the hero up, opens the page, presses,
 * answers the question and lets Until run the world until the reply can be seen. The page has to
 * be in _page before Lines is used, because it reads from that field.
 */
using Mofeng.Client.Contests;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Tests.Client.Contests;

/// <summary>The page of the contests, on the real server.</summary>
[Collection(GameCollection.Name)]
public sealed class RankTests : IAsyncLifetime
{
    private WorldGame _world = null!;
    private Element _page = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [InlineData(null, "Right/score")]
    [InlineData(FightKind.Contest, "Right/score")]
    [InlineData(FightKind.Master, "Right/mingwang")]
    [InlineData(FightKind.Tower, "Right/tower")]
    public void It_opens_where_the_fight_was_begun_and_shows_each_line_once(FightKind? fought, string shown)
    {
        _world.User.Mingwangceng[0] = 1;
        // With null the page is opened without Init, so the first case shows that it begins with
        // the contests by itself.
        Open(fought);
        Assert.True(_page.Find(shown).ActiveInTree);
        Assert.Equal(shown == "Right/score", _page.Find("Bottom").ActiveInTree);
        // Lines asks for Active and not for ActiveInTree, so the 40 lines are counted even while
        // another tab hides this list.
        Assert.Equal(40, Lines("Right/score/ScrollView").Length);
        // Changing tabs must not fill a list a second time: in the case of the master the ladder
        // has been shown before, and it still has 24 lines.
        _page.Find<Button>("Left/Btns/Button_zhandou").Click();
        _page.Find<Button>("Left/Btns/Button_chaungguan").Click();
        var ladder = Lines("Right/mingwang/ScrollView");
        Assert.Equal((24, "<color=green>挑战成功</color>", "未挑战，首胜可得"), (ladder.Length, Text(ladder[0], "Text_winCount"), Text(ladder[1], "Text_winCount")));
        Assert.Equal((false, true, "3"), (ladder[0].Find("gift").Active, ladder[1].Find("gift").Active, Text(ladder[1], "gift/Count")));
        Assert.Equal("---", Text(_page, "Bottom/Item_fight/Image_rankicon/Text_rank"));
    }

    [Fact]
    public void Back_from_a_master_the_next_one_is_in_sight()
    {
        const int Beaten = 15;
        // Masters 0 to 14 are beaten, so the line at index 15 is the first one still to fight.
        for (var master = 0; master < Beaten; master++)
            _world.User.Mingwangceng[master] = 1;
        Open(FightKind.Master);
        var ladder = _page.Find<ScrollList>("Right/mingwang/ScrollView");
        var shown = ladder.Position;
        // Scrolling to a line that is already in sight moves nothing. Had the page stayed at the
        // top of the list, the position would change here.
        ladder.ScrollTo(Lines("Right/mingwang/ScrollView")[Beaten]);
        Assert.Equal(shown, ladder.Position);
    }

    [Fact]
    public void A_contest_is_asked_for_and_counts_for_the_day()
    {
        Open();
        _page.Find<Button>("Bottom/Image_clear").Click();
        Assert.Equal("是否消耗一次挑战次数进行挑战", _world.Game.notice.Element.Find<Text>("tips/des").Value);
        // A refusal must leave nothing behind: the same button asks again, and at the end the day
        // counts 1 contest, not 2.
        _world.Answer(yes: false);
        _page.Find<Button>("Bottom/Image_clear").Click();
        _world.Answer(yes: true);
        _world.Until(() => _world.Game.rank);
        Assert.Equal((false, true, 1), (_world.Game.Tower, _world.Game.IsNormalFight, _world.Game.GetDailyDoTimes(dailyItemType.Pvp)));
        Assert.Equal("陈阿满", _world.Game.enemyRoleInfo.Name);
    }

    /// <summary>Before the list has come, nobody knows how many challenges are left. The player must not read that there are none.</summary>
    [Fact]
    public void Nobody_can_ask_for_a_contest_before_the_list_is_there()
    {
        // Has to be set before the page opens, or the list would arrive.
        _world.Line.LosesReplies = true;
        _page = _world.OpenPage("Rank");
        foreach (var seconds in (int[])[1, 10]) // then the page has given up waiting
        {
            _world.Pass(seconds);
            _page.Find<Button>("Bottom/Image_clear").Click();
            Assert.Equal((false, ""), (_page.Find<Button>("Bottom/Image_clear").Interactable, Text(_page, "Bottom/Text_1")));
        }

        // Losing the link makes the game log in again, and then the list comes after all.
        _world.LoseLink();
        _world.Until(() => Text(_page, "Bottom/Text_1") == "挑战次数:5");
        Assert.True(_page.Find<Button>("Bottom/Image_clear").Interactable);
    }

    [Fact]
    public void An_opponent_who_is_lost_with_the_link_costs_no_challenge()
    {
        Open();
        _world.Line.LosesReplies = true;
        _page.Find<Button>("Bottom/Image_clear").Click();
        _world.Answer(yes: true);
        // Waits until the server has counted the contest. Cutting the link earlier would only test
        // a request that never arrived.
        _world.Until(() => _world.Stored(static player => player.Today.Contests) == 1);
        _world.LoseLink();
        _world.Until(() => !_page.Find("Busy").Active);
        _world.Settle();
        // The server has taken its count back from 1 to 0, and the page still offers all five.
        Assert.Equal((0, false, "挑战次数:5"), (_world.Stored(static player => player.Today.Contests), _world.Game.rank, Text(_page, "Bottom/Text_1")));
    }

    [Fact]
    public void A_master_needs_no_server_and_is_remembered_by_his_place()
    {
        Open();
        _page.Find<Button>("Left/Btns/Button_chaungguan").Click();
        Lines("Right/mingwang/ScrollView")[0].Get<Button>().Click();
        _world.Answer(yes: true);
        // Checked without Until, since the fight has to be ready as soon as the question is
        // answered.
        Assert.Equal((true, false, 0, 31001), (_world.Game.Tower, _world.Game.rank, _world.Game.MingwangNowindex, _world.User.Duijuduishou));
    }

    [Fact]
    public void From_one_floor_of_the_tower_to_the_next_it_is_one_press()
    {
        // Score and Best differ on purpose: the next floor (3 + 1 = 4) and the progress follow
        // Score, while the hero's own line shows Best.
        _world.Become(static player => player.Play.Tower = new() { Score = 3, Best = 4 });
        Open(FightKind.Tower);
        _world.Until(() => Text(_page, "BottomTower/next/Text") == "挑战第4层");
        var climbers = Lines("Right/tower/ScrollView");
        Assert.Equal("58 57 55", string.Join(' ', climbers.Take(3).Select(line => Text(line, "Text_fightCount"))));
        Assert.Equal(("38", "4", "我的进度:3"),
            (Text(_page, "BottomTower/Item_tower/Image_rankicon/Text_rank"), Text(_page, "BottomTower/Item_tower/Text_fightCount"), Text(_page, "BottomTower/labmyRank")));

        _page.Find<Button>("BottomTower/next").Click();
        _world.WaitForTip("此功能暂未开放！");
        // The same press brought only a tip before. Once function 8 is unlocked it leads to 30004,
        // the fourth keeper counted from 30001.
        _world.Game.setFunconUnlock(8);
        _page.Find<Button>("BottomTower/next").Click();
        Assert.Equal((true, 30004), (_world.Game.Tower, _world.User.Duijuduishou));
    }

    [Fact]
    public void Challenges_are_bought_until_the_day_allows_no_more()
    {
        _world.Earn(0, gold: 500);
        var gold = _world.User.Gold;
        Open();
        for (var bought = 0; bought < 5; bought++)
        {
            _page.Find<Button>("Bottom/Image_add").Click();
            _world.Answer(yes: true);
            // The button is off until the reply is there, so this keeps the next press from coming
            // too early.
            _world.Until(() => _page.Find<Button>("Bottom/Image_add").Interactable);
            Assert.Equal($"挑战次数:{6 + bought}", Text(_page, "Bottom/Text_1"));
        }

        // The sixth press is refused with a tip and no question, so there is nothing to answer.
        // The five before it cost 45 gold together.
        _page.Find<Button>("Bottom/Image_add").Click();
        _world.WaitForTip("当天购买已达上限！");
        Assert.Equal(gold - 5 - 5 - 10 - 10 - 15, _world.User.Gold);
    }

    [Fact]
    public void Nobody_pays_a_price_of_today_that_he_was_shown_yesterday()
    {
        // Two challenges bought today make 5 + 2 = 7 and raise the next price to 10. Open waits
        // for 5 and would not do here.
        _world.Become(static player => (player.User.Gold, player.Today.ContestsBought) = (500, 2));
        _page = WorldGame.Assets.Pages.Open("Rank", _world.City);
        _world.Until(() => Text(_page, "Bottom/Text_1") == "挑战次数:7");
        _page.Find<Button>("Bottom/Image_add").Click();
        Assert.Equal("是否花费10元宝购买一次挑战次数？", Question());
        _world.Pass(TimeSpan.FromDays(1));
        _world.Until(() => Text(_page, "Bottom/Text_1") == "挑战次数:5");
        // Yes to the old price pays nothing but brings a new question with the price of today.
        // Only the second yes takes 5 of the 500 gold.
        _world.Answer(yes: true);
        Assert.Equal("是否花费5元宝购买一次挑战次数？", Question());
        _world.Answer(yes: true);
        _world.Until(() => _world.User.Gold == 495);

        string Question() => _world.Game.notice.Element.Find<Text>("tips/des").Value;
    }

    /// <summary>
    /// Waits for exactly five challenges, so it suits only a hero who has neither used nor bought
    /// one today.
    /// </summary>
    private void Open(FightKind? fought = null)
    {
        _page = WorldGame.Assets.Pages.Open("Rank", _world.City);
        if (fought is { } kind)
            _page.Get<Rank>().Init(kind);
        _world.Until(() => Text(_page, "Bottom/Text_1") == "挑战次数:5");
    }

    /// <summary>
    /// Hidden rows and children without a RankLine are left out, so the length is the number of
    /// lines the list really shows.
    /// </summary>
    private Element[] Lines(string list) =>
        [.. _page.Find(list + "/Content").Children.Where(line => line.Active && line.GetOrNull<RankLine>() is not null)];

    private static string Text(Element root, string path) => root.Find<Text>(path).Value;
}
