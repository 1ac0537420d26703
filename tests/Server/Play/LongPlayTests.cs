/*
 * Plays random requests against a running server and lets Hero compare both sides after each. Next
 * draws a request and the field number of its answer from what the hero has at that moment, and
 * Tries sends it, applies the answer and fails on a difference. Refusals are allowed, so the test
 * also counts the kinds of answer that brought success, as a run of mere refusals would otherwise
 * pass.
 */
using Mofeng.Rules.Tables;
using Msg.Fight;

namespace Mofeng.Tests.Server.Play;

public class LongPlayTests
{
    private static readonly int[] Things =
    [
        3001, 3051, 3052, 31002, 31012, 31031, 31032, 31033, 31071, 31072,
        32001, 32011, 32021, 33005, 33006, 34001, 36001, 36002, 36003, 31081,
    ];
    private static readonly int[] Pieces = [21000, 21001, 21100, 21101, 22000, 22001, 24000, 26000];

    /// <summary>After hundreds of deeds in random order, game and server must still hold the same numbers.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Both_sides_keep_the_same_account_of_a_long_evening(int seed)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // Become also loads the role again, so both sides begin from the same stored numbers.
        await hero.Become(player => player.User.Coin = player.User.Gold = player.User.Yongqi = player.User.Jingji = 500_000);
        await hero.Has([.. Things.Select(thing => (thing, 60)), .. Pieces.Select(piece => (piece, 2))]);
        await hero.Become(player => player.User.Bagcount = 60);

        var random = new Random(seed);
        var done = new HashSet<int>();
        for (var step = 0; step < 400; step++)
        {
            // True at steps 99, 199, 299 and 399. Four waits of 13 hours make 52, so the run
            // passes at least two midnights.
            if (step % 100 == 99)
            {
                await hero.Wait(TimeSpan.FromHours(13));
                // Does fails the test on a refusal, where Tries would only return false.
                await hero.Does(new() { QueryZhenQiZhi = new() });
            }
            var (request, slot) = Next(hero, server.World.Tables, random);
            if (await hero.Tries(request, slot))
                done.Add(slot);
        }
        // The requests in Next expect 21 different answer numbers, and at least 16 of them must
        // have succeeded once.
        Assert.True(done.Count > 15, string.Join(' ', done.Order()));
    }

    /// <summary>
    /// The hero must know at least one art, or Any throws on the empty array. With no pieces owned
    /// or worn, DefaultIfEmpty yields 0, and the request then names OnlyId 0.
    /// </summary>
    private static (C2GS, int) Next(Hero hero, GameTables tables, Random random)
    {
        var art = Any([.. hero.Arts.Keys]);
        var thing = Any(Things);
        var owned = hero.Bag.Values.Where(entry => entry.Onlyid != 0).Select(entry => entry.Onlyid).DefaultIfEmpty().ToArray();
        var worn = hero.User.Item.Select(piece => piece.Onlyid).DefaultIfEmpty().ToArray();
        // Takes a worn piece one time in three, so that both the worn and the bag branches of
        // Strengthen and Recast can be reached.
        var piece = random.Next(3) == 0 ? Any(worn) : Any(owned);
        var meridian = hero.User.Jingmai[random.Next(2)];
        // Skips as many points of this rank as Jingmaici counts: at 3 it takes the fourth in table
        // order. When none is left, the serial is 0.
        var next = tables.data_jingmai.Values.Where(point => point.GetData(DataJingmai.DataHeader.TYPE) == meridian.Id
            && point.GetInt(DataJingmai.DataHeader.RANK) == meridian.Jingmaichong).Skip(meridian.Jingmaici).FirstOrDefault()?.GetInt(DataJingmai.DataHeader.SERIAL) ?? 0;

        // Several numbers on one arm make it likelier: putting on a piece has 3 chances in 29. The
        // second value of each pair must be the field number of the answer, as the test passes it
        // to Tries and collects it in done.
        return random.Next(29) switch
        {
            0 => (new() { SellItem = new() { Item = { new RewardItem { Id = thing, NumBag = random.Next(1, 4) } } } }, 66),
            1 => (new() { ChangeEquipment = new() { OnlyId = Any(worn), IsTakeOff = true } }, 21),
            2 or 3 or 4 => (new() { ChangeEquipment = new() { OnlyId = Any(owned) } }, 21),
            5 => (new() { DecomposeEquipment = new() { OnlyId = random.Next(4) == 0 ? Any(owned) : 1 } }, 22),
            6 or 7 => (new() { ConsumeAndGetItem = new() { Item = new() { Id = thing, NumBag = random.Next(1, 3) } } }, 75),
            8 => (new() { UseItemChangeAttr = new() { Id = Any([3051, 3052, 32001]), NumBag = 1 } }, 23),
            9 => (new() { ArrangeBag = new() }, 55),
            10 or 11 => (new() { StrengthenEquipment = new() { OnlyId = piece } }, 38),
            12 => (new() { RecastEquipment = new() { OnlyId = piece, Type = (Msg.Equipment.RecastType)random.Next(2) } }, 39),
            13 => (new() { RerandomEquipmentAttr = new() { OnlyId = piece, RerandomType = (Msg.Equipment.ReRandomType)random.Next(2) } }, 40),
            14 => (new() { ConfirmRandamAttr = new() { OnlyId = piece } }, 41),
            15 => (new() { LgChangeAttr = new() { Id = Any([10202, 10204, 10207, 10301, 10501]), IsLearn = true } }, 25),
            16 => (new() { StartLg = new() { SkillId = art, Hours = 4, Location = 1 } }, 78),
            17 => (new() { LgChangeAttr = new() { Id = art, IsGetLgReward = true } }, 25),
            18 => (new() { FightOver = new() { NpcId = random.Next(30001, 30006), SkillUse = { new SkillUse { Id = art, Count = random.Next(1, 9) } } } }, 31),
            19 => (new() { SkillTuPo = new() { Id = art } }, 32),
            20 or 21 => (new() { JmtpChangeAttr = new() { Id = next, TypeId = int.Parse(meridian.Id) } }, 24),
            22 => (new() { BuyZhenQi = new() }, 44),
            23 => (new() { GoldCtCoin = new() { Count = 1 } }, 65),
            24 => (new() { NpcShopBuyGoods = new() { NpcId = 12101, Id = 32001, Num = 1 } }, 77),
            25 or 26 => (new() { SyncAttr = new() }, 83),
            27 => (new() { GetScoreFightEnemyInfo = new() }, 86),
            _ => (new() { ScoreFightRank = new() { IsWin = random.Next(2) == 0 } }, 85),
        };

        T Any<T>(T[] of) => of[random.Next(of.Length)];
    }
}
