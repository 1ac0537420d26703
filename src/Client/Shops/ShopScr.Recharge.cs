/*
 * Shows the packs of gold and the advert offer in the shop, and handles the answers that belong to
 * them. Choosing the recharge tab leads to GetPayList, whose answer comes through Read and
 * ReadPayment to OpenChagrePanel; a press on a card then orders through _desk. BindAdverts has to
 * run before Listen or ReadPayment, because it creates that desk.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Act;
using Msg.Shop;

namespace Mofeng.Client.Shops;

/// <summary>The part of the shop where the player gets gold: he orders packs, or watches adverts.</summary>
public sealed partial class ShopScr
{
    [Part("panel/advert")] private readonly Text _advertText = null!;
    [Part("panel/watch")] private readonly Button _watch = null!;

    private CashDesk<ShopScr> _desk = null!;

    private void BindAdverts()
    {
        _desk = new(this);
        _watch.SetClick(() => Game.Adverts.Watch(this, Operate.Shangcheng, _watch));
        ShowAdverts();
    }

    protected override void Listen(bool listens)
    {
        _desk.Open(listens);
        Hook.Set(ref Game.YindaoLiandan, ShowPayList, listens);
        Hook.Set(ref Game.Action_RefreshMoney, ShowAdverts, listens); // also raised when the role comes back after a lost link
    }

    private bool ReadPayment(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.QueryChargeListRetFieldNumber:
                OpenChagrePanel(message.QueryChargeListRet);
                return true;
            case GS2C.ChargeVerifyRetFieldNumber: // the bonus for a first purchase may be used up now
                // On another tab nothing is asked, since Open fetches the list anyway when the
                // player turns to this one.
                if (_tabs.Chosen == RechargeList)
                    GetPayList();
                return true;
            case GS2C.WatchAnnouncementRetFieldNumber:
                ShowAdverts();
                // The text is renewed after any advert, but the method answers true only if the
                // advert was watched for Operate.Shangcheng.
                return message.WatchAnnouncementRet.Operate == Operate.Shangcheng;
            default:
                return _desk.Read(message);
        }
    }

    private void ShowPayList() => _tabs.Chosen = RechargeList;

    private void GetPayList() => Link.Ask(this, new C2GS { QueryChargeList = new() }, turnsPage: true);

    private void OpenChagrePanel(QueryChargeListRet offer) =>
        _packs.Show(offer.ChargeList, (RechargeCard card, ChargeList pack) =>
            card.Show(pack, !offer.FirstFree.Contains(pack.Id), by => _desk.Order(pack.Id, by)));

    private void ShowAdverts() => _advertText.Value = $"{Game.Adverts.Offer(Operate.Shangcheng, _watch)}　{Adverts.Truth}";
}
