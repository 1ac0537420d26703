/*
 * Keeps a hero's tower progress in his play record. A won fight hands its opponent's id to
 * TryClear, which raises the floor counters, delivers the floor's reward and pushes the new
 * standing to the game.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Pvpserver;
using static Mofeng.Rules.Tables.DataTower.DataHeader;

namespace Mofeng.Server.Play.Fights;

/// <summary>The hero climbs the tower floor by floor. When he has beaten the keeper of the next floor, that floor is cleared.</summary>
internal static class TowerClimb
{
    /// <summary>Clears the next floor, if the beaten opponent is its keeper.</summary>
    public static void TryClear(Player player, int opponent)
    {
        var tower = Of(player);
        // Rows are keyed by floor number: with Score 4, row "5" is looked up. Above the last floor
        // there is no row, so nothing is cleared.
        if (!player.Tables.data_tower.TryGetValue($"{tower.Score + 1}", out var floor) || Opponent.ReportId(floor.GetInt(NPC)) != opponent)
            return;

        tower.Score++;
        player.Today.TowerFloors++;
        tower.Best = Math.Max(tower.Best, tower.Score);
        // The level follows Best, not Score: clearing floor 3 with Best 10 reads row "10", so
        // climbing lower floors again does not reduce it.
        player.User.DivisionLevel = player.Tables.data_tower[$"{tower.Best}"].GetInt(dwlv);

        var reward = TowerPages.Roll(player, floor.GetData(REWARD));
        var reason = player.Deliver(reward);
        player.Push(new ClimbingTowerRet { Reason = reason, Reward = reward, TowerList = new() { RoleInfo = Standing(player) } });
    }

    public static Tower Of(Player player) => player.Play.Tower ??= new();

    public static RoleInfo Standing(Player player)
    {
        var (tower, today) = (Of(player), player.Today);
        // Bought resets raise the maximum too: 1 from the table plus 2 bought, with 1 used, leaves
        // 2 of 3.
        var most = player.Tables.data_parameter.GetInt(DataParameter.DataHeader.tower_reset) + today.TowerResetsBought;
        return new()
        {
            Uid = player.Id,
            Name = player.User.Name,
            HeadId = $"{player.User.HeadIcon}",
            Rank = TowerRanking.Place(player),
            Score = tower.Score,
            MaxScore = tower.Best,
            TowerResetCount = most - today.TowerResets,
            TowerResetCountMax = most,
            TodayBuyCount = today.TowerResetsBought,
            DivisionLevel = player.User.DivisionLevel,
        };
    }
}
