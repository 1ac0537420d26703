using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Pvpserver;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.Game;

/// <summary>The tower. The hero wins a floor in a fight, and the server's answer is told when he is back at the foot of the tower.</summary>
public sealed partial class StGame
{
    /// <summary>How far the hero has climbed, and how often he can still begin anew today.</summary>
    public RoleInfo towerInfo = new();

    /// <summary>Floors whose reward for the first victory waits for the player.</summary>
    public readonly HashSet<int> TowerRewards = [];

    /// <summary>How many floors the hero has won since he last began the tower anew.</summary>
    public int tower_score => towerInfo.Score;

    /// <summary>The highest floor that the hero has ever won.</summary>
    public int maxScore => towerInfo.MaxScore;

    /// <summary>
    /// Whether the hero gets something in the tower without a fight: a reward that waits, or, after beginning anew, the way back up to his
    /// best floor.
    /// </summary>
    public bool HasTowerGift => tower_score < maxScore || TowerRewards.Any(floor =>
        HasRoomFor(Tables.data_tower.GetValueOrDefault(KeyOf(floor))?.GetData(DataTower.DataHeader.FREWARD) ?? ""));

    public string DivisionName => Tables.GetDataTowerRank(KeyOf(bp_user.DivisionLevel))?.GetData(DataTowerRank.DataHeader.name) ?? "";

    public bool Apply(GetClimbingTowerListRet tower)
    {
        if (!IsGranted(tower.Result, tower.Reason))
            return false;
        towerInfo = tower.RoleInfo ?? towerInfo; // an answer without a standing means that it has not changed
        TowerRewards.Clear();
        TowerRewards.UnionWith(tower.TowerReward.Select(floor => floor.Score));
        if (1 + towerInfo.TodayBuyCount - towerInfo.TowerResetCount > GetDailyDoTimes(dailyItemType.Tower))
            AddDailyDoTimes(dailyItemType.Tower);
        OnPraticeIRefesh?.Invoke(); // the red point depends on the rewards that wait
        return true;
    }

    public bool Apply(ClimbingTowerRet climb)
    {
        if (!IsGranted(climb.Result, climb.Reason))
            return false;
        var (division, standing, reward) = (DivisionName, climb.TowerList?.RoleInfo, climb.Reward ?? new());
        bp_user.DivisionLevel = standing?.DivisionLevel ?? bp_user.DivisionLevel;
        Purse.Earn(bp_user, reward);
        Receive(reward.Item, isTold: false);
        ContestNews.Add($"成功通关第{(standing?.Score is > 0 and var floor ? floor : tower_score + 1)}层");
        ContestNews.AddRange(reward.Item.Select(item => $"获得{Catalogue.Name(item.Id, Tables)}X{item.NumBag}"));
        if (GetDailyDoTimes(dailyItemType.Tower) == 0)
            AddDailyDoTimes(dailyItemType.Tower);
        if (DivisionName != division)
            ContestNews.Add("闯关段位：" + DivisionName);
        RefreshMoney();
        return true;
    }

    /// <summary>The server's answer when the hero has gone up to his best floor without a fight.</summary>
    public bool Apply(SweepTowerRet run)
    {
        if (!IsGranted(run.Result, run.Reason))
            return false;
        var reward = run.Reward ?? new();
        Purse.Earn(bp_user, reward);
        Gains.Tell("铜钱", reward.Coin, isMoney: true);
        Gains.Tell("勇气值", reward.Yongqi, isMoney: true);
        Receive(reward.Item, isTold: true);
        towerInfo = run.TowerList?.RoleInfo ?? towerInfo;
        TowerRewards.UnionWith(run.TowerList?.TowerReward.Select(floor => floor.Score) ?? []);
        OnPraticeIRefesh?.Invoke();
        RefreshMoney();
        return true;
    }

    public bool Apply(GetTowerRewardRet claim)
    {
        if (!IsGranted(claim.Result, claim.Reason))
            return false;
        GetRewardItem(claim.Reward);
        TowerRewards.Remove(claim.Score);
        OnPraticeIRefesh?.Invoke();
        RefreshMoney();
        return true;
    }

    /// <summary>The player has bought one more chance to begin the tower anew today.</summary>
    public bool Apply(BuyResetCountRet purchase)
    {
        if (!IsGranted(purchase.Result, purchase.Reason))
            return false;
        bp_user.Gold = purchase.Gold;
        towerInfo.TowerResetCountMax += purchase.TodayBuyCount - towerInfo.TodayBuyCount;
        towerInfo.TowerResetCount = purchase.Count;
        towerInfo.TodayBuyCount = purchase.TodayBuyCount;
        RefreshMoney();
        return true;
    }
}
