using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;

namespace Mofeng.Server.Roles;

/// <summary>Letters with goods, which wait thirty days in the reward centre.</summary>
public static class Mails
{
    private const int KeptSeconds = 30 * 24 * 3600;
    private const int MostThings = 5;

    /// <summary>A role never gets so many in thirty days.</summary>
    private const int MostKept = 200;

    // Keys of the mail table, which holds the texts of these letters.
    public const string Welcome = "welcome";
    public const string Overflow = "overflow";
    public const string Returned = "returned";
    public const string Contest = "contest";
    public const string Missed = "missed";

    /// <summary>Sends the letter with this key. It holds the goods that the mail table names for it.</summary>
    public static void Send(Player player, string key)
    {
        var row = player.World.ServerTables.Mail.GetValueOrDefault(key);
        if (row is not null && player.Tables.data_itembag.TryGetValue(row.GetData(DataMail.DataHeader.bag), out var bag))
            Send(player, key, Parcel.Roll(player, bag));
    }

    /// <summary>Sends the letter with this key and these goods. The player is told after the reply.</summary>
    public static void Send(Player player, string key, RewardBundle goods)
    {
        player.Record.Mail.Add(new RewardMail
        {
            TagId = Counters.NextMail(player.World.Database),
            Content = Text(player, key),
            DateTime = player.Now,
            Reward = { goods },
        });
        player.Exchange.NewMails++;
    }

    /// <summary>
    /// Sends goods that found no room in the bag. They are added to an earlier mail of the same day, as long as that stays small: a mail is
    /// claimed as a whole, so all of it must find room at once.
    /// </summary>
    public static void SendOn(Player player, RewardBundle goods)
    {
        var day = GameClock.DayOf(GameDate.Of(player.Now));
        var text = Text(player, Overflow);
        foreach (var mail in Waiting(player).Where(mail => mail.Content == text && GameClock.DayOf(GameDate.Of(mail.DateTime)) == day))
            if (Booking.Together([.. mail.Reward, goods]) is { Item.Count: <= MostThings } together)
            {
                mail.Reward.Clear();
                mail.Reward.Add(together);
                return;
            }
        Send(player, Overflow, goods);
    }

    /// <summary>All mails not yet claimed, oldest first.</summary>
    // Old mails are hidden, and deleted only when there are very many: the clock may be ahead, and they come back when it is set right.
    public static IReadOnlyList<RewardMail> Waiting(Player player)
    {
        var mails = player.Record.Mail;
        while (mails.Count > MostKept && IsOld(mails[0]))
            mails.RemoveAt(0);
        return [.. mails.Where(mail => !IsOld(mail))];

        bool IsOld(RewardMail mail) => mail.DateTime < player.Now - KeptSeconds;
    }

    private static string Text(Player player, string key) =>
        player.World.ServerTables.Mail.GetValueOrDefault(key)?.GetData(DataMail.DataHeader.text) ?? "";
}
