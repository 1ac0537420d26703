using Mofeng.Client.Game;
using Mofeng.Client.World;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

[Collection(GameCollection.Name)]
public sealed class EnteringTests : IAsyncLifetime
{
    private const int Whetstone = 31031;

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void A_new_hero_comes_to_the_entrance_of_his_village()
    {
        Assert.Equal((2001, "20011"), (_world.User.Guanka, _world.User.CurrentMapName));
        Assert.True(MainController.enableHit && _world.City.Active && !_world.Main.worldMap);
        Assert.Equal("芦湾村", _world.Text("CityMap/User/TextNodeName"));
        Assert.Contains("【阿青】", _world.Text("CityMap/User/Text_EXP"));
        Assert.Equal("前往豆苗处接取主线任务", _world.Text("CityMap/Tasks/Jingli/zhuxian/Tile"));
    }

    [Theory]
    [InlineData(Remedy.Equipment, "ComposePage", FightKind.Duel)]
    [InlineData(Remedy.Arts, "SkillScr", FightKind.Duel)]
    [InlineData(Remedy.Meridians, "jingmaiscr", FightKind.Duel)]
    [InlineData(Remedy.Equipment, "ComposePage", FightKind.Tower)]
    [InlineData(Remedy.Arts, "SkillScr", FightKind.Master)]
    [InlineData(Remedy.Meridians, "jingmaiscr", FightKind.Contest)]
    public void After_a_battle_he_stands_where_he_stood_and_the_page_he_asked_for_opens(Remedy wish, string page, FightKind kind)
    {
        (_world.User.CurrentContentX, _world.User.CurrentContentY) = (20, 9);
        // On this map, a hero who has lost stays where he is.
        WorldGame.Tables.GetDataMap("20011")!.data[(int)DataMap.DataHeader.FAILTP] = "0";
        _world.Game.GetSkill("10202")!.Level = 1; // and the hero knows the art that he could learn nearby
        _world.ComeBackFrom(kind, wish);
        Assert.Equal((2001, "20011", 20, 9), _world.Where);
        _world.Until(() => _world.City.Children.Any(shown => shown.Name == page));
        Assert.DoesNotContain(_world.City.Children, static shown => shown.Name == "Rank");

        var back = _world.City.Find<Button>(page + "/Title/return");
        _world.Pass(0.5);
        back.Click();
        _world.Until(() => _world.City.TryFind(page) is null);
        Assert.Equal(kind != FightKind.Duel, _world.City.TryFind("Rank") is not null); // the player can try again there
    }

    [Theory]
    [InlineData(FightKind.Tower, "Right/tower")]
    [InlineData(FightKind.Master, "Right/mingwang")]
    [InlineData(FightKind.Contest, "Right/score")]
    public void After_a_contest_its_page_opens_once(FightKind kind, string shown)
    {
        _world.ComeBackFrom(kind);
        Assert.True(_world.City.Find("Rank/" + shown).ActiveInTree);
        _world.Open();
        Assert.Null(_world.City.TryFind("Rank"));
    }

    [Theory]
    [InlineData(true, "PracticePanel")]
    [InlineData(false, "objxiuxing")]
    public void Back_from_the_contests_a_fight_changes_nothing(bool isOfToday, string page)
    {
        _world.Game.setFunconUnlock(6);
        var menu = _world.City.Find<mainbuttonlist>("Buttons");
        menu.RankOnclick();
        if (!isOfToday)
        {
            menu.XiuxingBtnOnclick();
            _world.Press("CityMap/objxiuxing/btn_rank");
        }

        _world.ComeBackFrom(FightKind.Contest);
        _world.Press("CityMap/Rank/Title/return");
        Assert.True(_world.City.Find(page).Active);
    }

    /// <summary>In the first picture after a fight, the hero and the view are not at their places yet, so something has to cover it.</summary>
    [Fact]
    public void After_a_battle_the_map_is_never_seen_without_its_cover()
    {
        Assert.True(_world.Game.BeginTower(31001));
        _world.Until(() => _world.Shows("Battle"));
        _world.Game.LeaveFight();
        _world.Until(() => _world.Game.Scenes.City.Active);
        Assert.True(_world.Game.Element.Find("Sheet").ActiveInTree);
        _world.Until(() => !_world.Game.Element.Find("Mask").Active);
    }

    /// <summary>The way to the arts opens the practice, also when the page of defeat names a teacher, or speaks of the loadout.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void After_a_defeat_the_way_to_the_arts_opens_the_practice(int learnt)
    {
        _world.User.Taolu = 1;
        _world.User.Taolu1.Clear();
        _world.User.Taolu1.Add([10201, 0, 0, 0, 0]);
        _world.Game.GetSkill("10202")!.Level = learnt; // 彪子 teaches it for free, and there is room for it
        _world.ComeBackFrom(FightKind.Duel, Remedy.Arts);
        _world.Pass(0.5);
        Assert.True(_world.City.Find("SkillScr/chooseLiangong").ActiveInTree);
    }

    /// <summary>Until the story has opened the forge, the way to gear shows a better piece in the bag.</summary>
    [Theory]
    [InlineData(false, "RoleBagandInfoScr/bagUI/btn_fenjie")]
    [InlineData(true, "ComposePage")]
    public void After_a_defeat_the_way_to_gear_opens_the_forge_as_soon_as_there_is_one(bool hasForge, string page)
    {
        const int Weapon = 21000;
        if (hasForge)
            _world.Game.setFunconUnlock(StGame.ForgeFunction);
        _world.Have(Weapon);
        _world.ComeBackFrom(FightKind.Duel, Remedy.Equipment);
        _world.Pass(0.5);
        Assert.True(_world.City.Find(page).ActiveInTree);
    }

    /// <summary>
    /// The page of defeat shows what the page of arts can do for him below the button that leads there, and who teaches him beside the way back.
    /// </summary>
    [Theory]
    [InlineData(100, 0, "", "丁老九肯教撒网手。")]
    [InlineData(99, 0, "", "芦湾村的彪子肯教基本刀法。")] // that is the next map
    [InlineData(99, 1, "翻到“套路”\n还能放上一门", "芦湾村的牛婶肯教推磨掌。")]
    [InlineData(100, 0, "", "荐书能拜师。", 35010)]
    [InlineData(120, 0, "", "云坪的辛凡英肯教沉气诀。", 0, 20021, 20032)] // for a shield a teacher further away counts, too
    [InlineData(119, 0, "", "云坪的辛凡英教沉气诀，要120铜币。", 0, 20021, 20032)]
    [InlineData(120, 0, "静室空着", "云坪的辛凡英肯教沉气诀。", 0, 20021, 20032, true)]
    [InlineData(99, 0, "", "云坪的辛凡英教沉气诀，要120铜币。", 0, 20021, 20032, true)] // the hero cannot pay for a practice either
    [InlineData(99, 0, "", "芦湾村的牛婶肯教推磨掌。", 0, 20011, 20012, false, "10101")]
    public void After_a_defeat_he_reads_what_helps_him_and_who(
        int coins, int level, string hint, string teacher, int thing = 0, int before = 20011, int map = 20012, bool canPractise = false, string? absent = null)
    {
        if (thing != 0)
            _world.Have(thing);
        _world.User.Taolu = 1;
        _world.User.Taolu1.Clear();
        _world.User.Taolu1.Add([10201, 0, 0, 0, 0]);
        _world.Game.GetSkill("10201")!.Level = 1;
        _world.Game.GetSkill("10202")!.Level = level;
        _world.User.Coin = coins;
        if (!canPractise)
            _world.Game.PracticeSeats.All[0].Held = new(10201, 4, 0, _world.Game.GetDateTime(_world.Game.Gametime));
        _world.GoTo(before);
        _world.GoTo(map);
        if (absent is not null)
            // This person comes only much later in the story.
            WorldGame.Tables.GetDataMapEvemt(absent)!.data[(int)DataMapEvent.DataHeader.COME] = "10123";
        var end = LoseDuel();
        Assert.Equal((hint, hint.Length > 0), (end.Find<Text>("lose/tisheng1/when").Value, end.Find("lose/tisheng1/when").Active));
        Assert.Equal((teacher, true), (end.Find<Text>("lose/back/teacher").Value, end.Find("lose/back/teacher").Active));
    }

    /// <summary>A hero who fights by himself makes no use of a shield, so he is not sent to learn one.</summary>
    [Theory]
    [InlineData(20032, false)]
    [InlineData(20032, true)]
    [InlineData(20021, false)]
    [InlineData(20021, true)]
    public void Who_fights_by_himself_is_sent_to_nobody_for_a_shield(int map, bool byHimself)
    {
        Assert.Equal(!byHimself, TeacherAfterDefeat(byHimself, [10201, 0, 0, 0, 0], 20021, map).Contains("沉气诀"));
    }

    /// <summary>
    /// With the arts of a school a hero in auto-fight wins less than before, and in a full loadout only a heavy blow is worth the place of another
    /// art. A player who fights by hand reads which school is the nearest.
    /// </summary>
    [Theory]
    [InlineData(false, "荐书能拜师，峨嵋派最近。")]
    [InlineData(true, "芦湾村的彪子肯教基本刀法。")]
    public void Who_fights_by_himself_is_sent_to_no_school_and_with_a_full_set_only_to_a_heavy_blow(bool byHimself, string advice)
    {
        const int Letter = 35010, ItsTask = 10071;
        foreach (var task in _world.Game.GetTask().Values.Where(static task => task.Type == BpTaskType.Zhuxian && task.Id <= ItsTask))
            task.Status = BpTaskStatus.Done;
        _world.Have(Letter);
        // On the second map 丁老九 teaches a light blow.
        Assert.Equal(advice, TeacherAfterDefeat(byHimself, [10201, 10202, 10203, 10204, 10211], 20011, 20012));
    }

    /// <summary>The page that the hero sees after a lost duel.</summary>
    private Element LoseDuel()
    {
        Assert.True(((Engine.Robot.IRobotArena)_world.Game).Fight("duel", 10125));
        _world.Until(() => _world.Shows("Battle"));
        _world.Pass(0.1);
        _world.Game.LoseFight();
        var end = _world.Game.Element.Parent!.Find("Battle/settlement");
        end.Get<Mofeng.Client.Battle.Settlement>().Lose();
        return end;
    }

    /// <summary>Whom the page of defeat names to a hero who has enough coins for a lesson.</summary>
    private string TeacherAfterDefeat(bool byHimself, int[] loadout, params int[] maps)
    {
        (_world.User.Taolu, _world.User.Coin) = (1, 1000);
        _world.User.Taolu1.Clear();
        _world.User.Taolu1.Add(loadout);
        foreach (var map in maps)
            _world.GoTo(map);
        _world.Game.setFunconUnlock(StGame.AutoFight);
        _world.Game.FightsByItself = byHimself;
        Assert.True(((Engine.Robot.IRobotArena)_world.Game).Fight("duel", 10125));
        _world.Until(() => _world.Game.Fight is { Hindsight: var hindsight } && hindsight.IsByHimself == byHimself);
        var lost = _world.Game.Fight!;
        _world.Game.LoseFight();
        return _world.Game.Scenes.City.Get<Mofeng.Client.Map.MyAStar>().TeacherAfter(lost);
    }

    /// <summary>
    /// The smith makes better pieces than the hero has. So the page names him, and the button leads to him until the forge is open. From then on
    /// it leads there, and the words tell what can be done there.
    /// </summary>
    [Theory]
    [InlineData(false, true, "鲁大锤\n能做更好的", 0)]
    [InlineData(false, true, "苏针儿\n能做更好的", 0, 21101)]
    [InlineData(false, false, "第三章“铁匠的人情”\n后开放", 0, 21101, 22100)]
    [InlineData(true, true, "", 0)]
    [InlineData(true, true, "身上的能强化", Whetstone, 21101)]
    [InlineData(true, true, "包里有更好的\n先换上再强化", 22100, 21101)]
    public void After_a_defeat_the_way_to_gear_leads_where_its_words_say(bool hasForge, bool isOpen, string hint, int carried, params int[] worn)
    {
        const int FirstDuelOfTheHooks = 10057;
        foreach (var task in _world.Game.GetTask().Values.TakeWhile(static task => task.Id != FirstDuelOfTheHooks).Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        foreach (var piece in worn)
            _world.User.Item.Add(new BpBagData { Id = piece, Type = BpItemType.Equipment });
        if (carried != 0)
            _world.Have(carried);
        _world.User.Coin = 1000;
        if (hasForge)
            _world.Game.setFunconUnlock(5);
        _world.GoTo(20031);
        var end = LoseDuel();
        var way = end.Find("lose/tisheng");
        Assert.Equal((isOpen, hint), (!way.Find("Button/locked").Active, way.Find<Mofeng.Engine.Widgets.Text>("when").Value));
        if (!isOpen)
            return;
        way.Find<Button>("Button").Click();
        _world.Until(() => _world.Shows("MAIN") && (_world.City.Find("NPCs").ActiveInTree || _world.City.TryFind("ComposePage") is not null));
        Assert.Equal(hasForge, _world.City.TryFind("ComposePage") is not null);
        if (!hasForge)
            Assert.StartsWith(_world.Text("CityMap/NPCs/notice/Text/Name"), hint);
    }

    [Fact]
    public void A_scene_that_is_gone_is_not_called_any_more()
    {
        var listeners = _world.Game.Action_RefreshMoney!.GetInvocationList().Length;
        for (var i = 0; i < 3; i++)
            _world.Open();
        Assert.Equal(listeners, _world.Game.Action_RefreshMoney!.GetInvocationList().Length);
        Assert.Single(_world.Game.SetFunctionUnlock!.GetInvocationList());
    }

    [Fact]
    public void A_locked_function_says_so_until_the_story_opens_it()
    {
        const string Forge = "CityMap/Buttons/Btns/horizontalBtns/btn_duanzao", Practice = "CityMap/Buttons/Btns/horizontalBtns/btn_xiuxing";
        _world.Scene.Find<Mofeng.Engine.Widgets.Toggle>("CityMap/Buttons/ReturnCamp").On = true;
        _world.Press(Practice);
        _world.WaitForTip("完成主线任务，解锁此功能！");
        Assert.True(_world.Scene.Find(Forge + "/Image").Active);

        _world.Game.setFunconUnlock(5);
        _world.Game.setFunconUnlock(9);
        Assert.False(_world.Scene.Find(Forge + "/Image").Active);
        _world.Press(Practice);
        Assert.True(_world.Scene.Find("CityMap/objxiuxing").Active);
        Assert.True(_world.Scene.Find("CityMap/objxiuxing/btn_shilian/redpoint").Active);
        Assert.False(_world.Scene.Find("CityMap/objxiuxing/btn_rank/redpoint").Active);

        // While the menu is folded, one red point stands for all of its buttons.
        var menu = _world.Scene.Find<Mofeng.Engine.Widgets.Toggle>("CityMap/Buttons/ReturnCamp");
        Assert.False(_world.Scene.Find("CityMap/Buttons/waits").Active);
        menu.On = false;
        Assert.True(_world.Scene.Find("CityMap/Buttons/waits").Active);
        menu.On = true;

        _world.Game.setFunconUnlock(10);
        _world.Press("CityMap/objxiuxing/Title/Image_gold/Image"); // opens the shop
        Assert.False(_world.Scene.Find("CityMap/objxiuxing").Active);
        _world.Press(Practice);
        Assert.True(_world.Scene.Find("CityMap/objxiuxing").Active);
    }

    [Fact]
    public void A_new_title_is_told_once_with_the_way_to_the_next()
    {
        _world.User.TitleName = 2400;
        _world.Main.UpdateUser();
        _world.WaitForTip("江湖上改口叫你：崭露头角");
        _world.WaitForTip("离小有名气还差800评分");
        _world.Pass(5);
        foreach (var score in new[] { 1600, 2400 }) // the hero takes a piece off and puts it on again, so he reaches the score twice
        {
            _world.User.TitleName = score;
            _world.Main.UpdateUser();
        }

        Assert.False(_world.Game.Tips.AreShown);
    }

    [Fact]
    public void The_tracker_follows_targets_and_two_other_tasks()
    {
        var tasks = new StTask();
        foreach (var id in new[] { 10001, 10301, 10302 })
            tasks.UpdateTaskStatus(_world.Game.GetTask(WorldGame.Key(id))!);
        _world.Main.UpdateBombUI();
        Assert.Equal(WorldGame.Tables.GetDataQuest("10001")!.GetData(Rules.Tables.DataQuest.DataHeader.NAME), _world.Text("CityMap/Tasks/Jingli/zhuxian/Tile"));
        var others = _world.Scene.Find("CityMap/Tasks/Jingli/other/Image");
        var rows = 2 + _world.Game.GetTask("10301")!.Targrt.Count + _world.Game.GetTask("10302")!.Targrt.Count;
        Assert.Equal(rows, others.Children.Count(row => row.Active));

        foreach (var target in _world.Game.GetTask("10301")!.Targrt)
            target.Status = BpTargetStatus.Done;
        _world.Main.UpdateBombUI();
        Assert.Contains(others.Children, row => row.Active && row.Get<Mofeng.Engine.Widgets.Text>().Value.Contains("#68ED51"));
    }
}
