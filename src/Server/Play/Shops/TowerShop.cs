using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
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
        if (request.Num != 1 || !player.Tables.data_TowerShop.TryGetValue($"{request.Id}", out var row))
            throw Refusal.Invalid;
        var goods = Describe(player, row);
        if (TowerClimb.Of(player).Best < goods.Buyneed)
            throw Refusal.Condition;

        StockOf(player).Take(player, goods.Id, 1, goods.Sellnum);
        player.Pay(Money.Courage, goods.Price);
        var bought = player.Receive(new() { Item = { Parcel.Make(player, goods.GoodsId, goods.Num) } });
        return new() { YongQi = player.User.Yongqi, Numb = goods.Num, Goods = Describe(player, row), Item = { bought.Item } };
    }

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
