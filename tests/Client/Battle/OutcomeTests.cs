using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Tests.Client.Battle.FightGame;

namespace Mofeng.Tests.Client.Battle;

/// <summary>Each fight has one outcome, is reported to the server once, and changes nothing in the next one.</summary>
[Collection(GameCollection.Name)]
public sealed class OutcomeTests : IDisposable
{
    private const int Loot = C2GS.GetRewardInfoFieldNumber, Uses = C2GS.FightOverFieldNumber, Rank = C2GS.ScoreFightRankFieldNumber, Trial = C2GS.FinishInstanceZoneFieldNumber;

    private readonly FightGame _fight = new();

    private StGame Game => _fight.Game;

    public void Dispose() => _fight.Dispose();

    [Theory]
    [InlineData("duel", true, new[] { Loot, Uses })]
    [InlineData("tower", true, new[] { Uses })]
    [InlineData("rank", true, new[] { Rank, Uses })]
    [InlineData("duel", false, new int[0])]
    [InlineData("tower", false, new int[0])]
    [InlineData("rank", false, new[] { Rank })]
    public void Each_kind_of_fight_is_reported_in_its_own_way(string kind, bool isWon, int[] reports)
    {
        _fight.IsStrong = isWon;
        Begin(kind, isWon ? Bandit : Strong);
        Assert.Equal(kind != "duel", Game.IsNormalFight);
        _fight.FightToTheEnd();

        Assert.Equal((isWon, !isWon), (_fight.HasWon, _fight.HasLost));
        var sent = _fight.Reports();
        Assert.Equal(reports, sent.Select(FieldOf));
        Assert.All(sent.Select(request => request.ScoreFightRank).OfType<Msg.Pvpserver.ScoreFightRank>(), report => Assert.Equal(isWon, report.IsWin));
        Assert.Equal((isWon, false), (Game.win, Game.IsNormalFight));
        if (kind == "duel")
            Assert.Equal(isWon, _fight.Meet(isWon ? Bandit : Strong).Pk);
    }

    [Theory]
    [InlineData("duel", new int[0])]
    [InlineData("rank", new[] { Rank })]
    public void Whoever_leaves_has_lost_once(string kind, int[] reports)
    {
        _fight.Meet(Bandit).Pk = true;
        Begin(kind, Bandit);
        _fight.Tap("Btns/Button_cancel");
        var confirm = Game.notice.Element.Find<Engine.Widgets.Button>("tips/btnlist/1");
        confirm.Click();
        confirm.Click();
        _fight.Until(() => _fight.Page is null);

        // The ranking also asks for its new list, which is left out here.
        Assert.Equal(reports, _fight.Reports().Select(FieldOf).Where(field => field is Loot or Uses or Rank));
        Assert.False(Game.win || Game.IsNormalFight);
        Assert.Equal(1, _fight.Stage.Clock.Scale);
        Assert.Equal(kind == "rank", _fight.Meet(Bandit).Pk);
    }

    /// <summary>The red sun is the largest thing on the page of victory, so players press it first.</summary>
    [Fact]
    public void A_tap_on_the_sun_leads_on()
    {
        _fight.IsStrong = true;
        Begin("duel", Bandit);
        _fight.FightToTheEnd();
        _fight.Pass(4);
        var sun = _fight.Page!.Find("settlement/win/bg_battle_win_redcircle").ToWorld(default);
        _fight.Stage.Pointer.Press(sun);
        _fight.Pass(0.1);
        _fight.Stage.Pointer.Release(sun);
        _fight.Until(() => _fight.Page is null, longest: 5);
    }

    [Theory]
    [InlineData("me")]
    [InlineData("enemy")]
    public void A_line_covers_nothing_that_is_told_of_a_state(string side)
    {
        Begin("duel", Dummy);
        Game.Tips.Show("不是我的回合");
        _fight.Until(() => Game.Tips.Lines.Count > 0);
        var (told, tip) = (_fight.Page!.Find(side + "/Told"), Game.Tips.Lines.Last());
        told.Active = true;
        _fight.Page.LayoutNow();
        Assert.True(tip.WorldPosition.Y + tip.LocalMin.Y + tip.ActualSize.Y <= told.WorldPosition.Y + told.LocalMin.Y);
    }

    /// <summary>The player reads about a state to decide what he does about the opponent's sign, so he has to see both.</summary>
    [Theory]
    [InlineData("me")]
    [InlineData("enemy")]
    public void What_is_told_of_a_state_covers_no_warning(string side)
    {
        Begin("duel", Dummy);
        var told = SpanOf(side + "/Told");
        Assert.True(SpanOf("me/Sign").Right <= told.Left && told.Right <= SpanOf("enemy/Sign").Left);

        (float Left, float Right) SpanOf(string path)
        {
            var element = _fight.Page!.Find(path);
            element.Active = true;
            _fight.Page.LayoutNow();
            var left = element.WorldPosition.X + element.LocalMin.X;
            return (left, left + element.ActualSize.X);
        }
    }

    /// <summary>The page of defeat offers ways to get stronger. Those that the story has not opened yet are locked.</summary>
    [Theory]
    [InlineData("tisheng", 5)]
    [InlineData("tisheng1", null)]
    [InlineData("tisheng2", 4)]
    public void A_locked_way_looks_locked_and_opens_nothing(string way, int? function)
    {
        foreach (var isOpen in new[] { false, true })
        {
            if (isOpen && function is { } id)
                Game.setFunconUnlock(id);
            _fight.IsStrong = false;
            Begin("duel", Strong);
            _fight.FightToTheEnd();
            var offer = _fight.Page!.Find("settlement/lose/" + way);
            var leads = isOpen || function is null;
            Assert.Equal(leads, !offer.Find("Button/locked").Active);
            offer.Find<Button>("Button").Click();
            Assert.Equal(leads ? way : null, Game.zhaungbei ? "tisheng" : Game.wuxue ? "tisheng1" : Game.jingmai ? "tisheng2" : null);
            _fight.Until(() => _fight.Page is null);
        }
    }

    /// <summary>The better piece lies in the hero's bag, so the page can send him there though the forge is not open yet.</summary>
    [Theory]
    [InlineData(Engine.Input.Key.Escape)]
    [InlineData(Engine.Input.Key.Enter)]
    public void A_better_piece_in_the_bag_needs_no_forge_and_a_key_leads_back(Engine.Input.Key key)
    {
        _fight.User.Bagcount = 1;
        Game.AddItemtoBag("21000", "77", 1, [], true, 0, [], 0);
        _fight.IsStrong = false;
        Begin("duel", Strong);
        _fight.FightToTheEnd();
        var offer = _fight.Page!.Find("settlement/lose/tisheng");
        Assert.Equal((false, "包里有更好的"), (offer.Find("Button/locked").Active, offer.Find<Text>("when").Value));
        _fight.Pass(4);
        _fight.Stage.Keyboard.Press(key);
        _fight.Until(() => _fight.Page is null);
        Assert.False(Game.notice.IsAsking);
    }

    [Fact]
    public void Time_stands_still_while_he_thinks_about_leaving()
    {
        Begin("duel", Dummy);
        _fight.Until(() => _fight.Page!.Find("Time/Image").ActiveInTree);
        _fight.Tap("Btns/Button_cancel");
        _fight.Pass(30);
        Game.notice.Element.Find<Engine.Widgets.Button>("tips/btnlist/2").Click();
        Assert.True(_fight.Page!.Find("Time/Image").ActiveInTree); // the turn has not run out meanwhile
        _fight.Pass(11);
        _fight.Tap("Btns/Button_cancel");
        Assert.True(Game.notice.IsAsking);
    }

    /// <summary>The page of the lost link covers the fight, so the player could not act.</summary>
    [Fact]
    public void Time_stands_still_while_the_link_is_out()
    {
        Begin("duel", Dummy);
        _fight.Until(() => _fight.Page!.Find("Time/Image").ActiveInTree);
        Game.StartReConnect();
        var left = _fight.Page!.Find<Text>("Time/Image/Text").Value;
        _fight.Pass(5);
        Assert.Equal(left, _fight.Page.Find<Text>("Time/Image/Text").Value);
        _fight.Pass(25);
        Assert.True(_fight.Page!.Find("Time/Image").ActiveInTree); // the turn has not run out meanwhile
        Game.InsRelogin!.Destroy();
        _fight.Pass(1);
        Assert.Equal(1, _fight.Stage.Clock.Scale);
    }

    [Theory]
    [InlineData("duel", false)]
    [InlineData("tower", true)]
    [InlineData("rank", true)]
    public void Only_a_duel_goes_on_after_a_lost_link(string kind, bool breaks)
    {
        Begin(kind, Dummy);
        Game.StartReConnect();
        Assert.Equal(breaks, Game.notice.IsAsking);
    }

    [Fact]
    public void Late_loot_belongs_to_the_fight_that_it_was_won_in()
    {
        _fight.IsStrong = true;
        Begin("duel", Bandit);
        FightToTheLastBlow();
        Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);
        Assert.False(Game.Tips.AreHeldBack); // the fight is over, so the game no longer keeps back messages until its end has been shown
        Begin("duel", Bandit);
        _fight.FightToTheEnd();

        var shown = _fight.Page!.Find("settlement/win/Right/top/Coin");
        _fight.AnswerLoot(7);
        Assert.False(shown.Active);
        _fight.Until(() => _fight.ShowsTip("获得铜币X7"));
        _fight.AnswerLoot(9);
        Assert.Equal((true, "+9"), (shown.Active, shown.Find<Engine.Widgets.Text>("Text_coin").Value));
    }

    /// <summary>There is only one dialog: a second question takes the place of the first, which then gets no answer.</summary>
    [Fact]
    public void Another_question_does_not_leave_the_fight_frozen()
    {
        Begin("duel", Dummy);
        _fight.Tap("Btns/Button_cancel");
        Game.Ask("是否退出游戏？", "确认", "取消");
        Game.notice.Element.Find<Engine.Widgets.Button>("tips/btnlist/2").Click();
        _fight.Until(() => _fight.Page!.Find("Time/Image").ActiveInTree, 20);
        _fight.Tap("Btns/Button_cancel");
        Assert.True(Game.notice.IsAsking);
    }

    /// <summary>In a fight, the back key asks about leaving the fight, not the game.</summary>
    [Fact]
    public void The_back_key_asks_whether_to_leave_the_fight()
    {
        Begin("duel", Dummy);
        _fight.Stage.Keyboard.Press(Engine.Input.Key.Escape);
        _fight.Pass(0.1);
        Assert.Equal("退出战斗会导致战斗失败，确定要离开吗", Game.notice.Element.Find<Engine.Widgets.Text>("tips/des").Value);
    }

    /// <summary>The player has ten seconds for a turn. They do not run while he reads a sheet or has to answer a question.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData("Toggle", true)]
    [InlineData("Toggle_1", true)]
    [InlineData("xiangqing", true)]
    [InlineData("是否退出游戏？", true)]
    public void Turn_waits_while_a_sheet_or_a_question_is_open(string? what, bool lasts)
    {
        Begin("duel", Dummy);
        _fight.Until(() => _fight.Page!.Find("Time/Image").ActiveInTree, 20);
        if (what is "Toggle" or "Toggle_1")
            _fight.Page!.Find<Engine.Widgets.Toggle>(what).On = true;
        else if (what is "xiangqing") // the text about a card, shown while the player holds it down
            _fight.Page!.Find(what).Active = true;
        else if (what is not null)
            Game.Ask(what, "确认", "取消");
        _fight.Pass(11);
        Assert.Equal(lasts, _fight.Page!.Find("Time/Image").ActiveInTree);
    }

    /// <summary>The player minimises the window or changes to another one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Turn_that_nobody_can_see_waits_and_goes_on_where_it_stood(bool isMinimised)
    {
        Begin("duel", Bandit);
        _fight.Until(() => _fight.Page!.Find("Time/Image").ActiveInTree, 20);
        _fight.Pass(4);
        Hide(true);
        var left = Left();
        Assert.Equal("5", left);
        _fight.Pass(180);
        Assert.Equal((true, left), (_fight.Page!.Find("Time/Image").ActiveInTree, Left()));
        Hide(false);
        _fight.Pass(5);
        Assert.Equal((true, "0"), (_fight.Page!.Find("Time/Image").ActiveInTree, Left()));
        _fight.Until(() => !_fight.Page!.Find("Time/Image").ActiveInTree, 1);

        string Left() => _fight.Page!.Find<Engine.Widgets.Text>("Time/Image/Text").Value;

        void Hide(bool isHidden)
        {
            if (isMinimised)
                _fight.Stage.TellPaused(isHidden);
            else
                _fight.Stage.TellFocus(!isHidden);
        }
    }

    [Fact]
    public void Who_fights_by_himself_needs_nobody_before_the_window()
    {
        Game.setFunconUnlock(12);
        Game.FightsByItself = true;
        _fight.Stage.TellFocus(false);
        _fight.IsStrong = true;
        Begin("duel", Bandit);
        _fight.Until(() => _fight.HasWon);
    }

    /// <summary>The player has switched it on in an earlier fight, and may wonder why his cards do not answer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fight_that_plays_itself_from_the_beginning_says_so(bool isOn)
    {
        Game.setFunconUnlock(StGame.AutoFight);
        Game.FightsByItself = isOn;
        Begin("duel", Strong);
        _fight.Pass(1);
        Assert.Equal((isOn, isOn), (_fight.ShowsTip("自动出招。想自己来，点一下“自动”。"), _fight.Page!.Find("Btns/Button_AI/Checkmark").Active));
    }

    [Fact]
    public void A_fight_that_is_over_cannot_be_left()
    {
        _fight.IsStrong = true;
        Begin("rank", Bandit);
        FightToTheLastBlow();
        _fight.Tap("Btns/Button_cancel");
        Assert.False(Game.notice.IsAsking);
        _fight.Until(() => _fight.HasWon);
        _fight.Tap("Btns/Button_cancel");
        Assert.False(Game.notice.IsAsking);
        Assert.Equal([Rank, Uses], _fight.Reports().Select(FieldOf));
    }

    /// <summary>
    /// The server may tell of new levels before the player has seen the last blow. They are shown after it, or they would give away how the
    /// fight ends.
    /// </summary>
    [Fact]
    public void What_is_won_is_told_when_the_opponent_has_fallen()
    {
        const int fists = 10201;
        _fight.IsStrong = true;
        Begin("duel", Bandit);
        FightToTheLastBlow();
        _fight.SendLevel(fists, 2);
        _fight.UntilTold(() => Game.listSkill[$"{fists}"].Level == 2);
        Assert.False(_fight.HasWon);

        _fight.Until(() =>
        {
            Assert.Empty(Game.Tips.Lines);
            return _fight.HasWon;
        });
        _fight.Until(() => _fight.ShowsTip("三拳两脚等级提升至2级"));
    }

    /// <summary>The timeline of an art may be missing or show no blow. The fight has to end all the same.</summary>
    [Fact]
    public void A_death_that_no_blow_shows_ends_the_fight_all_the_same()
    {
        var timelines = StResource.GetInstance().data_skillTexiao;
        foreach (var key in timelines.Keys.Where(key => key.StartsWith("10201", StringComparison.Ordinal)).ToList())
            timelines.Remove(key);
        _fight.IsStrong = true;
        Begin("duel", Dummy);
        _fight.FightToTheEnd();
        Assert.True(_fight.HasWon);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(-1)]
    public void Only_a_master_who_was_fought_is_marked(int master)
    {
        Game.GetUser().Mingwangceng.Clear();
        Game.GetUser().Mingwangceng.Add([0, 0, 0]);
        _fight.IsStrong = true;
        Assert.True(master < 0 ? Game.BeginTower(Bandit) : Game.BeginMaster(Bandit, master));
        _fight.FightToTheEnd();
        Assert.Equal(Enumerable.Range(0, 3).Select(row => row == master ? 1 : 0), Game.GetUser().Mingwangceng);

        Assert.Equal(master >= 0, Game.Outcome!.HasLoot);
    }

    /// <summary>A master leaves loot only the first time. What the page tells about him is shown each time.</summary>
    [Theory]
    [InlineData(5, "top", "桑小虎收了手，让开半步。\n山门的规矩有一百零八条，一百零七条是他编的。")]
    [InlineData(0, "bottom", "山门的规矩有一百零八条，一百零七条是他编的。")]
    public void A_beaten_master_leaves_what_the_server_says_and_a_word_about_himself(int notes, string place, string word)
    {
        _fight.IsStrong = true;
        Game.BeginMaster(31001, rung: 0);
        _fight.FightToTheEnd();
        _fight.SendLoot(notes == 0 ? new() : new() { Item = { new RewardItem { Id = 31071, NumBag = notes } } });
        var line = _fight.Page!.Find<Text>($"settlement/win/Right/{place}/Image_non");
        _fight.UntilTold(() => line.Element.ActiveInTree);
        Assert.Equal((word, notes > 0), (line.Value, _fight.Page!.Find("settlement/win/Right/bottom/1").Active));
    }

    [Fact]
    public void In_the_tower_the_beaten_one_is_heard()
    {
        var floor = StResource.GetInstance().data_tower.Values.First();
        _fight.IsStrong = true;
        Game.BeginTower(floor.GetInt(DataTower.DataHeader.NPC));
        _fight.FightToTheEnd();
        var line = _fight.Page!.Find<Text>("settlement/win/Right/bottom/Image_non");
        _fight.UntilTold(() => line.Element.ActiveInTree);
        Assert.Equal(floor.GetData(DataTower.DataHeader.DESC), line.Value);
    }

    [Fact]
    public void Who_leaves_nothing_is_remembered_as_what_he_was()
    {
        _fight.IsStrong = true;
        Begin("duel", Bandit);
        _fight.FightToTheEnd();
        _fight.SendLoot(new());
        var line = _fight.Page!.Find<Text>("settlement/win/Right/bottom/Image_non");
        _fight.UntilTold(() => line.Element.ActiveInTree);
        Assert.Equal(
            (StResource.GetInstance().GetDataNPC($"{Bandit}")!.GetData(DataNPC.DataHeader.DESC), false),
            (line.Value, _fight.Page!.Find("settlement/win/Right/top/Image_non").Active));
    }

    [Theory]
    [InlineData(12101, 2, new[] { Trial, Uses })]
    [InlineData(12101, 3, new[] { Uses })]
    public void The_last_one_of_the_hardest_open_trial_opens_the_next(int boss, int open, int[] reports)
    {
        var tables = StResource.GetInstance();
        tables.data_trial.Values.First().data[(int)DataTrial.DataHeader.BOSS] = $"1;{boss};3";
        Game.currentTrialInfo = new() { Id = tables.data_trial.Values.First().GetInt(DataTrial.DataHeader.SERIAL), Map = "1;2;3", Difficulty = open };
        Game.currentDifficulty = "2";
        _fight.IsStrong = true;
        Begin("duel", boss);
        _fight.FightToTheEnd();
        Assert.Equal(reports, _fight.Reports().Select(FieldOf));
    }

    [Fact]
    public void Without_an_opponent_there_is_no_fight()
    {
        Assert.False(Game.BeginDuel(null));
        Assert.False(Game.BeginDuel(new BpNPC { Id = 1, CfgId = 1 }));
        Assert.False(Game.BeginTower(99999));
        Assert.False(Game.BeginContest(new(), new BpUser(), []));
        _fight.Pass(0.5);
        Assert.Null(_fight.Page);
        Assert.True(_fight.ShowsTip("对手不在这里，打不起来。"));
    }

    /// <summary>After a defeat the hero wakes up at the place that the map names, but never on another map or in a wall.</summary>
    [Theory]
    [InlineData("here", true)]
    [InlineData("elsewhere", false)]
    public void Who_has_lost_is_carried_to_where_the_map_says(string map, bool isCarried)
    {
        var tables = StResource.GetInstance();
        var user = Game.GetUser();
        var here = user.CurrentMapName = MapGame.Village;
        var open = Game.listMyMap[here].First(cell => cell.Value.cross != default && cell.Key != (user.CurrentContentX, user.CurrentContentY)).Key;
        var refuge = tables.data_tp.Values.First();
        refuge.data[(int)DataTP.DataHeader.MAP] = map == "here" ? here : "99999";
        (refuge.data[(int)DataTP.DataHeader.X], refuge.data[(int)DataTP.DataHeader.Y]) = ($"{open.x}", $"{open.y}");
        tables.GetDataMap(here)!.data[(int)DataMap.DataHeader.FAILTP] = refuge.GetData(DataTP.DataHeader.SERIAL);
        var before = (user.CurrentContentX, user.CurrentContentY);

        _fight.IsStrong = false;
        Begin("duel", Strong);
        _fight.FightToTheEnd();
        Assert.Equal(isCarried ? open : before, (user.CurrentContentX, user.CurrentContentY));
    }

    /// <summary>Fights until the duel is won. The page has yet to show the last blow.</summary>
    private void FightToTheLastBlow()
    {
        _fight.Until(() =>
        {
            if (_fight.Page!.Find("Time/Image").ActiveInTree)
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            return Game.win;
        });
    }

    private void Begin(string kind, int person)
    {
        _fight.Meet(person);
        Assert.True(((Engine.Robot.IRobotArena)Game).Fight(kind, person));
        _fight.Until(() => _fight.Page is not null);
        _fight.Pass(0.1);
    }
}
