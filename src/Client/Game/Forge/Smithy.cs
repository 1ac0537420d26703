using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Equipment;

namespace Mofeng.Client.Game;

/// <summary>Work on pieces of equipment: they are strengthened, recast, and get other random attributes, whether the hero wears them or not.</summary>
public sealed class Smithy : Room
{
    /// <summary>New random attributes that the player has paid for and not yet taken or refused, by the number of their piece.</summary>
    private readonly Dictionary<long, IReadOnlyList<string>> _proposals = [];

    private static bool IsOpen => Game.GetfunctionIsOpen(StGame.ForgeFunction);

    /// <summary>
    /// Whether the hero could strengthen a piece now that he wears, or a better one in his bag. Pieces that he has replaced do not count.
    /// </summary>
    public bool CanStrengthenAny => IsOpen && Hero.Item.Concat(Game.Bag.Pieces.Where(Game.Gear.IsBetter)).Any(CanStrengthen);

    /// <summary>Whether the hero could strengthen this piece now.</summary>
    public bool CanStrengthen(BpBagData piece) =>
        IsOpen && Tables.GetDataEquipment(KeyOf(piece.Id)) is { } kind
        && piece.StrengthenCount < kind.GetInt(DataEquipment.DataHeader.growcnt)
        && Game.Spending.CanPay(kind.GetData(DataEquipment.DataHeader.growcost));

    /// <summary>The new random attributes for a piece among which the player still has to choose; null when there are none.</summary>
    public IReadOnlyList<string>? ProposalFor(BpBagData piece) => _proposals.GetValueOrDefault(piece.Onlyid);

    public bool Apply(StrengthenEquipmentRet work)
    {
        if (!IsGranted(work.Result, work.Reason))
            return false;
        Tell("强化成功！");
        if (work.AddAttr.Count > 0 && Tables.GetDataEquipment(KeyOf(work.Id)) is { } kind) // the hero gains only by a piece that he wears
            Game.Gains.TellAttributes(Piece.Strengthening(kind).Select(static gain => ((int)gain.Name, gain.Value)));
        Game.Spending.Settle(work.Item);
        Hero.Attributes.Apply(work.AddAttr.Select(static gain => new AttrChange { Field = (int)gain.Name, Value = gain.Value }));
        if (Game.Gear.Find(work.OnlyId) is { } piece)
        {
            piece.StrengthenCount = work.StrengthenCount;
            Replace(piece.StrengthenAttr, work.BpAttribute);
            piece.Rate(Tables);
        }

        ShowAnew(Stale.Title);
        return true;
    }

    /// <summary>
    /// A piece was recast: its strengthening is lost, its random attributes are new, and it may be of another kind now. The answer holds
    /// the whole new piece, which takes the place of the old one. Today's server never sends AttrRecast, which changes only the attributes.
    /// </summary>
    public bool Apply(RecastEquipmentRet work)
    {
        if (!IsGranted(work.Result, work.Reason))
            return false;
        Tell("重铸成功！");
        Game.Spending.Settle(work.Item);
        _proposals.Remove(work.NewItem.Onlyid);
        if (work.Type == RecastType.AttrRecast && Game.listBagData.TryGetValue(KeyOf(work.NewItem.Onlyid), out var same))
        {
            same.StrengthenCount = 0;
            same.StrengthenAttr.Clear();
            Replace(same.Randomatt, work.NewItem.Randomatt);
            same.Rate(Tables);
            ShowAnew(Stale.Goods);
            return true;
        }

        var piece = work.NewItem.Clone();
        piece.Id = work.Id;
        Game.Gear.Replace(piece);
        return true;
    }

    /// <summary>The new random attributes are only a proposal: the piece stays as it is until the player takes them.</summary>
    public bool Apply(ReRandomEquipmentAttrRet proposal)
    {
        if (!IsGranted(proposal.Result, proposal.Reason))
            return false;
        if (proposal.Item.Count > 0) // without a price, the server repeats a proposal that was paid for before
            Tell("洗练成功！");
        Game.Spending.Settle(proposal.Item);
        _proposals[proposal.OnlyId] = [.. proposal.NewRandomAttr];
        return true;
    }

    /// <summary>The player has taken the new random attributes.</summary>
    public bool Apply(ConfirmRandamAttrRet choice)
    {
        if (!IsGranted(choice.Result, choice.Reason))
            return false;
        Tell("保存成功！");
        _proposals.Remove(choice.OnlyId);
        Hero.Attributes.Apply(choice.ChangeAttr);
        if (Game.Gear.Find(choice.OnlyId) is { } piece)
        {
            Replace(piece.Randomatt, choice.NewItem.Randomatt);
            piece.Rate(Tables);
        }

        ShowAnew(Stale.Title);
        return true;
    }

    /// <summary>Forgets all proposals. The server sends those again that still wait for the player's choice.</summary>
    internal override void Clear() => _proposals.Clear();

    private static void Replace<T>(RepeatedField<T> list, IEnumerable<T> by)
    {
        list.Clear();
        list.AddRange(by);
    }
}
