using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Pvpserver;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.Game;

/// <summary>The tower. A floor is won in a fight and told of when the hero is back at its foot.</summary>
public sealed partial class StGame
{
    /// <summary>How far the hero has climbed, and what is left of today's new starts.</summary>
    public RoleInfo towerInfo = new();

    /// <summary>Floors whose first reward waits.</summary>
    public readonly HashSet<int> TowerRewards = [];

    /// <summary>Floors cleared since the last start, and the best floor ever.</summary>
    public int tower_score => towerInfo.Score;

    public int maxScore => towerInfo.MaxScore;

    /// <summary>Something waits in the tower beside today's climb: a reward, or after a new start the way back up without a fight.</summary>
    public bool HasTowerGift => tower_score < maxScore || TowerRewards.Any(floor =>
        HasRoomFor(Tables.data_tower.GetValueOrDefault(KeyOf(floor))?.GetData(DataTower.DataHeader.FREWARD) ?? ""));

    public string DivisionName => Tables.GetDataTowerRank(KeyOf(bp_user.DivisionLevel))?.GetData(DataTowerRank.DataHeader.name) ?? "";

    public bool Apply(GetClimbingTowerListRet tower)
    {
        if (!IsGranted(tower.Result, tower.Reason))
            return false;
        towerInfo = tower.RoleInfo ?? towerInfo; // what is not told has not changed
        TowerRewards.Clear();
        TowerRewards.UnionWith(tower.TowerReward.Select(floor => floor.Score));
        if (1 + towerInfo.TodayBuyCount - towerInfo.TowerResetCount > GetDailyDoTimes(dailyItemType.Tower))
            AddDailyDoTimes(dailyItemType.Tower);
        OnPraticeIRefesh?.Invoke(); // a reward may wait, or wait no longer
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

    /// <summary>Up to the best floor without a fight.</summary>
    public bool Apply(SweepTowerRet run)
    {
        if (!IsGranted(run.Result, run.Reason))
            return false;
        var reward = run.Reward ?? new();
        Purse.Earn(bp_user, reward);
        Gains.Tell("铜钱", reward.Coin);
        Gains.Tell("勇气值", reward.Yongqi);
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

    /// <summary>One more new start for today.</summary>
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
