using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Msg.Bag;
using Msg.Equipment;

namespace Mofeng.Client.Game;

/// <summary>Changes equipment as the server's replies say, whether the hero wears it or has it in his bag.</summary>
public sealed partial class StGame
{
    public bool Apply(ChangeEquipmentRet change)
    {
        if (!IsGranted(change.Result, change.Reason))
            return false;

        // The new piece leaves the bag before the old one comes into it: in a full bag there is no other room for the old one.
        BpBagData? put = null;
        if (change.PutOnItem is { } on)
            listBagData.Remove(KeyOf(on.Onlyid), out put);
        if (change.TakeOffItem is { } off)
        {
            if (GetBpuserItemindex(off.Onlyid) is var index and not NoPiece)
                TakeOffEquip(bp_user.Item[index]);
            ClearBpuseritem(off.Onlyid);
            Receive([off], isTold: false);
        }

        if (put is not null)
        {
            bp_user.Item.Add(put);
            ItemEffect(put, 1);
        }

        // Works out the red point again: while the change was being booked, the old piece lay in the bag and its place on the hero was
        // free, so it looked as if he could put it on.
        SetRolepoint(false, false);
        ShowAnew(Stale.Goods);
        return true;
    }

    public bool Apply(StrengthenEquipmentRet work)
    {
        if (!IsGranted(work.Result, work.Reason))
            return false;
        ShowTips("强化成功！");
        if (work.AddAttr.Count > 0 && Tables.GetDataEquipment(KeyOf(work.Id)) is { } kind) // the hero gains only by a piece that he wears
            TellChange(Piece.Strengthening(kind).Select(static gain => ((int)gain.Name, gain.Value)), isGain: true);
        Pay(work.Item);
        bp_user.Attributes.Apply(work.AddAttr.Select(gain => new AttrChange { Field = (int)gain.Name, Value = gain.Value }));
        if (FindPiece(work.OnlyId) is { } piece)
        {
            piece.StrengthenCount = work.StrengthenCount;
            Replace(piece.StrengthenAttr, work.BpAttribute);
            piece.Rate(Tables);
        }

        RefreshTitlename();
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
        ShowTips("重铸成功！");
        Pay(work.Item);
        XilianAttData.Remove(work.NewItem.Onlyid);
        if (work.Type == RecastType.AttrRecast && listBagData.TryGetValue(KeyOf(work.NewItem.Onlyid), out var same))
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
        if (GetBpuserItemindex(piece.Onlyid) is var place and not NoPiece)
            ChangeWorn(place, piece);
        else
            Bag.Add(piece);
        return true;
    }

    /// <summary>The new random attributes are only a proposal: the piece stays as it is until the player takes them.</summary>
    public bool Apply(ReRandomEquipmentAttrRet proposal)
    {
        if (!IsGranted(proposal.Result, proposal.Reason))
            return false;
        if (proposal.Item.Count > 0) // without a price, the server repeats a proposal that was paid for before
            ShowTips("洗练成功！");
        Pay(proposal.Item);
        XilianAttData[proposal.OnlyId] = [.. proposal.NewRandomAttr];
        return true;
    }

    public bool Apply(ConfirmRandamAttrRet choice)
    {
        if (!IsGranted(choice.Result, choice.Reason))
            return false;
        ShowTips("保存成功！");
        XilianAttData.Remove(choice.OnlyId);
        bp_user.Attributes.Apply(choice.ChangeAttr);
        if (FindPiece(choice.OnlyId) is { } piece)
        {
            Replace(piece.Randomatt, choice.NewItem.Randomatt);
            piece.Rate(Tables);
        }

        RefreshTitlename();
        return true;
    }

    private void ChangeWorn(int place, BpBagData by)
    {
        by.Describe(Tables);
        bp_user.Attributes.Apply(Piece.Changes(bp_user.Item[place], -1, Tables));
        bp_user.Item[place] = by;
        bp_user.Attributes.Apply(Piece.Changes(by, 1, Tables));
        RefreshTitlename();
    }

    /// <summary>Finds a piece by its number, in the bag or on the hero.</summary>
    public BpBagData? FindPiece(long onlyid) =>
        listBagData.GetValueOrDefault(KeyOf(onlyid)) ?? bp_user.Item.FirstOrDefault(worn => worn.Onlyid == onlyid);

    private static void Replace<T>(RepeatedField<T> list, IEnumerable<T> by)
    {
        list.Clear();
        list.AddRange(by);
    }
}
