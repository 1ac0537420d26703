/*
 * Uses the page of arts as a player does: loadouts, practice, handbook and breakthrough.
 * InitializeAsync gives the hero a second art and some money, and Open shows the page on a
 * numbered tab; Press finds a button by its words, and Draw moves the pointer from one element to
 * another. Changes made through Become reach the stored role and load it anew, while changes to
 * Game or to the world's User stay with the game until it sends them. Several tests depend on that
 * difference between the two sides.
 */
using System.Numerics;
using Mofeng.Client.Arts;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Arts;

[Collection(GameCollection.Name)]
public sealed class SkillPageTests : IAsyncLifetime
{
    /// <summary>
    /// Fists stands in the first place of the first loadout from the start. Blade is added below,
    /// and the other two are given to the hero where a test needs them.
    /// </summary>
    private const int Fists = 10201, Blade = 10202, Cliff = 11302, Peak = 11303;

    private WorldGame _world = null!;

    private StGame Game => _world.Game;

    /// <summary>
    /// Looked up anew at each use, so it also finds the page after it has been closed and opened
    /// again.
    /// </summary>
    private Element Page => _world.City.Find("SkillScr");

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player =>
        {
            // The level and the money return in expected texts below, such as "3/10" and "1000/".
            player.Skills.Add(new BpSkill { Serial = Blade, Level = 3 });
            player.User.Coin = 1000;
        });
    }

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void An_art_goes_into_the_place_that_is_pressed_and_the_server_has_it_when_the_page_closes()
    {
        Open(1);
        Assert.True(Page.Find("yeqianlist/1/Image").Active); // an art could stand there and does not
        Press("基本刀法");
        Press("进组");
        // After the press the places light up and wait for the player to choose one;
        // node2/griditem4 is the last of the third loadout.
        Assert.True(Page.Find("chooseTaolu/node2/griditem4/light").Active);
        Page.Find<Button>("chooseTaolu/node0/griditem1/light").Click();
        Assert.False(Page.Find("chooseTaolu/node2/griditem4/light").Active);
        Assert.Equal([Fists, Blade, 0, 0, 0], _world.User.Taolu1);
        Assert.False(Page.Find("yeqianlist/1/Image").Active);

        Page.Find<Button>("Title/return").Click();
        // Closing the page is what sends the loadouts, so the role must not be loaded anew before
        // the page is gone.
        _world.Until(() => _world.City.TryFind("SkillScr") is null);
        _world.Become(static _ => { }); // the role is loaded anew from the server, so this is what the server has stored
        Assert.Equal([Fists, Blade, 0, 0, 0], _world.User.Taolu1);
    }

    /// <summary>The player comes from the guide's advice to break through, and the page shows an art that is ready for it.</summary>
    [Fact]
    public void A_page_that_is_opened_for_a_breakthrough_shows_the_art()
    {
        _world.Become(static player =>
        {
            player.Skills.Single(static art => art.Serial == Blade).Level = 10;
            player.User.Taolu1[1] = Blade;
        });
        // Tab 4 stands for the breakthrough. The page has to find the art by itself, since no name
        // is passed along.
        Open(4);
        Assert.True(Page.Find("SkillItem").Active);
        Assert.Contains("基本刀法", Page.Find<Text>("SkillItem/panel/head/name").Value);
        Assert.Equal(WorldGame.Assets.Pages.Picture("button_red"), Page.Find<Image>("SkillItem/panel/buttons/btnlist/1").Picture);
    }

    /// <summary>So the player can compare his arts. What he has yet to learn is told by its teacher.</summary>
    [Fact]
    public void The_card_of_a_known_art_tells_what_it_does_to_whoever_he_fought_last()
    {
        const int dummy = 10125, slash = 10204;
        // Three cases: nobody has been fought yet, somebody has, and the art is one that the hero
        // has not learned. Only the second shows a line.
        Assert.Equal("", Blow(Blade));
        _world.User.Duijuduishou = dummy;
        Assert.Equal($"打木头人：{Game.Prowess.Of(Blade, 3)}", Blow(Blade));
        Assert.Equal("", Blow(slash));

        // Opens the page afresh for each case, so that no line remains from the one before, and
        // gives an empty text when the line is hidden.
        string Blow(int art)
        {
            Open(1);
            Page.Find("SkillItem").Get<ArtCard>().UpdateRightBySkill(Game.GetSkill($"{art}")!, isHandBook: true);
            var line = Page.Find<Text>("SkillItem/panel/blow");
            return line.Element.Active ? line.Value : "";
        }
    }

    /// <summary>
    /// Loadouts are counted from 0 in the calls and from 1 in Taolu: Choose(1) makes it 2.
    /// </summary>
    [Fact]
    public void An_older_copy_of_the_server_does_not_undo_loadouts_that_it_does_not_know_yet()
    {
        Game.Loadouts.Place(1, 0, Blade);
        Game.Loadouts.Choose(1);
        // The server still has the first loadout here, as the assertion shows. Loading that older
        // copy must leave the newer choice in the game.
        _world.Become(static player => Assert.Equal(1, player.User.Taolu));
        Assert.Equal((2, Blade), (_world.User.Taolu, _world.User.Taolu2[0]));

        Game.Loadouts.Choose(2); // the server has not answered yet about the changes before
        _world.Settle();
        // Now the server has received the first changes but not the last: it holds 2 while the
        // game already holds 3. The game's own number has to survive this copy too.
        _world.Become(static player => Assert.Equal((2, Blade), (player.User.Taolu, player.User.Taolu2[0])));
        Assert.Equal(3, _world.User.Taolu);
    }

    /// <summary>
    /// A hero who fights by himself plays his arts in order. For an art that he can never pay for he would wait until he falls.
    /// </summary>
    [Theory]
    [InlineData(new[] { Peak, Cliff }, "攒不够阳劲")]
    [InlineData(new[] { Cliff, Peak }, "")]
    public void An_art_that_those_before_it_do_not_feed_says_so(int[] arts, string want)
    {
        _world.Become(player =>
        {
            player.Skills.AddRange(arts.Select(static art => new BpSkill { Serial = art, Level = 1 }));
            player.User.Taolu1.Clear();
            // A loadout has five places, so two arts are followed by three zeros, which stand for
            // empty places.
            player.User.Taolu1.Add([.. arts, 0, 0, 0]);
        });
        Open(1);
        // The hint belongs to Peak, wherever it stands: place 0 in the first case and place 1 in
        // the second.
        Assert.Equal(want, Page.Find<Text>($"chooseTaolu/node0/griditem{Array.IndexOf(arts, Peak)}/want").Value);
    }

    /// <summary>This shield helps only against a great blow, and a hero who fights by himself does not wait for one.</summary>
    [Theory]
    [InlineData(true, "自动用不上")]
    [InlineData(false, "")]
    public void An_art_that_is_wasted_on_whoever_fights_by_himself_says_so(bool byHimself, string want)
    {
        const int shield = 10302, healing = 10301;
        _world.Become(static player =>
        {
            player.Skills.AddRange(new[] { shield, healing }.Select(static art => new BpSkill { Serial = art, Level = 1 }));
            player.User.Taolu1.Clear();
            // The other two arts are there for comparison and must stay without a hint in both
            // cases.
            player.User.Taolu1.Add([shield, healing, Fists, 0, 0]);
        });
        // Fighting by himself has to be unlocked before the choice can have a meaning.
        Game.setFunconUnlock(StGame.AutoFight);
        Game.FightsByItself = byHimself;
        Open(1);
        Assert.Equal([want, "", ""], Enumerable.Range(0, 3).Select(place => Page.Find<Text>($"chooseTaolu/node0/griditem{place}/want").Value));
    }

    /// <summary>A player who does not know this would fight his next duel with another loadout than he thinks.</summary>
    [Fact]
    public void That_a_set_is_not_worn_can_be_read_until_the_next_press()
    {
        const string told = "这一套没带在身上。要用它，点左边它的名字。";
        Open(1);
        _world.Settle();
        var hint = Page.Find<Text>("chooseTaolu/hint");
        // Row 1 of the list is Blade. Drawn to an empty place of the loadout that is worn, it
        // gives no reason for the warning.
        Draw(Page.Find("Scroll View/Viewport").Get<Rows>()[1], Page.Find("chooseTaolu/node0/griditem1/Icon"));
        Assert.DoesNotContain(told, hint.Value);
        // Place 0 is taken, so here the hint names the art that had to give way.
        Draw(Page.Find("Scroll View/Viewport").Get<Rows>()[1], Page.Find("chooseTaolu/node0/griditem0/Icon"));
        Assert.StartsWith("“三拳两脚”换了下来。", hint.Value);
        // The second loadout is not worn. Its warning must still stand after five seconds and go
        // with the next press, even one beside all buttons.
        Draw(Page.Find("Scroll View/Viewport").Get<Rows>()[1], Page.Find("chooseTaolu/node1/griditem0/Icon"));
        _world.Pass(5);
        Assert.Contains(told, hint.Value);
        Game.Stage.Pointer.Press(new(0, -500));
        _world.Pass(0.1);
        Assert.DoesNotContain(told, hint.Value);
    }

    /// <summary>The order of the arts matters only when the hero fights by himself. Until he can, the page does not speak of it.</summary>
    [Fact]
    public void The_line_about_the_order_waits_until_the_hero_may_fight_by_himself()
    {
        const int AutoFight = 12;
        _world.Become(static player => player.User.Taolu1.Add([Fists, Blade, Cliff]));
        Open(1);
        Assert.False(Page.Find("chooseTaolu/order").Active);
        Game.setFunconUnlock(AutoFight);
        Game.Loadouts.Place(0, 3, Blade);
        Assert.True(Page.Find("chooseTaolu/order").Active);
    }

    [Fact]
    public void A_loadout_holds_an_art_once_and_never_loses_its_last()
    {
        // Fists already stands in place 0, so placing it in 3 moves it there and leaves no second
        // copy.
        Game.Loadouts.Place(0, 3, Fists);
        Assert.Equal([0, 0, 0, Fists, 0], _world.User.Taolu1);
        // Fists is the only art left, so its removal is refused. Once Blade stands in the loadout,
        // the same call succeeds.
        Assert.False(Game.Loadouts.Remove(0, 3));
        Game.Loadouts.Place(0, 0, Blade);
        Assert.True(Game.Loadouts.Remove(0, 3));
        Assert.Equal([Blade, 0, 0, 0, 0], _world.User.Taolu1);
    }

    /// <summary>When the hero fights by himself, the first art of the loadout is played first.</summary>
    [Theory]
    [InlineData("node0/griditem0", new[] { Blade, Fists, 0, 0, 0 })]
    [InlineData("node0/griditem4", new[] { Fists, 0, 0, 0, Blade })]
    [InlineData("node1/griditem0", new[] { Fists, Blade, 0, 0, 0 }, Blade)]
    [InlineData("btnHelp", new[] { Fists, Blade, 0, 0, 0 })]
    public void Arts_change_places_when_one_is_drawn_to_the_other(string to, int[] order, int inSecond = 0)
    {
        // The start is Fists, Blade and three empty places. Drawn to Fists, Blade changes places
        // with it; to an empty place, it moves; to the second loadout, it is copied and stays in
        // the first; to a button, nothing changes.
        Game.Loadouts.Place(0, 1, Blade);
        Open(1);
        _world.Settle();
        Draw(Page.Find("chooseTaolu/node0/griditem1/Icon"), Page.Find("chooseTaolu/" + to));
        Assert.Equal(order, _world.User.Taolu1);
        // Zero is expected where nothing was drawn into the second loadout, and it is also what
        // FirstOrDefault gives for an empty list.
        Assert.Equal(inSecond, _world.User.Taolu2.FirstOrDefault());
        _world.Become(static _ => { }); // the role is loaded anew from the server, as at the next login
        Assert.Equal(order, _world.User.Taolu1);
        Assert.False(Page.Find("chooseTaolu/moved").Active);
    }

    /// <summary>
    /// Time passes after the press and after each move, so that the widgets see a movement over
    /// several frames. The stop halfway makes it a drag and not a jump from one element to the
    /// other.
    /// </summary>
    private void Draw(Element what, Element to)
    {
        var pointer = Game.Stage.Pointer;
        Vector2 from = MiddleOf(what), end = MiddleOf(to);
        pointer.Move(from);
        pointer.Press(from);
        _world.Pass(0.1);
        foreach (var share in new[] { 0.5f, 1 })
        {
            pointer.Move(Vector2.Lerp(from, end, share));
            _world.Pass(0.1);
        }

        pointer.Release(end);
        _world.Pass(0.1);

        // The middle lies halfway between two opposite corners: (0, 0) and (40, 20) give (20, 10).
        static Vector2 MiddleOf(Element part)
        {
            Span<Vector2> corners = stackalloc Vector2[4];
            part.WorldCorners(corners);
            return (corners[0] + corners[2]) / 2;
        }
    }

    [Fact]
    public void An_art_can_be_drawn_from_the_list_into_a_loadout()
    {
        Open(1);
        _world.Settle();
        // griditem2 of node1 is the third place of the second loadout, hence the two zeros before
        // Blade.
        Draw(Page.Find("Scroll View/Viewport").Get<Rows>()[1], Page.Find("chooseTaolu/node1/griditem2/Icon"));
        Assert.Equal([0, 0, Blade, 0, 0], _world.User.Taolu2);
        Assert.False(Page.Find("chooseTaolu/moved").Active);
    }

    [Fact]
    public void An_art_that_cannot_fight_drives_none_out_of_a_loadout()
    {
        const int Roaming = 10402;
        _world.Become(static player => player.Skills.Add(new BpSkill { Serial = Roaming, Level = 1 }));
        Open(1);
        _world.Settle();
        // The art is of another kind and is listed under this tab, where it is the first row.
        Page.Find("Scroll View/btnlist_top").Get<Tabs>().Chosen = 3;
        _world.Pass(0.1);
        Draw(Page.Find("Scroll View/Viewport").Get<Rows>()[0], Page.Find("chooseTaolu/node0/griditem0/Icon"));
        _world.WaitForTip("只有外功和内功能放进套路。");
        // Fists stood where the art was dropped and must still be there after the refusal.
        Assert.Equal([Fists, 0, 0, 0, 0], _world.User.Taolu1);
    }

    [Fact]
    public void A_practice_is_begun_waits_and_shows_what_it_has_brought()
    {
        Open(2);
        Press("基本刀法");
        Page.Find<Button>("SkillItem/panel/buttons/btnlist/4").Click();
        // No time has been chosen yet, so this first press must only bring the tip and begin
        // nothing.
        Press("开始练功");
        _world.WaitForTip("请选择练功时间！");
        // The second choice of time means 4 hours, as the seat shows below.
        Page.Find<Toggle>("liangong/panel/time/toggle/1").On = true;
        Game.RefreshMoney(); // draws the page anew, and the player's choice must stay
        // Read before the press, because it names the money in hand and the price. It is compared
        // afterwards with what was really taken: 100 of 1000 coins reads "1000/100".
        var told = Page.Find<Rows>("liangong/panel/price")[0].Find<Text>("Text").Value;
        Press("开始练功");
        _world.Until(() => !Page.Find("liangong").Active);
        Assert.Equal($"1000/{1000 - _world.User.Coin}", told);
        Assert.Equal((Blade, 4), (Game.PracticeSeats.All[0].Held.Art, Game.PracticeSeats.All[0].Held.Hours));
        Assert.Equal("4", Page.Find<Text>("chooseLiangong/1/time/left/num").Value);

        var until = Page.Find<Text>("chooseLiangong/1/time/until").Value;
        // The world's clock moves on and the game asks for the time again, so the hours left must
        // fall from 4 to 3 while the hour of the end stays the same.
        _world.Pass(TimeSpan.FromHours(1));
        Game.GetGameTime();
        _world.Until(() => Page.Find<Text>("chooseLiangong/1/time/left/num").Value == "3");
        Assert.Equal(until, Page.Find<Text>("chooseLiangong/1/time/until").Value);

        // With the hour before, this makes the full 4 hours; the seat then offers its end and the
        // tab gets its mark.
        _world.Pass(TimeSpan.FromHours(3));
        Game.GetGameTime();
        _world.Until(() => Page.Find("chooseLiangong/1/end").Active);
        Assert.True(Page.Find("yeqianlist/2/Image").Active);
        Page.Find<Button>("chooseLiangong/1/end").Click();
        _world.Until(() => Page.Find("chooseLiangong/Result").Active);
        Assert.Equal("3/10", Page.Find<Text>("chooseLiangong/Result/page/last/level").Value);
        // The new level is read from the game, since this test asks only that the page tells the
        // same as the game knows.
        Assert.Equal($"{Game.GetSkill($"{Blade}")!.Level}/10", Page.Find<Text>("chooseLiangong/Result/page/now/level").Value);
        Assert.False(Game.PracticeSeats.All[0].IsTaken);
    }

    /// <summary>A player who cannot pay reads how much money is missing and where he can earn it.</summary>
    [Fact]
    public void Who_cannot_pay_for_his_practice_hears_what_is_missing_and_where_it_is_to_be_had()
    {
        Open(2);
        Press("基本刀法");
        Page.Find<Button>("SkillItem/panel/buttons/btnlist/4").Click();
        Page.Find<Toggle>("liangong/panel/time/toggle/1").On = true;
        // Changed in the game alone, after the panel is open. The practice costs 100 coins, so
        // with 1 in hand 99 are missing.
        _world.User.Coin = 1;
        Press("开始练功");
        _world.WaitForTip("资源不足！");
        _world.WaitForTip("还缺99铜币。出处：做事、比武、卖东西");
    }

    [Fact]
    public void A_set_that_a_lesson_completes_strengthens_him_at_once()
    {
        Game.TakeLesson(WorldGame.Tables.GetDataSkill("10203")!);
        _world.WaitForTip("成功完成武学收集-芦湾三板斧");
        // The attributes are compared with the server's without loading the role anew, which would
        // hide a bonus that the game had failed to add.
        Assert.Equal(_world.Stored(static player => player.User.Attributes.Select(one => one.Value).ToList()), _world.User.Attributes.Select(one => one.Value));
    }

    [Fact]
    public void A_practice_stays_in_its_seat_while_the_server_is_silent()
    {
        // Set in the game alone, so the server knows nothing of this practice. With its replies
        // lost, opening the page must not empty the seat.
        Game.PracticeSeats.All[0].Held = new(Blade, 8, 0, Game.GetDateTime(Game.Gametime));
        _world.Line.LosesReplies = true;
        Open(2);
        Assert.True(Page.Find("chooseLiangong/1/item").Active && Game.PracticeSeats.All[0].IsTaken);
    }

    [Fact]
    public void The_handbook_can_be_turned_back_and_forward_again_up_to_its_last_page()
    {
        // Books a made-up reply with a very high collection level, so that the handbook opens on
        // its last page. The server's replies are lost from here on, or its real level would
        // replace this one.
        Game.Book(new() { Field = GS2C.LgListRetFieldNumber, LgListRet = new() { SkillCollection = new() { CollectionLevel = 99 } } });
        _world.Line.LosesReplies = true;
        Open(3);
        var last = Page.Find<Text>("chooseHandBook/level").Value;
        Assert.False(Page.Find("chooseHandBook/next").Active || Page.Find("chooseHandBook/more").Active);
        // Two pages back and two forward must end where they began, with the last page still
        // within reach.
        Page.Find<Button>("chooseHandBook/last").Click();
        Page.Find<Button>("chooseHandBook/last").Click();
        Page.Find<Button>("chooseHandBook/next").Click();
        Page.Find<Button>("chooseHandBook/next").Click();
        Assert.Equal(last, Page.Find<Text>("chooseHandBook/level").Value);
    }

    [Fact]
    public void An_open_page_offers_its_advert_again_after_midnight()
    {
        // Today's advert counts as used, so the button starts locked. A whole day surely crosses
        // midnight, after which it must open again without the page being reopened.
        Game.ADCount.HuoliCount = 1;
        var advert = _world.OpenPage("Workskillpagescr").Find<Button>("huoli/Adbtn");
        _world.Settle();
        Assert.False(advert.Interactable);
        _world.Pass(TimeSpan.FromDays(1));
        _world.Until(() => advert.Interactable);
    }

    /// <summary>The list begins with arts of another kind, and the player has to see where this one is.</summary>
    [Fact]
    public void An_art_that_shall_break_through_is_to_be_seen_in_the_list()
    {
        const string Breath = "10301";
        // Known to the game alone, which is enough because nothing is sent. Level 10 makes the art
        // ready for a breakthrough.
        _world.Game.listSkill[Breath] = new() { Serial = 10301, Level = 10 };
        Open(4);
        Assert.Contains(Page.Find("Scroll View").Below(), static element => element.ActiveInTree && element.GetOrNull<Text>()?.Value.Contains("云坪吐纳") == true);
    }

    /// <summary>
    /// Passes the tab in the way other pages do when they lead here. The condition holds at its
    /// fourth check, which gives the page a few frames to draw before a test looks at it.
    /// </summary>
    private void Open(int page)
    {
        _world.OpenPage("SkillScr").Components.OfType<IPageAbout<(int, string)>>().Single().Init((page, ""));
        var frames = 0;
        _world.Until(() => frames++ > 2);
    }

    /// <summary>Presses the button with this text.</summary>
    private void Press(string words) => Page.Below()
        .First(element => element.ActiveInTree && element.GetOrNull<Text>()?.Value.Contains(words, StringComparison.Ordinal) == true && element.GetInParents<Button>() is not null)
        .GetInParents<Button>()!.Click();
}
