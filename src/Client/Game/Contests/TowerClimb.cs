using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Pvpserver;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.Game;

/// <summary>The tower. The hero wins a floor in a fight, and the server's answer is told when he is back at the foot of the tower.</summary>
public sealed class TowerClimb : Room
{
    /// <summary>How far the hero has climbed, and how often he can still begin anew today.</summary>
    public RoleInfo Standing { get; private set; } = new();

    /// <summary>How many floors the hero has won since he last began the tower anew.</summary>
    public int Floor => Standing.Score;

    /// <summary>The highest floor that the hero has ever won.</summary>
    public int BestFloor => Standing.MaxScore;

    /// <summary>Floors whose reward for the first victory waits for the player.</summary>
    public HashSet<int> Rewards { get; } = [];

    /// <summary>
    /// Whether the hero gets something in the tower without a fight: a reward that waits, or, after beginning anew, the way back up to his
    /// best floor.
    /// </summary>
    public bool HasGift => Floor < BestFloor || Rewards.Any(static floor =>
        Game.Bag.HasRoomFor(Tables.data_tower.GetValueOrDefault(KeyOf(floor))?.GetData(DataTower.DataHeader.FREWARD) ?? ""));

    /// <summary>The name of the division that the hero has reached.</summary>
    public string Division => Tables.GetDataTowerRank(KeyOf(Hero.DivisionLevel))?.GetData(DataTowerRank.DataHeader.name) ?? "";

    public bool Apply(GetClimbingTowerListRet tower)
    {
        if (!IsGranted(tower.Result, tower.Reason))
            return false;
        Standing = tower.RoleInfo ?? Standing; // an answer without a standing means that it has not changed
        Rewards.Clear();
        Rewards.UnionWith(tower.TowerReward.Select(static floor => floor.Score));
        if (1 + Standing.TodayBuyCount - Standing.TowerResetCount > Game.GetDailyDoTimes(dailyItemType.Tower))
            Game.AddDailyDoTimes(dailyItemType.Tower);
        Game.OnPraticeIRefesh?.Invoke(); // the red point depends on the rewards that wait
        return true;
    }

    public bool Apply(ClimbingTowerRet climb)
    {
        if (!IsGranted(climb.Result, climb.Reason))
            return false;
        var (division, standing, reward) = (Division, climb.TowerList?.RoleInfo, climb.Reward ?? new());
        Hero.DivisionLevel = standing?.DivisionLevel ?? Hero.DivisionLevel;
        Game.Income.Take(reward, Told.Nothing);
        var news = Game.Contests.News;
        news.Add($"成功通关第{(standing?.Score is > 0 and var floor ? floor : Floor + 1)}层");
        news.AddRange(reward.Item.Select(static item => $"获得{Catalogue.Name(item.Id, Tables)}X{item.NumBag}"));
        if (Game.GetDailyDoTimes(dailyItemType.Tower) == 0)
            Game.AddDailyDoTimes(dailyItemType.Tower);
        if (Division != division)
            news.Add("闯关段位：" + Division);
        return true;
    }

    /// <summary>The server's answer when the hero has gone up to his best floor without a fight.</summary>
    public bool Apply(SweepTowerRet run)
    {
        if (!IsGranted(run.Result, run.Reason))
            return false;
        var reward = run.Reward ?? new();
        Game.Gains.Tell("铜钱", reward.Coin, isMoney: true);
        Game.Gains.Tell("勇气值", reward.Yongqi, isMoney: true);
        Game.Income.Take(reward, Told.Things);
        Standing = run.TowerList?.RoleInfo ?? Standing;
        Rewards.UnionWith(run.TowerList?.TowerReward.Select(static floor => floor.Score) ?? []);
        Game.OnPraticeIRefesh?.Invoke();
        return true;
    }

    public bool Apply(GetTowerRewardRet claim)
    {
        if (!IsGranted(claim.Result, claim.Reason))
            return false;
        Game.Income.Take(claim.Reward, Told.All);
        Rewards.Remove(claim.Score);
        Game.OnPraticeIRefesh?.Invoke();
        return true;
    }

    /// <summary>The player has bought one more chance to begin the tower anew today.</summary>
    public bool Apply(BuyResetCountRet purchase)
    {
        if (!IsGranted(purchase.Result, purchase.Reason))
            return false;
        Hero.Gold = purchase.Gold;
        Standing.TowerResetCountMax += purchase.TodayBuyCount - Standing.TodayBuyCount;
        Standing.TowerResetCount = purchase.Count;
        Standing.TodayBuyCount = purchase.TodayBuyCount;
        ShowAnew(Stale.Money);
        return true;
    }

    internal override void Clear()
    {
        Standing = new();
        Rewards.Clear();
    }
}
