using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Tasks;

/// <summary>
/// The game pays for lessons and crafted things with one request, and asks for them with the next. If that second request never comes, the
/// price goes back to the player by mail.
/// </summary>
internal static class Credits
{
    private const int OpenSeconds = 5 * 60;

    public static void Open(Player player, Credit.Types.Kind kind, RewardBundle paid)
    {
        ReturnOld(player, OpenSeconds);
        player.Play.Credit.Add(new Credit { Kind = kind, Paid = paid, Time = player.Now });
    }

    /// <summary>Looks for a payment of exactly this price, and uses it up. False when there is none.</summary>
    public static bool Use(Player player, Credit.Types.Kind kind, BpItemBag price)
    {
        ReturnOld(player, OpenSeconds);
        var credit = player.Play.Credit.FirstOrDefault(credit => credit.Kind == kind && IsPrice(credit.Paid, price));
        return credit is not null && player.Play.Credit.Remove(credit);
    }

    public static void ReturnAll(Player player) => ReturnOld(player, 0);

    public static bool IsPrice(RewardBundle paid, BpItemBag price)
    {
        var asked = Payment.Asked(price);
        return (paid.Coin, paid.Gold, paid.Lilianzhi, paid.Shengwang, paid.Gongxian)
            == (asked.Coin, asked.Gold, asked.Lilianzhi, asked.Shengwang, asked.Gongxian)
            && Counts(paid).SequenceEqual(Counts(asked));

        static IEnumerable<(int, int)> Counts(RewardBundle goods) =>
            goods.Item.GroupBy(item => item.Id).OrderBy(same => same.Key).Select(same => (same.Key, same.Sum(item => item.NumBag)));
    }

    private static void ReturnOld(Player player, int seconds)
    {
        var credits = player.Play.Credit;
        while (credits.Count > 0 && credits[0].Time <= player.Now - seconds)
        {
            Mails.Send(player, Mails.Returned, credits[0].Paid);
            credits.RemoveAt(0);
        }
    }
}
