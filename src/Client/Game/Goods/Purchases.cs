/*
 * Books the server's answers about purchases, money exchange and donations into the hero's purse,
 * bag and standing with a region. Each Apply first asks IsGranted and returns false before booking
 * anything if the answer is refused. Balances are then overwritten with the figures in the answer,
 * not reckoned from a price, while bought goods go through Game.Income.Take. The shop answers that
 * name a pack share TakeHome for the goods, the message and the refresh. A donation runs the other
 * way: it takes a thing out of the bag and leaves the purse alone.
 */
using Mofeng.Rules.Sums;
using Msg.Npc;
using Msg.Popularity;
using Msg.Shop;
using Paid = Msg.Popularity.PopularityBuyGoodsRet.Types.MoneyType;

namespace Mofeng.Client.Game;

/// <summary>What the hero buys in shops and from people. The answers tell what is left in the purse, not the price.</summary>
public sealed class Purchases : Room
{
    public bool Apply(DiamondBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        Hero.Gold = (int)sale.Gold;
        return TakeHome(sale.Item, sale.Goods, sale.Numb);
    }

    public bool Apply(PVPBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        Hero.Jingji = sale.Jingji;
        return TakeHome(sale.Item, sale.Goods, sale.Numb);
    }

    public bool Apply(YongQiBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        Hero.Yongqi = sale.YongQi;
        return TakeHome(sale.Item, sale.Goods, sale.Numb);
    }

    public bool Apply(PopularityBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        // The field Coin holds the new balance of whichever money was paid, so a sale for gold
        // reads it too. Another money type leaves the purse as it is.
        if (sale.MoneyType == Paid.Coin)
        {
            Hero.Coin = (int)sale.Coin;
            Tell($"花费：{sale.ReduceCoin}铜币");
        }
        else if (sale.MoneyType == Paid.Gold)
        {
            Hero.Gold = (int)sale.Coin;
            Tell($"花费：{sale.ReduceCoin}元宝");
        }

        // Take books what fits and returns false if even one thing found no room. With two of
        // three things booked, none is named here.
        if (Game.Income.Take(sale.Item, Told.Nothing))
            foreach (var item in sale.Item)
                Tell($"获得：{item.Name}X{item.NumBag}");
        ShowAnew(Stale.Money);
        return true;
    }

    /// <summary>The hero has bought something from a person.</summary>
    public bool Apply(NPCShopBuyGoodsRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        switch ((Money)sale.MoneyType)
        {
            case Money.Coin: Hero.Coin = sale.Coin; break;
            case Money.Gold: Hero.Gold = sale.Coin; break;
            case Money.Gongxian: Hero.Gongxian = sale.Coin; break;
        }

        // Told.Things lets Income announce the goods, so no message is needed here.
        Game.Income.Take([sale.Item], Told.Things);
        ShowAnew(Stale.Money);
        return true;
    }

    /// <summary>The player has changed gold into coins.</summary>
    public bool Apply(GoldCTCoinRet exchange)
    {
        if (!IsGranted(exchange.Result, exchange.Reason))
            return false;
        (Hero.Coin, Hero.Gold) = (exchange.RestCoin, exchange.RestGold);
        Tell($"获得铜币X{exchange.GetCoin}");
        ShowAnew(Stale.Money);
        return true;
    }

    /// <summary>The hero has donated something to a region.</summary>
    public bool Apply(PopularityDonateRet gift)
    {
        if (!IsGranted(gift.Result, gift.Reason))
            return false;
        // The region comes from the donation request being answered, or else from the answer
        // itself. If no such region is found, only its standing is skipped: the gift still leaves
        // the bag.
        if (Game.GetPopularity(Link.Asked?.PopularityDonate?.MapId ?? gift.Popularity.MapId) is { } region)
            (region.Level, region.Exp, region.NextExp, region.Relation) =
                (gift.Popularity.Level, gift.Popularity.Exp, gift.Popularity.NextExp, gift.Popularity.Relation);
        Game.Bag.Remove([gift.Item]);
        Tell($"捐赠{Catalogue.Name(gift.Item.Id, Tables)}X{gift.Item.NumBag}");
        return true;
    }

    /// <param name="things">What comes into the bag.</param>
    /// <param name="pack">The pack that was bought.</param>
    /// <param name="units">How many single things that makes.</param>
    private static bool TakeHome(IEnumerable<RewardItem> things, DiamondGoods pack, int units)
    {
        // Told.Nothing keeps Income silent, because one message names the whole pack. The units
        // serve only that message; the amounts booked come from the things themselves.
        if (Game.Income.Take(things, Told.Nothing))
            Tell($"获得了{Catalogue.Name(pack.GoodsId, Tables)}X{units}!");
        ShowAnew(Stale.Money);
        return true;
    }
}
