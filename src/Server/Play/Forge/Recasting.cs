using Mofeng.Rules.Sums;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Equipment;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Server.Play.Forge;

internal static class Recasting
{
    /// <summary>
    /// Makes a piece of equipment anew, or turns it into another one. Its strengthening is lost, and its random attributes are rolled
    /// again.
    /// </summary>
    public static RecastEquipmentRet Recast(Player player, RecastEquipment request)
    {
        var (piece, isWorn) = Pieces.Find(player, request.OnlyId);
        var row = player.Tables.data_equipment[$"{piece.Id}"];
        if (row.GetInt(can_remake) == 0)
            throw Refusal.Invalid;

        var paid = player.PayBag(row.GetData(remake_cost));
        var made = request.Type == RecastType.RandomRecast
            && Lots.Draw(Recasts.Of(row, isWorn, player.User.Attributes, player.Tables), weight: 2, player.Random) is { } another ? another.Int(0) : piece.Id;
        if (isWorn)
            player.User.Attributes.Apply(Piece.Changes(piece, -1, player.Tables));
        piece.Id = made;
        piece.StrengthenCount = 0;
        piece.StrengthenAttr.Clear();
        piece.Randomatt.Clear();
        piece.Randomatt.AddRange(Affixes.Roll(player.Tables.data_equipment[$"{made}"], player.Tables, player.Random));
        if (isWorn)
            player.User.Attributes.Apply(Piece.Changes(piece, 1, player.Tables));
        Prints.Note(player);
        Rerolling.Forget(player, piece.Onlyid);

        // The reply always says "another piece", since the game then builds it from this reply alone. For the same piece it would keep the
        // old attributes.
        return new()
        {
            Id = piece.Id,
            OnlyId = piece.Onlyid,
            Type = RecastType.RandomRecast,
            NewItem = new() { Id = piece.Id, Onlyid = piece.Onlyid, NumBag = 1, Randomatt = { piece.Randomatt }, GridIndex = piece.GridIndex },
            Item = { paid },
        };
    }
}
