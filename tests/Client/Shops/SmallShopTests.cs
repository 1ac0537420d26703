/*
 * Plays the smaller shops: those that take points, the shop of a region that opens with its
 * regard, and the exchange of gold for coins. Each test begins its own world, sets the hero's
 * means with Become before it opens the page, and then presses the page's buttons. Answers arrive
 * later, so the tests wait for the new figures before they go on. Most end with Agrees, after the
 * last purchase has shown.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Shops;

[Collection(GameCollection.Name)]
public sealed class SmallShopTests : IAsyncLifetime
{
    private const int Town = 20031, Ore = 31002;

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Theory]
    [InlineData("RankShop", "Image_jingji")]
    [InlineData("TowerShop", "Image_yongqi")]
    public void Points_buy_after_a_question_and_stay_in_sight(string page, string purse)
    {
        // Fills both purses, so that the same steps serve either shop.
        _world.Become(static player => player.User.Jingji = player.User.Yongqi = 100);
        var shop = _world.OpenPage(page);
        var cards = shop.Find<Rows>("panel/goods");
        _world.Until(() => cards.Count > 0);
        // Some cards have to show what is still needed in place of the button to buy.
        Assert.Contains(Enumerable.Range(0, cards.Count), card => cards[card].Find("need").Active && !cards[card].Find("buy").Active);

        var price = int.Parse(cards[0].Find<Text>("buy/Text").Value);
        // The stock is 5, and each round buys one and waits for the new number before the next
        // click. The last text is red, as nothing is left.
        for (var left = 4; left >= 0; left--)
        {
            cards[0].Find<Button>("buy").Click();
            _world.Answer(yes: true);
            _world.Until(() => cards[0].Find<Text>("left").Value == (left > 0 ? $"剩余 {left}" : "<color=red>剩余 0</color>"));
        }

        Assert.False(cards[0].Find<Button>("buy").Interactable);
        // Five purchases at the price on the card have to fit into the 100 points.
        Assert.Equal($"{100 - 5 * price}", shop.Find<Text>($"Title/{purse}/Text").Value);
        Assert.True(shop.Find($"Title/{purse}").Active);
        _world.Agrees();

        _world.Pass(TimeSpan.FromDays(1));
        _world.Until(() => cards[0].Find<Text>("left").Value == "剩余 5");
    }

    [Fact]
    public void Gifts_raise_the_regard_of_a_region_which_opens_its_shop()
    {
        _world.Become(static player =>
        {
            player.User.Coin = 1000;
            // The region is entered as already open to the hero, at its first level.
            player.Record.Prestige.Add(new PopularityInfo { MapId = Town, Level = 1, Unseal = true });
        });
        _world.Find(Ore, 20);
        // Set before the panel opens, so that it shows this town's wishes and goods.
        _world.User.CurrentMapName = $"{Town}";
        var panel = _world.OpenPage("PrestigePanel");
        var wishes = panel.Find<Rows>("Donate/items");
        // The hero has only the ore of the first wish, so the second gives a tip and no chooser.
        wishes[1].Find<Button>("give").Click();
        _world.WaitForTip("未获取该物品");

        wishes[0].Find<Button>("give").Click();
        // Chooses all and then cancels, so that an amount other than one might be left over when
        // the chooser opens again.
        panel.Find<Button>("Donate/chooser/panel/amount/all").Click();
        panel.Find<Button>("Donate/chooser/panel/cancel").Click();
        wishes[0].Find<Button>("give").Click();
        // The player chose all at his last gift, but the amount begins at one again.
        Assert.Equal(1, panel.Find<Amount>("Donate/chooser/panel/amount").Value);
        panel.Find<Button>("Donate/chooser/panel/amount/all").Click();
        panel.Find<Button>("Donate/chooser/panel/confirm").Click();
        _world.WaitForTip("捐赠精铁X20");
        Assert.Equal(("熟客", "60/250", "拥有：0"),
            (panel.Find<Text>("Donate/level").Value, panel.Find<Text>("Donate/progress/Text").Value, wishes[0].Find<Text>("owned").Value));

        panel.Find<Tabs>("Tabs").Chosen = 1;
        var cards = panel.Find<Rows>("shop/goods");
        _world.Until(() => cards.Count > 0);
        // The regard just gained opens the first four goods; the last two stay closed.
        Assert.Equal([true, true, true, true, false, false], Enumerable.Range(0, cards.Count).Select(card => cards[card].Find("buy").Active));
        cards[2].Find<Button>("buy").Click();
        _world.WaitForTip("花费：120铜币");
        // One is bought and 2 are left, so the stock was 3. The loop buys the rest, 360 coins in
        // all out of 1000.
        Assert.Equal("可购买数量:2", cards[2].Find<Text>("left").Value);
        for (var left = 1; left >= 0; left--)
        {
            cards[2].Find<Button>("buy").Click();
            _world.Until(() => cards[2].Find<Text>("left").Value == $"可购买数量:{left}");
        }

        // At zero the sold sign takes the place of the button.
        Assert.Equal((true, false), (cards[2].Find("sold").Active, cards[2].Find("buy").Active));
        _world.Agrees();
    }

    [Fact]
    public void An_answer_that_is_lost_with_the_link_leaves_no_wrong_figure()
    {
        _world.Become(static player => player.User.Gold = 1000);
        var page = _world.OpenPage("BuyCoinscr");
        var amount = page.Find<Amount>("panel/amount");
        _world.Until(() => amount.Most > 0);

        // The purchase still reaches the server, but its answer does not come back: 990 is stored
        // while the page goes on showing 1000.
        _world.Line.LosesReplies = true;
        page.Find<Button>("panel/confirm").Click();
        _world.Until(() => _world.Stored(static player => player.User.Gold) == 990);
        Assert.Equal(1000, _world.User.Gold);
        _world.Line.Cut();
        // Answers have to get through again, or the figures could not be put right after the cut.
        _world.Line.LosesReplies = false;
        // The hero's gold and the exchanges left both have to catch up with the purchase that went
        // unanswered.
        _world.Until(() => _world.User.Gold == 990 && amount.Most == 4);
        Assert.True(page.Find<Button>("panel/confirm").Interactable);
        _world.Agrees();
    }

    [Fact]
    public void Several_exchanges_cost_the_sum_of_their_rows_and_are_cheap_again_tomorrow()
    {
        _world.Become(static player => player.User.Gold = 1000);
        var page = _world.OpenPage("BuyCoinscr");
        var amount = page.Find<Amount>("panel/amount");
        _world.Until(() => amount.Most > 0);
        amount.Value = 3;
        // The price rises within a day. The first exchange costs 10 for 400 coins, and the first
        // three together cost 40 for 1700.
        Assert.Equal(("40", "1700"), Prices());
        page.Find<Button>("panel/confirm").Click();
        _world.WaitForTip("获得铜币X1700");
        // Three are used up, so the price shown is now that of the fourth alone.
        Assert.Equal(("20", "900"), Prices());

        // Uses up the rest of the day. The button can still be pressed then, but brings only a
        // tip.
        amount.Value = amount.Most;
        page.Find<Button>("panel/confirm").Click();
        _world.Until(() => amount.Most == 0);
        Assert.Equal(("0", "0"), Prices());
        page.Find<Button>("panel/confirm").Click();
        _world.WaitForTip("已达到今日购买上限！");
        _world.Agrees();

        _world.Pass(TimeSpan.FromDays(1));
        // A new day begins again with the first and cheapest row.
        _world.Until(() => Prices() == ("10", "400"));

        (string, string) Prices() => (page.Find<Text>("panel/gold").Value, page.Find<Text>("panel/coin").Value);
    }
}
