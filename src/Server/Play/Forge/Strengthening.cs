/*
 * Strengthens a piece of equipment by one level for a price, whether it lies in the bag or is
 * worn. The gains are added up on the piece itself, and for a worn piece they also go to the
 * hero's attributes at once.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Equipment;

namespace Mofeng.Server.Play.Forge;

internal static class Strengthening
{
    public static StrengthenEquipmentRet Strengthen(Player player, StrengthenEquipment request)
    {
        var (piece, isWorn) = Pieces.Find(player, request.OnlyId);
        var row = player.Tables.data_equipment[$"{piece.Id}"];
        // Checked before paying, so a piece at its limit costs nothing.
        if (piece.StrengthenCount >= row.GetInt(DataEquipment.DataHeader.growcnt))
            throw new Refusal("再敲就要碎了！");

        var paid = player.PayBag(row.GetData(DataEquipment.DataHeader.growcost));
        var gains = Piece.Strengthening(row);

        piece.StrengthenCount++;
        foreach (var (index, gain) in gains.Index())
        {
            // Gains are matched by position, so their order must stay the same from level to
            // level. The first strengthening creates the entries: a gain of 5 gives 5, and the
            // next one makes it 10.
            if (piece.StrengthenAttr.Count == index)
                piece.StrengthenAttr.Add(new BpAttribute { Name = gain.Name });
            piece.StrengthenAttr[index].Value += gain.Value;
        }

        var reply = new StrengthenEquipmentRet
        {
            Id = piece.Id,
            OnlyId = piece.Onlyid,
            StrengthenCount = piece.StrengthenCount,
            BpAttribute = { piece.StrengthenAttr },
            Item = { paid },
        };
        if (isWorn)
        {
            // From a list that is not empty the game sees that the hero wears the piece.
            var changes = gains.SelectMany(gain => Growth.Gain(gain.Name, gain.Value, player.Tables)).ToList();
            player.User.Attributes.Apply(changes);
            reply.AddAttr.AddRange(changes.Select(change => new BpAttribute { Name = (BpAttributeName)change.Field, Value = change.Value }));
        }
        return reply;
    }
}
