/*
 * Shows the rows of the premium table as a normal and a discount list and sells them for gold.
 * List, Offers and Buy all read through Shelf, so what is not on offer this week cannot be bought
 * by its number either. Sale makes the deal against the same stock that Shelf shows.
 */
using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataPremiumShop.DataHeader;

namespace Mofeng.Server.Play.Shops;

/// <summary>Packs for gold. The stock is new every Monday, and the offers of four weeks take turns.</summary>
internal static class PremiumShop
{
    private const int NormalList = 1;
    private const int DiscountList = 2;
    private const int MostAtOnce = 99_999;
    private const int Weeks = 4;

    public static Msg.Role.Shop List(Player player, DiamondShopList request) => new()
    {
        StartTime = (int)(player.World.Clock.Monday - GameDate.Of(0)).TotalSeconds,
        NormalShop = { Shelf(player, NormalList) },
        DiscountShop = { Offers(player) },
    };

    /// <summary>The goods with a discount this week.</summary>
    public static IEnumerable<DiamondGoods> Offers(Player player) => Shelf(player, DiscountList);

    public static DiamondBuyGoodsRet Buy(Player player, DiamondBuyGoods request)
    {
        // The normal list is searched first and wins if a number is in both. Unknown numbers give
        // null, which is passed on to Sale.
        var goods = Shelf(player, NormalList).Concat(Shelf(player, DiscountList)).FirstOrDefault(goods => goods.Id == request.Id);
        var sold = new Sale(StockOf(player), Money.Gold).Make(player, goods, request.Num, MostAtOnce);
        return new() { Gold = sold.Left, Numb = sold.Units, Goods = goods, Item = { sold.Items } };
    }

    /// <summary>
    /// Rows with week 0 are on offer in all weeks, the others when their number is the week modulo
    /// 4 plus 1: week 10 shows rows with 3. The query is lazy, so stock is read when the rows are
    /// enumerated.
    /// </summary>
    private static IEnumerable<DiamondGoods> Shelf(Player player, int shelf) => player.World.ServerTables.PremiumShop.Values
        .Where(row => row.GetInt(list) == shelf && (row.GetInt(week) == 0 || row.GetInt(week) == Week(player) % Weeks + 1))
        .Select(row => new DiamondGoods
        {
            Id = row.GetInt(id),
            GoodsId = row.GetInt(goods),
            Num = row.GetInt(count),
            Sellnum = StockOf(player).Left(player, row.GetInt(id), row.GetInt(stock)),
            Price = row.GetInt(price),
            Discount = row.GetInt(discount),
            Type = shelf,
        });

    private static int Week(Player player) => GameClock.WeekOf(player.World.Clock.Day);

    private static Stock StockOf(Player player) => new(Purchase.Types.Shop.Premium, 0, player.World.Clock.Day);
}
