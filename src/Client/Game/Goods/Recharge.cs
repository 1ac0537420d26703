using Mofeng.Rules.Tables;
using Msg.Act;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>What the player gets for real money: gold, and the month card, which brings some more each day.</summary>
public sealed class Recharge : Room
{
    private const int MonthCard = 1;

    /// <summary>The month card runs, and today's gold has not been fetched. At midnight it is gone, so the card has a red point until then.</summary>
    public bool IsCardGoldWaiting => Card.ContinueDays > 0 && Game.GetDateTime(Card.GetTime).Date < Game.GetDateTime(Game.Gametime).Date;

    /// <summary>Shown to a player who wants the month card's gold when there is none for him today.</summary>
    public string WhyNoCardGold => Card.ContinueDays < 1 ? "请先加入豪杰联盟，方可领取！" : "今日已领取！";

    private static ChargeCard Card => Game.ChargeCardInfo;

    /// <summary>The player has bought gold, or the month card with its days.</summary>
    public bool Apply(ChargeVerifyRet purchase)
    {
        if (!IsGranted(purchase.Result, purchase.Reason))
            return false;
        var pageTells = Link.About<string>();
        if (pageTells is null)
            Tell("充值成功");
        if (purchase.Id == MonthCard)
        {
            Card.ContinueDays += Tables.data_Charge[$"{MonthCard}"].GetInt(DataCharge.DataHeader.days);
            Tell(pageTells ?? "购买成功！请前往<color=red>活动</color>领取奖励！");
        }

        Tell($"获得元宝X{purchase.Gold - Hero.Gold}!");
        Hero.Gold = purchase.Gold;
        ShowAnew(Stale.Money);
        Game.OnActiveRefesh?.Invoke(true);
        return true;
    }

    /// <summary>The player has fetched the gold that a month card brings each day.</summary>
    public bool Apply(MonthCardRewardRet day)
    {
        if (!IsGranted(day.Result, day.Reason))
            return false;
        if (day.ChargeCard is { } card)
            Game.ChargeCardInfo = card.Clone();
        if (day.AddGold > 0)
            Hero.Gold = day.Gold;
        Card.GetTime = Game.Gametime; // fetched now, or earlier today
        Tell(day.AddGold > 0 ? $"获得元宝X{day.AddGold}" : WhyNoCardGold);
        ShowAnew(Stale.Money);
        Game.OnActiveRefesh?.Invoke(true);
        return true;
    }
}
