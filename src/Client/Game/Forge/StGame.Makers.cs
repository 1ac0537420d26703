using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>Who makes better gear than the hero has: the guide leads to him, and so does the page after a lost duel.</summary>
public sealed partial class StGame
{
    private const int FirstRank = 1;

    /// <summary>
    /// Somebody to whom the hero can go, and who makes a weapon or a coat of a higher rank while he has none but of the first: no whetstone
    /// helps as much. The weapon comes before the coat, and whoever makes only other pieces is no help in a duel.
    /// </summary>
    public DataMapEvent? MakerOfBetter => IsInstance(bp_user.Guanka) ? null : (
        from place in Tables.data_mapEvemt.Values
        let maker = Tables.data_npc.GetValueOrDefault(place.GetData(DataMapEvent.DataHeader.NPCID))
        where maker is not null && Tables.data_npcmake.ContainsKey(maker.GetData(DataNPC.DataHeader.make))
        let wanted = ListCell.Ids(Tables.data_npcmake[maker.GetData(DataNPC.DataHeader.make)].GetData(DataNPCMake.DataHeader.make)).Where(IsWanted).ToList()
        where wanted.Count > 0 && new StTask().Reaches(place)
        orderby wanted.Min(static piece => Tables.data_equipment[piece].GetInt(POSITION))
        select place).FirstOrDefault();

    /// <summary>The same after a defeat. From a contest the hero comes back to its page, and not onto the map where he could walk to somebody.</summary>
    public DataMapEvent? MakerAfter(Fight lost) => lost.Kind == FightKind.Duel ? MakerOfBetter : null;

    private bool IsWanted(string piece) => Tables.data_equipment.TryGetValue(piece, out var made)
        && made.GetInt(RANK) > FirstRank && (BpPosition)made.GetInt(POSITION) is BpPosition.Wuqi or BpPosition.Yifu && Piece.CanWear(made, bp_user.Attributes)
        && !bp_user.Item.Concat(PiecesInBag).Any(own => Tables.data_equipment.TryGetValue($"{own.Id}", out var row)
            && row.GetInt(RANK) > FirstRank && row.GetData(POSITION) == made.GetData(POSITION));
}
