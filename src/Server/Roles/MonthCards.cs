using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Roles;

/// <summary>A month card brings gold every day. It is the first product of the recharge table.</summary>
internal static class MonthCards
{
    /// <summary>The card as the game shows it, while it runs.</summary>
    public static ChargeCard? Running(Player player)
    {
        var days = (player.Record.MonthCard?.LastDay ?? 0) - player.World.Clock.Day + 1;
        return days > 0 && player.Tables.data_Charge.Values.FirstOrDefault() is { } product
            ? new()
            {
                Id = product.GetInt(DataCharge.DataHeader.SERIAL),
                ContinueDays = days,
                DailyGet = product.GetInt(DataCharge.DataHeader.dailyget),
            }
            : null;
    }
}
