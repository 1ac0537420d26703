/*
 * Plays a hasty player against a running game and its server: a double-click must pay or answer
 * once, while presses that are meant to repeat still count. InitializeAsync equips a hero for the
 * whole table of deals. The tests bring up pages with Open and press through PressTwice and the
 * two Press methods, which keep the time between presses on the clock of the stage. A Till counts
 * the answers of the server, so payment is judged by them and not by the page; it has to be
 * registered before the presses and removed after the game has settled.
 */
using System.Numerics;
using Mofeng.Client.Forge;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Drive;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>A player who double-clicks everything, as he is used to from the files on his computer.</summary>
[Collection(GameCollection.Name)]
public sealed class DoubleClickTests : IAsyncLifetime
{
    private const double Frame = 1 / 30.0;
    /// <summary>
    /// Open makes one of these the hero's current map: Ferry for FishPanel, Town for the other
    /// pages.
    /// </summary>
    private const string Town = "20031", Ferry = "20012";
    private const int Breath = 10301, Spear = 21001, Coat = 22011;

    /// <summary>
    /// A page and whose it is, what is pressed there until something has been paid, and the answer that tells so. One goes on from
    /// where the other has left the hero.
    /// </summary>
    private static readonly (string Page, string[] Presses, int Paid)[] Deals =
    [
        ("Purchase 13107", ["Row/SellBtn#2"], GS2C.NpcShopBuyGoodsRetFieldNumber),
        ("RankShop", ["Row/buy", "确认"], GS2C.PvpBuyGoodsRetFieldNumber),
        ("TowerShop", ["Row/buy", "确认"], GS2C.YongQiBuyGoodsRetFieldNumber),
        ("ShopScr", ["Row/buy", "panel/buy"], GS2C.DiamondBuyGoodsRetFieldNumber),
        ("BuyCoinscr", ["panel/confirm"], GS2C.GoldCtCoinRetFieldNumber),
        ("PrestigePanel", ["Row/give", "panel/confirm"], GS2C.PopularityDonateRetFieldNumber),
        ("PrestigePanel", ["Tabs/buy", "Row/buy#3"], GS2C.PopularityBuyGoodsRetFieldNumber),
        ("ComposePage 13107", ["item/Button"], GS2C.ConsumeItemRetFieldNumber),
        ("ComposePage", ["strenth/Button"], GS2C.StrengthenEquipmentRetFieldNumber),
        ("ComposePage", ["btnlist/3", "btnlist/xilian"], GS2C.RerandomEquipmentAttrRetFieldNumber),
        ("ComposePage", ["btnlist/3", "再次洗练"], GS2C.RerandomEquipmentAttrRetFieldNumber),
        ("ComposePage 13107", ["btnlist/4", "resert/Button", "确认"], GS2C.RecastEquipmentRetFieldNumber),
        ("RoleBagandInfoScr", ["背包", "竹枪", "item/panel/btnlist/1"], GS2C.ChangeEquipmentRetFieldNumber),
        ("RoleBagandInfoScr", ["背包", "米酒", "itemPre/panel/btnlist/3", "Choosenum/buy"], GS2C.SellItemRetFieldNumber),
        ("RoleBagandInfoScr", ["背包", "金创药", "itemPre/panel/btnlist/1", "Choosenum/buy"], GS2C.ConsumeAndGetItemRetFieldNumber),
        ("RoleBagandInfoScr", ["背包", "渡客长衫", "item/panel/btnlist/4", "确认"], GS2C.DecomposeEquipmentRetFieldNumber),
        ("RoleBagandInfoScr", ["背包", "btn_expend", "确认"], GS2C.AddBagVolumeRetFieldNumber),
        ("jingmaiscr", ["打通穴位"], GS2C.JmtpChangeAttrRetFieldNumber),
        ("jingmaiscr", ["元宝补满", "确认"], GS2C.BuyZhenQiRetFieldNumber),
        ("jingmaiscr", ["打通穴位", "服用丹药", "回气丹", "choose/panel/enter", "确认"], GS2C.UseItemChangeAttrRetFieldNumber),
        ("SkillScr", ["yeqianlist/2", "三拳两脚", "btnlist/4", "toggle/1", "开始练功"], GS2C.StartLgRetFieldNumber),
        ("SkillScr", ["yeqianlist/2", "1/speedup", "确认"], GS2C.FastLearnSkillRetFieldNumber),
        ("SkillScr", ["yeqianlist/2", "jiefeng", "确认"], GS2C.UnlockSkillSeatRetFieldNumber),
        ("SkillScr", ["内功", "云坪吐纳", "btnlist/1", "panel/enter"], GS2C.SkillTuPoRetFieldNumber),
        ("Enrol 10101", ["Need/Enrol"], GS2C.LgChangeAttrRetFieldNumber),
        ("zengsong 10101", ["Bag/Content/Row#2", "btnlist/1", "Choosenum/buy"], GS2C.ConsumeItemRetFieldNumber),
        ("FishPanel", ["start"], GS2C.FishingRetFieldNumber),
        ("ActivePanel", ["everyday/Content/Row/thing", "确认"], GS2C.BuQianRetFieldNumber),
        ("Rank", ["Image_add", "确认"], GS2C.GoldRestoreScoreRetFieldNumber),
        ("Tower", ["Btnlist/Add", "确认"], GS2C.BuyResetCountRetFieldNumber),
        ("Tower", ["Btnlist/1"], GS2C.SweepTowerRetFieldNumber),
        ("Shilian", ["btn_jinru"], GS2C.EnterInstanceZoneRetFieldNumber),
        ("Rank", ["Image_clear", "确认"], GS2C.GetScoreFightEnemyInfoRetFieldNumber),
    ];

    private WorldGame _world = null!;

    private Stage Stage => _world.Game.Stage;

    public async Task InitializeAsync()
    {
        var today = TestDay.Start;
        // Starting on the first keeps the ten days that pass next within one month, whatever day
        // TestDay.Start is.
        _world = await WorldGame.Begin(date: new DateTime(today.Year, today.Month, 1, 12, 0, 0));
        _world.Pass(TimeSpan.FromDays(10)); // there are days to make up
        // The activity data comes only after a while, and a page opened before that would have
        // nothing to show.
        _world.Until(() => _world.Game.ActivityData.Count > 0);
        _world.Become(static player =>
        {
            // One hero pays for the whole table of deals in turn, so he needs enough of each
            // currency at the start, and room in his bag.
            var user = player.User;
            (user.Gold, user.Coin, user.Jingji, user.Yongqi, user.Gongxian, user.Bagcount) = (9000, 90_000, 300, 300, 300, 200);
            player.Skills.Add(new BpSkill { Serial = Breath, Level = 10 });
            // This is the same town that Open sets as the current map, so the PrestigePanel deals
            // find a standing of level 3 there.
            player.Record.Prestige.Add(new PopularityInfo { MapId = int.Parse(Town), Level = 3, Unseal = true });
        });
        // Fifty of each, because several deals use up things and nothing is refilled between them.
        foreach (var thing in new[] { 31001, 31002, 31003, 31011, 31012, 31021, 31031, 31032, 31033, 31071, 32001, 34012, 3051 })
            _world.Find(thing, 50);
        _world.Have(Spear, "23|9|1"); // no roll is better, so none is asked about
        _world.Have(Coat, "23|9|1");
        for (var function = 2; function <= 12; function++)
            _world.Game.setFunconUnlock(function);
        _world.User.Guide = 100;
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    /// <summary>
    /// Each interval gets a new instance and so a new hero, but within one run the deals share him
    /// and their order matters. Deals with a wrong count are collected, so one of them does not
    /// hide the others; a button that cannot be found or is covered ends the run at once.
    /// </summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.15)]
    [InlineData(0.24)]
    public void He_pays_once(double apart)
    {
        var wrong = new List<string>();
        foreach (var (name, presses, paid) in Deals)
        {
            // Each deal has its own till, because some share an answer: both deals with btnlist/3
            // wait for RerandomEquipmentAttrRet, and a common count would mix them up.
            var till = new Till(paid);
            StNetworkController.GetInstance().AddObserverReceive(till);
            var page = Open(name);
            foreach (var press in presses)
                PressTwice(press, apart);

            // A second payment may still be on its way. It has to arrive before the till is
            // removed, or it would go unnoticed.
            _world.Settle();
            StNetworkController.GetInstance().RemoveObserverReceive(till);
            // This catches a deal that was never paid as well as one that was paid twice.
            if (till.Count != 1)
                wrong.Add($"{name}: {string.Join(", ", presses)} is paid {till.Count} times");
            // The page, an open question and the cover of a change of map would each lie above the
            // next page and take its presses.
            page.Destroy();
            _world.Game.notice.Element.Active = false;
            _world.Pass(0.3);
            _world.Until(() => !_world.Game.Element.Find("Mask").Active); // a trial begins on another map
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>Where 锻造 stands in the menu, the forge has the button that strengthens the chosen piece.</summary>
    [Theory]
    [InlineData(0.35)]
    [InlineData(0.4)]
    [InlineData(0.45)]
    public void A_slow_second_press_pays_nothing_on_the_page_that_has_just_come(double apart)
    {
        var till = new Till(GS2C.StrengthenEquipmentRetFieldNumber);
        StNetworkController.GetInstance().AddObserverReceive(till);
        _world.Scene.Find<Toggle>("CityMap/Buttons/ReturnCamp").On = true;
        _world.Pass(1);
        // The point is kept, not the button: after the first press the forge has come, and the
        // same point lies on its strengthening button.
        var place = Find("btn_duanzao")[0].Middle;
        Press(place, apart);
        Press(place);
        _world.Settle();
        Assert.Equal(0, till.Count);
        // The third press at the same point has to pay. Without it, the zero above could also mean
        // that the point misses the button.
        _world.Pass(0.2);
        Press(place);
        _world.Settle();
        Assert.Equal(1, till.Count);
        StNetworkController.GetInstance().RemoveObserverReceive(till);
    }

    /// <summary>
    /// Only the second press of a quick pair is dropped; somebody who goes on pressing wants more.
    /// So two presses 0.2 s apart buy one piece, but ten at the same pace buy at least eight, and
    /// ten at 0.5 s buy all ten.
    /// </summary>
    [Fact]
    public void Who_presses_on_wants_several()
    {
        var till = new Till(GS2C.NpcShopBuyGoodsRetFieldNumber);
        StNetworkController.GetInstance().AddObserverReceive(till);
        Open("Purchase 13107");
        _world.Until(() => Find("Row/SellBtn#2").Count > 0);
        var place = Find("Row/SellBtn#2")[0].Middle;
        var wrong = new List<string>();
        foreach (var (presses, apart, least, most) in ((int, double, int, int)[])[(10, 0.2, 8, 10), (10, 0.3, 9, 10), (10, 0.5, 10, 10), (2, 0.1, 1, 1), (2, 0.2, 1, 1)])
        {
            _world.Settle();
            // A second of rest keeps the first press of this run from counting as a follow-up to
            // the last one of the run before.
            _world.Pass(1);
            // The till goes on counting over all runs, so each run is measured from here.
            var before = till.Count;
            for (var press = 0; press < presses; press++)
                Press(place, apart);
            _world.Settle();
            if (till.Count - before < least || till.Count - before > most)
                wrong.Add($"{presses} presses {apart} s apart buy {till.Count - before}");
        }

        StNetworkController.GetInstance().RemoveObserverReceive(till);
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>
    /// The lines are first collected with single taps, then the same talk is held again with double
    /// presses. If the lines are A, B and C, a double press on A must lead to B; were both presses
    /// taken, C would stand there and the comparison would fail.
    /// </summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.24)]
    public void He_hears_every_line(double apart)
    {
        const string Child = "10103";
        List<string> lines = [];
        Talk();
        for (var line = 0; line < 3; line++)
        {
            lines.Add(_world.Said);
            _world.TapTalk();
        }

        // Closing the box lets the second talk begin at its first line again.
        _world.City.Find<Mofeng.Client.Quests.TalkBox>("TalkAndTask").Close();
        Talk();
        foreach (var line in lines)
        {
            Assert.Equal(line, _world.Said);
            PressTwice("TalkAndTask", apart);
            _world.Pass(0.3);
        }

        void Talk()
        {
            _world.Approach(Child);
            _world.Press("CityMap/NPCs/btns/Talking");
        }
    }

    /// <summary>A hand drifts, or is slow, and the answers of a question lie below it.</summary>
    [Theory]
    [InlineData(0.06)]
    [InlineData(0.3)]
    public void No_second_press_answers_a_question_that_nobody_has_read(double apart)
    {
        var isAnswered = false;
        Open("Tower");
        var opener = Find("shopbtn")[0];
        // The question is added to what the button does anyway, so it comes up in answer to the
        // press itself.
        opener.Element.GetInParents<Button>()!.Clicked += () => _world.Game.Ask("？", "确认", "取消", () => isAnswered = true);
        Press(opener.Middle);
        // The wait begins after the release. For 0.06 it takes two frames of 1/30 s, about 0.067
        // s.
        for (var end = Stage.Clock.RealTime + apart; Stage.Clock.RealTime < end;)
            Stage.Tick(Frame);
        Press(Find("确认")[0].Middle);
        Assert.False(isAnswered);
        // After half a second the same button works, which shows that the earlier press was
        // ignored for its haste and did not simply miss.
        _world.Pass(0.5);
        Press(Find("确认")[0].Middle);
        Assert.True(isAnswered);
    }

    /// <summary>
    /// The opposite of the deals: on buttons for stepping and for going back, both presses of a
    /// quick pair count.
    /// </summary>
    [Fact]
    public void Steps_and_ways_back_take_each_press()
    {
        Open("Tower");
        Open("SkillScr");
        // The first press closes SkillScr and the second, at the same point, closes the Tower page
        // below it.
        PressTwice("SkillScr/Title/return", 0.1); // with this one the server hears what he has changed
        _world.Pass(0.1);
        Assert.Null(_world.City.TryFind("Tower"));

        Open("Tower");
        PressTwice("shopbtn", 0.1);
        Open("BuyCoinscr");
        PressTwice("amount/plus", 0.1);
        // Both presses on the plus count, which brings the amount from 1 to 3.
        Assert.Equal(3, _world.City.Find<Amount>("BuyCoinscr/panel/amount").Value);
        // This page lies above TowerShop and has to go before the return button there can be
        // pressed.
        _world.City.Find("BuyCoinscr").Destroy();
        PressTwice("TowerShop/Title/return", 0.1);
        _world.Pass(0.1);
        Assert.Null(_world.City.TryFind("Tower"));
    }

    /// <summary>
    /// The button switches to and fro, so if both presses were taken, the second would turn the
    /// automatic fight off again.
    /// </summary>
    [Fact]
    public void Who_lets_the_hero_fight_by_himself_does_not_take_it_back()
    {
        Assert.True(((IRobotArena)_world.Game).Fight("duel", 10125));
        _world.Until(() => _world.Shows("Battle"));
        PressTwice("自动", 0.1);
        Assert.True(_world.Game.FightsByItself);
    }

    private Element Open(string name)
    {
        // A name of two words is a page and whose it is: "Purchase 13107" gives Purchase and
        // 13107. Any other name is a page alone, with an empty owner, and no Init is called for
        // it.
        var (page, whose) = name.Split(' ') is [var one, var other] ? (one, other) : (name, "");
        _world.User.CurrentMapName = page == "FishPanel" ? Ferry : Town;
        var element = _world.OpenPage(page);
        // The forge takes the serial itself, while the other pages take the row of the person from
        // the tables. An owner given for a page that is neither kind fails here.
        if (element.GetOrNull<ComposePage>() is { } forge && whose.Length > 0)
            forge.Init(whose);
        else if (whose.Length > 0)
            element.GetOrNull<IPageAbout<DataNPC>>()!.Init(WorldGame.Tables.GetDataNPC(whose)!);
        return element;
    }

    /// <summary>The server is on the same machine: it has answered before the second press.</summary>
    private void PressTwice(string what, double apart)
    {
        _world.Settle();
        List<Seen> seen = [];
        // Up to 30 waits of 0.1 s, so what is to be pressed has about three seconds to appear.
        for (var waited = 0; (seen = Find(what)).Count == 0 && waited < 30; waited++)
            _world.Pass(0.1);
        Assert.True(seen.Count > 0, $"{what} is not to be seen");
        // Both presses go to this one point, even if the first moves the button or brings another
        // page over it.
        var place = seen[0].Middle;
        var hit = Stage.Pointer.Pick(place);
        // The topmost element at the point may be a picture or a text inside the button, so it is
        // the clickable parents that are compared. If they differ, something covers the button and
        // the press would test the wrong thing.
        Assert.True(ReferenceEquals(hit?.GetInParents<IPointerClick>(), seen[0].Element.GetInParents<IPointerClick>()), $"{what} lies below {hit?.Path}");
        while (Stage.Haste.IsBlind(hit, place))
            _world.Pass(0.1); // he reads a question before he answers it, and then answers twice
        Press(place, apart);
        Press(place);
    }

    /// <param name="place">Where he presses.</param>
    /// <param name="next">When the next press is to begin, in seconds after this one. The server has answered by then.</param>
    private void Press(Vector2 place, double next)
    {
        // The interval runs from the start of this press, which itself takes 0.03 s.
        var end = Stage.Clock.RealTime + next;
        Press(place);
        // The answer is taken in with steps of 0 before the rest of the interval is played, and
        // the short sleep gives it time to arrive.
        for (IRobotLink link = StNetworkController.GetInstance(); link.IsWaiting; Thread.Sleep(1))
            Stage.Tick(0, 0.001);
        // The last step is cut to what remains: for 0.05 s, a single step of 0.02 follows the
        // press. The small margin keeps rounding from adding another tiny step.
        while (Stage.Clock.RealTime < end - 0.0001)
            Stage.Tick(Math.Min(Frame, end - Stage.Clock.RealTime));
    }

    /// <summary>
    /// A name that begins with a sign outside ASCII, such as 确认, is put in quotes for the command;
    /// a path such as Row/buy goes in as it is.
    /// </summary>
    private List<Seen> Find(string what) => Sight.Find(Stage, RobotCommand.Parse("tap " + (char.IsAscii(what[0]) ? what : $"\"{what}\""))!.What!);

    /// <summary>
    /// Press and release each get their own tick, 0.02 and 0.01 s, so the game sees the button held
    /// for a moment. The intervals in the other Press method count on this sum.
    /// </summary>
    private void Press(Vector2 place)
    {
        Stage.Pointer.Press(place);
        Stage.Tick(0.02);
        Stage.Pointer.Release(place);
        Stage.Tick(0.01);
    }

    /// <summary>
    /// Counts the messages whose field number is the given answer. The count only grows, so a test
    /// with several runs has to subtract what was there before.
    /// </summary>
    private sealed class Till(int answer) : IMessageObserver
    {
        public int Count { get; private set; }

        public bool Read(GS2C message)
        {
            if (message.Field == answer)
                Count++;
            return false;
        }
    }
}
