/*
 * Lists and sells the rows of the tower shop table: Describe reads a row and works out what is
 * left of it today, and Buy passes the result to Sale, which checks, charges and delivers.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Slots;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataTowerShop.DataHeader;

namespace Mofeng.Server.Play.Shops;

/// <summary>Goods for the courage won in the tower.</summary>
internal static class TowerShop
{
    public static YongQiShopListRet List(Player player, YongQiShopList request) =>
        new() { YongQiGoods = { player.Tables.data_TowerShop.Values.Select(row => Describe(player, row)) } };

    public static YongQiBuyGoodsRet Buy(Player player, YongQiBuyGoods request)
    {
        if (!player.Tables.data_TowerShop.TryGetValue($"{request.Id}", out var row))
            throw Refusal.Invalid;
        var goods = Describe(player, row);
        // A Best equal to the row's need is enough. Only one pack is sold at once.
        var sold = new Sale(StockOf(player), Money.Yongqi).Make(player, goods, request.Num, isOpen: TowerClimb.Of(player).Best >= goods.Buyneed);
        return new() { YongQi = sold.Left, Numb = sold.Units, Goods = Describe(player, row), Item = { sold.Items } };
    }

    /// <summary>
    /// An item cell of 12:5 gives goods id 12 and 5 things in a pack. With a sellnum of 3 and one
    /// pack bought today, 2 are left; a negative sellnum means no limit.
    /// </summary>
    private static DiamondGoods Describe(Player player, DataTowerShop row)
    {
        var goods = ListCell.Single(row.GetData(item), ':');
        return new()
        {
            Id = row.GetInt(SERIAL),
            GoodsId = goods.Int(0),
            Num = goods.Int(1),
            Sellnum = StockOf(player).Left(player, row.GetInt(SERIAL), row.GetInt(sellnum)),
            Price = row.GetInt(price),
            Discount = -1,
            Buyneed = row.GetInt(buyneed),
        };
    }

    private static Stock StockOf(Player player) => new(Purchase.Types.Shop.Tower, 0, player.World.Clock.Day);
}
