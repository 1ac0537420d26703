/*
 * Sends the requests of contests and tower straight through the network controller and checks what
 * the replies make of the game's state. Each test enters with a hero prepared for it, and Ask
 * wraps a request whose reply the next check depends on. The order of requests matters: a win
 * counts only after an opponent was asked for and SyncAttr has announced the fight. One test goes
 * without requests and hands empty replies to Apply directly.
 */
using Mofeng.Client.Net;
using Msg.Pvpserver;

namespace Mofeng.Tests.Client.Contests;

/// <summary>What contests and tower bring and cost. Played on the real server and without pages.</summary>
[Collection(GameCollection.Name)]
public sealed class StandingTests
{
    private const int FirstKeeper = 30001;

    [Fact]
    public async Task A_contest_counts_once_and_further_challenges_cost_their_price()
    {
        // Eight gold pays for the first challenge at 5 and leaves 3, too little for the second.
        await using var role = await RoleInPlay.Enter(player => player.User.Gold = 8);
        var game = role.Game;
        role.Ask(() => Send(new() { GetScoreFightRankList = new() }), 84);
        Assert.Equal((5, 0), (game.Contests.Standing.RestCount, game.Contests.Standing.TodayBuyCount));

        role.Ask(() => Send(Report(won: true)), 85);
        Assert.Equal(0, game.bp_user.Jingji); // the hero has won without having challenged anyone, so it does not count
        role.Ask(() => Send(new() { GetScoreFightEnemyInfo = new() }), 86);
        role.Ask(() => Send(new() { SyncAttr = new() }), 83);
        role.Ask(() => Send(Report(won: true)), 85);
        // One challenge is used (5 - 1 = 4), and the score of 1020 already holds the 20 points
        // that the news tells of.
        Assert.Equal((10, 100, 4, 1020), (game.bp_user.Jingji, game.bp_user.Coin, game.Contests.Standing.RestCount, game.Contests.Standing.Score));
        Assert.Equal(["获得竞技点X10", "积分+20"], game.Contests.News); // kept until the page has shown how the opponent falls

        Buy();
        Assert.Equal((3, 5, 1), (game.bp_user.Gold, game.Contests.Standing.RestCount, game.Contests.Standing.TodayBuyCount));
        Buy(); // too expensive: the second one costs more gold than the hero has left
        Assert.Equal((3, 5, 1), (game.bp_user.Gold, game.Contests.Standing.RestCount, game.Contests.Standing.TodayBuyCount));
        role.Agrees();

        void Buy() => role.Ask(() => Send(new() { GoldRestoreScore = new() { RestoreType = Msg.Shop.RestoreType.BuyPvp, Count = 1 } }), 87);
    }

    [Fact]
    public async Task What_a_reply_does_not_tell_has_not_changed()
    {
        await using var role = await RoleInPlay.Enter(player => player.User.Jingji = 7);
        var game = role.Game;
        (game.Contests.Standing.RestCount, game.TowerClimb.Standing.Score) = (3, 4);
        // A field missing from a protobuf message reads as zero or null. Copied blindly, it would
        // wipe out the 7, 3 and 4 set above.
        Assert.True(game.Contests.Apply(new ScoreFightRankRet()));
        Assert.True(game.Contests.Apply(new FightRankRet { FightCapcityList = new() }));
        Assert.True(game.TowerClimb.Apply(new GetClimbingTowerListRet()));
        Assert.True(game.TowerClimb.Apply(new ClimbingTowerRet()));
        Assert.True(game.TowerClimb.Apply(new SweepTowerRet { TowerList = new() }));
        Assert.Equal((7, 3, 4), (game.bp_user.Jingji, game.Contests.Standing.RestCount, game.TowerClimb.Standing.Score));
        // The floor in the news is counted from the known standing, 4 + 1 = 5, though Score itself
        // stays 4.
        Assert.Equal(["成功通关第5层"], game.Contests.News);
    }

    [Fact]
    public async Task The_tower_is_climbed_run_up_and_begun_anew()
    {
        // The gold is there for BuyResetCount at the end.
        await using var role = await RoleInPlay.Enter(player => (player.User.Taolu, player.User.Gold) = (1, 100));
        var game = role.Game;
        for (var floor = 0; floor < 3; floor++)
        {
            // Each round asks for the list, announces the fight and reports the keeper of that
            // floor as beaten: 30001, 30002, 30003.
            List();
            role.Ask(() => Send(new() { SyncAttr = new() }), 83);
            role.Ask(() => Send(new() { FightOver = new() { NpcId = FirstKeeper + floor } }), 11);
            Assert.Equal($"成功通关第{floor + 1}层", game.Contests.News[0]);
            // The check above reads News[0], so the line of this floor must be gone before the
            // next one is won.
            game.Contests.News.Clear();
            role.Agrees();
        }

        List();
        Assert.Equal((3, 3, 1), (game.TowerClimb.Floor, game.TowerClimb.BestFloor, game.TowerClimb.Standing.TowerResetCount));
        Assert.Equal([1, 2, 3], game.TowerClimb.Rewards.Order());
        role.Ask(() => Send(new() { GetTowerReward = new() { Score = 2 } }), 15);
        Assert.Equal([1, 3], game.TowerClimb.Rewards.Order());

        // Sent without Ask: the list asked for next shows what the reset has done. The floor falls
        // to 0, the best one stays 3.
        Send(new() { ResetClimbTower = new() });
        List();
        Assert.Equal((0, 3, 0), (game.TowerClimb.Floor, game.TowerClimb.BestFloor, game.TowerClimb.Standing.TowerResetCount));
        role.Ask(() => Send(new() { SweepTower = new() }), 37);
        Assert.Equal((3, 0), (game.TowerClimb.Floor, game.TowerClimb.Standing.TowerResetCount));
        // Running up to floor 3 again does not bring back the reward of floor 2 that was already
        // taken.
        Assert.Equal([1, 3], game.TowerClimb.Rewards.Order());
        role.Ask(() => Send(new() { BuyResetCount = new() }), 36);
        // The copy keeps what the game worked out from the purchase, so the list that comes next
        // can be compared with it.
        var bought = game.TowerClimb.Standing.Clone();
        List();
        Assert.Equal(game.TowerClimb.Standing, bought);
        Assert.Equal((1, 2), (bought.TowerResetCount, bought.TowerResetCountMax));
        role.Agrees();

        void List() => role.Ask(() => Send(new() { GetClimbingTowerList = new() }), 10);
    }

    private static void Send(C2GS request) => StNetworkController.GetInstance().Send(request);

    private static C2GS Report(bool won) => new() { ScoreFightRank = new ScoreFightRank { IsWin = won } };
}
