/*
 * Redeems gift codes: a valid code is noted as used, and its goods arrive by mail instead of in
 * the reply. Each try is counted before the code is looked at, so empty and wrong codes use up
 * tries too.
 */
using System.Globalization;
using Mofeng.Rules.Tables;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Act;
using static Mofeng.Rules.Tables.DataGiftCode.DataHeader;

namespace Mofeng.Server.Play.Gifts;

internal static class GiftCodes
{
    private const int Longest = 32;
    private const int TriesPerMinute = 5;

    public static RedeemCodeRet Redeem(Player player, RedeemCode request)
    {
        var tries = player.Play.CodeTry;
        // The oldest try is at the front. At time 1000 a try from 940 is dropped and one from 941
        // still counts. Times in the future go as well, or a clock set back would lock the player
        // out.
        while (tries.Count > 0 && (tries[0] <= player.Now - 60 || tries[0] > player.Now))
            tries.RemoveAt(0);
        if (tries.Count >= TriesPerMinute)
            return No("请稍后再试！");
        tries.Add(player.Now);

        var text = request.Code.Trim();
        if (text.Length == 0)
            return No("先把兑换码填上！");
        if (text.Length > Longest || !player.World.ServerTables.GiftCode.TryGetValue(text, out var gift) || !Runs(player, gift)
            || !player.Tables.data_itembag.TryGetValue(gift.GetData(bag), out var goods))
            return No("兑换码无效！");
        if (player.Play.UsedCode.Contains(text))
            return No("兑换码已使用！");

        player.Play.UsedCode.Add(text);
        Mails.Send(player, "", Parcel.Roll(player, goods));
        // Relies on Mails.Send having put the new mail at the end of the list.
        player.Record.Mail[^1].Content = gift.GetData(DataGiftCode.DataHeader.text);
        return new() { Reason = "兑换成功，请到奖励中心领取！" };
    }

    /// <summary>A reply that says no. A <see cref="Refusal"/> would undo all changes, and so forget that the player has just used up a try.</summary>
    private static RedeemCodeRet No(string reason) => new() { Result = ResultType.Failed, Reason = reason };

    private static bool Runs(Player player, DataGiftCode gift)
    {
        var now = player.World.Clock.Date;
        // The start belongs to the period, the end does not. An unreadable date becomes the
        // earliest possible one: as a start it sets no bound, as an end the code never runs.
        return Date(from) <= now && now < Date(to);

        DateTime Date(DataGiftCode.DataHeader column) =>
            DateTime.TryParse(gift.GetData(column), CultureInfo.InvariantCulture, out var date) ? date : default;
    }
}
