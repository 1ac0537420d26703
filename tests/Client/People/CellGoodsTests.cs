/*
 * Tests the purchase page with goods that are given to it as texts, against a test server on the
 * same machine. The constructor links the game, registers the thing and its seller, and opens the
 * page. Each test then fills a row, presses its button and looks at the requests, the row or the
 * tip.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.People;
using Mofeng.Client.Resources;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Client.Net;

namespace Mofeng.Tests.Client.People;

/// <summary>
/// Goods that stand in a table, and not in the server's list of the day. The hero pays first, and gets them with a second request.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class CellGoodsTests : IDisposable
{
    private const int Herb = 3001, Seller = 12101;

    private readonly RoleGame _role = new();
    private readonly OtherEnd _server = new();
    private readonly Purchase _page;

    public CellGoodsTests()
    {
        var link = StNetworkController.GetInstance();
        link.SetAddress("127.0.0.1", _server.Port);
        Assert.True(link.Connect());
        _server.Accept();
        var game = _role.Game;
        game.bp_user.Bagcount = 9;
        game.listItem[$"{Herb}"] = new() { Id = Herb, Type = BpItemType.Item };
        game.listNPC[$"{Seller}"] = new() { Id = Seller, CfgId = Seller };
        _page = StResource.GetInstance().Pages.Open<Purchase>("Purchase", game.Element.Parent!);
        _page.Init(StResource.GetInstance().GetDataNPC($"{Seller}")!);
    }

    private Rows Goods => _page.Element.Find<Rows>("Panel/Goods");

    public void Dispose()
    {
        // The page was opened under the parent of the game's element, so it is destroyed on its
        // own.
        _page.Element.Destroy();
        _role.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void They_are_paid_for_and_counted()
    {
        _role.Game.bp_user.Coin = 50;
        // Two herbs for 30 coins, with one such offer left, in row 0. The next call names no thing
        // that exists, so the count of rows stays at 1.
        _page.Init($"{Herb}:2", "1:30", "1", 0);
        _page.Init("nothing", "1:30", "1", 1);
        Assert.Equal((1, "剩余1", "30"), (Goods.Count, Text("Shengyu"), Text("SellBtn/Text")));

        Goods[0].Find<Button>("SellBtn").Click();
        Assert.Equal("{ \"item\": [ { \"coin\": 30 } ], \"field\": 14 }", Next().ConsumeItem.ToString());
        // Both requests are read before the server has answered anything, so the game does not
        // wait for the payment to be confirmed.
        var wish = Next().GetItemInfo;
        Assert.Equal((5, "NPC商店", Herb, 2), (wish.Field, wish.AcqMode, wish.Item[0].Id, wish.Item[0].NumBag));

        // Each answer carries the Field of its request, 14 for the payment and 5 for the goods.
        _server.Send(
            new GS2C { Field = GS2C.ConsumeItemRetFieldNumber, ConsumeItemRet = new() { Field = 14, Item = { new RewardBundle { Coin = 30 } } } },
            new GS2C { Field = GS2C.GetItemInfoRetFieldNumber, GetItemInfoRet = new() { Field = 5, Item = { new RewardItem { Id = Herb, NumBag = 2 } } } });
        _role.Until(() => Text("SellBtn/Text") == "已售完");
        // 50 - 30 leaves 20 coins, and one purchase brings both herbs.
        Assert.Equal((20, 2), (_role.Game.bp_user.Coin, _role.Game.Bag.Count(Herb)));
    }

    [Fact]
    public void Who_cannot_pay_is_told_and_asks_for_nothing()
    {
        // The stock "0" shows no remaining number, unlike the "1" above.
        _page.Init($"{Herb}:2", "2:30", "0", 0);
        Goods[0].Find<Button>("SellBtn").Click();
        _role.Until(() => _role.ShowsTip("资源不足"));
        Assert.Equal("", Text("Shengyu"));
    }

    private string Text(string path) => Goods[0].Find<Text>(path).Value;

    /// <summary>The next request of the game, apart from the one for the list of the day.</summary>
    private C2GS Next()
    {
        // Pings can come in between as well, and are skipped like the list.
        while (true)
            if (_server.Receive()! is { NpcShoplist: null, Ping: null } request)
                return request;
    }
}
