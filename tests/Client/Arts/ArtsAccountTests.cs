/*
 * Plays many short evenings of random training against one role and compares both sides after each
 * request. Begin sets up the stored role for an evening, Next builds a request from what the game
 * knows at that moment, the server answers it, and the game books the reply before Agrees looks at
 * both. Everything random comes from one generator per evening, so the seed in a failure message
 * is enough to repeat it. At the end the kinds of reply that were carried out are compared with a
 * fixed list.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Xunit.Sdk;

namespace Mofeng.Tests.Client.Arts;

/// <summary>
/// The hero trains in any order. Afterwards game and server must hold the same numbers, or his would change with the next login.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class ArtsAccountTests
{
    /// <summary>
    /// Together these make up to 3600 requests. Each evening is numbered by its seed, from 1 to
    /// 300.
    /// </summary>
    private const int Evenings = 300, Steps = 12;

    /// <summary>
    /// Rearranged places those below 10400 in a loadout; the last two can be trained but are not
    /// placed.
    /// </summary>
    private static readonly int[] Arts = [10201, 10202, 10203, 10301, 10402, 10501];

    [Fact]
    public async Task Both_sides_agree_after_any_training()
    {
        await using var role = await RoleInPlay.Enter(_ => { });
        // Training changes the attributes, and the role is used for all evenings. This copy keeps
        // the first values, and Begin clones them again so that no evening can write into it.
        var fresh = role.Game.bp_user.Clone();
        // Sorted and without duplicates, so that it can be compared with an ascending list however
        // often and in whatever order the replies came.
        var done = new SortedSet<int>();
        for (var seed = 1; seed <= Evenings; seed++)
        {
            var random = new Random(seed);
            var told = new List<string> { $"Seed {seed}" };
            try
            {
                role.Become(player => Begin(player, fresh, random));
                for (var step = 0; step < Steps; step++)
                {
                    var request = Next(role.Game, random);
                    var reply = role.Answer(request);
                    // False means that the request was refused. The two sides are compared then
                    // too, because a refusal must not change one of them.
                    var isDone = role.Game.Book(reply);
                    told.Add($"{(isDone ? "done" : "refused")}: {request}");
                    if (isDone)
                        done.Add(reply.Field);
                    role.Agrees();
                }
            }
            catch (XunitException difference)
            {
                // A failed comparison alone does not say how the role came to that state, so the
                // seed and the requests up to then are put before it.
                Assert.Fail(string.Join('\n', told) + '\n' + difference.Message);
            }
        }

        // The field numbers of the replies that were done at least once. If a request were refused
        // on all evenings, its number would be missing here, and the agreement above would say
        // little about it.
        Assert.Equal([24, 25, 29, 30, 32, 44, 56, 57, 70, 78, 79, 80, 82, 91], done);
    }

    /// <summary>
    /// Replaces what an earlier evening may have changed. The order of the random draws is part of
    /// the seed's meaning: a draw added or moved gives all later ones other values.
    /// </summary>
    private static void Begin(Player player, BpUser fresh, Random random)
    {
        var user = player.User;
        user.Attributes.Clear();
        user.Attributes.AddRange(fresh.Attributes.Clone());
        for (var talent = 11; talent <= 14; talent++)
            user.Attributes[talent].Value = random.Next(5, 16);
        user.Attributes[(int)BpAttributeName.Zhengqi].Value = 200;
        user.Attributes[(int)BpAttributeName.Zhenqizhi].Value = random.Next(200);
        // So neither true qi nor vigour grows during the test.
        (user.ZhenQiZhiDatetime, user.VitalityTime, user.Vitality) = (player.Now, player.Now, random.Next(100));
        (user.Coin, user.Gold) = (random.Next(20_000), random.Next(2_000));
        (user.Liangong2Seat, user.Liangong3Seat) = (random.Next(2) == 0, random.Next(2) == 0);
        foreach (var seat in PracticeSeat.All(user))
            seat.Held = default;
        foreach (var meridian in user.Jingmai)
            (meridian.Jingmaichong, meridian.Jingmaici) = (1, 0);
        // Either 0 or 8 points, so that some evenings begin with points still to open and others
        // further along.
        user.Jingmai[0].Jingmaici = random.Next(2) * 8;
        player.Record.Today = null;
        player.Play.Weakness.Clear();
        player.Bag.Clear();
        player.Skills.Clear();
        // About half of the arts stand at level 10, the others anywhere from 1 to 9.
        foreach (var art in Arts)
            player.Skills.Add(new BpSkill { Serial = art, Level = random.Next(2) == 0 ? 10 : random.Next(1, 10) });
        foreach (var id in (int[])[34001, 34002, 32021, 32011, 31071, 31072, 31081])
            foreach (var item in Parcel.Make(player, id, random.Next(1, 30)))
                player.Put(item);
        // The hero has begun a practice that was over an hour ago.
        PracticeSeat.All(user)[0].Held = new(Arts[0], 4, 10, player.World.Clock.Date.AddHours(-5));
    }

    /// <summary>
    /// Many requests are meant to be possible and some to be refused, so the arguments are drawn
    /// without asking whether the hero can pay.
    /// </summary>
    private static C2GS Next(StGame game, Random random)
    {
        var art = Arts[random.Next(Arts.Length)];
        var meridian = random.Next(2) == 0 ? 101 : 108;
        var reached = game.bp_user.Jingmai.First(one => one.Id == $"{meridian}");
        // The points of the layer that the hero has reached. The number of opened points is also
        // the index of the next one: with 3 opened, layer[3] is the fourth. When it equals the
        // count, the layer is full and the request becomes a breakthrough.
        var layer = game.GetJingmaiData()[$"{meridian}"].Where(point => point.GetInt(DataJingmai.DataHeader.RANK) == reached.Jingmaichong).ToList();
        return random.Next(16) switch
        {
            0 or 1 => new() { StartLg = new() { SkillId = art, Hours = 4 * random.Next(1, 4), Location = random.Next(1, 4), ItemId = { random.Next(2) == 0 ? [34001] : [] } } },
            2 => new() { LgChangeAttr = new() { Id = art, IsGetLgReward = true } },
            3 => new() { LgChangeAttr = new() { Id = art } },
            4 => new() { UnlockSkillSeat = new() { Location = random.Next(1, 4) } },
            5 => new() { FastLearnSkill = new() { SkillId = art } },
            6 => new() { WatchAnnouncement = new() { Operate = (Msg.Act.Operate)random.Next(5), SkillId = art } },
            7 or 8 => new() { SkillTuPo = new() { Id = art, Item = random.Next(2) == 0 ? new() { Id = 32021, NumBag = 1 } : null } },
            9 => random.Next(2) == 0 ? new() { SkillTupoWeek = new() { SkillId = art } } : new() { RestoreSkillTupoWeek = new() },
            10 or 11 when reached.Jingmaici < layer.Count => new()
            {
                JmtpChangeAttr = new() { Id = layer[reached.Jingmaici].GetInt(DataJingmai.DataHeader.SERIAL), TypeId = meridian },
            },
            10 or 11 => new()
            {
                JmtpChangeAttr = new()
                {
                    IsTupo = true,
                    TypeId = meridian,
                    Id = StResource.GetInstance().data_jingmaitupo.Values.First(row => row.GetInt(DataJingmaiTupo.DataHeader.type) == meridian).GetInt(DataJingmaiTupo.DataHeader.SERIAL),
                },
            },
            12 => random.Next(2) == 0 ? new() { QueryZhenQiZhi = new() } : new() { BuyZhenQi = new() },
            13 => new() { Vitality = new() },
            14 => new() { LgList = new() },
            _ => Rearranged(game, art, random),
        };
    }

    /// <summary>
    /// Changes the game's own loadouts before the request is sent, unlike the other requests, and
    /// then sends them all. For an art from 10400 upwards they are sent as they stand.
    /// </summary>
    private static C2GS Rearranged(StGame game, int art, Random random)
    {
        if (art < 10400)
            game.Loadouts.Place(random.Next(3), random.Next(Loadouts.Size), art);
        return new() { ChangeTaoLu = game.Loadouts.ToSend() };
    }
}
