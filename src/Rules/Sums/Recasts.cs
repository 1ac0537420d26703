using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Rules.Sums;

public static class Recasts
{
    /// <summary>
    /// The pieces that a piece can be turned into at the forge: others for the same part of the body, with their weight in the draw as the
    /// third part. If the hero can wear the old piece, he can also wear the new one.
    /// </summary>
    /// <param name="isWorn">Whether the hero wears the piece. Then he can use it, whatever it requires.</param>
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
