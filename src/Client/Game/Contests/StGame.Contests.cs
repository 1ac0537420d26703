using Mofeng.Rules.Sums;
using Msg.Pvpserver;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>The ranked contests: <see cref="roleInfo"/> is how the hero stands in them.</summary>
public sealed partial class StGame
{
    private const int NoMaster = -1;

    public bool Apply(GetScoreFightRankListRet list)
    {
        roleInfo = list.RoleInfo;
        return true;
    }

    /// <summary>The end of a contest, won, lost or left.</summary>
    public bool Apply(ScoreFightRankRet result)
    {
        if (!IsGranted(result.Result, result.Reason))
            return false;
        EarnContest(result.Reward);
        roleInfo = result.FightCapcityList.RoleInfo;
        return true;
    }

    /// <summary>A further challenge for today.</summary>
    public bool Apply(GoldRestoreScoreRet purchase)
    {
        if (!IsGranted(purchase.Result, purchase.Reason))
            return false;
        Purse.Pay(bp_user, new() { Gold = purchase.ReduceGold });
        roleInfo.TodayBuyCount = purchase.TodayBuyCount;
        roleInfo.RestCount++;
        ShowTips("挑战次数购买成功！");
        RefreshMoney();
        return true;
    }

    private void ClearContests()
    {
        (roleInfo, enemyRoleInfo, enemy, towerInfo) = (new(), new(), new(), new());
        enemyskill.Clear();
        TowerRewards.Clear();
        TowerNews.Clear();
        MingwangNowindex = NoMaster;
    }

    /// <summary>Contests pay in coin and in points of their own.</summary>
    private void EarnContest(RewardBundle reward)
    {
        Purse.Earn(bp_user, new() { Coin = reward.Coin });
        bp_user.Jingji = Figures.Balance(bp_user.Jingji, reward.Jingji);
        ShowTips($"获得竞技点X{reward.Jingji}");
        RefreshMoney();
    }
}
