using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Npc;

namespace Mofeng.Server.Play.Gifts;

/// <summary>Gifts that a person gives to the hero at each level of favour, and companions: best friends whom he can recruit.</summary>
internal static class Friendship
{
    private const int BestFriend = FavourLevels.Best;

    /// <summary>
    /// Does not check whether the person likes the hero so much: only the game knows that, and the server's copy may be some minutes old.
    /// </summary>
    public static GetFavorLevelRewardRet Claim(Player player, GetFavorLevelReward request)
    {
        if (!player.Tables.data_npc.TryGetValue($"{request.TbId}", out var person)
            || ListCell.Entries(person.GetData(DataNPC.DataHeader.LIKEREWARD)).Where(gift => gift.Int(0) == request.FavorLevel).ToList() is not [var gift, ..]
            || !player.Tables.data_itembag.TryGetValue(gift[1], out var bag))
            throw Refusal.Invalid;

        if (player.Play.Favour.FirstOrDefault(one => one.Person == request.TbId) is not { } favour)
            player.Play.Favour.Add(favour = new() { Person = request.TbId });
        var reply = new GetFavorLevelRewardRet { Id = request.TbId };
        if (request.FavorLevel > favour.Level)
        {
            favour.Level = request.FavorLevel;
            reply.Item.Add(player.Receive(Booking.WithoutPoints(player, Parcel.Roll(player, bag))));
        }

        // What was taken before is not given again. With this answer the game goes on to the next gift.
        reply.FavorLevel = favour.Level + 1;
        return reply;
    }

    public static NPCComployeeListRet List(Player player, NPCComployeeList request) => new() { NpcId = { player.Play.Recruited } };

    public static NPCComployeeRet Recruit(Player player, NPCComployee request)
    {
        if (!player.Tables.data_npc.TryGetValue($"{request.NpcId}", out var person)
            || !player.Tables.data_gift.TryGetValue(person.GetData(DataNPC.DataHeader.QUEST), out var gifts))
            throw Refusal.Invalid;
        if (request.FavorLevel < BestFriend)
            throw Refusal.Condition;
        if (player.Play.Recruited.Contains(request.NpcId))
            throw new Refusal("已招募！");

        player.Play.Recruited.Add(request.NpcId);
        var gains = ListCell.Entries(gifts.GetData(DataGift.DataHeader.attr_add))
            .SelectMany(gain => Growth.Gain((BpAttributeName)gain.Int(0), gain.Float(1), player.Tables)).ToList();
        player.User.Attributes.Apply(gains);
        return new() { NpcId = request.NpcId, Attr = { gains } };
    }
}
