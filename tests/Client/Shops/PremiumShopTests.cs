/*
 * Plays the premium shop through its page: the tests press its buttons and then wait for the
 * server's answer to show in the hero's gold, on the cards or as a tip. Each test begins with a
 * new world, 10,000 gold and the page open with its cards loaded. Prices and stock are mostly read
 * from the cards, so the tests do not depend on which goods are on offer.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Shops;
using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Shops;

[Collection(GameCollection.Name)]
public sealed class PremiumShopTests : IAsyncLifetime
{
    private const string Purchase = "purchase/panel/";

    private WorldGame _world = null!;
    private Element _shop = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        // Later checks count from this sum, so it has to be set before anything is bought.
        _world.Become(static player => player.User.Gold = 10_000);
        _shop = _world.OpenPage("ShopScr");
        // The cards arrive some time after the page opens, and the tests reach for them at once.
        _world.Until(() => Cards.Count > 0);
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    private Rows Cards => _shop.Find<Rows>("panel/goods");

    [Fact]
    public void A_pack_costs_what_its_card_says_and_leaves_the_stock()
    {
        // Takes a pack of several things, to see that the stock counts packs and not things.
        var place = Enumerable.Range(0, Cards.Count).First(one => Cards[one].Find<Thing>("thing").Count.Length > 0 && int.Parse(Text(Cards[one], "left")[3..]) >= 2);
        var card = Cards[place];
        // The stock reads "剩余 " and a number, so the number begins after three characters.
        var (price, left) = (int.Parse(Text(card, "buy/Text")), Text(card, "left"));
        card.Find<Button>("buy").Click();
        Assert.Equal($"{price}", Text(_shop, Purchase + "price"));

        // A typed amount is held between 1 and the stock: 500 falls to what is left, and 0 rises
        // to 1.
        Type("500");
        Assert.Equal(left, "剩余 " + Amount.Value);
        Type("0");
        Assert.Equal(1, Amount.Value);
        Amount.Value = 2;
        Assert.Equal($"{2 * price}", Text(_shop, Purchase + "total"));
        _shop.Find<Button>(Purchase + "buy").Click();
        _world.Until(() => _world.User.Gold == 10_000 - 2 * price);
        // Two packs take 2 from the stock, however many things each holds.
        Assert.Equal($"剩余 {int.Parse(left[3..]) - 2}", Text(Cards[place], "left"));
        _world.Agrees();
    }

    [Fact]
    public void The_list_of_gold_is_first_seen_with_its_packs()
    {
        var packs = _shop.Find<Rows>("panel/packs");
        _shop.Find<Tabs>("Tabs").Chosen = 2;
        // Checked before any time passes: the list is still empty, and the stage keeps its picture
        // meanwhile, so the player does not see the gap.
        Assert.Equal((0, true), (packs.Count, _world.Game.Stage.KeepsPicture));
        _world.Until(() => packs.Count > 0);
    }

    [Fact]
    public void Of_what_is_sold_out_the_server_gives_no_more()
    {
        var left = int.Parse(Text(Cards[0], "left")[3..]);
        Cards[0].Find<Button>("buy").Click();
        // Buys the whole stock at once, so that the next purchase meets an empty one.
        Amount.Value = left;
        _shop.Find<Button>(Purchase + "buy").Click();
        _world.Until(() => Text(Cards[0], "left") == "<color=red>剩余 0</color>");
        // Noted after the first purchase, since only the refused one must cost nothing.
        var gold = _world.User.Gold;
        Cards[0].Find<Button>("buy").Click();
        _shop.Find<Button>(Purchase + "buy").Click();
        _world.WaitForTip("已售完！");
        Assert.Equal(gold, _world.User.Gold);
        _world.Agrees();
    }

    [Fact]
    public void The_page_shows_what_is_too_dear_and_the_server_decides()
    {
        _world.Become(static player => player.User.Gold = 1);
        Cards[0].Find<Button>("buy").Click();
        // The red total is only a hint. The button still sends the purchase, and the refusal comes
        // as a tip.
        Assert.StartsWith("<color=red>", Text(_shop, Purchase + "total"));
        _shop.Find<Button>(Purchase + "buy").Click();
        _world.WaitForTip("元宝不足！");
        _world.Agrees();
    }

    [Fact]
    public void Without_room_nothing_is_paid()
    {
        // Makes the bag exactly as large as what is in it, so no place is free.
        _world.Become(static player => player.User.Bagcount = player.Bag.Count);
        Cards[0].Find<Button>("buy").Click();
        _shop.Find<Button>(Purchase + "buy").Click();
        _world.WaitForTip("背包空间不足，请先去整理背包！");
        Assert.Equal(10_000, _world.User.Gold);
        _world.Agrees();
    }

    [Fact]
    public void A_purchase_that_was_left_open_over_the_end_of_the_week_buys_nothing_else()
    {
        var name = Text(Cards[0], "name");
        Cards[0].Find<Button>("buy").Click();
        _world.Pass(TimeSpan.FromDays(7));
        // Waits for both: the open purchase closes, and another offer stands on the first card.
        _world.Until(() => !_shop.Find("purchase").Active && Text(Cards[0], "name") != name);
        Assert.Equal(10_000, _world.User.Gold);
    }

    [Fact]
    public void Adverts_are_used_up_until_midnight()
    {
        // One advert of the day is used up already. The next paid one leaves 1 and the one after
        // that leaves 0, so a day has three.
        _world.Become(static player => player.Today.GoldAdverts = 1);
        var watch = _shop.Find<Button>("panel/watch");
        watch.Click();
        // An advert closed early neither pays nor counts: the next one still brings the gold to
        // 10,015 and leaves one more.
        _world.Game.Element.Find("Advert").Destroy(); // the player closes the advert before its end
        watch.Click();
        _world.Until(() => _world.User.Gold == 10_015);
        _world.Settle();
        Assert.Contains("剩余次数:1　", Text(_shop, "panel/advert"));
        watch.Click();
        _world.Until(() => _world.User.Gold == 10_035);
        _world.Until(() => !watch.Interactable);
        Assert.Contains("剩余次数:0　", Text(_shop, "panel/advert"));
        _world.Pass(TimeSpan.FromDays(1));
        _world.Until(() => watch.Interactable);
    }

    /// <summary>
    /// The first number is how many seconds ago the week began. After 10 seconds, 6 days, 23 hours,
    /// 59 minutes and 50 seconds remain, of which the two largest units are told. Below a minute
    /// only seconds are left, and after the end the text is empty.
    /// </summary>
    [Theory]
    [InlineData(10, "刷新剩余时间：6天23小时")]
    [InlineData(7 * 24 * 3600 - 90, "刷新剩余时间：1分30秒")]
    [InlineData(7 * 24 * 3600 - 45, "刷新剩余时间：45秒")]
    [InlineData(7 * 24 * 3600 + 5, "")]
    public void The_rest_of_the_week_is_told_in_two_units(int passed, string told) =>
        Assert.Equal(told, _shop.Get<ShopScr>().ReturnTimenum(_world.Game.GetDateTime(_world.Game.Gametime - passed)));

    private Amount Amount => _shop.Find<Amount>(Purchase + "amount");

    /// <summary>
    /// Goes through the input field as a player's typing does, whereas other tests set Amount.Value
    /// directly.
    /// </summary>
    private void Type(string number)
    {
        var field = Amount.Element.Find<InputField>("number");
        field.Value = number;
    }

    private static string Text(Element from, string path) => from.Find<Text>(path).Value;
}
