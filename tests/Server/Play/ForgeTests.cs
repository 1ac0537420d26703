/*
 * Puts a hero's gear and arts through strengthening, wearing, recasting, new random values and
 * breakthroughs. Most tests send messages through Hero and check the answers, the refusals and the
 * role afterwards. Others call the forge's methods on the player inside server.Change, either to
 * run through the whole equipment table or to make a roll whose answer is not sent. A worn piece
 * is found in User.Item and any other in the Bag, so a check has to look in the right one of the
 * two.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Forge;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Msg.Equipment;

namespace Mofeng.Tests.Server.Play;

public class ForgeTests
{
    private const int Fists = 10201;

    [Fact]
    public async Task A_worn_piece_grows_with_its_wearer()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((22000, 1));
        await hero.Become(player => player.User.Coin = 100_000);
        var piece = hero.Piece(22000).Onlyid;

        // Coins are there but no material 31031 yet, so the first attempt is refused.
        await hero.IsRefused(Strengthen(piece));
        await hero.Has((31031, 50));
        await hero.Does(Strengthen(piece));
        await hero.Does(new() { ChangeEquipment = new() { OnlyId = piece } });
        // The first step was made in the bag and these four are made on the body; the totals below
        // hold all five, and a sixth is refused.
        for (var level = 2; level <= 5; level++)
            await hero.Does(Strengthen(piece));
        Assert.Equal("再敲就要碎了！", await hero.IsRefused(Strengthen(piece)));
        Assert.Equal([(BpAttributeName.Def, 1.5f), (BpAttributeName.Hp, 12.5f)],
            hero.User.Item[0].StrengthenAttr.Select(bonus => (bonus.Name, MathF.Round(bonus.Value, 3))));

        await hero.Does(new() { ChangeEquipment = new() { OnlyId = piece, IsTakeOff = true } });
    }

    [Fact]
    public async Task No_piece_leaves_a_trace_on_the_attributes_of_whoever_takes_it_off()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        server.Change(client, player =>
        {
            var (user, tables) = (player.User, player.Tables);
            // Coins, room and materials are made plentiful, so that only the attributes are put to
            // the test. Each attribute gets a fraction and a value of its own, 1000.7, 1001.7 and
            // so on, so that a rounding error or a bonus taken from the wrong one shows.
            user.Coin = int.MaxValue;
            user.Bagcount = 1000;
            foreach (var (number, attribute) in user.Attributes.Index())
                attribute.Value = 1000.7f + number;
            foreach (var material in tables.data_item.Keys)
                player.Put(new() { Id = int.Parse(material), NumBag = 100_000 });

            // Cloned, because wearing changes the list itself, which would otherwise be compared
            // with itself.
            var before = user.Attributes.Clone();
            foreach (var id in tables.data_equipment.Keys)
            {
                var piece = Parcel.Make(player, int.Parse(id), 1).Single();
                player.Put(piece);
                Wearing.Change(player, new() { OnlyId = piece.Onlyid });
                for (var level = tables.data_equipment[id].GetInt(DataEquipment.DataHeader.growcnt); level > 0; level--)
                    Strengthening.Strengthen(player, new() { OnlyId = piece.Onlyid });
                Wearing.Change(player, new() { OnlyId = piece.Onlyid, IsTakeOff = true });
                // Compared without any tolerance. The id is in the tuple only to name the piece
                // when the test fails.
                Assert.Equal((id, before), (id, user.Attributes));
            }
        });
    }

    /// <summary>In older versions, rounding could cost a point: 31.999998 was shown as 31.</summary>
    [Fact]
    public async Task A_point_that_was_lost_in_fractions_comes_back_with_the_next_login()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        server.Change(client, player => player.User.Attributes[(int)BpAttributeName.Atk].Value = 31.999998f);
        // Entering again is the next login; a value merely cut off would read 31.
        Assert.Equal(32, (await client.Enter(client.Role.User.BpUser.Id)).User.BpUser.Attributes.Of(BpAttributeName.Atk));
    }

    [Fact]
    public async Task Recasting_takes_back_what_strengthening_gave()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((21100, 1), (31031, 50), (31033, 50), (31032, 50), (31002, 50), (31003, 50), (31012, 50));
        await hero.Become(player => player.User.Coin = 1_000_000);
        var piece = hero.Piece(21100).Onlyid;

        await hero.Does(Strengthen(piece));
        // A recast without a type keeps the id, here 21100. The random one further down may turn
        // the piece into another of the group or leave 21100 as it is.
        await hero.Does(new() { RecastEquipment = new() { OnlyId = piece } });
        Assert.Equal((21100, 0, 0), (hero.Bag[piece].Id, hero.Bag[piece].StrengthenCount, hero.Bag[piece].StrengthenAttr.Count));
        await hero.Does(new() { RecastEquipment = new() { OnlyId = piece, Type = RecastType.RandomRecast } });
        Assert.Contains(hero.Bag[piece].Id, (int[])[21100, 21101, 21102, 21103, 21104, 21105, 21110]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_piece_only_becomes_what_its_owner_can_use_as_well(bool isWorn)
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((21101, 1), (31031, 99), (31032, 99), (31033, 99), (31002, 99), (31003, 99), (31012, 99));
        await hero.Become(player => player.User.Coin = 1_000_000);
        var piece = hero.Piece(21101).Onlyid;
        if (isWorn)
            await hero.Does(new() { ChangeEquipment = new() { OnlyId = piece } });
        await hero.Does(Strengthen(piece));

        // All other weapons of this group need a mastery that a new hero does not have.
        for (var times = 0; times < 20; times++)
        {
            // One random recast that keeps the piece could be luck, so twenty are made. The single
            // strengthening is gone from the first one on.
            await hero.Does(new() { RecastEquipment = new() { OnlyId = piece, Type = RecastType.RandomRecast } });
            Assert.Equal((21101, 0), (Piece().Id, Piece().StrengthenCount));
        }

        // With all masteries, the hero gets another weapon, and his attributes change with it.
        await hero.Become(player =>
        {
            for (var mastery = 31; mastery <= 35; mastery++)
                player.User.Attributes[mastery].Value = 100;
        });
        await hero.Does(new() { RecastEquipment = new() { OnlyId = piece, Type = RecastType.RandomRecast } });
        Assert.NotEqual(21101, Piece().Id);

        // Looks the piece up anew on each call, since a recast changes its data. The Onlyid stays
        // the same through a recast, so it still finds the piece in the Bag.
        BpBagData Piece() => isWorn ? hero.User.Item[0] : hero.Bag[piece];
    }

    [Fact]
    public async Task New_random_values_are_a_proposal()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((21001, 1), (31032, 9));
        await hero.Become(player =>
        {
            player.User.Coin = player.User.Gold = 100_000;
            // Leaves the piece with one known value, built from the first affix of the tables, for
            // the rolls to work on. This counts on the piece lying first in the bag.
            player.Bag[0].Randomatt.Clear();
            var affix = player.Tables.data_affix.Values.First().data;
            player.Bag[0].Randomatt.Add($"{affix[2]}|1|{affix[1]}");
        });
        var piece = hero.Piece(21001).Onlyid;
        await hero.Does(new() { ChangeEquipment = new() { OnlyId = piece } });

        // With nothing proposed there is nothing to confirm; the same holds again once the
        // proposal has been taken.
        await hero.IsRefused(new() { ConfirmRandamAttr = new() { OnlyId = piece } });
        await hero.Does(new() { RerandomEquipmentAttr = new() { OnlyId = piece } });
        // The second roll, paid in gold, replaces the first, and the confirmation takes the
        // latest.
        var proposed = (await hero.Does(new() { RerandomEquipmentAttr = new() { OnlyId = piece, RerandomType = ReRandomType.Gold } })).RerandomEquipmentAttrRet;
        await hero.Does(new() { ConfirmRandamAttr = new() { OnlyId = piece } });
        Assert.Equal(proposed.NewRandomAttr, hero.User.Item[0].Randomatt);
        await hero.IsRefused(new() { ConfirmRandamAttr = new() { OnlyId = piece } });
    }

    [Fact]
    public async Task A_roll_whose_answer_was_lost_is_told_again_until_it_is_taken()
    {
        await using var server = await RunningServer.Start();
        using var lost = await server.Play();
        string[] rolled = [];
        server.Change(lost, player =>
        {
            var spear = Parcel.Make(player, 21001, 1).Single();
            spear.Randomatt.Clear();
            spear.Randomatt.Add("23|1|1");
            player.Put(spear);
            player.User.Gold = 5;
            // Propose is called on the player directly, so its answer does not go to the client.
            // Only what the role keeps can bring the roll back at the next login.
            rolled = [.. Rerolling.Propose(player, new() { OnlyId = spear.Onlyid, RerandomType = ReRandomType.Gold }).NewRandomAttr];
        });

        await lost.Enter(lost.Role.User.BpUser.Id);
        var proposal = (await lost.Expect(GS2C.RerandomEquipmentAttrRetFieldNumber)).RerandomEquipmentAttrRet;
        Assert.Equal((rolled[0], 0), (proposal.NewRandomAttr.Single(), proposal.Item.Count));
        await lost.Ask(new() { ConfirmRandamAttr = new() { OnlyId = proposal.OnlyId } });
        await lost.Enter(lost.Role.User.BpUser.Id);
        // Once taken, the roll is not told again, so this login leaves no message waiting.
        Assert.Empty(await lost.Drain());
    }

    [Fact]
    public async Task A_failed_breakthrough_weakens_and_helps_the_next()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Has((31071, 99), (31072, 99), (31073, 99), (32021, 99));
        await hero.IsRefused(Try);
        await hero.Become(player =>
        {
            (player.Skills[0].Level, player.User.Gold) = (10, 100_000);

            // At this value, a breakthrough always fails.
            player.User.Attributes[13].Value = -1000;
        });

        Assert.False((await hero.Does(Try)).SkillTuPoRet.IsSuccess);
        Assert.Equal("这门武学还虚着，过一会儿再突破！", await hero.IsRefused(Try));
        var weak = (await hero.Does(Ask)).SkillTupoWeekRet;
        // Each failure adds 10 to the rate: 10 here, 20 after the second, and 0 again once a
        // breakthrough succeeds.
        Assert.Equal(10, weak.FailedCountRate);
        // The weakness starts at 600; the range leaves room for the time the test itself takes.
        Assert.InRange(weak.WeekRestTime, 590, 600);
        await hero.Does(new() { RestoreSkillTupoWeek = new() });
        // Exactly 10 gold is gone, so ending the weakness costs 10 and the attempts themselves
        // cost none.
        Assert.Equal(100_000 - 10, hero.User.Gold);
        Assert.False((await hero.Does(Try)).SkillTuPoRet.IsSuccess);
        Assert.Equal(20, (await hero.Does(Ask)).SkillTupoWeekRet.FailedCountRate);
        await hero.Does(new() { RestoreSkillTupoWeek = new() });

        await hero.Become(player => player.User.Attributes[13].Value = 1000);
        // The item sent along is used up, 99 to 98; the earlier attempts went without it and left
        // it alone.
        Assert.True((await hero.Does(new() { SkillTuPo = new() { Id = Fists, Item = new() { Id = 32021, NumBag = 1 } } })).SkillTuPoRet.IsSuccess);
        Assert.Equal(98, hero.Held(32021));
        Assert.Equal(0, (await hero.Does(Ask)).SkillTupoWeekRet.FailedCountRate);
        await hero.IsRefused(Try);
    }

    private static C2GS Try => new() { SkillTuPo = new() { Id = Fists } };

    private static C2GS Ask => new() { SkillTupoWeek = new() { SkillId = Fists } };

    private static C2GS Strengthen(long piece) => new() { StrengthenEquipment = new() { OnlyId = piece } };
}
