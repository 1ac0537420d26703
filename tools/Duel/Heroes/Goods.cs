using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Duels.Heroes;

/// <summary>Something that the hero can buy or gather anew each day.</summary>
/// <param name="Pack">How many he gets with one purchase.</param>
/// <param name="ADay">How many purchases he can make in a day.</param>
/// <param name="Purse">The kind of <see cref="Money"/>, or <see cref="Vigour"/>.</param>
/// <param name="Price">The price of one purchase.</param>
public sealed record Goods(int Thing, int Pack, int ADay, int Purse, double Price)
{
    /// <summary>Stands in the place of a kind of money for things that are gathered, which costs vitality.</summary>
    public const int Vigour = 0;

    private const int Unlimited = int.MaxValue, Places = 6;

    /// <summary>How many things the hero picks up on one evening where that costs no vitality.</summary>
    private const int Picks = 60;

    private const int Heap = 200, Bush = 202;

    public double Each => Price / Pack;

    /// <exception cref="FormatException">
    /// The row has a column that is not read here. It might limit the purchase, and the hero would buy what no player can.
    /// </exception>
    public static IEnumerable<Goods> Of(DataSell shop)
    {
        var places = Enumerable.Range(0, Places).Select(place => DataSell.DataHeader.ITEM1 + 3 * place).ToList();
        DataSell.DataHeader[] known = [DataSell.DataHeader.SERIAL, DataSell.DataHeader.NAME, .. places.SelectMany(place => new[] { place, place + 1, place + 2 })];
        foreach (var (cell, text) in shop.data.Index().Skip(1))
            if (!known.Contains((DataSell.DataHeader)cell) && text.Trim() is not ("" or "0"))
                throw new FormatException($"{shop.GetData(DataSell.DataHeader.NAME)} sells by '{(DataSell.DataHeader)cell} {text}' (sell.csv). Goods.cs in tools/Duel has to learn what that means first.");

        return from place in places
               let goods = ListCell.Single(shop.GetData(place), ':')
               let price = ListCell.Single(shop.GetData(place + 2), ':')
               where goods.Count == 2 && price.Count == 2
               select new Goods(goods.Int(0), goods.Int(1), Limit(shop.GetInt(place + 1)), price.Int(0), price.Int(1));
    }

    /// <summary>The goods of the shop for gold. The offers of four weeks take turns.</summary>
    public static IEnumerable<Goods> Gems(ServerTables server, int week) => server.PremiumShop.Values.Where(row => row.GetInt(DataPremiumShop.DataHeader.week) is var when && (when == 0 || when == week)).Select(row => new Goods(
        row.GetInt(DataPremiumShop.DataHeader.goods), row.GetInt(DataPremiumShop.DataHeader.count), Limit(row.GetInt(DataPremiumShop.DataHeader.stock)), (int)Money.Gold,
        GoldPrices.Pack(new() { Price = row.GetInt(DataPremiumShop.DataHeader.price), Discount = row.GetInt(DataPremiumShop.DataHeader.discount) })));

    /// <summary>The goods of the shop for contest points.</summary>
    public static IEnumerable<Goods> Points(ServerTables server) => server.RankShop.Values.Where(row => row.GetInt(DataRankShop.DataHeader.buyneed) == 0).Select(row => new Goods(
        row.GetInt(DataRankShop.DataHeader.goods), row.GetInt(DataRankShop.DataHeader.count), Limit(row.GetInt(DataRankShop.DataHeader.stock)), (int)Money.Jingji, row.GetInt(DataRankShop.DataHeader.price)));

    /// <summary>What the tower's shop sells for courage to a hero who has climbed so many floors.</summary>
    public static IEnumerable<Goods> Courage(GameTables tables, int floors) =>
        from row in tables.data_TowerShop.Values
        where row.GetInt(DataTowerShop.DataHeader.buyneed) <= floors
        let goods = ListCell.Single(row.GetData(DataTowerShop.DataHeader.item), ':')
        select new Goods(goods.Int(0), goods.Int(1), Limit(row.GetInt(DataTowerShop.DataHeader.sellnum)), (int)Money.Yongqi, row.GetInt(DataTowerShop.DataHeader.price));

    /// <summary>What a region sells to a hero whose prestige is at the second level, which takes only a few donations.</summary>
    public static IEnumerable<Goods> Region(GameTables tables, string map) =>
        from row in tables.data_SWShop.Values
        where row.GetData(DataShengWangShop.DataHeader.mapid) == map && row.GetInt(DataShengWangShop.DataHeader.buyneed) <= 2
        let goods = ListCell.Single(row.GetData(DataShengWangShop.DataHeader.item), ':')
        let price = ListCell.Single(row.GetData(DataShengWangShop.DataHeader.price), ':')
        select new Goods(goods.Int(0), goods.Int(1), row.GetInt(DataShengWangShop.DataHeader.sellnum), price.Int(0), price.Int(1));

    /// <summary>What the hero can pick or gather at this place of a map.</summary>
    public static IEnumerable<Goods> Around(GameTables tables, DataMapEvent stand, DataNPC thing) =>
        stand.GetInt(Event.SORT) is not (Heap or Bush) ? []
        : from found in PriceBag.Of(stand.GetData(Event.DROP), tables).Item
          let vigour = ListCell.Single(thing.GetData(DataNPC.DataHeader.caiji)).Int(2)
          select new Goods(found.Id, found.NumBag, vigour > 0 ? Unlimited : Picks, Vigour, vigour);

    private static int Limit(int stock) => stock > 0 ? stock : Unlimited;
}
