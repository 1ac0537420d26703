/*
 * Keeps vitality as an amount together with the time from which recovery counts. Recover brings
 * both up to now from the limits in the parameter table, and Tell, Spend, Add and IsFull call it
 * before they use the amount. SecondsToNext does not, so its callers must have done so in the same
 * request.
 */
using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;
using Msg.Gather;
using static Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Server.Play.Travel;

/// <summary>The vitality that gathering and fishing take. It comes back with time.</summary>
internal static class Vigour
{
    public static Refusal Tired => new("活力不足！去“生活”里歇一会儿。");

    public static VitalityRet Tell(Player player, Vitality request)
    {
        Recover(player);
        return new() { Vitality = player.User.Vitality, NextGetVitalityTime = SecondsToNext(player) };
    }

    public static void Recover(Player player)
    {
        var terms = player.Tables.data_parameter;
        // Amount and time are stored together; with a new amount and the old time, the same
        // seconds would count again.
        var pool = new Pool(player.User.Vitality, player.User.VitalityTime)
            .At(player.Now, terms.GetInt(huoli_max), terms.GetInt(huifu_cd), terms.GetInt(huili_huifu));
        (player.User.Vitality, player.User.VitalityTime) = (pool.Value, pool.Stamp);
    }

    public static void Spend(Player player, int amount)
    {
        Recover(player);
        // A refusal takes nothing, though the recovery up to now stays.
        if (player.User.Vitality < amount)
            throw Tired;
        player.User.Vitality -= amount;
    }

    /// <summary>Adds vitality, at most until the hero has all that he can have. Returns what he has now.</summary>
    public static int Add(Player player, int amount)
    {
        Recover(player);
        // The outer maximum keeps an amount that is already above the limit. With a limit of 100,
        // adding 10 turns 95 into 100 but leaves 120 at 120.
        return player.User.Vitality = Math.Max(player.User.Vitality, Math.Min(player.User.Vitality + amount, player.Tables.data_parameter.GetInt(huoli_max)));
    }

    public static bool IsFull(Player player)
    {
        Recover(player);
        return player.User.Vitality >= player.Tables.data_parameter.GetInt(huoli_max);
    }

    /// <summary>
    /// With a stamp of 1000, an interval of 300 and the time 1100, 200 seconds remain.
    /// </summary>
    public static int SecondsToNext(Player player) =>
        player.User.Vitality >= player.Tables.data_parameter.GetInt(huoli_max) ? 0
        : (int)(player.User.VitalityTime + player.Tables.data_parameter.GetInt(huifu_cd) - player.Now);
}
