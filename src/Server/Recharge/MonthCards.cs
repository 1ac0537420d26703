using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;
using Msg.Act;

namespace Mofeng.Server.Recharge;

/// <summary>A month card brings gold every day. It is the first product of the recharge table.</summary>
internal static class MonthCards
{
    /// <summary>The card that runs now, as the game shows it; null if there is none.</summary>
    public static ChargeCard? Running(Player player)
    {
        var days = (player.Record.MonthCard?.LastDay ?? 0) - player.World.Clock.Day + 1;
        return days > 0 && player.Tables.data_Charge.Values.FirstOrDefault() is { } product
            ? new()
            {
                Id = product.GetInt(DataCharge.DataHeader.SERIAL),
                ContinueDays = days,
                DailyGet = product.GetInt(DataCharge.DataHeader.dailyget),
                GetTime = IsFetched(player) ? player.Now : 0,
            }
            : null;
    }

    private static bool IsFetched(Player player) => player.Record.MonthCard.ClaimedDay == player.World.Clock.Day || player.Today.CardGold > 0;

    /// <summary>A card bought while another runs lengthens it.</summary>
    public static void Add(Player player, int days)
    {
        var card = player.Record.MonthCard ??= new MonthCard();
        (card.BoughtDay, card.LastDayBefore) = (player.World.Clock.Day, card.LastDay);
        card.LastDay = Math.Max(card.LastDay, card.BoughtDay - 1) + days;
    }

    /// <summary>After the clock has been set back: what was bought or fetched on a later date counts as of today.</summary>
    public static void BringBack(Player player, int today)
    {
        if (player.Record.MonthCard is not { } card)
            return;
        card.ClaimedDay = Math.Min(card.ClaimedDay, today);
        if (card.BoughtDay <= today)
            return;
        var days = card.LastDay - Math.Max(card.LastDayBefore, card.BoughtDay - 1);
        card.LastDay = Math.Max(card.LastDayBefore, today - 1) + days;
        card.BoughtDay = today;
    }

    public static MonthCardRewardRet Claim(Player player, MonthCardReward request)
    {
        var (card, today, gain) = (Running(player), player.World.Clock.Day, 0);
        if (card is not null && !IsFetched(player))
        {
            player.Today.CardGold = card.DailyGet;
            player.Record.MonthCard.ClaimedDay = today;
            gain = card.DailyGet;
            player.User.Gold = Figures.Balance(player.User.Gold, gain);
        }
        return new() { ChargeCard = Running(player), AddGold = gain, Gold = player.User.Gold };
    }
}
