using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Rules.Sums;

public static class Recasts
{
    /// <summary>
    /// What may come out of the fire when another piece is asked for: one for the same part of the body, with its weight as the third
    /// part. Whoever can use what he puts in can use what he takes out.
    /// </summary>
    /// <param name="isWorn">Then he can use it, whatever it asks for.</param>
    public static IEnumerable<Entry> Of(DataEquipment piece, bool isWorn, RepeatedField<BpAttribute> attributes, GameTables tables)
    {
        if (!tables.data_dropGroup.TryGetValue(piece.GetData(remake_group), out var group))
            return [];

        var isOfUse = isWorn || Piece.CanWear(piece, attributes);
        return ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Where(entry =>
            entry.Int(2) > 0 && tables.data_equipment.TryGetValue(entry[0], out var other) && other != piece && other.GetData(POSITION) == piece.GetData(POSITION)
            && (!isOfUse || Piece.CanWear(other, attributes)));
    }
}
