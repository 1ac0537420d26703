/*
 * Buys from the shops of a running server as the game would, by sending requests through a Hero
 * and reading the answers. Each test starts its own server, gives the hero the money or goods he
 * needs, and then checks both what is sold and what is refused. Stock and prices that depend on
 * the date are tested by moving the clock with Wait. Requests build on the ones before them, so
 * their order within a test matters.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Server.Play;

public class ShopTests
{
    private const int Herbalist = 12101;

    [Fact]
    public async Task People_sell_as_long_as_they_have_some()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        Assert.Equal("铜币不足！", await hero.IsRefused(Buy(32001)));
        await hero.Become(player => player.User.Coin = 1000);
        // The answer carries the stock after the purchase, so 0 means that the herbalist had a
        // single piece. It costs 60 of the 1000 coins, and a day later the stock is 1 again.
        Assert.Equal(0, (await hero.Does(Buy(32001))).NpcShopBuyGoodsRet.ShopList[0].Sellnum);
        Assert.Equal((1, 1000 - 60), (hero.Held(32001), hero.User.Coin));
        Assert.Equal("已售完！", await hero.IsRefused(Buy(32001)));
        await hero.IsRefused(Buy(21203));

        await hero.Wait(TimeSpan.FromDays(1));
        Assert.Equal(1, (await hero.Does(new() { NpcShoplist = new() { NpcId = Herbalist } })).NpcShoplistRet.ShopList[0].Sellnum);

        static C2GS Buy(int goods) => new() { NpcShopBuyGoods = new() { NpcId = Herbalist, Id = goods, Num = 1 } };
    }

    [Fact]
    public async Task Packs_for_gold_have_their_stock_and_discount()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Gold = 1_000_000);

        var shop = (await hero.Does(new() { DiamondShopList = new() }, GS2C.ShopListFieldNumber)).ShopList;
        // The shelf must have started within the last seven days, counted in seconds.
        Assert.InRange(server.Clock.Now - shop.StartTime, 0, 7 * 24 * 3600);
        Assert.All(shop.DiscountShop, goods => Assert.InRange(goods.Discount, 1, 9));

        // Two pieces are bought below, so the offer needs a stock of at least two.
        var offer = shop.DiscountShop.First(goods => goods.Sellnum > 1);
        await hero.Does(Buy(offer.Id, 2));
        // The discount is in tenths and is rounded down for one piece before it is multiplied: a
        // price of 55 at 7 tenths costs 38, and two cost 76, not 77.
        Assert.Equal(1_000_000 - 2 * (offer.Price * offer.Discount / 10), hero.User.Gold);
        // The offer was listed before the purchase. Of a stock of 5, 3 are left, and asking for 4
        // is just one too many.
        Assert.Equal("已售完！", await hero.IsRefused(Buy(offer.Id, offer.Sellnum - 1)));
        await hero.IsRefused(Buy(offer.Id, -1));
        // The same goods are sold in threes below, so it is the count that is refused here.
        await hero.IsRefused(Buy(shop.NormalShop[3].Id, 100_000));
        await hero.Does(Buy(shop.NormalShop[3].Id, 3));

        static C2GS Buy(int id, int count) => new() { DiamondBuyGoods = new() { Id = id, Num = count } };
    }

    [Fact]
    public async Task Courage_points_and_prestige_buy_what_they_open()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Yongqi = player.User.Jingji = player.User.Coin = 10_000);
        // Of these 30 gifts 20 are given away below, so that the last request, for 11, asks for
        // one more than is left.
        await hero.Has((31002, 30));

        await hero.Does(new() { YongQiShopList = new() });
        await hero.Does(new() { YongQiBuyGoods = new() { Id = 1, Num = 1 } });
        Assert.Equal("还没到那一步！", await hero.IsRefused(new() { YongQiBuyGoods = new() { Id = 3, Num = 1 } }));

        var contest = (await hero.Does(new() { PvpShopList = new() })).PvpShopListRet;
        await hero.Does(new() { PvpBuyGoods = new() { Id = 1, Num = 1 } });
        await hero.IsRefused(new() { PvpBuyGoods = new() { Id = contest.PvpGoods.First(goods => goods.Buyneed > 0).Id, Num = 1 } });

        var map = 20031;
        C2GS buy = new() { PopularityBuyGoods = new() { Id = 3, Num = 1, MapId = map } };
        // Gifts are refused until the region is open, and it opens only after its task has been
        // taken. Even then the goods stay locked until the gifts have raised the regard.
        await hero.IsRefused(new() { PopularityDonate = new() { MapId = map, Item = new() { Id = 31002, NumBag = 1 } } });
        await hero.Does(new() { ReceiptTask = new() { TaskId = 10292 } });
        await hero.Does(new() { UnsealPopularity = new() { Id = map } });
        await hero.IsRefused(buy);
        var given = (await hero.Does(new() { PopularityDonate = new() { MapId = map, Item = new() { Id = 31002, NumBag = 20 } } })).PopularityDonateRet.Popularity;
        // Points start again at each level: the first level asks for 100, and what is left over
        // from it is 60 of the 250 for the next.
        Assert.Equal((2, 60, 250, "熟客"), (given.Level, given.Exp, given.NextExp, given.Relation));
        Assert.NotEmpty((await hero.Does(buy)).PopularityBuyGoodsRet.Item[0].Name);
        await hero.IsRefused(new() { PopularityDonate = new() { MapId = map, Item = new() { Id = 31002, NumBag = 11 } } });
    }

    [Fact]
    public async Task Regard_stops_at_the_highest_level_and_takes_no_more()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((31002, 10_000));
        await hero.Become(player => player.Record.Prestige.Add(new PopularityInfo { MapId = 20031, Level = 1, Unseal = true }));
        // Takes the last row of the region for its highest level, so the rows must stand in rising
        // order.
        var last = server.World.Tables.data_SWLevel.Values.Last(level => level.GetInt(DataShengWangLevel.DataHeader.mapid) == 20031);

        C2GS everything = new() { PopularityDonate = new() { MapId = 20031, Item = new() { Id = 31002, NumBag = 10_000 } } };

        var region = (await hero.Does(everything)).PopularityDonateRet.Popularity;
        // At the highest level the points stop exactly at the number that would be needed for
        // another one.
        Assert.Equal((last.GetInt(DataShengWangLevel.DataHeader.level), region.NextExp), (region.Level, region.Exp));

        // Gifts that could not raise the regard any more stay in the bag.
        var kept = hero.Held(31002);
        // At least 1 and at most 1000 of the 10,000 gifts were used up.
        Assert.InRange(kept, 9_000, 9_999);
        await hero.IsRefused(everything);
        Assert.Equal(kept, hero.Held(31002));
    }

    [Fact]
    public async Task Coins_get_dearer_until_the_day_ends()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Gold = 100_000);

        Assert.Equal((10, 400), await Next());
        await hero.Does(new() { GoldCtCoin = new() { Count = 3 } });
        // Each exchange has its own price. The first costs 10 for 400 coins, so the second and
        // third together cost 30 for 1300, and the fourth would cost 20 for 900.
        Assert.Equal((100_000 - 40, 1700), (hero.User.Gold, hero.User.Coin));
        Assert.Equal((20, 900), await Next());
        // Three exchanges are used up already, so as many as the table has rows are too many for
        // today.
        Assert.Equal("今日次数已用完！明天再来。", await hero.IsRefused(new() { GoldCtCoin = new() { Count = server.World.Tables.data_BuyCoin.Count } }));
        await hero.IsRefused(new() { GoldCtCoin = new() { Count = -1 } });
        await hero.Wait(TimeSpan.FromDays(1));
        Assert.Equal((10, 400), await Next());

        // Asks for the price of the next exchange without buying it.
        async Task<(int, int)> Next()
        {
            var next = (await hero.Does(new() { GoldCtCoinInfo = new() })).GoldCtCoinInfoRet.GoldCtCoin;
            return (next.Gold, next.Coin);
        }
    }
}
