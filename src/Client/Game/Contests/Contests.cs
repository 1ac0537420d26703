using Mofeng.Rules.Sums;
using Msg.Pvpserver;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>The ranked contests: the hero's place in them, and what the last one has brought.</summary>
public sealed class Contests : Room
{
    public RoleInfo Standing { get; private set; } = new();

    /// <summary>What the last climb or contest has brought, in words. The next page about the tower or the contests shows them.</summary>
    public List<string> News { get; } = [];

    public void TellNews()
    {
        foreach (var line in News)
            Tell(line);
        News.Clear();
    }

    public bool Apply(GetScoreFightRankListRet list)
    {
        Standing = list.RoleInfo ?? new(); // null when the hero has no place yet
        return true;
    }

    /// <summary>The server's answer at the end of a contest, whether the hero has won, lost or left.</summary>
    public bool Apply(ScoreFightRankRet result) => IsGranted(result.Result, result.Reason) && End(result.Reward, result.FightCapcityList);

    /// <inheritdoc cref="Apply(ScoreFightRankRet)"/>
    public bool Apply(FightRankRet result) => IsGranted(result.Result, result.Reason) && End(result.Reward, result.FightCapcityList);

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
        Tell("虚弱已清除！");
        return true;
    }

    /// <summary>Tells the server how a contest has ended.</summary>
    internal void Report(RoleInfo rival, bool isWon)
    {
        Standing.Uid = Hero.Id;
        Standing.HeadId = KeyOf(Hero.HeadIcon);
        Standing.Name = Hero.Name;
        Link.Send(new C2GS
        {
            ScoreFightRank = new ScoreFightRank { MyRole = Standing, EnemyRole = rival, IsWin = isWon, Attributes = { Hero.Attributes } },
        });
    }

    internal override void Clear()
    {
        Standing = new();
        News.Clear();
    }

    /// <summary>
    /// Books the result of a contest, which pays coins and contest points. If the answer has no reward or no standing, that has not
    /// changed.
    /// </summary>
    private bool End(RewardBundle? reward, GetFightRankListRet? standing)
    {
        reward ??= new();
        Purse.Earn(Hero, new() { Coin = reward.Coin });
        Hero.Jingji = Figures.Balance(Hero.Jingji, reward.Jingji);
        if (reward.Jingji > 0)
            News.Add($"获得竞技点X{reward.Jingji}"); // told later: the player has not seen the opponent fall yet
        if (standing?.RoleInfo is { } now)
        {
            // If the game was closed before this answer came, the standing is empty. The old score is not known then, and no change is told.
            if (now.Uid == Standing.Uid && now.Score != Standing.Score)
                News.Add($"积分{now.Score - Standing.Score:+0;-0}");
            Standing = now;
        }

        ShowAnew(Stale.Money);
        return true;
    }

    private bool BuyChallenge(int price, int bought)
    {
        PayGold(price);
        Standing.TodayBuyCount = bought;
        Standing.RestCount++;
        Tell("挑战次数购买成功！");
        return true;
    }

    private static void PayGold(int price)
    {
        Purse.Pay(Hero, new() { Gold = price });
        ShowAnew(Stale.Money);
    }
}
