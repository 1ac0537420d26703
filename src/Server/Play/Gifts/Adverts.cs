using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;
using Msg.Act;

namespace Mofeng.Server.Play.Gifts;

/// <summary>A watched advert brings something at the page that offered it, a few times a day.</summary>
internal static class Adverts
{
    public static WatchAnnouncementRet Watched(Player player, WatchAnnouncement request)
    {
        if (!player.World.ServerTables.Advert.TryGetValue($"{(int)request.Operate}", out var place))
            throw Refusal.Invalid;

        CheckRoom(player, request.Operate);
        var watched = Count(player.Today, request.Operate);
        var limit = place.GetInt(DataAdvert.DataHeader.limit);
        if (watched > limit)
            throw Refusal.DayLimit;

        var amounts = ListCell.Ids(place.GetData(DataAdvert.DataHeader.amounts)).Select(int.Parse).ToList();
        var amount = amounts[Math.Min(watched, amounts.Count) - 1];
        return new()
        {
            Operate = request.Operate,
            Value = request.Operate switch
            {
                Operate.Huoli => Vigour.Add(player, amount),
                Operate.Liangong => Practicing.Advance(player, request.SkillId, amount),
                Operate.Jingmai => TrueQi.Add(player, amount),
                Operate.Shangcheng => Earn(player, amount),
                _ => 0,
            },
            RestCount = limit - watched,
            SkillId = request.SkillId,
            NowTime = (int)player.Now,
        };
    }

    /// <summary>Refuses an advert whose gain would be lost because the hero is full already. The player has only a few a day.</summary>
    private static void CheckRoom(Player player, Operate place)
    {
        if (place == Operate.Jingmai && TrueQi.IsFull(player))
            throw new Refusal("真气已达上限！");
        if (place == Operate.Huoli && Vigour.IsFull(player))
            throw new Refusal("活力已达上限！");
    }

    /// <summary>Counts one more advert at this page, and returns how many it has had today.</summary>
    private static int Count(DayRecord today, Operate place) => place switch
    {
        Operate.Huoli => ++today.VitalityAdverts,
        Operate.Liangong => ++today.PracticeAdverts,
        Operate.Jingmai => ++today.TrueQiAdverts,
        Operate.Xuanshang => ++today.BountyAdverts,
        _ => ++today.GoldAdverts,
    };

    private static int Earn(Player player, int gold)
    {
        player.User.Gold = Figures.Balance(player.User.Gold, gold);
        return gold;
    }
}
