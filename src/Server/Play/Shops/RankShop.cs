/*
 * Lists and sells the rows of the server's rank shop table: Describe turns a row into goods with
 * the number still left today, and Sale checks the purchase, takes the money and hands the things
 * over.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Slots;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataRankShop.DataHeader;

namespace Mofeng.Server.Play.Shops;

/// <summary>Sells goods for contest points. Some of them are only for heroes with a high enough rank.</summary>
internal static class RankShop
{
    public static PVPShopListRet List(Player player, PVPShopList request) => new()
    {
        PvpGoods = { player.World.ServerTables.RankShop.Values.Select(row => Describe(player, row)) },
        Rank = Ranking.Place(player),
    };

    public static PVPBuyGoodsRet Buy(Player player, PVPBuyGoods request)
    {
        if (!player.World.ServerTables.RankShop.TryGetValue($"{request.Id}", out var row))
            throw Refusal.Invalid;
        var goods = Describe(player, row);
        // Sale.Make allows one pack unless told otherwise, so any request.Num but 1 is refused,
        // and so are goods that IsOpen does not open at the player's place.
        var sold = new Sale(StockOf(player), Money.Jingji).Make(player, goods, request.Num, isOpen: RankGoods.IsOpen(goods, Ranking.Place(player)));
        // The row is described a second time because goods still holds the number that was left
        // before this sale.
        return new() { Jingji = sold.Left, Numb = sold.Units, Goods = Describe(player, row), Item = { sold.Items } };
    }

    private static DiamondGoods Describe(Player player, DataRankShop row) => new()
    {
        Id = row.GetInt(id),
        GoodsId = row.GetInt(DataRankShop.DataHeader.goods),
        Num = row.GetInt(count),
        Sellnum = StockOf(player).Left(player, row.GetInt(id), row.GetInt(stock)),
        Price = row.GetInt(price),
        Discount = -1,
        Buyneed = row.GetInt(buyneed),
    };

    private static Stock StockOf(Player player) => new(Purchase.Types.Shop.Contest, 0, player.World.Clock.Day);
}
