/*
 * Opens the acupoints of a meridian one by one and, when its layer is full, lifts it to the next
 * layer by a roll. Jingmaichong is the layer reached and Jingmaici the number of points open in
 * it. Open and BreakThrough both find the row that is due from these counts and refuse a request
 * whose id differs, so no step can be skipped.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Attr;

namespace Mofeng.Server.Play.Arts;

internal static class Meridians
{
    public static JMTPChangeAttrRet Change(Player player, JMTPChangeAttr request)
    {
        var meridian = player.User.Jingmai.FirstOrDefault(one => one.Id == $"{request.TypeId}") ?? throw Refusal.Invalid;
        return request.IsTupo ? BreakThrough(player, meridian, request.Id) : Open(player, meridian, request.Id);
    }

    private static JMTPChangeAttrRet Open(Player player, BpJingmai meridian, int id)
    {
        // The count of open points is also the index of the next: with 3 open, index 3 is the
        // fourth point. On a full layer this is null, which the check below refuses.
        var next = Layer(meridian, player.Tables).ElementAtOrDefault(meridian.Jingmaici);
        if (next?.GetInt(DataJingmai.DataHeader.SERIAL) != id)
            throw Refusal.Invalid;
        // Another meridian with a partly open layer blocks this one; untouched and full layers do
        // not.
        if (player.User.Jingmai.FirstOrDefault(other => other != meridian && IsHalfOpen(other, player.Tables)) is { } begun)
            throw new Refusal($"请先打通{player.Tables.data_jingmaiType[begun.Id].GetData(DataJingmaiType.DataHeader.NAME)}的全部穴位！");

        // Recovery is booked first, so the cost is taken from the amount after it.
        TrueQi.Recover(player);
        var cost = next.GetInt(DataJingmai.DataHeader.COST);
        TrueQi.Spend(player, cost);
        meridian.Jingmaici++;
        // Without a gain the point still counts as open and its cost is spent.
        if (Meridian.AcupointGain(next, player.User.Attributes, player.Tables) is { } gain)
            player.User.Attributes.Apply([gain]);
        return new() { Id = id, ReduceZhenqi = cost };
    }

    private static JMTPChangeAttrRet BreakThrough(Player player, BpJingmai meridian, int id)
    {
        // If several rows of the table fit this layer, the game shows the last one.
        var row = player.Tables.data_jingmaitupo.Values.LastOrDefault(row =>
            row.GetData(DataJingmaiTupo.DataHeader.type) == meridian.Id && row.GetInt(DataJingmaiTupo.DataHeader.RANK) == meridian.Jingmaichong);
        if (row?.GetInt(DataJingmaiTupo.DataHeader.SERIAL) != id
            || meridian.Jingmaichong >= player.Tables.data_jingmaiType[meridian.Id].GetInt(DataJingmaiType.DataHeader.maxtupo))
            throw Refusal.Invalid;
        // Of 9 points all 9 must be open; 8 are refused.
        if (meridian.Jingmaici < Layer(meridian, player.Tables).Count())
            throw Refusal.Condition;

        // The game cannot show a failure that costs something. The refusal undoes the payment.
        var paid = player.PayBag(row.GetData(DataJingmaiTupo.DataHeader.COST));
        if (player.Random.Next(1, 101) > row.GetInt(DataJingmaiTupo.DataHeader.SUC))
            throw new Refusal("突破失败！");

        meridian.Jingmaichong++;
        // The count starts again with the new layer, so that Open next expects its first point.
        meridian.Jingmaici = 0;
        return new() { IsTupo = true, ReduceItem = new() { Item = { paid.Item } }, JingMai = meridian.Clone() };
    }

    /// <summary>
    /// In a layer of 9 points, 1 to 8 open ones are half open; 0 and 9 are not.
    /// </summary>
    private static bool IsHalfOpen(BpJingmai meridian, GameTables tables) =>
        meridian.Jingmaici > 0 && meridian.Jingmaici < Layer(meridian, tables).Count();

    /// <summary>The acupoints of the layer that the meridian has reached, in the order in which they open.</summary>
    private static IEnumerable<DataJingmai> Layer(BpJingmai meridian, GameTables tables) =>
        tables.data_jingmai.Values.Where(point =>
            point.GetData(DataJingmai.DataHeader.TYPE) == meridian.Id && point.GetInt(DataJingmai.DataHeader.RANK) == meridian.Jingmaichong);
}
