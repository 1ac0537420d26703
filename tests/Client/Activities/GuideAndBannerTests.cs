/*
 * Checks the guide that btn_practice opens in the city, and the banner that lists rewards. Most
 * tests set the client's state by hand, such as finished tasks, open functions, money or gear,
 * then open the guide and read its lines or follow their buttons. Advice opens it anew and returns
 * one line of advice, while Today finds the list on whichever page of the day is shown. The tests
 * on the letter and on the school ask StTask directly, without a page.
 */
using Mofeng.Client.Activities;
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Tests.Client.Activities;

[Collection(GameCollection.Name)]
public sealed class GuideAndBannerTests : IAsyncLifetime
{
    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    /// <summary>Each line of the guide has its button. Behind a closed one the player reads that it is closed, and then when it opens.</summary>
    [Theory]
    [InlineData("today", 0, "第六章“过得了八门”后开放")]
    [InlineData("today", 1, "第四章“护匣”后开放")]
    [InlineData("stronger", 2, "第二章“不争”后开放")]
    [InlineData("stronger", 3, "第三章“铁匠的人情”后开放")]
    [InlineData("stronger", 5, "第二章“起炉”后开放")]
    public void A_closed_way_says_so_and_the_guide_stays(string tab, int row, string opening)
    {
        _world.Press("CityMap/Buttons/btn_practice");
        var guide = _world.City.Find("PracticePanel");
        // The first tab holds the duties of the day and the second the advice, so the row is
        // looked up in a different list for each.
        guide.Find<Tabs>("Tabs").Chosen = tab == "today" ? 0 : 1;
        var line = tab == "today" ? Today(guide, "today")[row] : guide.Find<Rows>("panel/items")[row];
        Assert.Equal(opening, line.Find<Text>("locked/When").Value);
        Assert.True(line.Find("locked").ActiveInTree);
        line.Find<Button>("Button").Click();
        // The press is answered by two tips, first that the way is closed and then when it opens.
        // The guide must still be there afterwards.
        _world.WaitForTip("此功能暂未开放！");
        _world.WaitForTip(opening);
        Assert.False(guide.IsDestroyed);
    }

    /// <summary>Practice and breakthroughs are open from the beginning, also when there is nothing to do.</summary>
    [Theory]
    [InlineData(0, "chooseLiangong", "练功要100铜币")]
    [InlineData(1, "chooseTaolu", "还没有哪门练到顶")]
    public void An_open_way_closes_the_guide_whatever_the_hint_beside_it_says(int row, string page, string hint)
    {
        var line = Advice(row);
        // The hint stands where a closed line tells when it opens. Only the hidden Lock shows that
        // this line is open.
        Assert.Equal((hint, false), (line.Find<Text>("locked/When").Value, line.Find("locked/Lock").Active));
        line.Find<Button>("Button").Click();
        // The guide is gone at once, while the page behind the button gets half a second to
        // appear.
        Assert.Null(_world.City.TryFind("PracticePanel"));
        _world.Pass(0.5);
        Assert.True(_world.City.Find("SkillScr/" + page).ActiveInTree);
    }

    /// <summary>Beside the way to the practice page stands why no practice can begin there. The guide also tells when the room is empty.</summary>
    [Theory]
    [InlineData(99, -1, "", "练功要100铜币")]
    [InlineData(100, -1, "静室空着，空一天少练一天。", "")]
    [InlineData(11999, 3, "", "静室里正练着")]
    [InlineData(12000, 3, "", "")] // with so much money the hero can buy a second room
    [InlineData(0, 4, "静室里有一门练成了，去看看长进。", "")]
    public void The_guide_knows_whether_a_practice_can_begin(int coins, int hoursAgo, string today, string obstacle)
    {
        const int Fists = 10201;
        // The rows lie on both sides of each limit: 99 coins are one short of a practice, and
        // 11,999 one short of the second room, which makes an occupied first room no obstacle.
        _world.User.Coin = coins;
        // With -1 the room stays empty. A practice begun 3 hours ago is still going on, and one
        // begun 4 hours ago is finished.
        if (hoursAgo >= 0)
            _world.Game.PracticeSeats.All[0].Held = new(Fists, 4, 0, _world.Game.GetDateTime(_world.Game.Gametime).AddHours(-hoursAgo));
        _world.Press("CityMap/Buttons/btn_practice");
        var guide = _world.City.Find("PracticePanel");
        var errands = Today(guide, "errands");
        // No errand at all counts as an empty text, so a row with "" also proves that the guide
        // stays silent.
        Assert.Equal(today, errands.Count == 0 ? "" : errands[0].Find<Text>("content").Value);
        var advice = guide.Find<Rows>("panel/items")[0];
        // The locked part has to be visible exactly when it has something to say.
        Assert.Equal((obstacle.Length > 0, obstacle), (advice.Find("locked").Active, advice.Find<Text>("locked/When").Value));
    }

    /// <summary>Long before the hero can strengthen pieces at the forge, the smith makes better ones than he has.</summary>
    [Theory]
    [InlineData(10020, false, false)]
    [InlineData(10057, false, true)]
    [InlineData(10057, true, true)]
    public void Until_the_forge_is_open_its_advice_leads_to_the_smith(int lastTask, bool hasForge, bool leads)
    {
        const int Strengthening = 3;
        // TakeWhile comes before the filter and follows the order of the task list: it ends at
        // lastTask, which itself stays undone. Of the tasks before it, only those of the story are
        // marked.
        foreach (var task in _world.Game.GetTask().Values.TakeWhile(task => task.Id != lastTask).Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        if (hasForge)
            _world.Game.setFunconUnlock(StGame.ForgeFunction);
        _world.Press("CityMap/Buttons/btn_practice");
        var guide = _world.City.Find("PracticePanel");
        var advice = guide.Find<Rows>("panel/items")[Strengthening];
        Assert.Equal(leads, !advice.Find("locked").Active);
        advice.Find<Button>("Button").Click();
        // A way that leads somewhere closes the guide, but ComposePage opens only with the forge.
        // With task 10057 and no forge the guide closes without that page, and with task 10020 it
        // stays.
        Assert.Equal((leads, hasForge), (guide.IsDestroyed, _world.City.TryFind("ComposePage") is not null));
    }

    [Fact]
    public void Whoever_has_done_what_the_guide_says_first_reads_what_comes_next()
    {
        const int Practice = 0, Meridians = 2, Strengthening = 3;
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        _world.Game.setFunconUnlock(5);
        var first = Advice();
        // 12,000 coins, the sum at which the hero can buy the second room.
        Assert.Contains("一万二千文", first[Practice]);
        Assert.Contains("先打通", first[Meridians]);
        Assert.Contains("鲁大锤", first[Strengthening]);

        // Each of the next steps fulfils one piece of advice: the second room, the opened
        // meridian, and the weapon with the armour.
        _world.User.Liangong2Seat = true;
        _world.User.Jingmai.Add(new BpJingmai { Id = "108", Jingmaichong = 2 });
        foreach (var piece in (int[])[21101, 22100]) // weapon and armour: for a ring alone the advice stays as it is
            _world.User.Item.Add(new BpBagData { Id = piece, Type = BpItemType.Equipment });
        var next = Advice();
        // The new text is compared with all the old lines and not just its own, so advice that
        // merely moved to another row would fail.
        Assert.All((int[])[Practice, Meridians, Strengthening], line => Assert.DoesNotContain(next[line], first));

        List<string> Advice()
        {
            _world.Press("CityMap/Buttons/btn_practice");
            var guide = _world.City.Find("PracticePanel");
            var rows = guide.Find<Rows>("panel/items");
            List<string> texts = [.. Enumerable.Range(0, rows.Count).Select(row => rows[row].Find<Text>("content").Value)];
            // The guide is closed after reading, so the second call reads one opened after the
            // changes.
            guide.Destroy();
            return texts;
        }
    }

    /// <summary>
    /// The advice names a meridian or an art. Its button opens the page with the same one, and there the hero can do what the advice says.
    /// </summary>
    [Fact]
    public void Its_advice_leads_to_the_very_meridian_and_to_an_art_that_can_break_through()
    {
        const int Fists = 10201, Breakthrough = 1, Meridians = 2;
        _world.Game.setFunconUnlock(4);
        // At the start no art is at its top. This is the counterpart to the last check, where one
        // is.
        Assert.Equal("还没有哪门练到顶", Advice(Breakthrough).Find<Text>("locked/When").Value);
        Advice(Meridians).Find<Button>("Button").Click();
        _world.Pass(0.5);
        Assert.Equal("任脉", _world.Text("CityMap/jingmaiscr/about/name"));
        _world.City.Find("jingmaiscr").Destroy();

        // At level 10 the fists can break through, so the same line now leads to them.
        _world.Game.GetSkill($"{Fists}")!.Level = 10;
        Advice(Breakthrough).Find<Button>("Button").Click();
        _world.Pass(0.5);
        Assert.Contains("三拳两脚", _world.Text("CityMap/SkillScr/SkillItem/panel/head/name"));
    }

    /// <summary>The advice speaks of the third rank, and the red button behind it takes a stone for whatever piece is chosen.</summary>
    [Fact]
    public void Its_advice_on_rerolling_waits_for_a_piece_that_is_worth_it_and_leads_to_that_one()
    {
        const int Reroll = 4;
        _world.Game.setFunconUnlock(5);
        Wear(21101, BpPosition.Wuqi, "23|2|1", "23|1|1", "23|1|1", "23|1|1");
        // The first piece has four attributes and still does not count, for the advice asks for
        // the third rank.
        Assert.Equal("还没有三阶的装备", Advice(Reroll).Find<Text>("locked/When").Value);
        Wear(22201, BpPosition.Yifu, "23|2|1");
        Advice(Reroll).Find<Button>("Button").Click();
        _world.Pass(0.5);
        // Exactly one title may be visible, and it has to be that of the second piece. The reroll
        // then takes the stone for this one and not for the weapon that was in the bag before it.
        Assert.Equal("22201", Assert.Single(_world.City.Find("ComposePage").Below(), static element => element.Name == "title" && element.ActiveInTree).Get<Text>().Value);

        // The id also serves as the name, so the title on the page tells which piece is chosen.
        void Wear(int id, BpPosition position, params string[] attributes) =>
            _world.User.Item.Add(new BpBagData { Id = id, Onlyid = id, Name = $"{id}", Type = BpItemType.Equipment, Position = position, NumBag = 1, Randomatt = { attributes } });
    }

    /// <summary>
    /// Closes an open guide first, so the line shows the state at the moment of the call. The line
    /// belongs to the guide just opened, and the next call destroys it, so it has to be used before
    /// then.
    /// </summary>
    private Engine.Core.Element Advice(int line)
    {
        if (_world.City.TryFind("PracticePanel") is { } open)
            open.Destroy();
        _world.Press("CityMap/Buttons/btn_practice");
        return _world.City.Find("PracticePanel").Find<Rows>("panel/items")[line];
    }

    /// <summary>The page has one look for few errands and one for many, and the player sees one of them.</summary>
    private static Rows Today(Engine.Core.Element guide, string list) =>
        guide.Find("panel/day").Children.Single(static page => page.Active).Find<Rows>(list);

    [Fact]
    public void The_guide_knows_what_waits_today_and_forgets_what_was_done()
    {
        Assert.Equal("", Errands()); // the story has not opened any of them yet
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        _world.User.Menpai = 3;
        _world.Game.setFunconUnlock(4);
        _world.Game.setFunconUnlock(8);
        // The tower has been climbed, so it is missing from the errands below. The test about the
        // friends shows it named for a hero who has not climbed it.
        _world.Become(static player => player.Play.Tower = new() { Score = 3, Best = 4 });
        // Zhenqizhi is raised to the value of Zhengqi, and that brings 经脉 into the list. Setting
        // it to 0 further down takes it out again.
        _world.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = _world.User.Attributes[(int)BpAttributeName.Zhengqi].Value;
        _world.SetHour(12);
        Assert.Equal("故人 请安 悬赏 经脉 夜话", Errands());
        // The hour changes only the order: at 21 the night talk 夜话 moves from the last place to
        // the first.
        _world.SetHour(21);
        Assert.Equal("夜话 故人 请安 悬赏 经脉", Errands());
        _world.SetHour(12);
        // The greeting removes 请安 and the emptied Zhenqizhi removes 经脉. The other errands keep
        // their order.
        _world.Game.GreetMaster();
        _world.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 0;
        Assert.Equal("故人 悬赏 夜话", Errands());

        string Errands()
        {
            _world.Press("CityMap/Buttons/btn_practice");
            var guide = _world.City.Find("PracticePanel");
            var errands = Today(guide, "errands");
            var names = string.Join(' ', Enumerable.Range(0, errands.Count).Select(row => errands[row].Find<Text>("name").Value));
            _world.Pass(0.5);
            // A visible scroll bar would mean that the errands need more room than the page has.
            Assert.False(errands.Element.Find("Bar").ActiveInTree, $"{names} do not fit on the page");
            guide.Destroy();
            return names;
        }
    }

    /// <summary>
    /// After the story several friends have something to say, and the guide names one of them each day. It also names the tower, which the
    /// hero has yet to climb.
    /// </summary>
    [Fact]
    public void After_the_story_another_friend_is_named_each_day_and_the_tower_until_it_is_climbed()
    {
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        _world.Game.setFunconUnlock(8);
        _world.Game.TowerClimb.Standing.Uid = _world.User.Id;
        var friends = new HashSet<string>();
        for (var day = 0; day < 3; day++)
        {
            _world.Press("CityMap/Buttons/btn_practice");
            var guide = _world.City.Find("PracticePanel");
            var errands = Today(guide, "errands");
            // A lookup gives an empty sequence for a name that is not in the list, so a day
            // without a friend adds nothing, while a day without the tower fails at Assert.Single.
            var told = Enumerable.Range(0, errands.Count).ToLookup(row => errands[row].Find<Text>("name").Value, row => errands[row].Find<Text>("content").Value);
            Assert.Single(told["引魂塔"]);
            friends.UnionWith(told["故人"]);
            guide.Destroy();
            _world.Pass(TimeSpan.FromDays(1));
        }

        // The set keeps each text once. Two different ones in three days are enough, so a friend
        // may come up again.
        Assert.True(friends.Count > 1, string.Join('、', friends));
    }

    [Fact]
    public void A_letter_of_introduction_is_not_forgotten_in_the_bag()
    {
        const int Letter = 35010, AskedAtHuashan = 10286;
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian && task.Id <= 10071))
            task.Status = BpTaskStatus.Done;
        // The same question before the letter is in the bag, to show that the letter alone makes
        // the difference.
        Assert.Null(new StTask().NearestGate());
        _world.Game.listBagData[$"{Letter}"] = new() { Id = Letter, Onlyid = Letter, Type = BpItemType.Item, NumBag = 1 };
        Assert.Equal("20421", new StTask().NearestGate()?.GetData(DataMapEvent.DataHeader.MAPID));
        // Once the task at Huashan is running, the letter has served its purpose and no gate is
        // named any more.
        _world.Game.GetTask($"{AskedAtHuashan}")!.Status = BpTaskStatus.Ing;
        Assert.Null(new StTask().NearestGate());
    }

    [Fact]
    public void Whoever_has_left_for_the_story_is_not_said_to_wait()
    {
        const int Emei = 2, Joined = 10296, Deathbed = 10093;
        // Joined has a higher id than Deathbed, so the comparison would leave it out, and it is
        // named on its own.
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Id == Joined || (task.Type == BpTaskType.Zhuxian && task.Id < Deathbed)))
            task.Status = BpTaskStatus.Done;
        _world.User.Menpai = Emei;
        Assert.NotNull(new StTask().SchoolErrand());
        // The task is entered with the hero and set to running as well. From then on the school
        // has no errand, though the hero still belongs to it.
        _world.User.Task.Add(Deathbed);
        _world.Game.GetTask($"{Deathbed}")!.Status = BpTaskStatus.Ing;
        Assert.Null(new StTask().SchoolErrand());
    }

    [Fact]
    public void The_guide_has_its_point_while_something_is_left_for_today()
    {
        _world.Settle();
        Assert.False(HasPoint()); // nothing that counts by the day is open to the hero yet
        _world.Game.setFunconUnlock(6);
        Assert.True(HasPoint());
        _world.Game.setFunconUnlock(9);

        // Five contests are all that the day asks for, but one trial is not: the point stays until
        // the second trial further down.
        Do(dailyItemType.Pvp, 5);
        Do(dailyItemType.Trial, 1);
        Assert.True(HasPoint());
        _world.Game.Contests.Standing.TodayBuyCount = 1; // the player has bought a sixth contest, which is no duty of the day
        _world.Press("CityMap/Buttons/btn_practice");
        // The bought contest does not turn the line into 5/6.
        Assert.Equal("今日比武(5/5)", Today(_world.City.Find("PracticePanel"), "today")[1].Find<Text>("Title").Value);
        Assert.True(_world.City.Find("PracticePanel/Tabs/todo/Image").Active);
        // The guide is still open, so its tab has to lose the point together with the button in
        // the city.
        Do(dailyItemType.Trial, 1);
        Assert.False(HasPoint());
        Assert.False(_world.City.Find("PracticePanel/Tabs/todo/Image").Active);

        // The counts of the day start anew, and the point returns without any press.
        _world.Pass(TimeSpan.FromDays(1));
        _world.Until(HasPoint);

        bool HasPoint() => _world.City.Find("Buttons/btn_practice").Child(0).Active;

        void Do(dailyItemType kind, int times)
        {
            for (; times > 0; times--)
                _world.Game.AddDailyDoTimes(kind);
        }
    }

    [Fact]
    public void The_banner_tells_everything_and_lets_the_hero_walk()
    {
        // Takes a banner that the city already shows, so that there are not two of them.
        var banner = _world.City.TryFind("Reward") ?? WorldGame.Assets.Pages.Open("Reward", _world.City);
        banner.Get<Reward>().Init(new RewardBundle
        {
            Coin = 60,
            Gold = 5,
            Gongxian = 4,
            Shengwang = 3,
            Lilianzhi = 2,
            Item = { new[] { 31002, 3001, 3002, 34001, 21001, 999_999 }.Select(static id => new RewardItem { Id = id, NumBag = 2 }) },
        });
        var lines = banner.Find<Rows>("lines");
        // Six items and five amounts would make eleven lines. The item 999_999 gets none, which
        // leaves ten.
        Assert.Equal(10, lines.Count);
        Assert.Equal("获得<color=quality2>【精铁】</color>×2", lines[0].Find<Text>("line/Text").Value);
        Assert.Equal("获得【声望值】×3", lines[8].Find<Text>("line/Text").Value);
        // The hero can leave while the banner is up. It goes away by itself, without a press.
        Assert.True(MapGate.IsOpen);
        _world.Until(() => banner.IsDestroyed);
    }

    [Fact]
    public void The_banner_does_not_travel_with_the_hero()
    {
        var banner = WorldGame.Assets.Pages.Open("Reward", _world.City);
        banner.Get<Reward>().Init(new RewardBundle { Coin = 60 });
        _world.Main.ShowWorldMap();
        // Checked without waiting: the banner has to be gone as soon as the world map is shown.
        Assert.True(banner.IsDestroyed);
    }
}
