using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataCharge.DataHeader;

namespace Mofeng.Server.Recharge;

/// <summary>The packs of the recharge page.</summary>
internal static class Packs
{
    private const int DaySeconds = 24 * 3600, WeekSeconds = 7 * DaySeconds;

    public static QueryChargeListRet List(Player player, QueryChargeList request) => new()
    {
        ChargeList =
        {
            player.Tables.data_Charge.Values.Select(row => new ChargeList
            {
                Id = row.GetInt(SERIAL),
                Type = row.GetInt(type),
                Name = row.GetData(name),
                Icon = row.GetInt(icon),
                Price = row.GetInt(price),
                Firstget = row.GetInt(firstget),
                Dailyget = row.GetInt(dailyget),
                Days = row.GetInt(days),
                Firstfree = row.GetInt(firstfree),
                WaitDays = WaitDays(player, row.GetInt(SERIAL)),
            }),
        },
        FirstFree = { player.Record.UsedBonus },
    };

    /// <summary>Opens an order, or brings the goods of one that was paid.</summary>
    // The game takes any successful reply of this kind for a new order, and would start the next payment. So the goods of a paid order are
    // told in another message.
    public static ChargeRequestRet? Request(Player player, ChargeRequest request)
    {
        if (request.OrderId.Length == 0)
            return Open(player, request.TbId);

        try
        {
            Deliver(player, request.OrderId);
        }
        catch (Refusal refusal) // an order is refused before anything changes
        {
            player.Push(new ChargeVerifyRet { Result = ResultType.Failed, Reason = refusal.Message });
        }

        return null;
    }

    private static ChargeRequestRet Open(Player player, int product)
    {
        if (!player.Tables.data_Charge.TryGetValue($"{product}", out var row))
            throw Refusal.Invalid;
        CheckWeek(player, product);

        var (order, token) = Orders.Open(player.World.Database, player.Id, product, player.Now);
        return new()
        {
            Url = $"http://127.0.0.1:{player.World.WebPort}/pay/{token}",
            OrderId = order,
            TbId = product,
            Money = row.GetInt(price),
        };
    }

    private static void Deliver(Player player, string order)
    {
        // What was bought stands in the order; the request may name another product.
        var product = Orders.Product(player.World.Database, order, player.Id) ?? throw Refusal.Invalid;
        CheckWeek(player, product);
        Orders.Deliver(player.World.Database, order);

        var row = player.Tables.data_Charge[$"{product}"];
        var gain = row.GetInt(firstget);
        if (row.GetInt(firstfree) > 0 && !player.Record.UsedBonus.Contains(product))
        {
            gain += row.GetInt(firstfree);
            player.Record.UsedBonus.Add(product);
        }
        if (row.GetInt(days) is > 0 and var length)
            MonthCards.Add(player, length);

        player.User.Gold = Figures.Balance(player.User.Gold, gain);
        player.Push(new ChargeVerifyRet { Gold = player.User.Gold, Id = product });
    }

    /// <summary>
    /// The clock was ahead and has been set back, so some orders have a date in the future. If that date is up to a week ahead, the player
    /// can have the pack again in a week from now; if it is further ahead, at midnight.
    /// </summary>
    public static void BringBack(Player player)
    {
        var midnight = player.Now + (long)(TimeSpan.FromDays(1) - player.World.Clock.Date.TimeOfDay).TotalSeconds;
        Orders.Move(player.World.Database, player.Id, after: player.Now + WeekSeconds, to: midnight - WeekSeconds);
        Orders.Move(player.World.Database, player.Id, after: player.Now, to: player.Now);
    }

    private static void CheckWeek(Player player, int product)
    {
        if (WaitDays(player, product) > 0)
            throw new Refusal(player.Tables.data_Charge[$"{product}"].GetInt(days) > 0 ? "七天只能入盟一次！" : "每种元宝七天只能领取一次！");
    }

    // The packs cost nothing here, so each comes only once in seven days.
    private static int WaitDays(Player player, int product) =>
        Orders.LastDelivered(player.World.Database, player.Id, product, player.Now - WeekSeconds) is { } last
            ? (int)((last + WeekSeconds - player.Now + DaySeconds - 1) / DaySeconds)
            : 0;
}
