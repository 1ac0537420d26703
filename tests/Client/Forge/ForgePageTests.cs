/*
 * Plays the page of the forge with a real server behind it: making, strengthening, recasting and
 * rerolling pieces. A test fills the bag through _world, calls Open with the id of a craftsman or
 * with an empty text for the hero's own work, and then presses buttons and reads texts by their
 * path. Presses return before the server has answered, so a test waits with Until, WaitForTip or
 * Settle before it checks the outcome. Several tests do the opposite on purpose and close the page
 * or cut the link in between.
 */
using Mofeng.Client.Forge;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Equipment;

namespace Mofeng.Tests.Client.Forge;

/// <summary>The page of the forge on the real server.</summary>
[Collection(GameCollection.Name)]
public sealed class ForgePageTests : IAsyncLifetime
{
    private const string Smith = "13107", Cook = "10106", Furnace = "25005";
    private const int Iron = 31002, Leather = 31012, Whetstone = 31031, Spear = 21001, Gloves = 21101;

    private WorldGame _world = null!;
    private Element _page = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    /// <summary>
    /// The empty maker stands for the page opened without a craftsman. A new hero has no piece to
    /// work on there, so no first entry is expected and the page says that there is nothing.
    /// </summary>
    [Theory]
    [InlineData(Smith, "制作 重铸", "21101")]
    [InlineData(Cook, "制作", "21001")]
    [InlineData(Furnace, "制作", "3051")]
    [InlineData("", "强化 洗练", null)]
    public void Who_works_decides_what_can_be_done(string maker, string tabs, string? first)
    {
        Open(maker);
        Assert.Equal(tabs, string.Join(' ', _page.Find("btnlist").Children.Where(tab => tab.Active).Select(tab => tab.Find<Text>("Text").Value)));
        if (first is not null)
            Assert.Equal(_world.Game.GetItem(first)!.Name, Text("menu/item/name"));
        else
            Assert.True(_page.Find("menu/nothing").ActiveInTree);
    }

    [Fact]
    public void One_sees_what_can_be_made_and_gets_what_was_paid_for_whatever_comes_next()
    {
        // The iron would do for two pairs of gloves, but the leather only for one, so the row
        // promises 1.
        _world.Find(Iron, 5);
        _world.Find(Leather, 1);
        Open(Smith);
        Assert.Equal(("1件", "5/2", "1/1"), (Text("Scroll View/Content/Row/type"), Material(0), Material(1)));
        Press("menu/item/Button");
        Row(1).Get<Button>().Click(); // the player chooses the more expensive sword before the server has answered
        // Not even the page is left when the answer comes. The gloves must arrive all the same,
        // and 5 - 2 = 3 iron shows that only they were paid for.
        _page.Destroy();
        _world.Until(() => _world.Game.Bag.Count(Gloves) == 1);
        _world.Settle();
        Assert.Equal((3, 0), (_world.Game.Bag.Count(Iron), _world.Game.Bag.Count(Leather)));
        Open(Smith);
        Assert.Equal("<color=red>0</color>/1", Material(1));
        Assert.False(_page.Find<Button>("menu/item/Button").Interactable);
    }

    [Fact]
    public void All_that_is_missing_is_named_with_who_has_it()
    {
        // A spear without a whetstone: the page has a piece to strengthen, but lacks the material.
        _world.Have(Spear);
        Open("");
        Assert.StartsWith("还缺磨石。出处：青石镇的鲁大锤", Text("menu/strenth/shortage"));
        _world.Find(Whetstone, 1);
        _page.Destroy();
        Open("");
        Assert.Equal("", Text("menu/strenth/shortage"));
        _page.Destroy();
        Open(Smith);
        // Two missing materials are each named with their sources. With the four of the sword
        // below, only the names are listed, and the icons lead to the sources.
        Assert.Equal("还缺精铁：青石镇的鲁大锤；熟皮：青石镇的苏针儿、黑松林的野猪、药谷的山猿", Text("menu/item/times"));
        Choose("一灯剑");
        Assert.Equal("还缺灯琉璃、江铁、砚石、生漆。点图标看出处。", Text("menu/item/times"));

        // The best piece for the hero now comes first in the list, and when he presses it there he gets this one.
        _world.User.Item.Add(new BpBagData { Id = Gloves });
        // The gloves were put into the bag behind the page's back, so it is opened anew to build
        // its list with them.
        _page.Destroy();
        Open(Smith);
        Row(0).Get<Button>().Click();
        Assert.Equal(Row(0).Find<Text>("name").Value, Text("menu/item/name"));
    }

    [Fact]
    public void What_a_weapon_asks_for_is_told_before_it_is_made()
    {
        // The page and the card show the same two texts and differ only in what stands between
        // them: a wide space here, a line break there.
        const string need = "短兵45", source = "督脉、任脉每打通一重，各长10点。";
        var sword = _world.Game.GetItem("21302")!;
        Open(Smith);
        Choose(sword.Name);
        _world.Game.Details.Show(sword.Id);
        var card = _world.Game.Element.Parent!.Find("Itemdes");
        Assert.Equal($"需要： <color=cinnabar>{need}，还差45 </color>　{source}", Text("menu/item/need"));
        Assert.Equal($"需要： <color=cinnabar>{need}，还差45 </color>\n{source}", card.Find<Text>("panel/need").Value);
        // Exactly the value asked for, which has to be enough. The missing amount, the colour and
        // the hint about the source all go.
        _world.User.Attributes[(int)BpAttributeName.Sword].Value = 45;
        _page.Destroy();
        Open(Smith);
        Choose(sword.Name);
        Assert.Equal($"需要： {need} ", Text("menu/item/need"));
    }

    [Fact]
    public void A_full_bag_is_noticed_before_anything_is_paid()
    {
        _world.Find(Iron, 2);
        _world.Find(Leather, 2);
        // Iron and leather already fill both places, so there is none for the gloves.
        _world.User.Bagcount = 2;
        Open(Smith);
        Press("menu/item/Button");
        _world.WaitForTip("背包空间不足，请先去整理背包！");
        _world.Settle();
        // Checked after Settle, so that a payment sent in spite of the tip would have shown by
        // now.
        Assert.Equal(2, _world.Game.Bag.Count(Iron));
        Assert.True(_page.Find<Button>("menu/item/Button").Interactable);
    }

    [Fact]
    public void The_bag_leads_to_its_piece_on_the_wished_tab_once()
    {
        _world.Have(Spear);
        // Three spears that differ only in their random attribute: none, +3 and +2. The last one
        // is the piece wished for and the second the best, so the text tells which of them the
        // page has taken.
        _world.Have(Spear, "23|3|1");
        _world.Have(Spear, "23|2|1");
        var piece = _world.Game.GetBagData().Values.Last();
        (_world.Game.duanzaoid, _world.Game.duanzaoitemid) = (2, piece.Onlyid);
        Open("");
        Assert.Equal("武力 +2", Text("menu/xilianpage/now/1"));
        Press("btnlist/2");
        Press("btnlist/3");
        Assert.Equal("武力 +2", Text("menu/xilianpage/now/1")); // still the piece from the bag, though the list has a better one
        Press("btnlist/2");
        // The first row is the best piece. Choosing it here replaces the wish that came from the
        // bag.
        _page.Find<WorkList>("Scroll View")[0].Get<Button>().Click();
        Press("btnlist/3");
        Assert.StartsWith("武力 +3", Text("menu/xilianpage/now/1")); // the piece that the player has chosen on the other tab
        _page.Destroy();
        // The wish has been used up: the page begins with strengthening again and not with the tab
        // of the values.
        Open("");
        Assert.True(_page.Find("menu/strenth").ActiveInTree);
        Press("btnlist/3");
        Assert.StartsWith("武力 +3", Text("menu/xilianpage/now/1")); // opened anew, the page begins with the best piece
    }

    /// <summary>
    /// The difference is the new value less the old one: green for a gain, red for a loss and
    /// nothing when both are equal. A value at its maximum is marked as full instead, so going from
    /// 2 to 3 does not show +1. The cases with fractions also check that 0.7 - 0.5 reads as 0.2,
    /// without the rest that floating point leaves.
    /// </summary>
    [Theory]
    // Attribute 23 is a plain number, 28 a percentage. A spear of the first rank can have at most 3 of attribute 23.
    [InlineData("23|1|1", "23|2|1", "武力 +2<color=green>(+1)</color>")]
    [InlineData("23|3|1", "23|1|1", "武力 +1<color=red>(-2)</color>")]
    [InlineData("23|2|1", "23|2|1", "武力 +2")]
    [InlineData("23|2|1", "23|3|1", "武力 +3<color=green> (满)</color>")]
    [InlineData("28|0.5|8", "28|0.7|8", "爆击 +0.7%<color=green>(+0.2%)</color>")]
    [InlineData("28|0.7|8", "28|0.5|8", "爆击 +0.5%<color=red>(-0.2%)</color>")]
    [InlineData("28|0.5|8", "28|0.5|8", "爆击 +0.5%")]
    [InlineData("28|99|8", "28|99|8", "爆击 +99%<color=green> (满)</color>")]
    public void A_roll_stands_beside_the_old_value(string now, string next, string line)
    {
        _world.Have(Spear, now);
        // The offer is put into the game directly, so the test does not depend on what the server
        // would roll.
        Propose(next);
        // Makes the page open on the tab with the random attributes.
        _world.Game.duanzaoid = 2;
        Open("");
        Assert.Equal((line, "再次洗练"), (Text("menu/xilianpage/later/1"), Text("menu/xilianpage/btnlist/xilian/Text")));
        Assert.True(_page.Find("menu/xilianpage/btnlist/save").ActiveInTree);
    }

    /// <summary>
    /// The player has paid for the new values, and for the old ones before. The game asks before the better ones of the two are lost.
    /// </summary>
    [Theory]
    [InlineData("23|2|1", "23|3|1", "xilian")]
    [InlineData("23|3|1", "23|1|1", "save")]
    [InlineData("23|2|1", "23|2|1", null)]
    public void Better_values_do_not_go_without_a_question(string now, string next, string? asking)
    {
        const string buttons = "menu/xilianpage/btnlist/";
        _world.Have(Spear, now);
        Propose(next);
        _world.Game.duanzaoid = 2;
        Open("");
        // Saving gives up the old values, another roll gives up the new ones. So with 2 against 3
        // only the roll asks, with 3 against 1 only saving, and with equal values neither.
        foreach (var button in new[] { "save", "xilian" })
        {
            Press(buttons + button);
            Assert.Equal(button == asking, _world.Game.notice.IsAsking);
            // The question has to be closed, or it would still stand when the next button is
            // checked.
            if (button == asking)
                _world.Answer(yes: false);
            _world.Settle();
        }
    }

    [Fact]
    public void Strengthening_shows_the_next_level_until_there_is_none()
    {
        _world.Have(Spear);
        // Money and stones for more than five levels, so that only the highest level can end the
        // work.
        _world.Earn(10_000);
        _world.Find(Whetstone, 9);
        Open("");
        for (var level = 0; level < 5; level++)
        {
            Assert.Equal($"{level}/5", Text("Scroll View/Content/Row/type"));
            Press("menu/strenth/Button");
            Press("menu/strenth/Button"); // does nothing: the button is off until the server has answered
            _world.Until(() => Text("Scroll View/Content/Row/type") == $"{level + 1}/5");
        }

        // At 5/5 there is no next level to show. The button is off, yet a press on it still
        // explains why.
        Assert.False(_page.Find<Button>("menu/strenth/Button").Interactable);
        Assert.True(_page.Find("menu/strenth/tips").ActiveInTree);
        Assert.False(_page.Find("menu/strenth/now").ActiveInTree);
        Press("menu/strenth/Button");
        _world.WaitForTip("再敲就要碎了！");
    }

    [Fact]
    public void What_is_done_to_a_worn_piece_counts_on_the_hero_and_is_there_at_the_next_login()
    {
        _world.Have(Spear, "23|1|1");
        var piece = _world.Game.GetBagData().Values.Last().Onlyid;
        StNetworkController.GetInstance().Send(new() { ChangeEquipment = new() { OnlyId = piece } });
        // Wearing the piece moves it into User.Item, where Worn reads it.
        _world.Until(() => _world.User.Item.Count == 1);
        _world.Earn(1000, gold: 1000);
        _world.Find(Whetstone, 9);
        // The hero's strength without the piece, taken before any work. Later it is added to what
        // the piece is worth by then, so the check needs no fixed numbers.
        var bare = Strength() - Worn();

        Open("");
        Press("menu/strenth/Button");
        _world.WaitForTip("强化成功！");
        Press("btnlist/3");
        _page.Find<Toggle>("menu/xilianpage/choose/2").On = true;
        // The roll is left to chance and may give the old value again. It is repeated until the
        // two texts differ, because otherwise saving would change nothing that could be seen.
        do
        {
            Press("menu/xilianpage/btnlist/xilian");
            // The button comes back with the answer. Reading the texts earlier would compare the
            // values of the roll before.
            _world.Until(() => _page.Find<Button>("menu/xilianpage/btnlist/xilian").Interactable);
        }
        while (Text("menu/xilianpage/later/1") == Text("menu/xilianpage/now/1"));
        Press("menu/xilianpage/btnlist/save");
        _world.WaitForTip("保存成功！");
        Assert.NotEqual("武力 +1", Text("menu/xilianpage/now/1"));
        // Compared to three decimal places, since sums of floats need not match to the last digit.
        Assert.Equal(bare + Worn(), Strength(), 3);

        var (hero, head) = (ReadHero(), _world.City.Find("User").Read());
        Assert.Contains("武力", hero);
        // Changes nothing about the hero and serves only as the next login. What the pages show
        // must then come from what the server has kept.
        _world.Become(static _ => { });
        Assert.Equal((hero, head), (ReadHero(), _world.City.Find("User").Read()));

        string ReadHero()
        {
            var page = _world.OpenPage("RoleBagandInfoScr");
            page.Find<Tabs>("Att/btnlist").Chosen = 1;
            return page.Read();
        }

        float Strength() => _world.User.Attributes[(int)BpAttributeName.Atk].Value;

        // Adds up the first basic value, all strengthening and the first random attribute of the
        // only worn piece. The pattern with var matches whatever it is given, so it merely names
        // the item, and the 0 is never reached.
        float Worn() => _world.User.Item[0] is var worn
            ? worn.Attribute[0].Value + worn.StrengthenAttr.Sum(static more => more.Value) + RandomAttribute.Read(worn.Randomatt[0])!.Value.Value : 0;
    }

    /// <summary>The server has done the work, but its answer is lost, and the game logs in again.</summary>
    [Theory]
    [InlineData("make")]
    [InlineData("strengthen")]
    [InlineData("recast")]
    [InlineData("reroll")]
    [InlineData("save")]
    public void Work_that_is_paid_for_is_done_once_though_the_link_is_lost(string work)
    {
        _world.Earn(1000, gold: 1000);
        // Nine of each material, so that none of the five works fails for want of one.
        foreach (var material in new[] { Iron, Leather, Whetstone, 31032, 31033, 31011, 31012 })
            _world.Find(material, 9);
        _world.Have(Spear, "23|1|1");
        // Saving needs an offer to save. It is rolled and the answer awaited while replies still
        // come through.
        if (work == "save")
        {
            Open("");
            Reroll();
            _world.WaitForTip("洗练成功！");
            _page.Destroy();
        }

        // Making and recasting are tabs of the smith, the other works belong to the page without a
        // craftsman.
        Open(work is "make" or "recast" ? Smith : "");
        var before = Belongings();
        // Set only after the page is open, so that just the reply to the work itself is lost.
        _world.Line.LosesReplies = true;
        switch (work)
        {
            case "make": Press("menu/item/Button"); break;
            case "strengthen": Press("menu/strenth/Button"); break;
            case "recast":
                Press("btnlist/4");
                Press("menu/resert/Button");
                _world.Answer(yes: true);
                break;
            case "reroll": Reroll(); break;
            case "save":
                Press("btnlist/3");
                Press("menu/xilianpage/btnlist/save");
                break;
        }

        // Waits until the work shows in what the server has stored, and only then is the link cut.
        // This hits the moment when the hero has paid but does not know the result.
        _world.Until(() => Belongings() != before);
        _world.LoseLink();
        _world.Settle();
        _world.Settle();
        _world.Agrees();
        // One pair of gloves and not two: logging in again must bring the product without
        // repeating the work.
        Assert.Equal(work == "make" ? 1 : 0, _world.Game.Bag.Count(Gloves));
        // An unsaved roll has to survive the login, while a saved one must not be offered again.
        Assert.Equal(work == "reroll", _world.Game.Bag.Pieces.Any(piece => _world.Game.Smithy.ProposalFor(piece) is not null));
        Assert.Equal(1, _world.Game.Bag.Count(Spear)); // also after recasting the hero has a spear
        Assert.Equal(_world.Stored(static player => $"{player.Bag.First(static one => one.Onlyid != 0)}"[..10]), $"{_world.Game.GetBagData().Values.First(static one => one.Onlyid != 0)}"[..10]);

        void Reroll()
        {
            Press("btnlist/3");
            Press("menu/xilianpage/btnlist/xilian");
        }

        // Puts into one text all that the works can change on the server: pieces and their number,
        // level, random attributes and the count of open offers. A roll changes only the offers
        // and what it costs, so that count belongs to it.
        string Belongings() => _world.Stored(static player =>
            string.Join(" ", player.Bag.Select(static one => $"{one.Id}*{one.NumBag}+{one.StrengthenCount}{one.Randomatt}")) + player.Play.Proposal.Count);
    }

    /// <summary>All other weapons of this rank need a mastery of weapons that a new hero does not have.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(10, true)]
    [InlineData(10, false, "21100|1|0")] // the only other piece is one that recasting never gives
    public void Nobody_pays_for_another_piece_when_he_could_use_no_other(int mastery, bool isAsked, string? others = null)
    {
        // The group is found through the gloves' own entry, so it is the one that recasting them
        // draws from.
        if (others is not null)
            WorldGame.Tables.GetDataDropGroup(WorldGame.Tables.data_equipment[$"{Gloves}"].GetData(DataEquipment.DataHeader.remake_group))!
                .data[(int)DataDropGroup.DataHeader.ITEM] = others;
        _world.Find(Iron, 2);
        _world.Find(31033, 1);
        _world.Have(Gloves);
        _world.User.Attributes[(int)BpAttributeName.Sword].Value = mastery;
        Open(Smith);
        Press("btnlist/4");
        // The second choice asks for another piece, the first one further down for the same piece
        // made anew.
        _page.Find<Toggle>("menu/resert/choose/2").On = true;
        Press("menu/resert/Button");
        // With a mastery of 0 no other piece can be used, so a tip takes the place of the
        // question. With 10 there is one, unless the group offers nothing but 21100.
        Assert.Equal(isAsked, _world.Game.notice.IsAsking);
        if (isAsked)
            return;
        _world.WaitForTip("同一阶里，使得动的只有这一件！");
        _page.Find<Toggle>("menu/resert/choose/1").On = true;
        Press("menu/resert/Button");
        Assert.True(_world.Game.notice.IsAsking); // the hero can always have the same piece made anew
    }

    [Fact]
    public void The_menu_has_its_point_while_a_piece_could_be_made_stronger()
    {
        _world.Game.setFunconUnlock(5);
        _world.Have(Spear);
        _world.Earn(60);
        // Money alone is not enough for the point. It needs the whetstone as well.
        Assert.False(HasPoint());
        _world.Find(Whetstone, 1);
        Assert.True(HasPoint());
        Open("");
        Press("menu/strenth/Button");
        _world.WaitForTip("强化成功！");
        Press("Title/return");
        // The only whetstone is used up, so nothing more can be done and the point goes out.
        Assert.False(HasPoint());

        bool HasPoint() => _world.City.Find("Buttons/Btns/horizontalBtns/btn_duanzao/redpoint").Active;
    }

    [Fact]
    public void Pieces_of_equal_worth_stand_as_swapping_leaves_them()
    {
        // Sorting begins at index 2: 9 and 1 keep their places, though 1 is the lowest, and only 5
        // 7 5 becomes 7 5 5.
        Assert.Equal("9 1 7 5 5", Sort(2, 9, 1, 5, 7, 5));
        // Pieces 1 and 2 are worth the same. Swapping the best one, 3, with the first leaves 3 2
        // 1, while a stable sort would give 3 1 2. Replacing the sort with OrderBy would therefore
        // change the order that players see.
        List<BpBagData> pieces = [new() { Id = 1, EquipScore = 5 }, new() { Id = 2, EquipScore = 5 }, new() { Id = 3, EquipScore = 9 }];
        PieceBench.SortByScore(pieces, 0);
        Assert.Equal([3, 2, 1], pieces.Select(piece => piece.Id));

        static string Sort(int from, params int[] scores)
        {
            List<BpBagData> pieces = [.. scores.Select(score => new BpBagData { EquipScore = score })];
            PieceBench.SortByScore(pieces, from);
            return string.Join(' ', pieces.Select(piece => piece.EquipScore));
        }
    }

    /// <summary>The server offers the last piece in the bag other random attributes.</summary>
    private void Propose(string attribute) => Assert.True(_world.Game.Smithy.Apply(
        new ReRandomEquipmentAttrRet { OnlyId = _world.Game.GetBagData().Values.Last().Onlyid, NewRandomAttr = { attribute } }));

    /// <summary>
    /// With a maker the page is ready after Init. Without one it has to be waited for until
    /// strengthening is offered and making is not, because before that the tabs do not yet fit.
    /// </summary>
    private void Open(string maker)
    {
        _page = WorldGame.Assets.Pages.Open("ComposePage", _world.City);
        if (maker.Length > 0)
            _page.Get<ComposePage>().Init(maker);
        else
            _world.Until(() => _page.Find("btnlist/2").Active && !_page.Find("btnlist/1").Active);
    }

    private string Text(string path) => _page.Find<Text>(path).Value;

    /// <summary>
    /// Counts from 0 in the order of the list, so Row(0) is the piece that the page puts first.
    /// </summary>
    private Element Row(int place) => _page.Find("Scroll View").Get<Rows>()[place];

    /// <summary>
    /// Finds the row by the name shown, so it does not depend on the order. First throws if no row
    /// has that name.
    /// </summary>
    private void Choose(string product) =>
        _page.Find("Scroll View/Content").Children.First(row => row.Find<Text>("name").Value == product).Get<Button>().Click();

    /// <summary>
    /// Gives what the hero has and what is needed, such as 5/2, with the first number in red when
    /// it is too small.
    /// </summary>
    private string Material(int place) => _page.Find("menu/Needlist").Get<Rows>()[place].Find<Text>("num").Value;

    private void Press(string button) => _page.Find<Button>(button).Click();
}
