using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Shops;

/// <summary>
/// The premium shop: packs for gold, some of them at a discount. This file keeps the lists of goods; the page for buying, the gold that the
/// player can get and the adverts stand in files of their own.
/// </summary>
public sealed partial class ShopScr : GamePart, IMessageObserver
{
    private const int DiscountList = 0, NormalList = 1, RechargeList = 2;

    private static readonly TimeSpan Period = TimeSpan.FromDays(7);

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Tabs")] private readonly Tabs _tabs = null!;
    [Part("panel/time")] private readonly Text _time = null!;
    [Part("panel/goods")] private readonly Rows _goods = null!;
    [Part("panel/packs")] private readonly Rows _packs = null!;

    private Msg.Role.Shop shoplist = new();
    private DateTime Refreshtime;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.ShopListFieldNumber:
                shoplist = message.ShopList.Clone();
                Refreshtime = Game.GetDateTime(shoplist.StartTime);
                StopRoutines();
                StartRoutine(Judgetime());
                Rrfreshpage();
                return true;
            case GS2C.DiamondBuyGoodsRetFieldNumber:
                if (message.DiamondBuyGoodsRet.Result == ResultType.Success)
                    TakeFromShelf(message.DiamondBuyGoodsRet.Goods, message.DiamondBuyGoodsRet.Numb);
                return true;
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber: // a new week has other goods
                ClosePurchase();
                GetShopList();
                ShowAdverts();
                return false;
            default:
                return ReadPayment(message);
        }
    }

    /// <summary>The time until the goods change, in its two largest units.</summary>
    public string ReturnTimenum(DateTime start)
    {
        var left = start + Period - Game.GetDateTime(Game.Gametime);
        return left switch
        {
            { Days: >= 1 } => $"刷新剩余时间：{left.Days}天{left.Hours}小时",
            { Hours: >= 1 } => $"刷新剩余时间：{left.Hours}小时{left.Minutes}分",
            { Minutes: >= 1 } => $"刷新剩余时间：{left.Minutes}分{left.Seconds}秒",
            { Seconds: >= 1 } => $"刷新剩余时间：{left.Seconds}秒",
            _ => "",
        };
    }

    public void ClosePage() => Element.Destroy();

    protected override void Wake()
    {
        _title.SetBackAction(ClosePage);
        _tabs.Changed += Open;
        BindPurchase();
        BindAdverts();
        GetShopList();
    }

    private void GetShopList() => Link.Ask(this, new C2GS { DiamondShopList = new() });

    private void Open(int tab)
    {
        _goods.Element.Active = tab != RechargeList;
        _packs.Element.Active = tab == RechargeList;
        _time.Element.Active = tab != RechargeList; // packs of gold do not change each week
        if (tab == RechargeList)
            GetPayList();
        else
            Rrfreshpage();
        _goods.ToTop();
    }

    private void Rrfreshpage()
    {
        _time.Value = ReturnTimenum(Refreshtime);
        if (_tabs.Chosen == DiscountList)
            _goods.Show(shoplist.DiscountShop, (GoodsCard card, DiamondGoods goods) =>
            {
                Show(card, goods);
                card.Reduce(Game.GetNumforChinese(goods.Discount), GoldPrices.Pack(goods));
            });
        else if (_tabs.Chosen == NormalList)
            _goods.Show<GoodsCard, DiamondGoods>(shoplist.NormalShop, Show);
    }

    private void Show(GoodsCard card, DiamondGoods goods) => card.Show(goods, Money.Gold, () => OpenBuyPage(goods));

    /// <summary>Counts a sale. The server tells how many things were bought, and the list counts packs of them.</summary>
    private void TakeFromShelf(DiamondGoods bought, int units)
    {
        foreach (var goods in shoplist.NormalShop.Concat(shoplist.DiscountShop).Where(goods => goods.Id == bought.Id && goods.Sellnum != -1))
            goods.Sellnum -= units / Math.Max(1, bought.Num);
        Rrfreshpage();
    }

    /// <summary>While days are left, the text changes only when the player turns a tab; on the last day it is renewed each second.</summary>
    private IEnumerator Judgetime()
    {
        yield return Wait.Until(() => Refreshtime + Period - Game.GetDateTime(Game.Gametime) < TimeSpan.FromDays(1));
        while (true)
        {
            _time.Value = ReturnTimenum(Refreshtime);
            yield return Wait.Seconds(1);
        }
    }
}
