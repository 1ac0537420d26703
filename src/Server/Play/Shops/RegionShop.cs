/*
 * Raises a hero's prestige in a region and sells the region's goods against it. Donate takes
 * things and lets Raise turn their points into levels, in the record that Region finds in the
 * player's data. Buy compares the level in that record with the row's need and leaves stock,
 * payment and handover to Sale. Without such a record both are refused, while List still shows the
 * goods.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Popularity;
using static Mofeng.Rules.Tables.DataShengWangShop.DataHeader;
using Paid = Msg.Popularity.PopularityBuyGoodsRet.Types.MoneyType;

namespace Mofeng.Server.Play.Shops;

/// <summary>The prestige of a region: the hero donates things to raise it, and with enough of it he can buy the region's goods.</summary>
internal static class RegionShop
{
    public static PopularityDonateRet Donate(Player player, PopularityDonate request)
    {
        var region = Region(player, request.MapId);
        // Each wish in the need cell is a goods id and the points for one piece; the first wish
        // with the gift's id counts.
        if (request.Item is not { NumBag: > 0 } gift || !player.Tables.data_SWDonate.TryGetValue($"{request.MapId}", out var wishes)
            || ListCell.Entries(wishes.GetData(DataShengWangDonate.DataHeader.need)).Where(wish => wish.Int(0) == gift.Id).ToList() is not [var wish, ..])
            throw Refusal.Invalid;

        // Takes only as many things as still raise the prestige.
        var (points, levels) = (wish.Int(1), Levels(player, request.MapId));
        // Rounds up, so the last thing may bring more than is missing: with 25 points missing and
        // 10 a piece, (25 + 9) / 10 gives 3.
        var useful = (Missing(region, levels) + points - 1) / points;
        if (useful == 0)
            throw new Refusal("这里的声望已到顶了！");
        var given = new RewardItem { Id = gift.Id, NumBag = (int)Math.Min(gift.NumBag, useful) };
        // Comes before Raise, so that an exception here leaves the prestige as it was.
        player.Take(given);
        Raise(region, (long)points * given.NumBag, levels);
        return new() { Item = given, Popularity = region.Clone() };
    }

    public static PopularityShopList List(Player player, PopularityShop request) =>
        new() { PopularityGoods = { player.Tables.data_SWShop.Values.Where(row => row.GetInt(mapid) == request.MapId).Select(row => Describe(player, row)) } };

    public static PopularityBuyGoodsRet Buy(Player player, PopularityBuyGoods request)
    {
        // The row must belong to the region asked for, because the level checked below is that of
        // request.MapId.
        if (!player.Tables.data_SWShop.TryGetValue($"{request.Id}", out var row) || row.GetInt(mapid) != request.MapId)
            throw Refusal.Invalid;
        var goods = Describe(player, row);
        var sale = new Sale(StockOf(player, request.MapId), (Money)goods.MoneyType);
        var sold = sale.Make(player, goods, request.Num, isOpen: Region(player, request.MapId).Level >= goods.Buyneed);
        foreach (var item in sold.Items)
            item.Name = Catalogue.Name(item.Id, player.Tables);
        return new()
        {
            Coin = sold.Left,
            ReduceCoin = goods.Price,
            MoneyType = sale.Money == Money.Gold ? Paid.Gold : Paid.Coin,
            Numb = sold.Units,
            Goods = Describe(player, row),
            Item = { sold.Items },
        };
    }

    /// <summary>The points that are missing until the last level is full.</summary>
    private static long Missing(PopularityInfo region, List<DataShengWangLevel> levels) =>
        levels.Skip(region.Level - 1).Sum(level => (long)level.GetInt(DataShengWangLevel.DataHeader.exp)) - region.Exp;

    /// <summary>
    /// Level n has its row at index n - 1. At level 1 with 80 points, and needs of 100 and 200, 50
    /// more points lead to level 2 with 30. The last level is not left, and points beyond its need
    /// are dropped.
    /// </summary>
    private static void Raise(PopularityInfo region, long points, List<DataShengWangLevel> levels)
    {
        var gathered = region.Exp + points;
        while (region.Level < levels.Count && gathered >= Need())
        {
            // Must come before the level goes up, since Need reads the current level.
            gathered -= Need();
            region.Level++;
        }

        region.NextExp = Need();
        region.Exp = (int)Math.Min(gathered, region.NextExp);
        region.Relation = levels[region.Level - 1].GetData(DataShengWangLevel.DataHeader.name);

        int Need() => levels[region.Level - 1].GetInt(DataShengWangLevel.DataHeader.exp);
    }

    /// <summary>
    /// Nothing is sorted here, so the order of the table decides which row belongs to which level.
    /// </summary>
    private static List<DataShengWangLevel> Levels(Player player, int map) =>
        [.. player.Tables.data_SWLevel.Values.Where(level => level.GetInt(DataShengWangLevel.DataHeader.mapid) == map)];

    private static PopularityInfo Region(Player player, int map) =>
        player.Record.Prestige.FirstOrDefault(region => region.MapId == map) ?? throw Refusal.Condition;

    private static DiamondGoods Describe(Player player, DataShengWangShop row)
    {
        // Both cells are pairs split at a colon: goods id and count, then kind of money and
        // amount.
        var (goods, cost) = (ListCell.Single(row.GetData(item), ':'), ListCell.Single(row.GetData(price), ':'));
        return new()
        {
            Id = row.GetInt(id),
            GoodsId = goods.Int(0),
            Num = goods.Int(1),
            MoneyType = cost.Int(0),
            Price = cost.Int(1),
            Discount = -1,
            Buyneed = row.GetInt(buyneed),

            // This page reads "without limit" as sold out, so everything in it has a limit.
            Sellnum = StockOf(player, row.GetInt(mapid)).Left(player, row.GetInt(id), Math.Max(0, row.GetInt(sellnum))),
        };
    }

    /// <summary>
    /// The region is the place, so buying in one region does not use up the stock of another.
    /// </summary>
    private static Stock StockOf(Player player, int map) => new(Purchase.Types.Shop.Region, map, player.World.Clock.Day);
}
