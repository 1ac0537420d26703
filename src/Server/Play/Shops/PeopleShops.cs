/*
 * Builds a person's shelf from the tables for each request and sells from it. The SELL cell of the
 * person in data_npc names a row of data_sell, whose columns are read through Places. Buy looks up
 * the goods on the shelf, leaves the deal to Sale, and builds the shelf again for the reply, so
 * that it shows the stock after the purchase.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Slots;
using Msg.Npc;
using Msg.Reward;
using static Mofeng.Rules.Tables.DataSell.DataHeader;

namespace Mofeng.Server.Play.Shops;

/// <summary>The goods that people sell, up to six kinds each.</summary>
internal static class PeopleShops
{
    private static readonly (DataSell.DataHeader Goods, DataSell.DataHeader Limit, DataSell.DataHeader Price)[] Places =
    [
        (ITEM1, LIMIT1, PRICEL1), (ITEM2, LIMIT2, PRICEL2), (ITEM3, LIMIT3, PRICEL3),
        (ITEM4, LIMIT4, PRICEL4), (ITEM5, LIMIT5, PRICEL5), (ITEM6, LIMIT6, PRICEL6),
    ];

    public static NPCShopListRet List(Player player, NPCShopList request) =>
        new() { NpcId = request.NpcId, ShopList = { Shelf(player, request.NpcId) } };

    public static NPCShopBuyGoodsRet Buy(Player player, NPCShopBuyGoods request)
    {
        // Compared with GoodsId, not with the place number in Id. If two places hold the same
        // goods, the first is bought.
        var goods = Shelf(player, request.NpcId).FirstOrDefault(goods => goods.GoodsId == request.Id);
        var sold = new Sale(StockOf(player, request.NpcId), (Money)(goods?.MoneyType ?? 0)).Make(player, goods, request.Num);

        // The reply can hold only one piece of equipment. The other pieces of a pack are sent after it.
        if (sold.Items.Length > 1)
            player.Push(new GetEquipmentInfoRet { Field = (int)GrantedFor.Shop, Item = { sold.Items[1..] } });
        return new()
        {
            NpcId = request.NpcId,
            Item = sold.Items[0],
            Coin = sold.Left,
            MoneyType = goods!.MoneyType,
            ShopList = { Shelf(player, request.NpcId) },
        };
    }

    private static List<DiamondGoods> Shelf(Player player, int person)
    {
        if (!player.Tables.data_npc.TryGetValue($"{person}", out var npc)
            || !player.Tables.data_sell.TryGetValue(npc.GetData(DataNPC.DataHeader.SELL), out var shop))
            throw Refusal.Invalid;

        var shelf = new List<DiamondGoods>();
        // Both cells need two parts: goods "21:5" with price "1:200" are five of item 21 for 200
        // of money kind 1. Other places are left out and later ones move up, so with place 2
        // empty, place 3 gets Id 2. Left is asked with that same number. A limit of 0 or less
        // means unlimited.
        foreach (var place in Places)
            if (ListCell.Single(shop.GetData(place.Goods), ':') is { Count: 2 } goods && ListCell.Single(shop.GetData(place.Price), ':') is { Count: 2 } price)
                shelf.Add(new()
                {
                    Id = shelf.Count + 1,
                    GoodsId = goods.Int(0),
                    Num = goods.Int(1),
                    MoneyType = price.Int(0),
                    Price = price.Int(1),
                    Discount = -1,
                    Sellnum = StockOf(player, person).Left(player, shelf.Count + 1, shop.GetInt(place.Limit) is > 0 and var limit ? limit : Stock.Unlimited),
                });
        return shelf;
    }

    private static Stock StockOf(Player player, int person) => new(Purchase.Types.Shop.Person, person, player.World.Clock.Day);
}
