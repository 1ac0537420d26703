/*
 * Plays many random evenings against the server's rules and checks that the client's account
 * agrees at the end of each. Become and Begin reset one role for every evening. In each step Next
 * picks a request from what the client knows, role.Answer gets the server's reply, and Game.Book
 * applies it to the client. The evening's number seeds the random source, so a failure, which
 * lists the seed and the deeds, can be played again.
 */
using Mofeng.Client.Game;
using Mofeng.Rules.Sums;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Equipment;
using Xunit.Sdk;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// The game works out much of what the hero does by itself. In any order of deeds it must come to the same numbers as the server.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class SameAccountTests
{
    /// <summary>
    /// The number of evenings also has to be large enough for each reply number in the last
    /// assertion to succeed at least once.
    /// </summary>
    private const int Evenings = 1000, Steps = 8;

    private static readonly int[] Things = [3051, 3052, 32001, 33004, 33005, 36001, 36002];

    private static readonly int[] Materials = [31002, 31003, 31012, 31031, 31032, 31033];

    private static readonly int[] Pieces = [21000, 21001, 21100, 21101, 21110, 22000, 22100, 24100, 25100, 26100];

    [Fact]
    public async Task Both_sides_agree_after_any_evening()
    {
        await using var role = await RoleInPlay.Enter(_ => { });
        // Copied before the first evening. Begin clones the attributes again, because it changes
        // their values in place and would otherwise spoil this copy for later evenings.
        var fresh = role.Game.bp_user.Clone();
        var done = new SortedSet<int>();
        for (var seed = 1; seed <= Evenings; seed++)
        {
            var random = new Random(seed);
            var told = new List<string> { $"Seed {seed}" };
            try
            {
                role.Become(player => Begin(player, fresh, random));
                // The Onlyid of a piece whose reroll has just succeeded, or 0. While it is set,
                // the next step confirms that reroll instead of drawing a request.
                long rerolled = 0;
                for (var step = 0; step < Steps; step++)
                {
                    var request = rerolled != 0 ? new() { ConfirmRandamAttr = new() { OnlyId = rerolled } } : Next(role.Game, random);
                    var reply = role.Answer(request);
                    // Refusals are booked as well, since they too must leave both sides equal.
                    var isDone = role.Game.Book(reply);
                    told.Add($"{(isDone ? "done" : "refused")}: {request}");
                    if (isDone)
                        done.Add(reply.Field);
                    // A reply of another kind has no RerandomEquipmentAttrRet, so the confirmation
                    // itself sets this back to 0.
                    rerolled = isDone ? reply.RerandomEquipmentAttrRet?.OnlyId ?? 0 : 0;
                }

                role.Agrees();
            }
            catch (XunitException difference)
            {
                Assert.Fail(string.Join('\n', told) + '\n' + difference.Message);
            }
        }

        // Guards against agreement by refusal alone: if a listed kind of deed had never succeeded,
        // its number would be missing. The sorted set keeps each number once and in order.
        Assert.Equal([20, 21, 22, 23, 31, 38, 39, 40, 41, 55, 66, 75, 93], done);
    }

    /// <summary>Gives the hero some money and things, lets him wear some of them, and leaves him little room in the bag.</summary>
    private static void Begin(Player player, BpUser fresh, Random random)
    {
        var user = player.User;
        user.Attributes.Clear();
        user.Attributes.AddRange(fresh.Attributes.Clone());
        for (var mastery = 31; mastery <= 35; mastery++)
            user.Attributes[mastery].Value = random.Next(0, 20);
        // The upper bound of Next is exclusive, so the value starts below Zhengqi.
        user.Attributes[(int)BpAttributeName.Zhenqizhi].Value = random.Next((int)user.Attributes.Of(BpAttributeName.Zhengqi));
        user.ZhenQiZhiDatetime = player.Now; // so no true qi grows during the test
        user.Item.Clear();
        player.Bag.Clear();
        player.Play.Proposal.Clear();
        while (player.Skills.Count > 1)
            player.Skills.RemoveAt(1);
        (player.Skills[0].Level, player.Skills[0].Exp) = (1, 0);
        (user.Coin, user.Gold, user.Expandid, user.Bagcount) = (random.Next(20_000), random.Next(2_000), 1, 99);
        // GetItems may draw the same id twice, so Distinct leaves one to five kinds. The room of
        // 99 set just before lets everything in.
        foreach (var id in random.GetItems(Things, 5).Distinct())
            Give(id, random.Next(1, 9));
        foreach (var id in Materials)
            Give(id, random.Next(1, 60));
        foreach (var id in random.GetItems(Pieces, 6))
            Give(id, 1);
        // ToList is needed because wearing a piece changes player.Bag during the loop. About one
        // piece in three is tried, and only those that the hero can wear are put on.
        foreach (var piece in player.Bag.Where(entry => entry.Onlyid != 0 && random.Next(3) == 0).ToList())
            if (Piece.CanWear(player.Tables.data_equipment[$"{piece.Id}"], user.Attributes))
                Wearing.Change(player, new() { OnlyId = piece.Onlyid });
        // Leaves zero to two free cells, so that deeds often meet a full bag.
        user.Bagcount = player.Bag.Count + random.Next(3);

        void Give(int id, int count)
        {
            foreach (var item in Parcel.Make(player, id, count))
                player.Put(item);
        }
    }

    /// <summary>
    /// Draws one request from the client's state, valid or not. All values are drawn before the
    /// choice, even those that it does not use, so adding, removing or moving a draw changes what
    /// each seed plays.
    /// </summary>
    private static C2GS Next(StGame game, Random random)
    {
        // The extra 1 keeps the array from being empty, on which Any would throw, and brings in
        // requests for a piece that the hero may not have. Things[0] does the same for held below.
        long[] bagged = [.. game.listBagData.Values.Where(entry => entry.Type == BpItemType.Equipment).Select(piece => piece.Onlyid), 1];
        long[] worn = [.. game.bp_user.Item.Select(piece => piece.Onlyid), 1];
        var any = Any(random.Next(2) == 0 ? bagged : worn);
        int[] held = [.. game.listBagData.Values.Where(entry => Things.Contains(entry.Id)).Select(entry => entry.Id), Things[0]];
        int thing = Any(held), count = random.Next(1, 4);
        // Numbers 0 to 18 serve as weights: three of the nineteen put on a piece from the bag,
        // while one takes a piece off. Only 17 reaches the last arm, which is split evenly between
        // two requests.
        return random.Next(19) switch
        {
            0 or 1 or 2 => new() { ChangeEquipment = new() { OnlyId = Any(bagged) } },
            3 => new() { ChangeEquipment = new() { OnlyId = Any(worn), IsTakeOff = true } },
            4 or 5 => new() { ConsumeAndGetItem = new() { Item = new() { Id = thing, NumBag = count } } },
            6 => new() { UseItemChangeAttr = new() { Id = Any([3051, 3052, 32001]), NumBag = 1 } },
            7 or 8 => new() { StrengthenEquipment = new() { OnlyId = any } },
            9 or 10 => new() { RecastEquipment = new() { OnlyId = any, Type = (RecastType)random.Next(2) } },
            11 or 12 => new() { RerandomEquipmentAttr = new() { OnlyId = any, RerandomType = (ReRandomType)random.Next(2) } },
            13 => new() { FightOver = new() { SkillUse = { game.listSkill.Values.Where(art => art.Level > 0).Select(art => new Msg.Fight.SkillUse { Id = art.Serial, Count = 20 }) } } },
            18 => new() { SyncAttr = new() },
            14 => random.Next(2) == 0
                ? new() { SellItem = new() { Item = { new RewardItem { Id = thing, NumBag = count } } } }
                : new() { SellItem = new() { Item = { new RewardItem { Onlyid = Any(bagged), NumBag = 1 } } } },
            15 => new() { DecomposeEquipment = new() { OnlyId = Any(bagged) } },
            16 => new() { ConsumeItem = new() { Field = (int)StGame.RemoveItemType.zengsong, Item = { new RewardBundle { Item = { new RewardItem { Id = thing, NumBag = count } } } } } },
            _ => random.Next(2) == 0 ? new() { ArrangeBag = new() } : new() { AddBagColume = new() },
        };

        T Any<T>(T[] of) => of[random.Next(of.Length)];
    }
}
