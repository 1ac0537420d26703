using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

// The game itself uses Gear, Smithy and Consumables.
public sealed partial class StGame
{
    private const int NoPiece = 999;

    /// <summary>
    /// Adds to the hero's attributes what a piece of equipment gives when he puts it on, or what he gains by taking some pills of one kind.
    /// </summary>
    public void ItemEffect(BpBagData item, int num)
    {
        if (item.Type == BpItemType.Equipment)
            Gear.CountIn(item);
        else
            Consumables.Take(item, num);
    }

    /// <summary>Takes from the hero's attributes what a worn piece adds. The piece itself stays where it is.</summary>
    public void TakeOffEquip(BpBagData equip) => Gear.CountOut(equip);

    /// <summary>The place of a piece in the list of worn ones; 999 when the hero does not wear it.</summary>
    public int GetBpuserItemindex(long onlyid) => Gear.PlaceOf(onlyid) ?? NoPiece;

    public void ClearBpuseritem(long onlyid)
    {
        if (Gear.PlaceOf(onlyid) is { } place)
            bp_user.Item.RemoveAt(place);
    }

    public bool JudgeEquipCanStrenth() => Smithy.CanStrengthenAny;

    public bool CompareBagEquipToUser() => Gear.HasBetterInBag;

    public bool JudeUserBetterThanBagEquip(BpBagData piece) => Gear.IsBetter(piece);

    public bool JudgeIsHaveSkillBook() => Consumables.HasManual;

    /// <summary>Whether a random attribute is as high as a piece of this kind can have it.</summary>
    public bool JudgeAttIsFull(string id, string affixid, float num) =>
        Tables.GetDataEquipment(id) is { } kind && Affixes.IsFull(new RandomAttribute(0, num, Number(affixid)), kind, Tables);
}
