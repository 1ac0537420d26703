using Mofeng.Rules.Sums;
using Msg.Pvpserver;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>The ranked contests. <see cref="roleInfo"/> is the hero's place in them.</summary>
public sealed partial class StGame
{
    /// <summary>Messages about what the last climb or contest has brought. The next page about the tower or the contests shows them.</summary>
    public readonly List<string> ContestNews = [];

    public void TellContestNews()
    {
        foreach (var line in ContestNews)
            Tips.Show(line);
        ContestNews.Clear();
    }

    public bool Apply(GetScoreFightRankListRet list)
    {
        roleInfo = list.RoleInfo ?? new(); // null when the hero has no place yet
        return true;
    }

    /// <summary>The server's answer at the end of a contest, whether the hero has won, lost or left.</summary>
    public bool Apply(ScoreFightRankRet result) => IsGranted(result.Result, result.Reason) && EndContest(result.Reward, result.FightCapcityList);

    /// <inheritdoc cref="Apply(ScoreFightRankRet)"/>
    public bool Apply(FightRankRet result) => IsGranted(result.Result, result.Reason) && EndContest(result.Reward, result.FightCapcityList);

    /// <summary>The player has bought one more challenge for today.</summary>
    public bool Apply(GoldRestoreScoreRet purchase) =>
        IsGranted(purchase.Result, purchase.Reason) && BuyChallenge(purchase.ReduceGold, purchase.TodayBuyCount);

    /// <summary>The player has bought one more challenge, or an end to the wait for the next one.</summary>
    public bool Apply(GoldRestoreRet purchase)
    {
        if (!IsGranted(purchase.Result, purchase.Reason))
            return false;
        if (purchase.RestoreType != RestoreType.PvpRestore)
            return BuyChallenge(purchase.ReduceGold, purchase.TodayBuyCount);
        PayGold(purchase.ReduceGold);
        Tips.Show("虚弱已清除！");
        return true;
    }

    /// <summary>
    /// Books the result of a contest, which pays coins and contest points. If the answer has no reward or no standing, that has not
    /// changed.
    /// </summary>
    private bool EndContest(RewardBundle? reward, GetFightRankListRet? standing)
    {
        reward ??= new();
        Purse.Earn(bp_user, new() { Coin = reward.Coin });
        bp_user.Jingji = Figures.Balance(bp_user.Jingji, reward.Jingji);
        if (reward.Jingji > 0)
            ContestNews.Add($"获得竞技点X{reward.Jingji}"); // told later: the player has not seen the opponent fall yet
        if (standing?.RoleInfo is { } now)
        {
            // If the game was closed before this answer came, roleInfo is empty. The old score is not known then, and no change is told.
            if (now.Uid == roleInfo.Uid && now.Score != roleInfo.Score)
                ContestNews.Add($"积分{now.Score - roleInfo.Score:+0;-0}");
            roleInfo = now;
        }

        RefreshMoney();
        return true;
    }

    private bool BuyChallenge(int price, int bought)
    {
        PayGold(price);
        roleInfo.TodayBuyCount = bought;
        roleInfo.RestCount++;
        Tips.Show("挑战次数购买成功！");
        return true;
    }

    private void PayGold(int price)
    {
        Purse.Pay(bp_user, new() { Gold = price });
        RefreshMoney();
    }

    private void ClearContests()
    {
        (roleInfo, towerInfo) = (new(), new());
        TowerRewards.Clear();
        ContestNews.Clear();
    }
}
