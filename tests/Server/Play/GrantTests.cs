/*
 * Guards the rule that the game can ask for a reward, but the server gives it only for a reason it
 * can check itself. A request names a reason from GrantedFor, mostly with a context such as a task
 * or a master, and the bag or thing it wants. The tests first create the reason on the server, by
 * a task, a fight or a payment, then ask, and then ask again to see that it is used up. Payments
 * go the other way, with a reason from PaidFor. The last tests cover requests that are sent again
 * after the link broke.
 */
using Mofeng.Server.Play;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Roles;
using Msg.Reward;

namespace Mofeng.Tests.Server.Play;

public class GrantTests
{
    /// <summary>
    /// The task whose own bag is 110001. The rows below pair it with a wrong bag, and other tests
    /// with the right one.
    /// </summary>
    private const int Village = 10001;

    /// <summary>
    /// Each row has one thing that does not fit: the context, the bag or the deed behind it. The
    /// hero is new, so he has done nothing that could justify any of them.
    /// </summary>
    [Theory]
    [InlineData((int)GrantedFor.Task, Village, 110005)] // the reward belongs to another task
    [InlineData((int)GrantedFor.Task, 99999, 110001)]
    [InlineData((int)GrantedFor.Gathering, 26002, 226002)] // the hero has not gathered anything
    [InlineData((int)GrantedFor.Gathering, 26001, 110005)]
    [InlineData((int)GrantedFor.Greeting, 50008, 110005)]
    [InlineData((int)GrantedFor.Battle, 210152, 210152)] // the hero has not fought
    [InlineData(1, 0, 436003)] // the hero gets the content of a pack only when he uses it
    public async Task A_bag_needs_the_reason_that_belongs_to_it(int reason, int context, int bag)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.IsRefused(Bag((GrantedFor)reason, context, bag));
    }

    [Fact]
    public async Task A_task_is_rewarded_once_and_a_bounty_once_a_day()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        await hero.Does(Bag(GrantedFor.Task, Village, 110001));
        var coins = hero.User.Coin;
        // A repeated task is answered and not refused, but with an empty reward. The game gets its
        // task number back and the coins stay as they were.
        var again = await hero.Does(Bag(GrantedFor.Task, Village, 110001));
        Assert.Equal((new RewardBundle(), Village, coins), (again.GetRewardInfoRet.Reward, again.GetRewardInfoRet.TaskId, hero.User.Coin));

        await hero.Does(Bag(GrantedFor.Task, 10401, 110401));
        // Taken after the first payment of the bounty, so the repeat on the same day must leave it
        // unchanged and the one after a day must raise it.
        coins = hero.User.Coin;
        await hero.Does(Bag(GrantedFor.Task, 10401, 110401));
        Assert.Equal(coins, hero.User.Coin);
        await hero.Wait(TimeSpan.FromDays(1));
        await hero.Does(Bag(GrantedFor.Task, 10401, 110401));
        Assert.True(hero.User.Coin > coins);
    }

    /// <summary>
    /// A reborn hero gets the coins of the story again, but no experience. Otherwise two lives would be enough to pay for every lesson.
    /// </summary>
    [Fact]
    public async Task A_second_life_brings_no_experience_for_what_was_done_in_the_first()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        var first = await Reward(10003);
        await hero.Become(PlayEvents.Reborn);
        // 10003 was done in the first life and 10008 was not. Only the first of them may come back
        // without experience; the other shows that rebirth does not stop experience as such.
        var (again, other) = (await Reward(10003), await Reward(10008));

        Assert.True(first.Lilianzhi > 0 && first.Coin > 0);
        Assert.Equal((0, first.Coin), (again.Lilianzhi, again.Coin));
        Assert.True(other.Lilianzhi > 0);

        // The bag of a task is its number plus 100000, so 10003 leads to 110003.
        async Task<RewardBundle> Reward(int task) => (await hero.Does(Bag(GrantedFor.Task, task, 100_000 + task))).GetRewardInfoRet.Reward;
    }

    [Fact]
    public async Task A_master_is_greeted_once_a_day_and_left_without_contribution()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        await hero.Does(Bag(GrantedFor.Task, 10294, 110294));
        // The task has put the hero into a school on the server, so his state is read again before
        // it is compared.
        await hero.Load();
        Assert.Equal((8, 55), (hero.User.Menpai, hero.User.Gongxian));
        await hero.Does(Bag(GrantedFor.Greeting, 50008, 50008));
        Assert.Equal("已经领取过了！", await hero.IsRefused(Bag(GrantedFor.Greeting, 50008, 50008)));

        // When the hero leaves his school, the game sets his contribution to 0 before it asks for the reward.
        hero.User.Gongxian = 0;
        // The 0 was set on the hero's own copy and not through Become, so the server did not hear
        // of it. The request must be answered all the same.
        await hero.Does(Bag(GrantedFor.Task, 10524, 110524));
    }

    [Fact]
    public async Task One_battle_leaves_one_drop()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // The second round shows that a new fight allows a new drop, while asking twice after the
        // same fight does not.
        for (var battle = 0; battle < 2; battle++)
        {
            await hero.Fights();
            await hero.Does(Bag(GrantedFor.Battle, 210152, 210152));
            await hero.IsRefused(Bag(GrantedFor.Battle, 210152, 210152));
        }
    }

    [Fact]
    public async Task A_master_leaves_something_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.IsRefused(Bag(GrantedFor.Battle, 730001, 730001));

        // The first win over 730001 brings 5 notes. The second is answered but adds none, so it
        // stays at 5. Then 730004 adds 8, which makes 13.
        foreach (var (master, notes) in new[] { (730001, 5), (730001, 5), (730004, 13) })
        {
            await hero.Fights();
            await hero.Does(Bag(GrantedFor.Battle, master, master));
            Assert.Equal(notes, hero.Held(31071));
            await hero.IsRefused(Bag(GrantedFor.Battle, 730002, 730002)); // one fight brings the things of one master only
        }
    }

    [Fact]
    public async Task What_finds_no_room_follows_by_mail()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Bagcount = 1);

        var reply = (await hero.Does(Bag(GrantedFor.Task, 10005, 110005))).GetRewardInfoRet;
        // One thing takes the only place and the rest goes by mail. The request still counts as
        // done, and the reason only tells the player where to look.
        Assert.Equal(("背包已满，物品已送到奖励中心！", 1, 1), (reply.Reason, hero.Bag.Count, hero.Mails));
        // Read from the store, to see that the letter was really saved. The newest letter stands
        // last, behind the one a new hero already has.
        Assert.Equal([22000], server.Stored<Mofeng.Server.Store.RoleRecord>("record")[0].Mail[^1].Reward[0].Item.Select(item => item.Id));
    }

    [Fact]
    public async Task Fights_with_a_full_bag_fill_few_letters()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // Without a single place, everything delivered below has to go by mail.
        await hero.Become(player => player.User.Bagcount = 0);
        await hero.Become(player =>
        {
            for (var fight = 0; fight < 100; fight++)
                player.Deliver(new() { Item = { Parcel.Make(player, 31001 + fight % 7, 2) } });
        });
        // The text picks out the letters about a full bag and leaves out the others the hero has.
        var letters = (await hero.Does(new() { RewardCenter = new() })).RewardCenterRet.RewardCenter.Where(letter => letter.Content.Contains("背包")).ToList();
        // A hundred deliveries must be gathered in two letters and not fill a hundred.
        Assert.Equal(2, letters.Count);
        // The whole number division gives 1 for 31001 to 31007 and 0 for ids below 31000, so other
        // goods do not count. 100 deliveries of 2 make 200, which shows that nothing was lost
        // while gathering.
        Assert.Equal(200, letters.SelectMany(letter => letter.Reward).SelectMany(goods => goods.Item).Sum(item => item.Id / 31000 * item.NumBag));
    }

    [Fact]
    public async Task Start_items_come_once_for_each_time_a_task_is_taken()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        var letter = Thing(GrantedFor.StartItem, 35001);

        // Taking the task is what gives the hero a right to the letter. Without it there would be
        // no reason to check against.
        await hero.Does(new() { ReceiptTask = new() { TaskId = 10011 } });
        await hero.Does(letter);

        // The game may not have got the first answer, so it may ask again, but only once a day.
        await hero.Does(letter);
        await hero.IsRefused(letter);
        Assert.Equal(2, hero.Held(35001));

        // These differ from the letter in the count, the thing or the reason. The last one tries
        // the same by way of the request for equipment.
        await hero.IsRefused(Thing(GrantedFor.StartItem, 35001, count: 50));
        await hero.IsRefused(Thing(GrantedFor.StartItem, 32003));
        await hero.IsRefused(Thing((GrantedFor)5, 32003));
        await hero.IsRefused(new() { GetEquipmentInfo = new() { Field = 3, Equipment = { new RewardItem { Id = 21203, NumBag = 1 } } } });
    }

    [Fact]
    public async Task Crafting_gives_what_was_paid_for()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((31001, 10), (31021, 4));

        // One piece of material is not what the work costs, so it is refused and nothing is taken.
        // The counts at the end would show it.
        await hero.IsRefused(Materials((31001, 1)));
        await hero.Does(Materials((31001, 5), (31021, 2)));
        // Another piece, or two for the price of one, is refused. These tries must not use up the
        // payment, because the right piece is still made after them.
        await hero.IsRefused(Spear(21200));
        await hero.IsRefused(Spear(21001, count: 2));
        await hero.Does(Spear(21001));
        // The payment is spent with the first spear. A second one needs new materials.
        await hero.IsRefused(Spear(21001));
        Assert.Equal((5, 2, 1), (hero.Held(31001), hero.Held(31021), hero.Held(21001)));

        static C2GS Spear(int id, int count = 1) =>
            new() { GetEquipmentInfo = new() { Field = (int)GrantedFor.Craft, RandomFlag = true, Equipment = { new RewardItem { Id = id, NumBag = count } } } };
    }

    [Fact]
    public async Task Materials_that_nothing_came_of_go_back_by_mail()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((31001, 10), (31021, 4));
        // The materials are paid, but the piece is never asked for.
        await hero.Does(Materials((31001, 5), (31021, 2)));

        // Entering again ends the open work, and the server sends back exactly what was paid.
        await hero.Game.Enter(hero.User.Id);
        var mail = server.Stored<Mofeng.Server.Store.RoleRecord>("record")[0].Mail[^1];
        Assert.Equal([(31001, 5), (31021, 2)], mail.Reward[0].Item.Select(item => (item.Id, item.NumBag)));
        // The payment is no longer valid once its materials are on their way back. Otherwise the
        // hero would have both them and the piece.
        await hero.IsRefused(new() { GetEquipmentInfo = new() { Field = 4, Equipment = { new RewardItem { Id = 21001, NumBag = 1 } } } });
    }

    /// <summary>
    /// Measured against a hero with 100 coins and two of 31001. The rows with reason 3 pay nothing,
    /// pay less than zero, pay too much or name a piece that is not there. Two entries of the same
    /// thing count together: 1 and 2 make 3, which is one too many. The last two rows could be
    /// paid, so there the reason itself has to be refused.
    /// </summary>
    public static TheoryData<int, RewardBundle> BadPayments => new()
    {
        { 3, new() },
        { 3, new() { Coin = -100 } },
        { 3, new() { Coin = 101 } },
        { 3, new() { Coin = 100, Item = { new RewardItem { Id = 31001, NumBag = 3 } } } },
        { 3, new() { Item = { new RewardItem { Id = 31001, NumBag = -2 } } } },
        { 3, new() { Item = { new RewardItem { Id = 31001, NumBag = 1 }, new RewardItem { Id = 31001, NumBag = 2 } } } },
        { 3, new() { Item = { new RewardItem { Onlyid = 31001, NumBag = 1 } } } },
        { 3, new() { Coin = 1, Yongqi = -5 } },
        { 14, new() { Coin = 1 } },
        { 10, new() { Coin = 1 } },
    };

    [Theory]
    [MemberData(nameof(BadPayments))]
    public async Task Only_what_is_there_can_be_paid(int reason, RewardBundle paid)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((31001, 2));
        await hero.Become(player => player.User.Coin = 100);
        // One bad part spoils the whole payment. The row with 100 coins and three of 31001 is
        // refused although the coins alone would be enough.
        await hero.IsRefused(new() { ConsumeItem = new() { Field = reason, TaskId = 77, Item = { paid } } });
    }

    [Fact]
    public async Task What_is_sent_again_after_a_lost_link_happens_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((32001, 3));
        // 200 coins would cover the lesson more than once, so a second payment would go through
        // and show up in the comparison instead of failing for lack of coins.
        await hero.Become(player =>
        {
            player.User.Coin = 200;
            player.User.Attributes[15].Value = 0;
        });

        // One request of each kind that must not happen twice. The lesson is paid before the art
        // is learned, so the order matters.
        C2GS[] requests =
        [
            new() { ConsumeItem = new() { Field = (int)PaidFor.Lesson, Item = { new RewardBundle { Coin = 60 } } } },
            new() { LgChangeAttr = new() { Id = 10203, IsLearn = true } },
            new() { ConsumeAndGetItem = new() { Item = new() { Id = 32001, NumBag = 1 } } },
            Thing(GrantedFor.StartItem, 35001),
            Bag(GrantedFor.Task, Village, 110001),
        ];
        // The answer field for each request, matched by position. Zip stops at the shorter list,
        // so a request added without its number would be left out without a word.
        int[] slots = [20, 25, 75, 19, 17];
        foreach (var (request, slot) in requests.Zip(slots))
            await hero.Does(request, slot);

        await hero.Return();
        // Taken after the return and before anything is repeated. Each repeat must be answered
        // like the first time, but coins, goods and the art stay the same.
        var before = (hero.User.Coin, hero.Held(32001), hero.Held(35001), hero.Arts[10203]);
        foreach (var (request, slot) in requests.Zip(slots))
            await hero.Does(request, slot);
        Assert.Equal(before, (hero.User.Coin, hero.Held(32001), hero.Held(35001), hero.Arts[10203]));
    }

    /// <summary>
    /// Only a request that was under way when the link broke can be a repeated one. If an older one has been answered, the same request is
    /// a new wish.
    /// </summary>
    [Fact]
    public async Task What_looks_like_something_long_answered_happens_again()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(static player => player.User.Coin = 200);
        C2GS lesson = new() { ConsumeItem = new() { Field = (int)PaidFor.Lesson, Item = { new RewardBundle { Coin = 60 } } } };
        await hero.Does(lesson);
        // Moves only the newest answer back in time, which is the lesson just paid. Nobody has to
        // wait for it.
        await hero.Become(static player => player.Record.Answered[^1].Time -= 17); // as if it had been answered 17 seconds earlier
        await hero.Return();
        await hero.Does(lesson);
        // Both lessons are paid: 200 - 60 - 60 = 80. Taken for a repeat, the second would leave
        // 140.
        Assert.Equal(80, hero.User.Coin);
    }

    /// <summary>
    /// Asks for a whole bag of rewards. The context is the task, person or master that the reason
    /// is about.
    /// </summary>
    private static C2GS Bag(GrantedFor reason, int context, int bag) =>
        new() { GetRewardInfo = new GetItemBagInfo { Field = (int)reason, TaskId = context, ItemBagId = { bag }, RandomFlag = true } };

    /// <summary>
    /// Asks for single things by kind and count, without a context, so the server has to find the
    /// matching reason by itself.
    /// </summary>
    private static C2GS Thing(GrantedFor reason, int id, int count = 1) =>
        new() { GetItemInfo = new() { Field = (int)reason, Item = { new RewardItem { Id = id, NumBag = count } } } };

    /// <summary>
    /// Puts all materials into one bundle, since a craft is paid for in a single request and not
    /// piece by piece.
    /// </summary>
    private static C2GS Materials(params (int Id, int Count)[] materials) => new()
    {
        ConsumeItem = new()
        {
            Field = (int)PaidFor.Craft,
            Item = { new RewardBundle { Item = { materials.Select(one => new RewardItem { Id = one.Id, NumBag = one.Count }) } } },
        },
    };
}
