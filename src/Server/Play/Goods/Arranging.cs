/*
 * Sorts the bag by giving its entries new grid places. The order of the list itself stays as it
 * is, and the reply tells the game the new places.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Msg.Bag;

namespace Mofeng.Server.Play.Goods;

internal static class Arranging
{
    /// <summary>Puts the bag in order: equipment by where it is worn and the best first, then the rest by kind.</summary>
    public static ArrangeBagRet Arrange(Player player, ArrangeBag request)
    {
        var tables = player.Tables;
        // Pieces of equipment have an own id, while stacks have 0 there.
        var pieces = player.Bag.Where(entry => entry.Onlyid != 0)
            .OrderBy(piece => tables.data_equipment[$"{piece.Id}"].GetInt(DataEquipment.DataHeader.POSITION))
            .ThenByDescending(piece => Piece.Score(piece, tables));
        var stacks = player.Bag.Where(entry => entry.Onlyid == 0)
            .OrderBy(stack => tables.data_item[$"{stack.Id}"].GetInt(DataItem.DataHeader.TYPE))
            .ThenByDescending(stack => tables.data_item[$"{stack.Id}"].GetInt(DataItem.DataHeader.QUALITY))
            .ThenBy(stack => stack.Id);

        var reply = new ArrangeBagRet();
        foreach (var (index, entry) in pieces.Concat(stacks).ToList().Index())
        {
            // Places start at 1 and run on from pieces to stacks: 2 pieces and 3 stacks get 1 to
            // 5.
            entry.GridIndex = index + 1;
            // Ids and GridIndex belong together by position, so both must grow in the same step.
            reply.Ids.Add(entry.Onlyid != 0 ? entry.Onlyid : entry.Id);
            reply.GridIndex.Add(entry.GridIndex);
        }
        return reply;
    }
}
