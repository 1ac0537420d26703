namespace Mofeng.Client.Arts;

/// <summary>Tells the player when a practice ends.</summary>
public static class PracticeClock
{
    /// <summary>The time that is left: in hours while there is one left, then in minutes, at last in seconds, always rounded up.</summary>
    public static (string Number, string Unit) Left(TimeSpan sinceStart, int hours)
    {
        var left = TimeSpan.FromHours(hours) - sinceStart.Duration();
        if (left.TotalHours >= 1)
            return ($"{Math.Ceiling(left.TotalHours)}", "小时");
        return left.TotalMinutes >= 1 ? ($"{Math.Ceiling(left.TotalMinutes)}", "分钟") : ($"{Math.Max(0, Math.Ceiling(left.TotalSeconds))}", "秒");
    }

    /// <summary>The end of the practice in the player's local time. That has summer time, which <see cref="Rules.Sums.GameDate"/> leaves out.</summary>
    /// <param name="end">In Unix seconds, as is <paramref name="now"/>.</param>
    public static string End(long end, long now, TimeZoneInfo? zone = null)
    {
        var (then, today) = (OnTheWall(end), OnTheWall(now));
        return $"{(then.Date > today.Date ? "明日" : "")}{then:HH:mm}";

        DateTimeOffset OnTheWall(long time) => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(time), zone ?? TimeZoneInfo.Local);
    }
}
