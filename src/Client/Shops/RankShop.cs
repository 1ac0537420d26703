using Mofeng.Rules.Sums;

namespace Mofeng.Client.Shops;

/// <summary>The shop for points of the contests. Some goods are only for heroes with a good place in the ranking.</summary>
public sealed class RankShop : PointShop
{
    /// <summary>The hero's place in the ranking; 0 if he has none.</summary>
    private int RoleNowRank;

    protected override Money Points => Money.Jingji;

    protected override bool ReadAnswer(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.PvpShopListRetFieldNumber:
                if (message.PvpShopListRet is { Result: ResultType.Success } list)
                {
                    RoleNowRank = list.Rank;
                    Fill(list.PvpGoods);
                }

                return true;
            case GS2C.PvpBuyGoodsRetFieldNumber:
                if (message.PvpBuyGoodsRet is { Result: ResultType.Success } sale)
                    TakeFromShelf(sale.Goods, sale.Numb);
                return true;
            default:
                return false;
        }
    }

    protected override void AskForList() => Link.Ask(this, new C2GS { PvpShopList = new() });

    protected override C2GS Purchase(DiamondGoods goods) => new() { PvpBuyGoods = new() { Id = goods.Id, Num = 1 } };

    protected override string? Missing(DiamondGoods goods) =>
        RankGoods.IsOpen(goods, RoleNowRank) ? null : $"排名{goods.Buyneed}名内可购买";
}
