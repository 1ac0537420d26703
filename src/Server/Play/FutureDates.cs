using Google.Protobuf.Reflection;
using Mofeng.Server.Activities;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Shops;
using Mofeng.Server.Recharge;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;

namespace Mofeng.Server.Play;

/// <summary>
/// For a player whose computer's clock was ahead and has been set right: he loses nothing, and nothing is paid to him twice. Times that now
/// lie in the future are changed to the present. What he has used up on the later day counts as used up today, and again when that day
/// comes.
/// </summary>
internal static class FutureDates
{
    /// <summary>To be called when a role comes into play, and when the clock is set while it plays.</summary>
    public static void BringBack(Player player)
    {
        var (now, today, play) = (player.Now, player.World.Clock.Day, player.Play);
        ActivityList.BringBack(player);
        MonthCards.BringBack(player, today);
        Packs.BringBack(player);
        Stock.BringBack(player, today);
        Breakthroughs.BringBack(player);
        Practicing.BringBack(player);
        if (play.Contest is { } contest)
            contest.PrizeDay = Math.Min(contest.PrizeDay, today);
        foreach (var mail in player.Record.Mail)
            mail.DateTime = Math.Min(mail.DateTime, now);
        foreach (var credit in play.Credit)
            credit.Time = Math.Min(credit.Time, now);
        if (play.Cast is { } cast)
            cast.Time = Math.Min(cast.Time, now);
    }

    /// <summary>
    /// The counts that a role holds may belong to a day that is still to come, if the clock was ahead. They are kept until that day. Counts
    /// of days that are over are removed.
    /// </summary>
    public static void Keep(RoleRecord record, int today)
    {
        if (record.Today?.Day > today)
            record.ComingDay.Add(record.Today.Clone());
        foreach (var over in record.ComingDay.Where(day => day.Day < today).ToList())
            record.ComingDay.Remove(over);
    }

    /// <summary>
    /// Makes one record of a day out of several. Of each count the highest is taken, so that nothing can be used a second time.
    /// </summary>
    public static DayRecord Together(int today, params IEnumerable<DayRecord?> days)
    {
        var sum = new DayRecord();
        foreach (var day in days)
            if (day?.Day >= today)
                foreach (var field in DayRecord.Descriptor.Fields.InDeclarationOrder())
                    Add(field, sum, day);
        sum.Day = today;
        return sum;
    }

    private static void Add(FieldDescriptor field, DayRecord sum, DayRecord day)
    {
        var (to, from) = (field.Accessor.GetValue(sum), field.Accessor.GetValue(day));
        if (to is ICollection<int> list)
            foreach (var id in ((IEnumerable<int>)from).Except(list).ToList())
                list.Add(id);
        else
            field.Accessor.SetValue(sum, Math.Max((int)to, (int)from));
    }
}
