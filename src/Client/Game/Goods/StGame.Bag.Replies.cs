using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Attr;
using Msg.Bag;
using Msg.Reward;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>
/// Changes bag and purse as the server's replies say. Each method tells the player what there is to tell, and returns whether the server
/// has granted the request.
/// </summary>
public sealed partial class StGame
{
    private const int MonthCard = 1;

    public bool Apply(GetRewardCenterRewardRet mails)
    {
        if (!IsGranted(mails.Result, mails.Reason))
            return false;
        foreach (var reward in mails.Reward)
            Income.Take(reward, Told.Things);
        RewardCount = Math.Max(0, RewardCount - mails.TagId.Count);
        _letters.RemoveAll(letter => mails.TagId.Contains(letter.TagId));
        Action_RefreshRewardBtn?.Invoke();
        return true;
    }

    /// <summary>The player has bought gold, or the month card with its days.</summary>
    public bool Apply(ChargeVerifyRet purchase)
    {
        if (!IsGranted(purchase.Result, purchase.Reason))
            return false;
        var pageTells = Link.About<string>();
        if (pageTells is null)
            ShowTips("充值成功");
        if (purchase.Id == MonthCard)
        {
            ChargeCardInfo.ContinueDays += Tables.data_Charge[$"{MonthCard}"].GetInt(DataCharge.DataHeader.days);
            ShowTips(pageTells ?? "购买成功！请前往<color=red>活动</color>领取奖励！");
        }

        ShowTips($"获得元宝X{purchase.Gold - bp_user.Gold}!");
        bp_user.Gold = purchase.Gold;
        RefreshMoney();
        OnActiveRefesh?.Invoke(true);
        return true;
    }
}
