/*
 * Lets the player choose how many exchanges to buy and shows what they cost and yield. Wake asks
 * the server for today's state, and FillPage takes it from that answer, or from the answer to an
 * exchange, and opens the amount and the confirm button. Both sums are worked out from count and
 * the chosen amount, so they are redrawn whenever either changes.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataBuyCoin.DataHeader;

namespace Mofeng.Client.Shops;

/// <summary>Exchanges gold for coins. Each exchange of a day has its own price, so several at once cost the sum of their prices.</summary>
public sealed class BuyCoinscr : GamePart, IMessageObserver
{
    [Part("panel/close")] private readonly Button _close = null!;
    [Part("panel/gold")] private readonly Text _gold = null!;
    [Part("panel/coin")] private readonly Text _coin = null!;
    [Part("panel/amount")] private readonly Amount _amount = null!;
    [Part("panel/left")] private readonly Text _left = null!;
    [Part("panel/confirm")] private readonly Button _confirm = null!;

    private int count, maxcount;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.GoldCtCoinInfoRetFieldNumber:
                if (message.GoldCtCoinInfoRet is { Result: ResultType.Success } today)
                    FillPage(today.GoldCtCoin);
                return true;
            case GS2C.GoldCtCoinRetFieldNumber:
                if (message.GoldCtCoinRet is { Result: ResultType.Success } exchange)
                    FillPage(exchange.GoldCtCoin);
                return true;
            // Returns false although it acts: the message is news, not an answer to this page.
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber: // on a new day the price is low again
                GetPageData();
                return false;
            default:
                return false;
        }
    }

    protected override void Wake()
    {
        _close.SetClick(Element.Destroy);
        _amount.Changed += _ => ShowSum();
        GetPageData();
    }

    /// <summary>Asks the server for today's price. Until the answer comes nothing can be bought.</summary>
    private void GetPageData()
    {
        _amount.Most = 0;
        _left.Value = "";
        _confirm.SetClick(null);
        Link.Ask(this, new C2GS { GoldCtCoinInfo = new() });
    }

    private void FillPage(GCTCInfo today)
    {
        (count, maxcount) = (today.Count, today.MaxCount);
        // Never below zero: with maxcount 10 and count 12 this gives 0, not -2.
        var left = Math.Max(0, maxcount - count);
        _left.Value = $"(剩余购买次数：<color=#aa5a56>{left}</color>)";
        _amount.Most = left;
        _amount.Value = 1;
        // The next prices depend on count as well, so the sums are redrawn even if the amount was
        // 1 before.
        ShowSum();
        // With nothing left the button still takes a press, but only shows the tip.
        _confirm.SetClick(left > 0 ? Exchange : () => Game.Tips.Show("已达到今日购买上限！"));
    }

    private void ShowSum()
    {
        _gold.Value = $"{Sum(price)}";
        _coin.Value = $"{Sum(coin)}";
    }

    /// <summary>
    /// Starts from the count exchanges already made today; where Next finds no sum, 0 is shown.
    /// </summary>
    private long Sum(DataBuyCoin.DataHeader column) => GoldPrices.Next(Tables.data_BuyCoin, column, count, _amount.Value) ?? 0;

    private void Exchange() => Link.Ask(this, new C2GS { GoldCtCoin = new() { Count = _amount.Value } }, by: _confirm);
}
