/*
 * Shows the days left on the month card, with one button to buy it and one to fetch the daily
 * gold. Init redraws the page from the game's own data and asks the server for the charge list,
 * whose answer decides in Read whether the card can be bought now. Replies about a purchase or the
 * gold, a new day and a change of money all lead back to Init. Messages the page does not know go
 * to the cash desk, which Wake must have made before Read or Listen runs.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Activities;

/// <summary>Sells the month card, and pays out what it brings each day.</summary>
public sealed class ActiveChargeCArd : GamePart, IMessageObserver
{
    private const int MonthCard = 1;

    [Part("card/contentday")] private readonly Text _days = null!;
    [Part("card/about")] private readonly Text _about = null!;
    [Part("buy")] private readonly Button _buy = null!;
    [Part("buy/Text")] private readonly Text _buyCaption = null!;
    [Part("get")] private readonly Button _get = null!;
    [Part("get/Text")] private readonly Text _getCaption = null!;

    private CashDesk<ActiveChargeCArd> _desk = null!;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.MonthCardRetFieldNumber or GS2C.ChargeVerifyRetFieldNumber:
                Init();
                return true;
            // Only the answer to this page's own question counts; any other charge list falls
            // through to the desk. A list without the month card leaves the button on.
            case GS2C.QueryChargeListRetFieldNumber when Link.IsFor(this):
                var mustWait = message.QueryChargeListRet.ChargeList.Any(static pack => pack.Id == MonthCard && pack.WaitDays > 0);
                _buy.Interactable = !mustWait;
                _buy.Refused = mustWait ? () => _desk.Order(MonthCard, null) : null; // lets the server tell the player why
                return true;
            case GS2C.OnDayChangeFieldNumber:
                Init();
                // The day changes for the whole game, so the message is not claimed as this page's
                // own.
                return false;
            default:
                return _desk.Read(message);
        }
    }

    protected override void Wake()
    {
        _desk = new(this, "购买成功！");
        _buy.SetClick(() => _desk.Order(MonthCard, _buy));
        _get.SetClick(GetDailyReward);
        // The reason is looked up at each press, so it fits the state at that moment.
        _get.Refused = static () => Game.Tips.Show(Game.Recharge.WhyNoCardGold);
        if (Tables.data_Charge.GetValueOrDefault($"{MonthCard}") is { } card)
            _about.Value = $"入盟得{card.GetData(DataCharge.DataHeader.firstget)}元宝，\n{card.GetData(DataCharge.DataHeader.days)}天里每天领{card.GetData(DataCharge.DataHeader.dailyget)}。";
    }

    protected override void Enabled()
    {
        base.Enabled();
        Init();
    }

    protected override void Listen(bool listens)
    {
        _desk.Open(listens);
        Hook.Set(ref Game.Action_RefreshMoney, Init, listens); // also raised when the role comes back after a lost link
        Hook.Set(ref Game.OnActiveRefesh, SeeDate, listens);
    }

    private void Init()
    {
        var days = Game.ChargeCardInfo.ContinueDays;
        // The answer sets only the buy button and does not call Init, so asking here cannot go
        // round in a loop.
        Link.Ask(this, new C2GS { QueryChargeList = new() });
        _days.Value = $"剩余<color=#fbed80>{days}</color>天";
        _buyCaption.Value = days > 0 ? "续盟" : "入盟";
        _get.Interactable = Game.Recharge.IsCardGoldWaiting;
        // Reads the state set one line above. With 5 days left and no gold waiting it says that
        // today's was taken; with 0 days it keeps the plain caption, though the button is off.
        _getCaption.Value = days > 0 && !_get.Interactable ? "今日已领取" : "领取";
    }

    /// <summary>On a new day the player can fetch new gold.</summary>
    private void SeeDate(bool _) => Init();

    /// <summary>
    /// The reply comes back through Read, which calls Init and so sets the button and the days
    /// anew.
    /// </summary>
    private void GetDailyReward() => Link.Ask(this, new C2GS { MonthCard = new() }, by: _get);
}
