/*
 * Books the server's answers to purchases, exchanges and donations into the hero's data. Each
 * Apply first asks IsGranted and returns false before purse or bag is touched if the request was
 * refused. Sums of money are overwritten with what the server says is left, never reckoned from a
 * price. Goods then go through Income.Take, in three of the sales by way of TakeHome, and
 * RefreshMoney comes after the new sum is stored.
 */
using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Msg.Npc;
using Msg.Popularity;
using Msg.Shop;
using Paid = Msg.Popularity.PopularityBuyGoodsRet.Types.MoneyType;

namespace Mofeng.Client.Game;

/// <summary>Changes bag and purse after purchases, exchanges and donations.</summary>
public sealed partial class StGame
{
    public bool Apply(DiamondBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        // Stored before TakeHome, which ends by asking for the money to be shown anew.
        bp_user.Gold = (int)sale.Gold;
        return TakeHome(sale.Item, sale.Goods, sale.Numb);
    }

    public bool Apply(PVPBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        bp_user.Jingji = sale.Jingji;
        return TakeHome(sale.Item, sale.Goods, sale.Numb);
    }

    public bool Apply(YongQiBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        bp_user.Yongqi = sale.YongQi;
        return TakeHome(sale.Item, sale.Goods, sale.Numb);
    }

    public bool Apply(PopularityBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        // Coin is what is left of the currency that MoneyType names, and ReduceCoin is the price.
        // With Gold, 70 and 30, the purse holds 70 gold and the tip tells of 30 spent.
        if (sale.MoneyType == Paid.Coin)
        {
            bp_user.Coin = (int)sale.Coin;
            ShowTips($"花费：{sale.ReduceCoin}铜币");
        }
        else if (sale.MoneyType == Paid.Gold)
        {
            bp_user.Gold = (int)sale.Coin;
            ShowTips($"花费：{sale.ReduceCoin}元宝");
        }

        // The loop tells of each item itself, so Take is asked to tell nothing; otherwise the
        // player would read it twice.
        if (Income.Take(sale.Item, Told.Nothing))
            foreach (var item in sale.Item)
                ShowTips($"获得：{item.Name}X{item.NumBag}");
        RefreshMoney();
        return true;
    }

    /// <summary>The hero has bought something from a person. The answer tells what is left in the purse, not the price.</summary>
    public bool Apply(NPCShopBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        // Any other currency leaves the purse as it is, but the item is still taken.
        switch ((Money)sale.MoneyType)
        {
            case Money.Coin: bp_user.Coin = sale.Coin; break;
            case Money.Gold: bp_user.Gold = sale.Coin; break;
            case Money.Gongxian: bp_user.Gongxian = sale.Coin; break;
        }

        Income.Take([sale.Item], Told.Things);
        RefreshMoney();
        return true;
    }

    public bool Apply(GoldCTCoinRet exchange)
    {
        if (!IsGranted(exchange.Result, exchange.Reason))
            return false;
        (bp_user.Coin, bp_user.Gold) = (exchange.RestCoin, exchange.RestGold);
        ShowTips($"获得铜币X{exchange.GetCoin}");
        RefreshMoney();
        return true;
    }

    /// <summary>The hero has donated something to a region.</summary>
    public bool Apply(PopularityDonateRet gift)
    {
        if (!IsGranted(gift.Result, gift.Reason))
            return false;
        // The region named in the request goes before the one in the answer. If neither lookup
        // finds a region, the gift still leaves the bag.
        if (GetPopularity(Link.Asked?.PopularityDonate?.MapId ?? gift.Popularity.MapId) is { } region)
            (region.Level, region.Exp, region.NextExp, region.Relation) =
                (gift.Popularity.Level, gift.Popularity.Exp, gift.Popularity.NextExp, gift.Popularity.Relation);
        Bag.Remove([gift.Item]);
        ShowTips($"捐赠{Catalogue.Name(gift.Item.Id, Tables)}X{gift.Item.NumBag}");
        return true;
    }

    /// <param name="items">What comes into the bag.</param>
    /// <param name="goods">The pack that was bought.</param>
    /// <param name="units">How many single things that makes.</param>
    private bool TakeHome(RepeatedField<RewardItem> items, DiamondGoods goods, int units)
    {
        // The message names the pack by GoodsId and appears only if Take reports success; the sale
        // counts as granted either way.
        if (Income.Take(items, Told.Nothing))
            ShowTips($"获得了{Catalogue.Name(goods.GoodsId, Tables)}X{units}!");
        RefreshMoney();
        return true;
    }
}
