using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Equipment;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Server.Play.Forge;

internal static class Recasting
{
    /// <summary>Makes a piece anew: what it was strengthened by is gone, its random attributes are rolled again.</summary>
    public static RecastEquipmentRet Recast(Player player, RecastEquipment request)
    {
        var piece = player.Piece(request.OnlyId) ?? throw Refusal.NoItem;
        var row = player.Tables.data_equipment[$"{piece.Id}"];
        if (row.GetInt(can_remake) == 0)
            throw Refusal.Invalid;

        var paid = player.PayBag(row.GetData(remake_cost));
        if (request.Type == RecastType.RandomRecast)
            piece.Id = Draw(player, row) ?? piece.Id;
        piece.StrengthenCount = 0;
        piece.StrengthenAttr.Clear();
        piece.Randomatt.Clear();
        piece.Randomatt.AddRange(Affixes.Roll(player.Tables.data_equipment[$"{piece.Id}"], player.Tables, player.Random));
        Rerolling.Forget(player, piece.Onlyid);

        // As "another piece" the game builds it from this reply alone. Told of the same piece, it would keep the old bonuses.
        return new()
        {
            Id = piece.Id,
            OnlyId = piece.Onlyid,
            Type = RecastType.RandomRecast,
            NewItem = new() { Id = piece.Id, Onlyid = piece.Onlyid, NumBag = 1, Randomatt = { piece.Randomatt }, GridIndex = piece.GridIndex },
            Item = { paid },
        };
    }

    /// <summary>Another piece for the same part of the body, by the weights of the piece's group.</summary>
    private static int? Draw(Player player, DataEquipment row)
    {
        if (!player.Tables.data_dropGroup.TryGetValue(row.GetData(remake_group), out var group))
            return null;

        return Lots.Draw(
            ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Where(entry =>
                player.Tables.data_equipment.TryGetValue(entry[0], out var other) && other.GetData(POSITION) == row.GetData(POSITION)),
            weight: 2, player.Random)?.Int(0);
    }
}
