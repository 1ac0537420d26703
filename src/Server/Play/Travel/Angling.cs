/*
 * Runs fishing in two steps that share player.Play.Cast. CastLine checks skill, vitality and bait
 * and notes the water and the time; Pull uses up that note, and the time waited and a roll decide
 * whether there is a catch. Vitality is only checked at the cast and is taken at the pull.
 */
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Act;
using static Mofeng.Rules.Tables.DataFishing.DataHeader;

namespace Mofeng.Server.Play.Travel;

internal static class Angling
{
    public static FishingRet CastLine(Player player, Fishing request)
    {
        if (!player.Tables.data_Fishing.TryGetValue(request.Map, out var water) || water.GetInt(skill) != request.Id)
            throw Refusal.Invalid;
        if (LifeSkills.Level(player, request.Id) < water.GetInt(needlv))
            throw new Refusal($"这里要垂钓{water.GetInt(needlv)}级，先在浅水练练！");

        var terms = ListCell.Single(water.GetData(cost));
        // Runs before the comparison, which must see the vitality as it is after recovery.
        Vigour.Recover(player);
        if (player.User.Vitality < terms.Int(1))
            throw Vigour.Tired;

        // Bait is needed but not used up: this reply cannot take anything out of the game's bag.
        if (terms.Int(0) != 0 && player.Held(terms.Int(0)) == 0)
            throw Refusal.NoItem;
        player.Play.Cast = new() { Map = request.Map, Time = player.Now };
        return new();
    }

    /// <summary>Never refuses, even if the fish has got away: after a refusal the button of the page would stay off.</summary>
    public static FishingReceiptRet Pull(Player player, FishingReceipt request)
    {
        var cast = player.Play.Cast;
        // Cleared before any check, so one cast allows one pull, even if that comes too early.
        player.Play.Cast = null;
        if (cast is null || !player.Tables.data_Fishing.TryGetValue(cast.Map, out var water))
            return Nothing(player, request.Id, "鱼还没有上钩！");

        // With bite times of 3 and 8, a wait of 2 is too short, 3 to 9 can succeed and 10 is too
        // long; an upper time of 0 sets no end. A sucrate of 70 succeeds on rolls of 0 to 69.
        var (bite, waited, craft) = (ListCell.Single(water.GetData(bitesec)), player.Now - cast.Time, water.GetInt(skill));
        if (waited < bite.Int(0))
            return Nothing(player, craft, "鱼还没有上钩！");

        // Stops at 0, because the vitality may have fallen below the cost since the cast.
        player.User.Vitality = Math.Max(0, player.User.Vitality - ListCell.Single(water.GetData(cost)).Int(1));

        // Both times are cut to whole seconds, so one second more is allowed.
        if (bite.Int(1) > 0 && waited > bite.Int(1) + 1 || player.Random.Next(100) >= water.GetInt(sucrate))
            return Nothing(player, craft, "鱼跑掉了！");

        var reply = Nothing(player, craft, "");
        if (LifeSkills.Level(player, craft) < water.GetInt(maxlv))
            reply.WorkSkill = LifeSkills.Train(player, craft, water.GetInt(getexp));
        // If no entry is drawn or its bag is unknown, the pull still counts as a success, with an
        // empty reward.
        if (Lots.Draw(ListCell.Entries(water.GetData(getlist)), weight: 1, player.Random) is { } fish
            && player.Tables.data_itembag.TryGetValue(fish[0], out var bag))
        {
            reply.Reward = Booking.WithoutPoints(player, Parcel.Roll(player, bag));
            reply.Reason = player.Deliver(reply.Reward);
        }
        reply.IsSuccess = true;
        return reply;
    }

    /// <summary>
    /// Reads skill and vitality at the moment of the call, so it must come after the vitality is
    /// taken.
    /// </summary>
    private static FishingReceiptRet Nothing(Player player, int craft, string reason) => new()
    {
        Reason = reason,
        Reward = new(),
        WorkSkill = LifeSkills.Of(player, craft),
        Vitality = player.User.Vitality,
        NextGetVitalityTime = Vigour.SecondsToNext(player),
    };
}
