using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>
/// Finds a person who makes better equipment than the hero has. The guide and the page after a lost duel lead to him until the forge is open.
/// </summary>
public sealed partial class StGame
{
    private const int FirstRank = 1;

    /// <summary>
    /// A person to whom the hero can go, and who makes a weapon or a coat of a higher rank than the first, while the hero has none: that helps
    /// more than strengthening. A weapon comes before a coat. People who make only other pieces are no help in a duel and do not count.
    /// </summary>
    public DataMapEvent? MakerOfBetter => IsInstance(bp_user.Guanka) ? null : (
        from place in Tables.data_mapEvemt.Values
        let maker = Tables.data_npc.GetValueOrDefault(place.GetData(DataMapEvent.DataHeader.NPCID))
        where maker is not null && Tables.data_npcmake.ContainsKey(maker.GetData(DataNPC.DataHeader.make))
        let wanted = ListCell.Ids(Tables.data_npcmake[maker.GetData(DataNPC.DataHeader.make)].GetData(DataNPCMake.DataHeader.make)).Where(IsWanted).ToList()
        where wanted.Count > 0 && new StTask().Reaches(place)
        orderby wanted.Min(static piece => Tables.data_equipment[piece].GetInt(POSITION))
        select place).FirstOrDefault();

    /// <summary>
    /// How the hero gets better equipment after a defeat, and the few words that he reads about it: it lies in his bag, or somebody makes it. With
    /// neither the way leads to the forge, and once that is open always there, where no piece can be put on.
    /// </summary>
    public (string Hint, bool IsInBag, DataMapEvent? Maker) GearAfter(Fight lost)
    {
        if (GetfunctionIsOpen(ForgeFunction))
            return (Gear.HasBetterInBag ? "包里有更好的\n先换上再强化" : Smithy.CanStrengthenAny ? "身上的能强化" : "", false, null);
        if (Gear.HasBetterInBag)
            return ("包里有更好的", true, null);
        // Only from a duel does he come back to the map, where he can walk to somebody.
        return lost.Kind == FightKind.Duel && MakerOfBetter is { } maker ? ($"{StTask.WhoIsAt(maker)}\n能做更好的", false, maker) : ("", false, null);
    }

    private bool IsWanted(string piece) => Tables.data_equipment.TryGetValue(piece, out var made)
        && made.GetInt(RANK) > FirstRank && (BpPosition)made.GetInt(POSITION) is BpPosition.Wuqi or BpPosition.Yifu && Piece.CanWear(made, bp_user.Attributes)
        && !bp_user.Item.Concat(Bag.Pieces).Any(own => Tables.data_equipment.TryGetValue($"{own.Id}", out var row)
            && row.GetInt(RANK) > FirstRank && row.GetData(POSITION) == made.GetData(POSITION));
}
