/*
 * Buys goods by pressing the buttons of the shop page, then compares what the client holds with
 * what the server has stored. Begin starts a story whose two sides own the same number of coins,
 * and the tests open a page by the seller's number. A press is answered later, so a test runs the
 * game with Until before it looks at the bag or the purse. Stored reads the server's side where
 * the client cannot know the result yet.
 */
using Mofeng.Client.Game;
using Mofeng.Client.People;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.People;

/// <summary>
/// xUnit runs the tests of one collection one after another, so these never overlap with other
/// classes that carry the same name.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class ShopTests
{
    private const string Seller = "12101";
    /// <summary>
    /// The sums below depend on these numbers: one pill a day at 60 leaves 1000 - 1 * 60 = 940
    /// coins.
    /// </summary>
    private const int Pill = 32001, PillPrice = 60, PillsADay = 1, Sword = 21001;

    [Fact]
    public async Task A_pack_is_bought_until_there_is_none_left()
    {
        await using var story = await Begin(coins: 1000);
        var page = story.Open<Purchase>("Purchase", Seller);
        var goods = page.Element.Find<Rows>("Panel/Goods");
        story.Until(() => goods.Count == 3);
        // Counts down what is left after each purchase. With one pill a day there is a single
        // round, left = 0, after which the button has to be dead.
        for (var left = PillsADay - 1; left >= 0; left--)
        {
            var price = goods[0].Find<Button>("SellBtn");
            price.Click();
            // The second press comes before the game has run on, so it must not buy another pack.
            // The totals after the loop would show a double purchase.
            price.Click();
            story.Until(() => goods[0].Find<Text>("Shengyu").Value == $"剩余{left}");
            Assert.Equal(left > 0, price.Interactable);
        }

        Assert.Equal("已售完", goods[0].Find<Text>("SellBtn/Text").Value);
        Assert.Equal((PillsADay, 1000 - PillsADay * PillPrice), (story.Held($"{Pill}"), story.Game.GetUser().Coin));
        story.AssertServerAgrees();
    }

    [Fact]
    public async Task A_press_buys_the_whole_pack()
    {
        await using var story = await Begin(coins: 1000);
        var goods = story.Open<Purchase>("Purchase", "13107").Element.Find<Rows>("Panel/Goods");
        story.Until(() => goods.Count == 4);
        // One press brings all 20 pieces, and 220 is the price of the whole pack, not of a piece.
        goods[1].Find<Button>("SellBtn").Click();
        story.Until(() => story.Held("31003") == 20);
        Assert.Equal(1000 - 220, story.Game.GetUser().Coin);
        story.AssertServerAgrees();
    }

    [Fact]
    public async Task What_was_bought_in_one_shop_does_not_fill_the_next()
    {
        await using var story = await Begin(coins: 1000);
        var first = story.Open<Purchase>("Purchase", Seller);
        var goods = first.Element.Find<Rows>("Panel/Goods");
        story.Until(() => goods.Count == 3);
        goods[0].Find<Button>("SellBtn").Click();
        // Nothing is awaited between the press and this, so the answer to the purchase may come
        // when the first page is gone and the next one is open.
        first.Element.Destroy();
        var next = story.Open<Purchase>("Purchase", "14102").Element.Find<Rows>("Panel/Goods"); // this shop has four kinds of goods, all for gold
        story.Until(() => next.Count > 0);
        // Gives late answers time to arrive. Counting as soon as the first row shows could miss
        // rows that are added afterwards.
        story.Settle();
        Assert.Equal(4, next.Count);
        Assert.Equal(1, story.Held($"{Pill}"));
        story.AssertServerAgrees();
    }

    /// <summary>The request for the goods is not sent a second time after the link is back: the player would pay twice.</summary>
    [Fact]
    public async Task What_was_bought_while_the_link_broke_is_in_the_bag()
    {
        await using var story = await Begin(coins: 1000);
        var goods = story.Open<Purchase>("Purchase", Seller).Element.Find<Rows>("Panel/Goods");
        story.Until(() => goods.Count == 3);
        // Has to be set before the press: the server then carries out the purchase, but the client
        // does not hear of it.
        story.Line.LosesReplies = true;
        var price = goods[0].Find<Button>("SellBtn");
        price.Click();
        // Waits for the server's purse, not the client's, to fall to 940. Only then is it certain
        // that the link breaks after the purchase and not before it.
        story.Until(() => Stored(story) == 1000 - PillPrice);
        story.Line.Cut();
        story.Line.LosesReplies = false;
        story.Until(() => story.ShowsTip("网络中断过，刚才的操作可能没有成功，请核对后再试！"));
        Assert.Equal((1, 1000 - PillPrice), (story.Held($"{Pill}"), story.Game.GetUser().Coin));
        Assert.True(price.Interactable);
    }

    [Fact]
    public async Task A_pack_of_several_pieces_comes_whole()
    {
        await using var story = await Begin(coins: 1000);
        // The entry is written as item:count, here two swords. It is changed before the page
        // opens, because the page lists the goods when it is opened.
        story.Server.World.Tables.data_sell["811"].data[(int)DataSell.DataHeader.ITEM1] = $"{Sword}:2";
        var goods = story.Open<Purchase>("Purchase", Seller).Element.Find<Rows>("Panel/Goods");
        story.Until(() => goods.Count == 3);
        goods[0].Find<Button>("SellBtn").Click();
        story.Until(() => story.Held($"{Sword}") == 2);
        story.AssertServerAgrees();
    }

    [Fact]
    public async Task What_costs_merit_takes_nothing_else()
    {
        const string Storekeeper = "19104";
        await using var story = await Begin(coins: 1000);
        var user = story.Game.GetUser();
        (user.Gongxian, user.Shengwang) = (100, 7);
        // The same values as on the client, so that both sides can pay the price of 6.
        story.ChangeStored(player => (player.User.Gongxian, player.User.Shengwang) = (100, 7));
        var goods = story.Open<Purchase>("Purchase", Storekeeper).Element.Find<Rows>("Panel/Goods");
        story.Until(() => goods.Count > 0);
        goods[0].Find<Button>("SellBtn").Click();
        story.Until(() => story.Held("34022") == 1);
        Assert.Equal((1000, 100 - 6, 7), (user.Coin, user.Gongxian, user.Shengwang));
    }

    /// <summary>
    /// ChangeStored serves only to read here: the callback changes nothing and copies the coins
    /// into a local variable, which is returned.
    /// </summary>
    private static int Stored(Story story)
    {
        var coins = 0;
        story.ChangeStored(player => coins = player.User.Coin);
        return coins;
    }

    /// <summary>
    /// Sets the coins on the client and in the stored player; with only one of them, the two sides
    /// would differ before anything is bought. The caller owns the story and has to dispose of it.
    /// </summary>
    private static async Task<Story> Begin(int coins)
    {
        var story = await Story.Begin();
        story.Game.GetUser().Coin = coins;
        story.ChangeStored(player => player.User.Coin = coins);
        return story;
    }
}
