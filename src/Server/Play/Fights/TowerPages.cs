/*
 * Answers the requests of the tower page from two numbers of the player's climb: Score, the floor
 * where the present climb stands, and Best, the highest floor beaten. First rewards depend on Best
 * and on the floors noted in Claimed, so a reset, which only sets Score back to 0, does not bring
 * them back. Sweeping pays the ordinary rewards of the floors between Score and Best, and then a
 * reset is needed before the next sweep.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Pvpserver;
using static Mofeng.Rules.Tables.DataTower.DataHeader;

namespace Mofeng.Server.Play.Fights;

/// <summary>The tower's page: first rewards, climbing again and running up to the best floor.</summary>
internal static class TowerPages
{
    private const string NoReward = "-1";

    public static GetClimbingTowerListRet List(Player player, GetClimbingTowerList request) => new()
    {
        RoleInfo = TowerClimb.Standing(player),
        RankList = { TowerRanking.Top(player) },
        TowerReward =
        {
            Floors(player, 1, TowerClimb.Of(player).Best)
                .Where(floor => IsWaiting(player, floor))
                .Select(floor => new TowerReward { Score = floor.GetInt(SERIAL) }),
        },
    };

    public static GetTowerRewardRet Claim(Player player, GetTowerReward request)
    {
        var tower = TowerClimb.Of(player);
        if (!player.Tables.data_tower.TryGetValue($"{request.Score}", out var floor) || floor.GetData(FREWARD) == NoReward)
            throw Refusal.Invalid;
        // Best and not Score is compared, so a first reward can still be fetched after a reset.
        if (request.Score > tower.Best)
            throw Refusal.Condition;
        if (!IsWaiting(player, floor))
            throw Refusal.Taken;

        tower.Claimed.Add(request.Score);
        return new() { Score = request.Score, Reward = player.Receive(Roll(player, floor.GetData(FREWARD))) };
    }

    /// <summary>Sends no reply. The game asks for the list next and sees there whether it has worked.</summary>
    public static void Reset(Player player, ResetClimbTower request)
    {
        // Without progress or without a reset left nothing changes, so a needless request does not
        // use up a reset.
        if (TowerClimb.Of(player).Score == 0 || TowerClimb.Standing(player).TowerResetCount < 1)
            return;
        player.Today.TowerResets++;
        TowerClimb.Of(player).Score = 0;
    }

    public static BuyResetCountRet BuyReset(Player player, BuyResetCount request)
    {
        // The price follows from how many resets were bought today, so it is looked up before the
        // count goes up. No price for the next one means that the day's limit is reached.
        player.PayGold(GoldPrices.Next(player.Tables.data_BuyTower, DataBuyTower.DataHeader.price, player.Today.TowerResetsBought) ?? throw Refusal.DayLimit);
        player.Today.TowerResetsBought++;
        return new() { Gold = player.User.Gold, Count = TowerClimb.Standing(player).TowerResetCount, TodayBuyCount = player.Today.TowerResetsBought };
    }

    public static SweepTowerRet Sweep(Player player, SweepTower request)
    {
        var tower = TowerClimb.Of(player);
        if (tower.Score >= tower.Best)
            throw new Refusal(tower.Best == 0 ? "还没有打赢过的层！先打赢一层。" : "打赢过的都扫完了！先重置，再从头扫荡。");

        // With Score 3 and Best 7, floors 4 to 7 are rolled and put together. This must happen
        // before Score is raised, or the range would be empty.
        var goods = Booking.Together(Floors(player, tower.Score + 1, tower.Best).Select(floor => Roll(player, floor.GetData(REWARD))));
        tower.Score = tower.Best;
        var reason = player.Deliver(goods);
        return new() { Reason = reason, Reward = goods, TowerList = new() { RoleInfo = TowerClimb.Standing(player) } };
    }

    /// <summary>
    /// An unknown bag gives an empty bundle, not an error.
    /// </summary>
    public static RewardBundle Roll(Player player, string bag) =>
        player.Tables.data_itembag.TryGetValue(bag, out var row) ? Parcel.Roll(player, row) : new();

    private static bool IsWaiting(Player player, DataTower floor) =>
        floor.GetData(FREWARD) != NoReward && !TowerClimb.Of(player).Claimed.Contains(floor.GetInt(SERIAL));

    /// <summary>
    /// Both ends are included: 4 to 7 gives 7 - 4 + 1 = 4 floors. Best 0 gives none, and Math.Max
    /// keeps a negative count from Range, which would throw.
    /// </summary>
    private static IEnumerable<DataTower> Floors(Player player, int first, int last) =>
        Enumerable.Range(first, Math.Max(0, last - first + 1)).Select(floor => player.Tables.data_tower[$"{floor}"]);
}
