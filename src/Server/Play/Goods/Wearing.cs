/*
 * Moves equipment between the bag and the worn pieces in User.Item, and keeps the hero's
 * attributes in step. Change runs PutOn or TakeOff and then Prints.Note, whose record Prints.Renew
 * compares with the tables later. A piece that comes off, replaced or taken off, goes through
 * PutBack.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Msg.Bag;

namespace Mofeng.Server.Play.Goods;

internal static class Wearing
{
    public static ChangeEquipmentRet Change(Player player, ChangeEquipment request)
    {
        var reply = request.IsTakeOff ? TakeOff(player, request.OnlyId) : PutOn(player, request.OnlyId);
        Prints.Note(player);
        return reply;
    }

    /// <summary>What a hero holds in his hand.</summary>
    public static BpBagData? WeaponOf(BpUser hero, GameTables tables) =>
        hero.Item.FirstOrDefault(worn => PositionOf(worn, tables) == (int)BpPosition.Wuqi);

    private static ChangeEquipmentRet PutOn(Player player, long own)
    {
        var piece = player.Piece(own) ?? throw Refusal.NoItem;
        var row = player.Tables.data_equipment[$"{piece.Id}"];
        // Tested while the old piece is still worn, so its bonuses count towards the requirement.
        if (!Piece.CanWear(row, player.User.Attributes))
            throw new Refusal("属性不满足，无法穿戴！");

        // The new piece leaves first, so that even a full bag has a place for the old one.
        player.Bag.Remove(piece);
        var reply = new ChangeEquipmentRet { PutOnItem = new() { Id = piece.Id, Onlyid = own, NumBag = 1 } };
        if (player.User.Item.FirstOrDefault(worn => PositionOf(worn, player.Tables) == PositionOf(piece, player.Tables)) is { } old)
            reply.TakeOffItem = PutBack(player, old);

        player.User.Item.Add(piece);
        // The sign 1 adds what the piece gives. PutBack must subtract the same with -1, or the
        // hero would keep or lose points with each change.
        player.User.Attributes.Apply(Piece.Changes(piece, 1, player.Tables));
        return reply;
    }

    private static ChangeEquipmentRet TakeOff(Player player, long own)
    {
        var worn = player.User.Item.FirstOrDefault(piece => piece.Onlyid == own) ?? throw Refusal.NoItem;
        return player.HasRoomFor([Belongings.AsItem(worn)])
            ? new() { TakeOffItem = PutBack(player, worn), IsTakeOff = true }
            : throw Refusal.NoRoom;
    }

    /// <summary>
    /// Does not look for room itself: PutOn has just freed a place, and TakeOff has asked
    /// HasRoomFor.
    /// </summary>
    private static RewardItem PutBack(Player player, BpBagData worn)
    {
        player.User.Item.Remove(worn);
        player.User.Attributes.Apply(Piece.Changes(worn, -1, player.Tables));
        var item = Belongings.AsItem(worn);
        player.Put(item);
        return item;
    }

    private static int PositionOf(BpBagData piece, GameTables tables) =>
        tables.data_equipment[$"{piece.Id}"].GetInt(DataEquipment.DataHeader.POSITION);
}
