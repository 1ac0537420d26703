using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Attr;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Server.Play.Arts;

/// <summary>True qi comes back with time and is spent on acupoints.</summary>
internal static class TrueQi
{
    /// <summary>Adds the true qi that has come back since the last time. The result is a whole number.</summary>
    public static void Recover(Player player)
    {
        var pool = new Pool(Held(player), player.User.ZhenQiZhiDatetime).At(player.Now, Most(player), player.Tables.data_parameter.GetInt(zhenqi_rec), 1);
        player.User.ZhenQiZhiDatetime = pool.Stamp;
        player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = pool.Value;
    }

    public static int Held(Player player) => Figures.Cut(player.User.Attributes.Of(BpAttributeName.Zhenqizhi));

    public static bool IsFull(Player player)
    {
        Recover(player);
        return Missing(player) <= 0;
    }

    public static int Missing(Player player) => Most(player) - Held(player);

    public static void Spend(Player player, int amount)
    {
        if (Held(player) < amount)
            throw new Refusal("真气不足！等它慢慢回，或者吃颗丹药。");
        player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value -= amount;
    }

    /// <summary>Adds true qi, at most until the hero is full, and returns what he has now.</summary>
    public static int Add(Player player, int amount)
    {
        Recover(player);
        player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value += Math.Clamp(Missing(player), 0, amount);
        return Held(player);
    }

    /// <summary>
    /// Before the lesson about acupoints and pills: takes all true qi but what one acupoint costs. With more, the newcomer would not see
    /// what pills are for.
    /// </summary>
    public static void Exhaust(Player player)
    {
        Recover(player);
        var onePoint = player.Tables.data_jingmai.Values.Min(static point => point.GetInt(DataJingmai.DataHeader.COST));
        player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = Math.Min(onePoint, Held(player));
        player.Push(Tell(player, new()));
    }

    public static QueryZhenQiZhiRet Tell(Player player, QueryZhenQiZhi request)
    {
        Recover(player);
        return new() { ZhenQiZhi = Held(player), NextTimeRest = SecondsToFull(player) };
    }

    public static BuyZhenQiRet Buy(Player player, BuyZhenQi request)
    {
        if (IsFull(player))
            throw new Refusal("真气已达上限！");

        var price = GoldPrices.TrueQi(player.User.Attributes, player.Tables);
        player.PayGold(price);
        player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = Most(player);
        return new() { Zhenqi = Held(player), Gold = player.User.Gold, ReduceGold = (int)price };
    }

    private static int Most(Player player) => Figures.Cut(player.User.Attributes.Of(BpAttributeName.Zhengqi));

    private static int SecondsToFull(Player player)
    {
        if (Missing(player) <= 0)
            return 0;

        // One point comes back in each interval of zhenqi_rec seconds. The time since the last point is subtracted, but at least one
        // second: after a whole number of intervals, the game would add a point at once.
        var seconds = (long)Missing(player) * player.Tables.data_parameter.GetInt(zhenqi_rec);
        return (int)Math.Min(int.MaxValue, seconds - Math.Max(1, player.Now - player.User.ZhenQiZhiDatetime));
    }
}
