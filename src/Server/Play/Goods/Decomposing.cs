/*
 * Turns equipment from the bag into goods: pieces are chosen by number or quality, removed, rolled
 * one by one for their yield, and the sum is booked through Booking.Receive.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Bag;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Server.Play.Goods;

internal static class Decomposing
{
    /// <summary>Breaks up one piece in the bag, or all of some qualities. Worn ones are safe.</summary>
    public static DecomposeEquipmentRet Decompose(Player player, DecomposeEquipment request)
    {
        var pieces = player.Bag.Where(entry => entry.Onlyid != 0 && IsMeant(entry) && YieldOf(entry) is not null).ToList();
        if (pieces.Count == 0)
            throw player.Piece(request.OnlyId) is { } named && Catalogue.IsToBeKept(Row(named)) ? Refusal.ToBeKept : new Refusal("没有可分解的装备！");

        // The pieces leave before Receive looks for room, so that the places they held are free
        // for the goods.
        foreach (var piece in pieces)
            player.Bag.Remove(piece);
        var goods = Booking.Together(pieces.Select(piece => Parcel.Roll(player, YieldOf(piece)!)));
        return new() { OnlyId = { pieces.Select(piece => piece.Onlyid) }, Reward = player.Receive(goods) };

        // A nonzero OnlyId names one piece, and Quality is then ignored.
        bool IsMeant(BpBagData piece) =>
            request.OnlyId != 0 ? piece.Onlyid == request.OnlyId : request.Quality.Contains(Row(piece).GetInt(QUALITY));

        // Null, and so not chosen, if canfenjie is not 1 or fenjie names no row of data_itembag.
        DataItemBag? YieldOf(BpBagData piece) =>
            Row(piece).GetInt(canfenjie) == 1 ? player.Tables.data_itembag.GetValueOrDefault(Row(piece).GetData(fenjie)) : null;

        DataEquipment Row(BpBagData piece) => player.Tables.data_equipment[$"{piece.Id}"];
    }
}
