using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Shops;

/// <summary>
/// The window in which the player chooses how many packs to buy. If the sum is more than the hero has, it is only shown in red: the server
/// decides.
/// </summary>
public sealed partial class ShopScr
{
    private const int Unlimited = 99_999;

    [Part("purchase")] private readonly Element _purchase = null!;
    [Part("purchase/panel/thing")] private readonly Thing _thing = null!;
    [Part("purchase/panel/name")] private readonly Text _name = null!;
    [Part("purchase/panel/price")] private readonly Text _price = null!;
    [Part("purchase/panel/amount")] private readonly Amount _amount = null!;
    [Part("purchase/panel/amount/all")] private readonly Element _all = null!;
    [Part("purchase/panel/amount/number")] private readonly InputField _number = null!;
    [Part("purchase/panel/total")] private readonly Text _total = null!;
    [Part("purchase/panel/buy")] private readonly Button _buy = null!;
    [Part("purchase/panel/cancel")] private readonly Button _cancel = null!;

    private DiamondGoods _chosen = new();

    private void BindPurchase()
    {
        _amount.Changed += _ => ShowTotal();
        _buy.SetClick(BuyOnclick);
        _cancel.SetClick(ClosePurchase);
    }

    private void OpenBuyPage(DiamondGoods goods)
    {
        _chosen = goods.Clone();
        _purchase.Active = true;
        _thing.Show(goods.GoodsId, goods.Num);
        _name.Value = Catalogue.Name(goods.GoodsId, Tables) ?? "";
        _price.Value = $"{GoldPrices.Pack(goods)}";
        // A pack that is sold out can still be asked for: the server tells the player why he gets none.
        _amount.Most = goods.Sellnum == -1 ? Unlimited : Math.Max(1, goods.Sellnum);
        _amount.Value = 1;
        _number.Interactable = goods.Sellnum != 0;
        _all.Active = goods.Sellnum != -1;
        ShowTotal();
    }

    private void ClosePurchase() => _purchase.Active = false;

    private void ShowTotal()
    {
        var total = (long)GoldPrices.Pack(_chosen) * _amount.Value;
        _total.Value = Game.GetUser().Gold < total ? $"<color=red>{total}</color>" : $"{total}";
    }

    private void BuyOnclick()
    {
        if (_number.Value.Length == 0)
            return;
        Link.Ask(this, new C2GS { DiamondBuyGoods = new() { Id = _chosen.Id, Num = _amount.Value, Type = _chosen.Type } });
        ClosePurchase();
    }
}
