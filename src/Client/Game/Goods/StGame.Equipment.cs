using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>The equipment that the hero wears, what pills do, and the score.</summary>
public sealed partial class StGame
{
    public const int ForgeFunction = 5;

    private const int NoPiece = 999;

    /// <summary>
    /// Adds to the hero's attributes what a piece of equipment gives when he puts it on, or what he gains by taking some pills of one kind.
    /// </summary>
    public void ItemEffect(BpBagData item, int num)
    {
        if (item.Type == BpItemType.Equipment)
        {
            bp_user.Attributes.Apply(Piece.Changes(item, 1, Tables));
            TellChange(BonusesOf(item), isGain: true);
        }
        else if (Tables.GetDataItem(KeyOf(item.Id)) is { } row && ListCell.Single(row.GetData(DataItem.DataHeader.EFFECT)) is { Count: >= 2 } effect
            && ItemEffects.IsAttribute(effect.Int(0)))
        {
            var gains = ItemGain.Of((BpAttributeName)effect.Int(0), effect.Float(1), num, bp_user.Attributes, Tables);
            bp_user.Attributes.Apply(gains);
            TellChange(gains.Take(1).Select(static gain => (gain.Field, gain.Value)), isGain: true);
        }

        RefreshTitlename();
    }

    /// <summary>Uses some items of one kind. If they give more true qi than the hero can hold, the player is asked first.</summary>
    public void UseUnlessWasted(int item, int count, Action use)
    {
        var effect = ListCell.Single(Tables.GetDataItem(KeyOf(item))?.GetData(DataItem.DataHeader.EFFECT) ?? "");
        var lost = effect.Int(0) == (int)BpAttributeName.Zhenqizhi ? ItemGain.Overflow(effect.Float(1), count, bp_user.Attributes, Tables) : 0;
        if (lost > 0)
            Ask($"真气装不下这么多，会白白流掉{lost}点。还是现在服用？", "确认", "取消", use);
        else
            use();
    }

    /// <summary>Takes from the hero's attributes what a worn piece adds. The piece itself stays where it is.</summary>
    public void TakeOffEquip(BpBagData equip)
    {
        bp_user.Attributes.Apply(Piece.Changes(equip, -1, Tables));
        TellChange(BonusesOf(equip), isGain: false);
        RefreshTitlename();
    }

    /// <summary>The place of a piece in the list of worn ones; 999 when the hero does not wear it.</summary>
    public int GetBpuserItemindex(long onlyid) =>
        bp_user.Item.Index().Where(worn => worn.Item.Onlyid == onlyid).Select(worn => worn.Index).FirstOrDefault(NoPiece);

    public void ClearBpuseritem(long onlyid)
    {
        if (GetBpuserItemindex(onlyid) is var index and not NoPiece)
            bp_user.Item.RemoveAt(index);
    }

    /// <summary>
    /// Whether the hero could strengthen a piece now that he wears, or a better one in his bag. Pieces that he has replaced do not count.
    /// </summary>
    public bool JudgeEquipCanStrenth() =>
        GetfunctionIsOpen(ForgeFunction) && bp_user.Item.Concat(Bag.Pieces.Where(JudeUserBetterThanBagEquip)).Any(JudgeEquipCanStrenth);

    /// <summary>Whether the hero could strengthen this piece now.</summary>
    public bool JudgeEquipCanStrenth(BpBagData piece) =>
        GetfunctionIsOpen(ForgeFunction) && Tables.GetDataEquipment(KeyOf(piece.Id)) is { } row
        && piece.StrengthenCount < row.GetInt(DataEquipment.DataHeader.growcnt)
        && JudgeItembagxiaohao(row.GetData(DataEquipment.DataHeader.growcost));

    /// <summary>Whether the bag holds a piece for a free part of the body, or one that is better than what the hero wears there.</summary>
    public bool CompareBagEquipToUser() => Bag.Pieces.Any(JudeUserBetterThanBagEquip);

    /// <summary>Whether the hero can wear a piece, and it is better than what he wears in its place, or the place is free.</summary>
    public bool JudeUserBetterThanBagEquip(BpBagData piece) =>
        Tables.GetDataEquipment(KeyOf(piece.Id)) is { } row && Piece.CanWear(row, bp_user.Attributes) && OutdoesWorn(piece);

    /// <summary>
    /// Whether a piece is better than what the hero wears in its place, or the place is free. He may still have to learn how to use it.
    /// </summary>
    public bool OutdoesWorn(BpBagData piece) =>
        bp_user.Item.Where(worn => worn.Position == piece.Position).ToList() is var worn
        && (worn.Count == 0 || worn.Exists(rival => rival.EquipScore < piece.EquipScore));

    public int GetPlayerScore() => Scores.Role(bp_user.Attributes, Tables);

    /// <summary>Called after every change of the hero's attributes.</summary>
    public void RefreshTitlename() => ShowAnew(Stale.Title);

    /// <summary>What a piece adds, as the player reads it: each attribute together with its strengthening.</summary>
    private static IEnumerable<(int Name, float Value)> BonusesOf(BpBagData piece) =>
        piece.Attribute
            .Select(main => ((int)main.Name, main.Value + piece.StrengthenAttr.Where(bonus => bonus.Name == main.Name).Sum(bonus => bonus.Value)))
            .Concat(RandomAttribute.ReadAll(piece.Randomatt).Select(random => (random.Attribute, random.Value)));

    private string AttributeName(int attribute) => Tables.GetDataAttribute(KeyOf(attribute))?.GetData(DataAttribute.DataHeader.NAME) ?? "";

    private static string Amount(int attribute, float value) => Figures.Shown(value) + (UIItemdes.IsPercentage(attribute) ? "%" : "");

    /// <summary>Tells the player of all changes in one message, each attribute once. If nothing has changed, as when true qi is full, there is no message.</summary>
    private void TellChange(IEnumerable<(int Name, float Value)> changes, bool isGain)
    {
        var words = string.Join('　', changes.GroupBy(static change => change.Name, static change => change.Value)
            .Select(static change => (Name: change.Key, Value: change.Sum())).Where(static change => change.Value != 0)
            .Select(change => $"{AttributeName(change.Name)} {(isGain ? '+' : '-')}{Amount(change.Name, change.Value)}"));
        if (words.Length > 0)
            ShowTips($"<color={(isGain ? "#00ff00ff" : "red")}>{words}</color>");
    }
}
