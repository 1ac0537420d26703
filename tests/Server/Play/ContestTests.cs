/*
 * Plays the ranked contest, the meetings between heroes and the tower against a running server, by
 * sending messages and reading the answers. A contest has a fixed order: Challenge names a rival,
 * hero.Fights() plays the fight and Report tells the outcome; a report without both steps before
 * it is refused. Where a test needs a certain score or fight count, it writes it into the role
 * with Become and goes on with messages. Each test starts a server of its own, so rankings and
 * daily counts stay apart.
 */
using Mofeng.Server.Activities;
using Msg.Pvpserver;

namespace Mofeng.Tests.Server.Play;

public class ContestTests
{
    [Fact]
    public async Task The_first_rival_is_the_weakest_and_every_fight_is_told_once()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        // Rank 0 stands for a hero who has not fought a contest yet; 5 is what a day allows.
        Assert.Equal((0, 5), await Standing());
        await hero.IsRefused(Report(won: true));
        var rival = (await hero.Does(Challenge)).GetScoreFightEnemyInfoRet.RoleInfo;
        Assert.Equal((1, 60, 5), ((int)rival.Uid, rival.BaseInfo.Attributes.Count, rival.BaseInfo.Taolu1.Count));
        Assert.NotEmpty(rival.Skill);
        await hero.IsRefused(Report(won: true)); // a contest was agreed, but not fought

        await hero.Fights();
        var result = (await hero.Does(Report(won: true))).ScoreFightRankRet;
        // A score starts at 1000 and a victory adds 20, so one win gives 1020 and ten give the
        // 1200 used further down.
        Assert.Equal((1020, 100, 10), (result.FightCapcityList.RoleInfo.Score, hero.User.Coin, hero.User.Jingji));
        await hero.IsRefused(Report(won: true));

        // After a won contest the game also reports a fight, with the opponent of an earlier one. That one must not count as beaten again.
        await hero.Does(new() { FightOver = new() { NpcId = 30001 } });
        Assert.Equal(0, hero.User.Yongqi);

        // Fights 2 to 5 use up the four contests left of the day. They are reported as lost, so
        // defeats count against the limit as well.
        for (var fight = 2; fight <= 5; fight++)
        {
            await hero.Does(Challenge);
            await hero.Fights();
            await hero.Does(Report(won: false));
        }
        Assert.Equal("今日次数已用完！明天再来。", await hero.IsRefused(Challenge));
        await hero.Become(player => player.User.Gold = 10);
        await hero.Does(new() { GoldRestoreScore = new() { Count = 1, RestoreType = Msg.Shop.RestoreType.BuyPvp } });
        await hero.Does(Challenge);

        await hero.Become(static player => player.Play.Contest!.Score = 1200); // the score after ten victories
        Assert.Equal("木剑组", (await hero.Does(List)).GetScoreFightRankListRet.RoleInfo.GroupName);
        // A day brings exactly one mail. It is also looked up in the stored record, where the
        // newest stands last, so it must have been saved.
        var mails = hero.Mails;
        await hero.Wait(TimeSpan.FromDays(1));
        Assert.Equal(mails + 1, hero.Mails);
        Assert.StartsWith("论剑台", server.Stored<Mofeng.Server.Store.RoleRecord>("record")[0].Mail[^1].Content);

        async Task<(int, int)> Standing()
        {
            var line = (await hero.Does(List)).GetScoreFightRankListRet.RoleInfo;
            return (line.Rank, line.RestCount);
        }
    }

    [Fact]
    public async Task Roles_of_one_server_stand_in_one_ranking()
    {
        await using var server = await RunningServer.Start();
        using var first = await Hero.Enter(server, "阿青");
        using var second = await Hero.Enter(server, "阿红");
        await first.Become(player => player.Play.Contest = new() { Score = 9000, Fights = 3 });
        await second.Become(player => player.Play.Contest = new() { Score = 8000, Fights = 3 });

        var list = (await second.Does(List)).GetScoreFightRankListRet;
        // Third of all: one opponent of the tables, then 9000 points, then 8000.
        Assert.Equal(3, list.RoleInfo.Rank);
        // The first line is the strongest opponent of the tables.
        Assert.Equal(["阿青", "阿红"], list.RankList.Skip(1).Take(2).Select(line => line.Name));
        Assert.All(list.RankList, line => Assert.True(line.BaseInfo is null && line.Rank > 0));
    }

    [Fact]
    public async Task With_equal_points_the_list_tells_a_hero_the_same_place_as_his_own_line()
    {
        await using var server = await RunningServer.Start();
        using var first = await Hero.Enter(server, "阿青");
        using var second = await Hero.Enter(server, "阿红");
        Hero[] heroes = [first, second];
        foreach (var hero in heroes)
            await hero.Become(player => player.Play.Contest = new() { Score = 8000, Fights = 3 });
        // Both heroes ask, because with a tie one of them could find matching places by mere luck
        // of the order. Single also fails if a hero is missing from the list or stands in it
        // twice.
        foreach (var hero in heroes)
        {
            var list = (await hero.Does(List)).GetScoreFightRankListRet;
            Assert.Equal(list.RoleInfo.Rank, list.RankList.Single(line => line.Uid == list.RoleInfo.Uid).Rank);
        }
    }

    [Fact]
    public async Task Whoever_beats_the_first_stands_above_him_until_midnight()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server, "阿青");
        await hero.Become(player => player.Play.Contest = new() { Score = 9000, Fights = 3 });
        var first = (await Ranking())[0];
        // With 9000 points the hero must not be first already, or the victory below would prove
        // nothing.
        Assert.NotEqual("阿青", first.Name);

        // The rival is set by hand, as a Challenge might name someone else. Fights and Report then
        // go the usual way.
        await hero.Become(player => player.Play.Fight = new() { Rival = (int)first.Uid });
        await hero.Fights();
        await hero.Does(Report(won: true));
        Assert.Equal(["阿青", first.Name], (await Ranking()).Take(2).Select(line => line.Name));

        await hero.Wait(TimeSpan.FromDays(1));
        Assert.Equal([first.Name, "阿青"], (await Ranking()).Take(2).Select(line => line.Name));

        async Task<IReadOnlyList<RoleInfo>> Ranking() => (await hero.Does(List)).GetScoreFightRankListRet.RankList;
    }

    [Fact]
    public async Task Another_hero_is_met_as_rivals_are_unless_he_is_much_stronger()
    {
        await using var server = await RunningServer.Start();
        using var first = await Hero.Enter(server, "阿青");
        using var second = await Hero.Enter(server, "阿红");
        var (one, other) = (first.User.Id, second.User.Id);

        await first.Become(static player => player.Play.Contest = new() { Score = 1000, Fights = 1 });
        Assert.DoesNotContain(other, await Met(first)); // no contest fought yet
        // Met writes a contest into the second hero as well. When he is missing again further
        // down, his doubled Hp is the reason and not a missing contest.
        var met = await Met(second);
        Assert.Contains(one, met);
        Assert.DoesNotContain(other, met);
        // Zip pairs each opponent with the next one: a, b, a passes, but a, a does not.
        Assert.DoesNotContain(met.Zip(met.Skip(1)), static pair => pair.First == pair.Second);

        await second.Become(static player => player.User.Attributes[(int)BpAttributeName.Hp].Value *= 2);
        Assert.DoesNotContain(other, await Met(first));
        Assert.Contains(one, await Met(second));
        // With 2000 points against 1000, the first hero is out of reach, although his strength is
        // the same as before.
        await first.Become(static player => player.Play.Contest.Score = 2000);
        Assert.DoesNotContain(one, await Met(second));

        async Task<List<int>> Met(Hero hero)
        {
            var opponents = new List<int>();
            while (opponents.Count < 30)
            {
                // Thirty contests are more than a day allows, and each victory would raise the
                // score, so both are put back before each challenge. LastOpponent is carried over,
                // or each challenge would start without knowing whom the hero met last.
                await hero.Become(static player => (player.Play.Contest, player.Today.Contests) =
                    (new() { Score = 1000, Fights = 1, LastOpponent = player.Play.Contest?.LastOpponent ?? 0 }, 0));
                opponents.Add((int)(await hero.Does(Challenge)).GetScoreFightEnemyInfoRet.RoleInfo.Uid);
                await hero.Fights();
                await hero.Does(Report(won: true));
            }

            return opponents;
        }
    }

    [Fact]
    public async Task Of_another_hero_only_what_the_fight_needs_is_told()
    {
        const int bareHands = 10201, gathers = 11402, spends = 11403, sword = 21000, coat = 22000;
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server, "阿青");
        using var other = await Hero.Enter(server, "阿红");
        // The other hero gets things that must stay untold, such as coins, a task and a coat. His
        // second set of arts is the chosen one, and in it the spending art stands before the
        // gathering one, which the answer has to turn round.
        await other.Become(static player =>
        {
            player.Play.Contest = new() { Score = 1040, Fights = 1 };
            (player.User.Coin, player.User.Gold, player.User.Menpai, player.User.Taolu) = (500, 50, 4, 2);
            player.User.Task.Add(10001);
            player.User.Item.Add(new BpBagData { Id = sword, Onlyid = 7, StrengthenCount = 3 });
            player.User.Item.Add(new BpBagData { Id = coat, Onlyid = 8 });
            (player.User.Taolu2[0], player.User.Taolu2[1]) = (spends, gathers);
        });

        var told = await Meet();
        var user = other.User;
        Assert.Equal(("阿红", 4, 1040), (told.Name, told.MenPai, told.Score));
        Assert.Equal([gathers, spends], told.Skill.Select(static art => art.Serial));
        // Messages are compared field by field, so anything told beyond this fails the test, be it
        // coins, tasks, the coat or the sword's Onlyid and StrengthenCount. The chosen second set
        // arrives as the first one.
        Assert.Equal(
            new BpUser
            {
                Id = user.Id, Name = "阿红", HeadIcon = user.HeadIcon, Sex = user.Sex, Menpai = 4, Taolu = 1, Taolu1 = { gathers, spends, 0, 0, 0 },
                Attributes = { user.Attributes.Select(static attribute => new BpAttribute { Value = attribute.Value }) },
                Item = { new BpBagData { Id = sword, Position = BpPosition.Wuqi } },
            }, told.BaseInfo);

        await other.Become(static player => player.User.Taolu2[1] = 0); // what is left can never be paid
        // Without the gathering art the spending one is dropped and bare hands take its place, so
        // the rival still has an art to fight with.
        Assert.Equal([bareHands], (await Meet()).Skill.Select(static art => art.Serial));

        async Task<RoleInfo> Meet()
        {
            // Who is met varies, so the hero tries until it is the other one. Writing a new
            // Contest also clears LastOpponent, so having met him before does not keep the second
            // call of Meet from finding him again.
            for (var tries = 0; tries < 100; tries++)
            {
                await hero.Become(static player => (player.Play.Contest, player.Today.Contests) = (new() { Score = 1040, Fights = 1 }, 0));
                if ((await hero.Does(Challenge)).GetScoreFightEnemyInfoRet.RoleInfo is var opponent && opponent.Uid == other.User.Id)
                    return opponent;
            }

            throw new InvalidOperationException("they never met");
        }
    }

    [Fact]
    public async Task The_tower_is_climbed_again_after_a_reset()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Game.Send(new() { ResetClimbTower = new() });
        Assert.Equal("0/0, 1 left, rewards ", await Floors()); // the hero is at the first floor, so there is nothing to begin anew
        Assert.Equal("还没有打赢过的层！先打赢一层。", await hero.IsRefused(new() { SweepTower = new() }));
        for (var keeper = 30001; keeper <= 30003; keeper++)
        {
            await hero.Fights();
            await hero.Does(new() { FightOver = new() { NpcId = keeper } });
        }

        Assert.Equal("3/3, 1 left, rewards 1 2 3", await Floors());
        // Tower victories count for a running activity too: three keepers, progress 3. Single
        // fails unless exactly one such activity runs.
        await hero.Become(static player =>
            Assert.Equal(3, ActivityList.ProgressIn(player, ActivityList.Running(player, ActivityConditionType.FightEnemy).Single()).Count));
        await hero.Does(new() { GetTowerReward = new() { Score = 2 } });
        Assert.Equal("已经领取过了！", await hero.IsRefused(new() { GetTowerReward = new() { Score = 2 } }));
        Assert.Equal("还没到那一步！", await hero.IsRefused(new() { GetTowerReward = new() { Score = 4 } }));
        Assert.Equal("打赢过的都扫完了！先重置，再从头扫荡。", await hero.IsRefused(new() { SweepTower = new() }));

        // The reset puts the floor back to 0 but keeps the best, 3, up to which the next sweep
        // climbs in one step. Reward 2 stays taken through both.
        await hero.Game.Send(new() { ResetClimbTower = new() });
        Assert.Equal("0/3, 0 left, rewards 1 3", await Floors());
        await hero.Does(new() { SweepTower = new() });
        // No reset is left, so this one changes nothing: the hero stays at 3/3 and does not fall
        // to 0/3.
        await hero.Game.Send(new() { ResetClimbTower = new() });
        Assert.Equal("3/3, 0 left, rewards 1 3", await Floors());

        await hero.Does(new() { BuyResetCount = new() });
        Assert.Equal("3/3, 1 left, rewards 1 3", await Floors());

        // Puts the whole standing into one text, so that one comparison covers the current floor,
        // the best floor, the resets left and the rewards still to be taken.
        async Task<string> Floors()
        {
            var list = (await hero.Does(new() { GetClimbingTowerList = new() })).GetClimbingTowerListRet;
            var role = list.RoleInfo;
            return $"{role.Score}/{role.MaxScore}, {role.TowerResetCount} left, rewards {string.Join(' ', list.TowerReward.Select(floor => floor.Score))}";
        }
    }

    private static C2GS List => new() { GetScoreFightRankList = new() };

    private static C2GS Challenge => new() { GetScoreFightEnemyInfo = new() };

    private static C2GS Report(bool won) => new() { ScoreFightRank = new ScoreFightRank { IsWin = won } };
}
