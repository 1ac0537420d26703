/*
 * Sells exactly one entry of the bag, a piece or a stack, for coins at the price in its table row,
 * and refuses what the Catalogue wants kept.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Msg.Bag;

namespace Mofeng.Server.Play.Goods;

internal static class Selling
{
    public static sellItemRet Sell(Player player, sellItem request)
    {
        if (request.Item is not [var named])
            throw Refusal.Invalid;

        var sold = player.Take(named);
        // Multiplied as long and then capped: 3,000,000 things at 1,000 coins make 3,000,000,000,
        // so 2,147,483,647 is earned instead of an overflowed number.
        var earned = (int)Math.Min((long)PriceOf(sold, player.Tables) * sold.NumBag, int.MaxValue);
        player.User.Coin = Figures.Balance(player.User.Coin, earned);
        return new() { Item = { named }, RestCoin = player.User.Coin, GetCoin = earned };
    }

    private static int PriceOf(RewardItem item, GameTables tables)
    {
        if (item.Onlyid != 0)
            return tables.data_equipment[$"{item.Id}"] is var piece && Catalogue.IsToBeKept(piece)
                ? throw Refusal.ToBeKept : piece.GetInt(DataEquipment.DataHeader.SELLPRIC);

        var row = tables.data_item[$"{item.Id}"];
        return Catalogue.IsToBeKept(row) ? throw new Refusal("无法出售！") : row.GetInt(DataItem.DataHeader.PRICE);
    }
}
