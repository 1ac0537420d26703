/*
 * Sells goods for Yongqi points once the hero has climbed high enough. It gives PointShop the
 * requests for the list and for a purchase, reads both answers, and tells through Missing what
 * still bars a pack.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Shops;

/// <summary>The shop for courage from the tower. The higher the hero has climbed, the more he can buy.</summary>
public sealed class TowerShop : PointShop
{
    protected override Money Points => Money.Yongqi;

    protected override bool ReadAnswer(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.YongQiShopListRetFieldNumber:
                Fill(message.YongQiShopListRet.YongQiGoods);
                return true;
            case GS2C.YongQiBuyGoodsRetFieldNumber:
                if (message.YongQiBuyGoodsRet is { Result: ResultType.Success } sale)
                    TakeFromShelf(sale.Goods, sale.Numb);
                return true;
            default:
                return false;
        }
    }

    protected override void AskForList() => Link.Ask(this, new C2GS { YongQiShopList = new() });

    protected override C2GS Purchase(DiamondGoods goods) => new() { YongQiBuyGoods = new() { Id = goods.Id, Num = 1 } };

    protected override string? Missing(DiamondGoods goods)
    {
        // The floor comes from data_TowerShop under the id of the goods; without a row it is 0.
        // With a floor of 30, a best floor of 29 gives the refusal text, and 30 gives null.
        var floor = Tables.data_TowerShop.GetValueOrDefault($"{goods.Id}")?.GetInt(DataTowerShop.DataHeader.buyneed) ?? 0;
        return Game.TowerClimb.BestFloor >= floor ? null : $"通关{floor}层后开放购买";
    }
}
