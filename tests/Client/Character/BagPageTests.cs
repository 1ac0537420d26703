/*
 * Drives the bag page as a player would, by pressing its buttons and reading its texts, while a
 * real server handles the requests. Each test prepares a stored role through OpenBag.Of, presses
 * its way through cards, amounts and questions, and checks both the page and the client's copy of
 * the role. Where goods change hands, Role.Agrees then closes the test, so a page that looks right
 * over wrong data still fails. The order in which things are given matters, because tests address
 * them by their place in the player's bag before the page opens.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;

namespace Mofeng.Tests.Client.Character;

/// <summary>Whatever the player does with his things, in the end the page shows what the server has stored.</summary>
[Collection(GameCollection.Name)]
public sealed class BagPageTests
{
    /// <summary>
    /// Paths are relative to the page's element. Equipment in the bag opens the card "item", a
    /// piece on the body opens "worn", and other goods open "itemPre", so a button works only after
    /// the matching card was opened.
    /// </summary>
    private const string Wear = "item/panel/btnlist/1", TakeOff = "worn/panel/btnlist/2", SellPiece = "item/panel/btnlist/3", TakeApart = "item/panel/btnlist/4";
    private const string Use = "itemPre/panel/btnlist/1", Combine = "itemPre/panel/btnlist/2", Sell = "itemPre/panel/btnlist/3", Weapon = "roleInfo/equippart/1";

    /// <summary>
    /// Wearing a piece swaps two things and needs no free place, while taking one off needs one.
    /// The test fills the bag exactly and tries both.
    /// </summary>
    [Fact]
    public async Task A_full_bag_lets_pieces_change_places_but_takes_none_back()
    {
        await using var bag = await OpenBag.Of(player =>
        {
            OpenBag.Give(player, (21000, 1), (21001, 1), (32001, 1));
            // The first piece leaves the bag when it is worn, so the limit has to be read
            // afterwards: three things given, one worn, two left, and a limit of two.
            Wearing.Change(player, new() { OnlyId = player.Bag[0].Onlyid });
            player.User.Bagcount = player.Bag.Count;
        });
        Assert.Equal("(<color=red>2</color>/2)", bag.Text("bagUI/btn_expend/num"));

        bag.Take("竹枪").Press(Wear);
        // The piece that was worn goes to the end of the bag, behind the pill, and the number of
        // things stays at two.
        Assert.Equal(["回气丹", "柴刀"], bag.Shown);
        // The refused request must leave the spear on the body, which the next check reads from
        // the client's worn items.
        bag.Press(Weapon, TakeOff).Role.WaitForTip("背包空间不足，请先去整理背包！");
        Assert.Equal(21001, bag.Game.bp_user.Item.Single().Id);
        bag.Role.Agrees();

        // Selling the single pill brings a question and no choice of amount. Its place is then
        // free, and the same press that failed before succeeds.
        bag.Take("回气丹").Press(Sell).Say(yes: true).Press(Weapon, TakeOff);
        Assert.Empty(bag.Game.bp_user.Item);
        Assert.Equal(["柴刀", "竹枪"], bag.Shown);
        bag.Role.Agrees();
    }

    /// <summary>
    /// A press on an empty place of the body lists equipment with the fitting pieces in front, so
    /// the coat comes before the chopper although it was given last. The pill is not listed at all.
    /// </summary>
    [Fact]
    public async Task An_empty_place_shows_first_what_fits_there()
    {
        const string Coat = "roleInfo/equippart/2", Shoes = "roleInfo/equippart/4";
        await using var bag = await OpenBag.Of(static player => OpenBag.Give(player, (21000, 1), (32001, 1), (22011, 1)));
        var coat = bag.Game.GetItem("22011")!.Name;
        bag.Page.RoleInfoOnclick();
        bag.Press(Coat);
        Assert.Equal([coat, "柴刀"], bag.Shown);
        // Nothing in the bag fits the feet, so the player gets a tip. The coat can still be taken
        // from the list after that.
        bag.Press(Shoes).Role.WaitForTip("包里没有合适的，找人做一件吧。");
        bag.Take(coat).Press(Wear);
        Assert.Equal(["柴刀"], bag.Shown);
    }

    /// <summary>The player can read again at any time what he was told when he got the title.</summary>
    [Theory]
    [InlineData(2400, "崭露头角\n离小有名气还差800评分")]
    [InlineData(50000, "墨染江山")]
    public async Task The_hero_sees_what_he_is_called_and_how_far_the_next_title_is(int score, string told)
    {
        // The score is written into the client's copy alone, after entering, and the page reads it
        // when the role view opens. With 2400 points and 800 missing, the next title begins at
        // 3200; at 50000 the title stands without a second line.
        await using var bag = await OpenBag.Of(static _ => { });
        bag.Game.bp_user.TitleName = score;
        bag.Page.RoleInfoOnclick();
        Assert.Equal(told, bag.Text("Att/shengwang/title"));
    }

    /// <summary>The card stays as long as the player reads it; a tip would be gone before he has read the card.</summary>
    [Fact]
    public async Task A_region_that_does_not_know_the_hero_yet_tells_when_it_will()
    {
        await using var bag = await OpenBag.Of(static _ => { });
        // The entry carries just the id of the region, so the hero has no standing there and the
        // row must explain when the region opens.
        bag.Game.GetPopularity().PopularityInfo.Add(new PopularityInfo { MapId = 20031 });
        bag.Page.RoleInfoOnclick();
        bag.Press("Att/shengwang/regions/Content/Row");
        // The card hangs beside the game's element and not under the bag page, so it is looked up
        // among the siblings. Single also fails if the press opened two of them.
        Assert.Equal("青石镇：第三章“钢要回火”后开放", bag.Game.Element.Parent!.Children.Single(static page => page.Name == "Itemdes").Find<Text>("panel/need").Value);
    }

    /// <summary>
    /// A demand that is met is written plainly, and one that is not gets the colour and the gap: 25
    /// asked, 10 held, 15 missing.
    /// </summary>
    [Fact]
    public async Task What_a_piece_asks_for_is_red_where_he_lacks_it()
    {
        const string Need = "item/panel/Need";
        await using var bag = await OpenBag.Of(static player =>
        {
            OpenBag.Give(player, (21000, 1), (21203, 1));
            // The value is set on the server's player before the page opens, so the card works
            // with what the client was sent.
            player.User.Attributes[(int)BpAttributeName.Sword].Value = 10;
        });
        Assert.Equal("需要： 筋骨1 ", bag.Take("柴刀").Text(Need));
        Assert.Equal("需要： <color=cinnabar>短兵25，还差15 </color>", bag.Take("墨石短剑").Text(Need));
    }

    /// <summary>
    /// Walks one bag through every way of getting rid of things, in one go. Later steps rely on
    /// what earlier ones left, so the counts have to be followed from the top.
    /// </summary>
    [Fact]
    public async Task Things_are_used_combined_sold_and_taken_apart()
    {
        await using var bag = await OpenBag.Of(player =>
        {
            OpenBag.Give(player, (3051, 5), (33004, 2), (36002, 1), (31081, 9), (21001, 1), (24000, 3), (34012, 3));
            player.User.Gold = 1000;
        });

        // The amount starts at one, and two presses on plus make it three: 5 - 3 = 2 are left.
        bag.Take(Name(3051)).Press(Use, "Choosenum/amount/plus", "Choosenum/amount/plus", "Choosenum/buy");
        Assert.Equal(2, Held(3051));
        bag.Take(Name(3051)).Press(Use, "Choosenum/buy"); // the amount begins at one again: with the last one, both would be used
        Assert.Equal(1, Held(3051));
        // Reading one of the two manuals uses it up and teaches the art at level one.
        bag.Take(Name(33004)).Press(Use);
        Assert.Equal((1, 1), (Held(33004), bag.Game.listSkill["10301"].Level));
        bag.Take(Name(36002)).Press(Use).Take(Name(31081)).Press(Combine);
        // Combining takes four for one: 9 - 4 = 5 are left, and one of the next kind has come.
        Assert.Equal((5, 1), (Held(31081), Held(31082)));
        bag.Take(Name(34012)).Press(Sell, "Choosenum/amount/all", "Choosenum/buy");
        // Choosing an amount already counts as consent, so no question may follow it.
        Assert.False(bag.Game.notice.IsAsking);
        Assert.Equal(0, Held(34012));
        bag.Role.Agrees();

        // The first answer is no and has to leave the piece in the bag, or the second Take would
        // not find it.
        bag.Take(Name(21001)).Press(TakeApart).Say(yes: false).Take(Name(21001)).Press(TakeApart).Say(yes: true);
        // One of the three sandals is worn and so is out of reach for taking apart. The tick then
        // counts the two that remain.
        bag.Press("bagUI/btnlist/equip").Take(Name(24000)).Press(Wear).Press("bagUI/btn_fenjie", "fenjie/togglelist/1/Image");
        Assert.Equal("2", bag.Text("fenjie/count/num"));
        // Both a refused question and a closed page must keep the pieces. Opening the page again
        // starts with no quality chosen.
        bag.Press("fenjie/yes").Say(yes: false).Press("fenjie/no", "bagUI/btn_fenjie");
        Assert.Equal("0", bag.Text("fenjie/count/num")); // the player has ticked nothing since the page of taking apart was opened
        bag.Press("fenjie/yes");
        Assert.False(bag.Game.notice.IsAsking);
        // Press flips a toggle instead of setting it. If the old tick had survived the reopening,
        // this press would clear it and no question would come.
        bag.Press("fenjie/togglelist/1/Image", "fenjie/yes").Say(yes: true);
        Assert.Empty(bag.Shown);

        // The limit is noted before the purchase, so that the check holds for any starting size:
        // one purchase adds ten places. Tidying comes last and must not change the number of
        // things.
        var room = bag.Game.bp_user.Bagcount;
        bag.Press("bagUI/btnlist/all", "bagUI/btn_expend").Say(yes: true).Press("bagUI/btn_zhenli");
        Assert.Equal($"({bag.Game.listBagData.Count}/{room + 10})", bag.Text("bagUI/btn_expend/num"));
        bag.Role.Agrees();

        int Held(int id) => bag.Game.Bag.Count(id);
        string Name(int id) => bag.Game.GetItem($"{id}")!.Name;
    }

    /// <summary>All pieces of the chosen qualities go. The story also gives him a new weapon before he can use it.</summary>
    [Fact]
    public async Task Before_all_are_taken_apart_the_question_tells_what_he_would_miss()
    {
        // A weapon that the hero cannot use yet still counts as better than what he wears, and the
        // question has to name it.
        const int TooHeavy = 21300;
        await using var bag = await OpenBag.Of(static player =>
        {
            OpenBag.Give(player, (21001, 3), (TooHeavy, 1));
            // Random attributes would make pieces of the same kind differ by chance. Cleared, the
            // three spears differ just by what the next lines set.
            foreach (var piece in player.Bag)
                piece.Randomatt.Clear();
            player.Bag[1].StrengthenCount = 2;
            player.Bag[2].Randomatt.Add("23|3|1");
            // Wearing comes last because it takes the first spear out of the bag and would shift
            // the places used above. Three pieces are left to take apart: two spears and the heavy
            // weapon.
            Wearing.Change(player, new() { OnlyId = player.Bag[0].Onlyid });
        });
        bag.Press("bagUI/btnlist/equip", "bagUI/btn_fenjie", "fenjie/togglelist/1/Image", "fenjie/togglelist/2/Image");
        Assert.Equal("3", bag.Text("fenjie/count/num"));
        bag.Press("fenjie/yes");
        // The strengthened spear has its own sentence about lost work. The second list counts two
        // better pieces out of the three chosen.
        Assert.Equal($"是否分解所有选择的物品？\n其中竹枪+2，强化的工夫不退。\n有2件比身上穿的还好：\n{bag.Game.GetItem($"{TooHeavy}")!.Name}、竹枪。", Question(bag));
        bag.Say(yes: true);
        Assert.Empty(bag.Shown);
        bag.Role.Agrees();
    }

    /// <summary>
    /// An empty place on the body makes any piece for it an improvement, so all 20 + 1 + 1 + 1 = 23
    /// pieces count as better.
    /// </summary>
    [Fact]
    public async Task With_nothing_worn_all_pieces_are_better_and_the_best_three_are_named()
    {
        await using var bag = await OpenBag.Of(static player => OpenBag.Give(player, (24000, 20), (21001, 1), (21102, 1), (21203, 1)));
        bag.Press("bagUI/btnlist/equip", "bagUI/btn_fenjie", "fenjie/togglelist/1/Image", "fenjie/togglelist/2/Image", "fenjie/togglelist/3/Image");
        Assert.Equal("23", bag.Text("fenjie/count/num"));
        bag.Press("fenjie/yes");
        // Duplicates go before the cut, since twenty sandals could otherwise fill all three
        // places. Four different names exist, so the text ends with 等 after the third.
        var best = bag.Game.GetBagData().Values.OrderByDescending(static piece => piece.EquipScore).Select(static piece => piece.Name).Distinct().Take(3);
        Assert.Equal($"是否分解所有选择的物品？\n有23件比身上穿的还好：\n{string.Join('、', best)}等。", Question(bag));
    }

    /// <summary>
    /// Two conditions join the same sentence independently: whether the piece beats the worn one,
    /// and whether it was strengthened. Against 21110 the spear is not better, even at +3; against
    /// 21000 it is better with and without strengthening.
    /// </summary>
    [Theory]
    [InlineData(SellPiece, 0, 21110, "是否出售物品？\n竹枪")]
    [InlineData(SellPiece, 3, 21110, "是否出售物品？\n竹枪+3，强化的工夫不退。")]
    [InlineData(TakeApart, 0, 21000, "是否分解物品？\n竹枪，比身上穿的还好。")]
    [InlineData(TakeApart, 3, 21000, "是否分解物品？\n竹枪+3，比身上穿的还好，强化的工夫不退。")]
    public async Task The_question_tells_what_would_be_lost(string button, int strengthened, int worn, string question)
    {
        await using var bag = await OpenBag.Of(player =>
        {
            OpenBag.Give(player, (worn, 1), (21001, 1));
            // The spear is still at place one here. After the next line it is the sole thing in
            // the bag, which is why the card can be opened by the first shown name.
            player.Bag[1].StrengthenCount = strengthened;
            Wearing.Change(player, new() { OnlyId = player.Bag[0].Onlyid });
        });
        bag.Take(bag.Shown[0]).Press(button);
        Assert.Equal(question, Question(bag));
    }

    /// <summary>Most manuals come only once in the game, so wherever one can be sold unread, a word says so.</summary>
    [Fact]
    public async Task Who_sells_a_manual_is_told_that_he_has_not_read_it()
    {
        // The warning has its own element on the card, next to the price label, so the label has
        // to keep its words while the warning is visible.
        const string Manual = "踏芦花谱", Unread = "itemPre/panel/sell/unread";
        // With more than one copy the sale goes through the choice of amount, and with a single
        // copy through the question. Four copies let the test see both.
        await using var bag = await OpenBag.Of(static player => OpenBag.Give(player, (33007, 4)));
        bag.Take(Manual);
        Assert.Equal((true, "出售价格"), (bag.Page.Element.Find(Unread).ActiveInTree, bag.Text("itemPre/panel/sell/Text")));
        bag.Press(Sell);
        Assert.Equal("数量：4　<color=cinnabar>还没读过</color>", bag.Text("Choosenum/num"));
        // Three of the four are sold. The last one now brings the question, which carries the same
        // warning, and the answer no keeps it.
        bag.Press("Choosenum/amount/plus", "Choosenum/amount/plus", "Choosenum/buy").Take(Manual).Press(Sell);
        Assert.Equal("是否出售物品？\n踏芦花谱，还没读过。", Question(bag));
        bag.Say(yes: false);

        // One copy kept and one added make two. Reading uses one, and the other can then be sold
        // without a warning because the art is known.
        bag.Role.Become(static player => OpenBag.Give(player, (33007, 1)));
        bag.Take(Manual).Press(Use).Take(Manual);
        Assert.False(bag.Page.Element.Find(Unread).ActiveInTree);
        bag.Press(Sell);
        Assert.Equal("是否出售物品？\n踏芦花谱", Question(bag));
        bag.Say(yes: true);
        Assert.Empty(bag.Shown);
        bag.Role.Agrees();
    }

    /// <summary>
    /// Ten keepsakes and drinks of three kinds fill just two cells, because keepsakes share one. A
    /// further keepsake needs no new cell, so it arrives even when the limit is reached.
    /// </summary>
    [Fact]
    public async Task Keepsakes_lie_in_one_cell_and_a_full_bag_has_room_for_the_next()
    {
        const string Next = "itemPre/panel/btnlist/4", Name = "itemPre/panel/head/name";
        await using var bag = await OpenBag.Of(player =>
        {
            OpenBag.Give(player, (35021, 8), (35031, 1), (34012, 1));
            player.User.Bagcount = 2;
        });
        // The parcel is delivered while the page is open, and the page has to take up the change
        // without growing a third cell.
        bag.Role.Become(static player => Assert.Equal("", player.Deliver(new() { Item = { Parcel.Make(player, 35032, 1) } })));
        Assert.Equal(["米酒", "随身旧物"], bag.Shown);
        Assert.Equal("(<color=red>2</color>/2)", bag.Text("bagUI/btn_expend/num"));

        bag.Take("随身旧物");
        // The elements are evaluated from left to right, so each press turns to the next keepsake
        // before its name is read. The eight equal ones count as one step, and after three kinds
        // the fourth name is the first again.
        string[] seen = [bag.Text(Name), bag.Press(Next).Text(Name), bag.Press(Next).Text(Name), bag.Press(Next).Text(Name)];
        Assert.Equal(["辛凡英的棋子", "彪子的红腰带", "拓片", "辛凡英的棋子"], seen);
        bag.Take("米酒");
        // The button for turning over belongs to the shared cell and must be hidden on the card of
        // an ordinary thing.
        Assert.False(bag.Page.Element.Find(Next).ActiveInTree);
        bag.Role.Agrees();
    }

    /// <summary>
    /// Forty weapons that the hero cannot wear stand before the one piece that helps him, so the
    /// list must scroll to it by itself.
    /// </summary>
    [Fact]
    public async Task Opened_for_a_better_piece_the_bag_shows_it_among_many_others()
    {
        const int TooHeavy = 21203, Sandals = 24000, Cast = 40;
        await using var bag = await OpenBag.Of(player =>
        {
            // The limit is twice the number of weapons and so leaves room for all 41 pieces.
            player.User.Bagcount = 2 * Cast;
            OpenBag.Give(player, (TooHeavy, Cast), (Sandals, 1));
        });
        bag.Page.Init(BpItemType.Equipment);
        var list = bag.Page.Element.Find("bagUI/bag");
        // Children are counted from zero, so index 40 is the piece behind the forty weapons.
        var piece = list.Find("Content").Child(Cast);
        Assert.Equal("草鞋", piece.Find<Text>("thing/name").Value);
        // The position is converted into the list's own space and must lie between its lower and
        // upper edge. Being somewhere in the content is not enough, since that is also true of
        // rows out of sight.
        Assert.InRange(list.ToLocal(piece.WorldPosition).Y, list.LocalMin.Y, list.LocalMin.Y + list.ActualSize.Y);
    }

    /// <summary>
    /// The first two rows press the same button and wait for different tips, because one refusal
    /// gives both. In the last row three stones are one short of four, and no card is open
    /// afterwards.
    /// </summary>
    [Theory]
    [InlineData(21203, 1, Wear, "属性不满足，无法穿戴！", "item")]
    [InlineData(21203, 1, Wear, "督脉、任脉每打通一重，各长10点。", "item")]
    [InlineData(33004, 1, Use, "此武功已学会！", "itemPre")]
    [InlineData(32001, 1, Use, "真气已满！", "itemPre")]
    [InlineData(36002, 1, Use, "背包空间不足，请先去整理背包！", "itemPre")]
    [InlineData(31081, 3, Combine, "数量不足！", null)]
    public async Task What_cannot_work_is_told_and_the_card_stays(int thing, int count, string button, string reason, string? stays)
    {
        await using var bag = await OpenBag.Of(player =>
        {
            OpenBag.Give(player, (thing, count));
            // One preparation blocks each row in its own way: the art is already known, the inner
            // force equals its maximum, and the limit equals the number of things in the bag.
            player.Learn(player.Tables.data_skill["10301"]);
            var attributes = player.User.Attributes;
            attributes[(int)BpAttributeName.Zhenqizhi].Value = attributes[(int)BpAttributeName.Zhengqi].Value;
            player.User.Bagcount = player.Bag.Count;
        });
        bag.Take(bag.Shown[0]).Press(button).Role.WaitForTip(reason);
        // Gives the first card still open, or null when both are closed.
        Assert.Equal(stays, new[] { "item", "itemPre" }.FirstOrDefault(card => bag.Page.Element.Find(card).Active));
        bag.Role.Agrees();
    }

    /// <summary>
    /// Rows without a thing press buttons of the page itself. The others first need a card.
    /// </summary>
    [Theory]
    [InlineData("柴刀", Wear)]
    [InlineData("柴刀", SellPiece)]
    [InlineData("小布包", Use)]
    [InlineData("米酒", Sell)]
    [InlineData(null, "bagUI/btn_zhenli")]
    [InlineData(null, "bagUI/btn_expend")]
    public async Task Pressed_twice_and_closed_at_once_it_happens_once(string? thing, string button)
    {
        await using var bag = await OpenBag.Of(player =>
        {
            OpenBag.Give(player, (21000, 1), (36001, 1), (34012, 1));
            player.User.Gold = 1000;
        });
        if (thing is not null)
            bag.Take(thing);
        // The button is kept and clicked directly, because OpenBag.Press would wait for the server
        // between the clicks and insist that the button is still visible. The second click has to
        // fall into the time before the answer.
        var pressed = bag.Page.Element.Find<Button>(button);
        pressed.Click();
        if (bag.Game.notice.IsAsking)
            bag.Game.notice.Element.Find<Button>("tips/btnlist/1").Click();
        pressed.Click();
        // The page closes while the request may still be under way. Settling afterwards lets the
        // answer arrive at a closed page.
        bag.Page.quitBtnOnclick();
        bag.Role.Settle();
        bag.Role.Agrees();
        Assert.False(bag.Game.notice.IsAsking);
    }

    /// <summary>
    /// While a lesson points at the card, a press beside it must not close it, or the lesson would
    /// point at nothing.
    /// </summary>
    [Theory]
    [InlineData("柴刀", "item")]
    [InlineData("米酒", "itemPre")]
    public async Task A_press_outside_closes_a_card_that_no_lesson_needs(string thing, string card)
    {
        await using var bag = await OpenBag.Of(player => OpenBag.Give(player, (21000, 1), (34012, 1)));
        bag.Take(thing);
        Lesson.Point(null, bag.Page.Element.Find(card), "看看");
        bag.Role.Until(() => Lesson.IsPointing);
        PressOutside(bag);
        Assert.True(bag.Page.Element.Find(card).Active);

        // Hiding the guide ends the pointing, and the very same press now closes the card.
        bag.Game.Element.Find("Guide").Active = false;
        PressOutside(bag);
        Assert.False(bag.Page.Element.Find(card).Active);
    }

    /// <summary>
    /// The stored role changes while the page and a card are open. The page is not opened again by
    /// the test, so it has to show the new goods and go on working by itself.
    /// </summary>
    [Fact]
    public async Task An_open_page_outlives_a_lost_link()
    {
        await using var bag = await OpenBag.Of(player => OpenBag.Give(player, (21000, 1), (21001, 1)));
        bag.Take("柴刀");
        bag.Role.Become(player => OpenBag.Give(player, (34012, 2)));
        Assert.Equal(["柴刀", "竹枪", "米酒"], bag.Shown);
        bag.Take("柴刀").Press(Wear);
        Assert.Equal(["竹枪", "米酒"], bag.Shown);
        bag.Role.Agrees();
    }

    /// <summary>
    /// Reads the words without checking that the question is open. OpenBag.Say makes that check.
    /// </summary>
    private static string Question(OpenBag bag) => bag.Game.notice.Element.Find<Text>("tips/des").Value;

    /// <summary>Presses the empty part of the list, below the hero's few things.</summary>
    private static void PressOutside(OpenBag bag)
    {
        var pointer = bag.Game.Stage.Pointer;
        pointer.Press(new Vector2(480, -300));
        // The press has to be handled before the release comes, and both fall on the same point so
        // that they make a click and not a drag.
        bag.Role.Settle();
        pointer.Release(new Vector2(480, -300));
    }
}
