/*
 * Tests what a hero does on the map and in trials: gathering, opening a region, and entering a
 * trial that is cut short. Most tests send the game's requests through a Hero and check the
 * answers. The trial test calls the server's methods on the player directly, then restarts the
 * server and logs in again to see what was kept. Time passes only by moving the server's clock,
 * and the expected numbers for vitality follow from that.
 */
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Travel;

namespace Mofeng.Tests.Server.Play;

public class TravelTests
{
    private const int HerbPlace = 26002;
    private const int Herbs = 101;

    [Fact]
    public async Task Gathering_takes_vitality_and_teaches()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);

        var worked = (await hero.Does(Gather(HerbPlace))).GatherRet;
        // One piece of work costs 2 vitality and teaches 3 of the 15 points for the next level.
        Assert.Equal((1, 3, 15, 98), (worked.WorkSkill.Level, worked.WorkSkill.Exp, worked.WorkSkill.NextExp, worked.Vitality));
        await hero.Does(Fetch(server, HerbPlace));
        // One Gather pays for one find, so a second fetch without new work is refused.
        await hero.IsRefused(Fetch(server, HerbPlace));

        await hero.IsRefused(Gather(26001));
        Assert.Equal("采集等级不足！", await hero.IsRefused(Gather(Place("25037"))));
        // Work costs 2, so 1 is just too little.
        await hero.Become(player => player.User.Vitality = 1);
        Assert.Equal("活力不足！去“生活”里歇一会儿。", await hero.IsRefused(Gather(HerbPlace)));

        // A point of vitality comes back every 300 seconds. After 301 seconds the hero has 2 and
        // spends both. At 601 seconds the next point has come, and about 299 seconds remain until
        // another.
        await hero.Wait(TimeSpan.FromSeconds(301));
        // Vigour grows with time, also when the game has not asked for it.
        Assert.Equal(0, (await hero.Does(Gather(HerbPlace))).GatherRet.Vitality);
        await hero.Wait(TimeSpan.FromSeconds(300));
        var rested = (await hero.Does(new() { Vitality = new() })).VitalityRet;
        Assert.Equal(1, rested.Vitality);
        Assert.InRange(rested.NextGetVitalityTime, 290, 299);

        int Place(string npc) => int.Parse(server.World.Tables.data_mapEvemt.First(spot => spot.Value.GetData(DataMapEvent.DataHeader.NPCID) == npc).Key);
    }

    /// <summary>The reeds have disappeared from the map already, and the first task that asks for them needs three of the four.</summary>
    [Fact]
    public async Task What_was_picked_up_counts_also_when_the_requests_come_at_once()
    {
        // This place needs no Gather request, so the four fetches follow each other directly, with
        // no time passing between them.
        const int Reeds = 26001;
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        for (var cut = 0; cut < 4; cut++)
            Assert.Single((await hero.Does(Fetch(server, Reeds))).GetRewardInfoRet.Reward.Item);
    }

    /// <summary>
    /// The drop is read from the row of the place itself, so that the request names the reward that
    /// belongs there.
    /// </summary>
    private static C2GS Fetch(RunningServer server, int place) => new()
    {
        GetRewardInfo = new() { Field = 6, TaskId = place, ItemBagId = { server.World.Tables.data_mapEvemt[$"{place}"].GetInt(DataMapEvent.DataHeader.DROP) } },
    };

    [Fact]
    public async Task A_region_opens_with_its_task()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // The same request is sent three times: refused before the task is taken, then accepted
        // twice. Single, further down, proves that the repetition adds no second region.
        C2GS open = new() { UnsealPopularity = new() { Id = 20031 } };

        await hero.IsRefused(open);
        await hero.Does(new() { ReceiptTask = new() { TaskId = 10292 } });
        await hero.Does(open);
        await hero.Does(open);
        var region = (await hero.Game.Enter(hero.User.Id)).PlayerDataInfo.Popularity.PopularityInfo.Single();
        Assert.Equal((20031, 1, 100, "过客", true), (region.MapId, region.Level, region.NextExp, region.Relation, region.Unseal));
    }

    /// <summary>
    /// The skill is the same for each place, also for those where the test expects a refusal.
    /// </summary>
    private static C2GS Gather(int place) => new() { Gather = new() { Id = place, WorkSkillId = Herbs } };

    /// <summary>A hero who comes back to the game stands outside the trial. If he has not fought yet, he gets his entry back.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    [InlineData(false, 0, 0, 5)]
    [InlineData(false, 0, 0, -5)]
    [InlineData(true, 1, 0, 5)]
    [InlineData(false, 0, 5, 0)]
    public async Task A_trial_that_ended_with_the_game_costs_an_entry_only_after_a_fight(bool hasFought, int entries, int wrongThen = 0, int wrongLater = 0)
    {
        await using var server = await RunningServer.Start();
        server.Clock.Move(TimeSpan.FromDays(wrongThen));
        using var first = await server.Play();
        server.Change(first, player =>
        {
            // Entering alone costs nothing for good. It is CountTurn that makes it a trial in
            // which the hero has fought.
            var open = Trials.List(player, new()).TrialInfo.First(static trial => trial.IsActive);
            Trials.Enter(player, new() { Id = open.Id, Difficulty = open.Difficulty });
            if (hasFought)
                OpenFight.CountTurn(player, new());
        });

        // Moves the clock from the date of the entry to the second wrong date, for example from 5
        // days ahead to 0. The count is not checked yet, since that date may be another day. The
        // next call returns to the true date, where it must be right.
        await ComeBack(wrongLater - wrongThen);
        Assert.Equal(entries, await ComeBack(-wrongLater));
        // Coming back once more must neither charge the entry nor give it back a second time.
        Assert.Equal(entries, await ComeBack());

        // The server restarts together with the game, and meanwhile the clock is changed.
        async Task<int> ComeBack(int days = 0)
        {
            // The clock moves while the server is down, so the server can learn of it only from
            // what it has stored.
            await server.Restart(() => server.Clock.Move(TimeSpan.FromDays(days)));
            using var client = await server.Connect();
            await client.LogIn(first.Session.Account);
            await client.Enter(first.Role.User.BpUser.Id);
            var spent = 0;
            server.Change(client, player => spent = player.Today.Trials);
            return spent;
        }
    }
}
