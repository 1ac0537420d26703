/*
 * Checks what a hero can do with the things in his bag: selling, wearing, breaking up, using and
 * sorting them, and making the bag larger. Each test runs a server of its own, fills the bag with
 * Has, sends requests and compares what the hero holds and his attributes afterwards. Stacks are
 * named by their Id, while a single piece of equipment is named by its Onlyid, which Piece looks
 * up. The builders at the end of the class make the requests to sell, wear and use.
 */
using Mofeng.Server.Play;

namespace Mofeng.Tests.Server.Play;

public class GoodsTests
{
    [Fact]
    public async Task Things_are_sold_for_their_price()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((32001, 5), (21001, 2), (30000, 1));
        var piece = hero.Piece(21001).Onlyid;

        await hero.Does(Sell(new() { Id = 32001, NumBag = 2 }));
        await hero.Does(Sell(new() { Onlyid = piece, NumBag = 1 }));
        // Two of 32001 at 20 and one piece at 10 make 50 coins. Three of the five and one of the
        // two pieces are left, and the refusals below build on that.
        Assert.Equal((2 * 20 + 10, 3, 1), (hero.User.Coin, hero.Held(32001), hero.Held(21001)));

        // This very piece is gone, although another 21001 is still there. The number must not fall
        // back to its twin.
        await hero.IsRefused(Sell(new() { Onlyid = piece, NumBag = 1 }));
        await hero.IsRefused(Sell(new() { Id = 32001, NumBag = 4 }));
        // A count below zero would take coins and add goods if it were simply multiplied.
        await hero.IsRefused(Sell(new() { Id = 32001, NumBag = -1 }));
        // The hero does hold a 21001, but a piece has to be named by its Onlyid and not by its
        // kind.
        await hero.IsRefused(Sell(new() { Id = 21001, NumBag = 1 }));
        Assert.Equal("无法出售！", await hero.IsRefused(Sell(new() { Id = 30000, NumBag = 1 })));
    }

    [Fact]
    public async Task Pieces_change_places_also_with_a_full_bag()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((21000, 1), (21001, 1));
        // One piece gets extra attributes of its own, so that the changes below also have to add
        // and remove those. Two places for two pieces make the bag full.
        await hero.Become(player =>
        {
            var strong = player.Bag[1];
            strong.StrengthenCount = 2;
            strong.StrengthenAttr.Add(new BpAttribute { Name = BpAttributeName.Nei, Value = 1.5f });
            strong.Randomatt.Add("24|3.3|1");
            player.User.Bagcount = 2;
        });
        var (first, second) = (hero.Piece(21000).Onlyid, hero.Piece(21001).Onlyid);
        var start = hero[BpAttributeName.Atk];

        await hero.Does(Wear(first));
        // Wearing the first piece freed a place. This fills it again, so the swap that follows
        // happens with a full bag.
        await hero.Has((32001, 1));
        await hero.Does(Wear(second));
        // The first piece takes the place that the second one leaves. Only the 11 points of the
        // second count now, and one piece is worn.
        Assert.Equal((start + 11, 1), (hero[BpAttributeName.Atk], hero.User.Item.Count));
        // Taking off has nothing to swap with and needs a free place, but 21000 and 32001 hold
        // both.
        Assert.Equal("背包空间不足，请先去整理背包！", await hero.IsRefused(Wear(second, off: true)));

        await hero.Become(player => player.User.Bagcount = 3);
        await hero.Does(Wear(second, off: true));
        Assert.Equal(start, hero[BpAttributeName.Atk]);

        await hero.IsRefused(Wear(0));
        await hero.IsRefused(Wear(second, off: true));
        await hero.Has((21100, 1));
        // Room enough, so that the refusal can only come from the attributes.
        await hero.Become(player => player.User.Bagcount = 9);
        Assert.Equal("属性不满足，无法穿戴！", await hero.IsRefused(Wear(hero.Piece(21100).Onlyid)));
    }

    [Theory]
    [InlineData(35, false)] // older versions did not note what the piece had given
    [InlineData(20, true)]
    public async Task Whose_piece_brings_more_in_a_newer_game_has_that_at_once_and_loses_no_more_with_it(int before, bool isNoted)
    {
        const int Hook = 21110;
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((Hook, 1));
        var (own, start) = (hero.Piece(Hook).Onlyid, hero[BpAttributeName.Atk]);
        await hero.Does(Wear(own));
        var worn = hero[BpAttributeName.Atk];

        // Turns the player into one saved when the piece gave less: attack is the start value plus
        // the old amount, and the note on the piece is removed or says that amount. The first
        // check makes sure that wearing writes such a note at all.
        await hero.Become(player =>
        {
            Assert.Contains(player.Play.Print, static print => print.Piece == Hook);
            player.User.Attributes[(int)BpAttributeName.Atk].Value = start + before;
            player.Play.Print.Clear();
            if (isNoted)
                player.Play.Print.Add(new Print { Piece = Hook, Effect = $"{(int)BpAttributeName.Atk}|{before}" });
        });
        // The first login has to add the difference. The second shows that it is not added again.
        for (var login = 0; login < 2; login++)
            await hero.Game.Enter(hero.User.Id);
        await hero.Load();
        Assert.Equal(worn, hero[BpAttributeName.Atk]);
        await hero.Does(Wear(own, off: true));
        // Taking the piece off removes what it gives now and not the older amount, so the hero
        // ends exactly where he began.
        Assert.Equal(start, hero[BpAttributeName.Atk]);
    }

    [Fact]
    public async Task Breaking_up_spares_what_is_worn_and_what_was_not_meant()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((24000, 3), (21001, 1));
        // One of the three is worn, so two are left in the bag to be broken up.
        await hero.Does(Wear(hero.Piece(24000).Onlyid));

        // A request that names neither a piece nor a quality is refused, and so is one that names
        // a worn piece.
        await hero.IsRefused(new() { DecomposeEquipment = new() });
        await hero.IsRefused(new() { DecomposeEquipment = new() { OnlyId = hero.User.Item[0].Onlyid } });
        await hero.Does(new() { DecomposeEquipment = new() { Quality = { 1 } } });
        // Both loose 24000 gave one 31011 each. The piece of another quality is untouched until it
        // is named itself.
        Assert.Equal((0, 1, 2), (hero.Held(24000), hero.Held(21001), hero.Held(31011)));
        await hero.Does(new() { DecomposeEquipment = new() { OnlyId = hero.Piece(21001).Onlyid } });
        Assert.Equal(3, hero.Held(31011));
    }

    /// <summary>A person in the story will ask for this piece later, and the smith needs it.</summary>
    [Fact]
    public async Task What_the_story_speaks_of_again_can_be_neither_sold_nor_broken_up()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((21000, 1), (21201, 1), (24000, 1));
        foreach (var id in (int[])[21000, 21201])
        {
            var piece = hero.Piece(id).Onlyid;
            Assert.Equal("这件往后有人问，卖不得拆不得！", await hero.IsRefused(Sell(new() { Onlyid = piece, NumBag = 1 })));
            Assert.Equal("这件往后有人问，卖不得拆不得！", await hero.IsRefused(new() { DecomposeEquipment = new() { OnlyId = piece } }));
        }

        // Going by quality is not refused because of the two kept pieces. It passes over them and
        // breaks up the rest.
        await hero.Does(new() { DecomposeEquipment = new() { Quality = { 1, 2, 3, 4, 5 } } });
        Assert.Equal((1, 1, 0), (hero.Held(21000), hero.Held(21201), hero.Held(24000)));
    }

    [Fact]
    public async Task Pills_packs_and_manuals_do_what_they_say()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((3051, 3), (3052, 2), (32001, 2), (36002, 2), (33004, 2));
        var (health, inner) = (hero[BpAttributeName.Hp], hero[BpAttributeName.Nei]);

        await hero.Does(Use(3051, 3));
        await hero.Does(Use(3052, 2));
        // Three pills of 5 with the factor 1.2 bring 18 health, and two of the other kind bring 2.
        Assert.Equal((health + 3 * 5 * 1.2f, inner + 2), (hero[BpAttributeName.Hp], hero[BpAttributeName.Nei]));

        await hero.Does(Use(32001, 1));
        // The first one filled it up. The refused second one stays in the bag, and the last lines
        // count on it.
        Assert.Equal("真气已满！", await hero.IsRefused(Use(32001, 1)));
        await hero.Does(Use(36002, 2));
        await hero.Does(Use(33004, 1));
        Assert.Equal("此武功已学会！", await hero.IsRefused(Use(33004, 1)));

        // No 3051 is left, and only one each of 32001 and 33004. The counts asked for are
        // therefore too high or below zero, and the manual stays refused through the other request
        // too.
        await hero.IsRefused(Use(3051, 1));
        await hero.IsRefused(Use(32001, -1));
        await hero.IsRefused(Use(33004, 2));
        await hero.IsRefused(new() { UseItemChangeAttr = new() { Id = 33004, NumBag = 1 } });
        await hero.IsRefused(new() { UseItemChangeAttr = new() { Id = 32001, NumBag = 9 } });
    }

    [Fact]
    public async Task A_pack_stays_closed_without_room_for_all_of_it()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((36002, 1));
        // The pack itself takes up the only place. It must stay closed and not hand out just the
        // part that fits.
        await hero.Become(player => player.User.Bagcount = 1);
        Assert.Equal("背包空间不足，请先去整理背包！", await hero.IsRefused(Use(36002, 1)));
    }

    [Fact]
    public async Task The_bag_is_put_in_order_and_grows_to_its_limit()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((32001, 1), (3001, 1), (22000, 1), (21000, 1), (21001, 1), (3005, 1));

        await hero.Does(new() { ArrangeBag = new() });
        // Not plain order by number: 21001 comes before 21000 and 3005 before 3001, yet 22000
        // follows the two pieces of 21000 and 21001.
        Assert.Equal([21001, 21000, 22000, 3005, 3001, 32001], hero.Bag.Values.OrderBy(entry => entry.GridIndex).Select(entry => entry.Id));

        await hero.Become(player => player.User.Gold = 19);
        await hero.IsRefused(new() { AddBagColume = new() }, GS2C.AddBagVolumeRetFieldNumber);
        // Far more gold than needed, so that the limit stops the sixth step and not the price. The
        // five steps before it add 50 places together.
        await hero.Become(player => player.User.Gold = 100_000);
        var before = hero.User.Bagcount;
        for (var step = 1; step <= 5; step++)
            await hero.Does(new() { AddBagColume = new() }, GS2C.AddBagVolumeRetFieldNumber);
        Assert.Equal("已扩充到上限！", await hero.IsRefused(new() { AddBagColume = new() }, GS2C.AddBagVolumeRetFieldNumber));
        Assert.Equal(before + 50, hero.User.Bagcount);
    }

    private static C2GS Sell(RewardItem item) => new() { SellItem = new() { Item = { item } } };

    private static C2GS Wear(long piece, bool off = false) => new() { ChangeEquipment = new() { OnlyId = piece, IsTakeOff = off } };

    private static C2GS Use(int id, int count) => new() { ConsumeAndGetItem = new() { Item = new() { Id = id, NumBag = count } } };
}
