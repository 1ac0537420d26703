using Mofeng.Client.Game;

namespace Mofeng.Client.Shops;

/// <summary>Sells for the points of the contests, some of it only to those who stand high.</summary>
public sealed class RankShop : PointShop
{
    /// <summary>The hero's place among all; 0 as long as he has none.</summary>
    private int RoleNowRank;

    protected override Money Points => Money.Jingji;

    public override bool Read(GS2C message)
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
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber: // the shelves are full again
                AskForList();
                return false;
            default:
                return false;
        }
    }

    protected override void AskForList() => Link.Ask(this, new C2GS { PvpShopList = new() });

    protected override C2GS Purchase(DiamondGoods goods) => new() { PvpBuyGoods = new() { Id = goods.Id, Num = 1 } };

    protected override string? Missing(DiamondGoods goods) =>
        goods.Buyneed == 0 || (RoleNowRank != 0 && RoleNowRank <= goods.Buyneed) ? null : $"排名{goods.Buyneed}名内可购买";
}
