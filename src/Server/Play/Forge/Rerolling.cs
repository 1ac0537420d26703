using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Equipment;

namespace Mofeng.Server.Play.Forge;

/// <summary>New values for random attributes, first as a proposal that the player may take.</summary>
internal static class Rerolling
{
    public static ReRandomEquipmentAttrRet Propose(Player player, ReRandomEquipmentAttr request)
    {
        var (piece, _) = Pieces.Find(player, request.OnlyId);
        var row = player.Tables.data_equipment[$"{piece.Id}"];
        if (row.GetInt(DataEquipment.DataHeader.can_xilian) != 1 || piece.Randomatt.Count == 0)
            throw Refusal.Invalid;

        var paid = player.PayBag(row.GetData(request.RerandomType == ReRandomType.Gold
            ? DataEquipment.DataHeader.xilian_cost2 : DataEquipment.DataHeader.xilian_cost1));
        Forget(player, piece.Onlyid);
        var proposal = new Proposal { Piece = piece.Onlyid, Attribute = { Affixes.Reroll(piece.Randomatt, row, player.Tables, player.Random) } };
        player.Play.Proposal.Add(proposal);
        return new() { Id = piece.Id, OnlyId = piece.Onlyid, Item = { paid }, NewRandomAttr = { proposal.Attribute } };
    }

    /// <summary>Sends the proposals again that the player has paid for: their first answer may have been lost with the connection.</summary>
    public static void Remind(Player player)
    {
        Forget(player, 0);
        foreach (var proposal in player.Play.Proposal)
            player.Push(new ReRandomEquipmentAttrRet { OnlyId = proposal.Piece, NewRandomAttr = { proposal.Attribute } });
    }

    public static ConfirmRandamAttrRet Accept(Player player, ConfirmRandamAttr request)
    {
        var proposal = player.Play.Proposal.FirstOrDefault(one => one.Piece == request.OnlyId) ?? throw Refusal.Invalid;
        var (piece, isWorn) = Pieces.Find(player, request.OnlyId);

        // The attributes stay the same, only their values differ.
        var changes = RandomAttribute.ReadAll(piece.Randomatt).Zip(RandomAttribute.ReadAll(proposal.Attribute),
            (old, next) => new AttrChange { Field = next.Attribute, Value = next.Value - old.Value }).ToList();
        piece.Randomatt.Clear();
        piece.Randomatt.AddRange(proposal.Attribute);
        player.Play.Proposal.Remove(proposal);

        var reply = new ConfirmRandamAttrRet { Id = piece.Id, OnlyId = piece.Onlyid, NewItem = new() { Randomatt = { piece.Randomatt } } };
        if (isWorn)
        {
            player.User.Attributes.Apply(changes);
            reply.ChangeAttr.AddRange(changes);
        }
        return reply;
    }

    /// <summary>Drops the proposal for a piece, and those for pieces that are gone.</summary>
    public static void Forget(Player player, long piece)
    {
        foreach (var old in player.Play.Proposal
            .Where(one => one.Piece == piece || (player.Piece(one.Piece) is null && player.User.Item.All(worn => worn.Onlyid != one.Piece))).ToList())
            player.Play.Proposal.Remove(old);
    }
}
