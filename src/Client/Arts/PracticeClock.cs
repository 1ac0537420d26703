namespace Mofeng.Client.Arts;

/// <summary>How a player is told when a practice ends.</summary>
public static class PracticeClock
{
    /// <summary>The rest in hours as long as there is one, then in minutes, at last in seconds, and a begun one counts.</summary>
    public static (string Number, string Unit) Left(TimeSpan sinceStart, int hours)
    {
        var left = TimeSpan.FromHours(hours) - sinceStart.Duration();
        if (left.TotalHours >= 1)
            return ($"{Math.Ceiling(left.TotalHours)}", "小时");
        return left.TotalMinutes >= 1 ? ($"{Math.Ceiling(left.TotalMinutes)}", "分钟") : ($"{Math.Max(0, Math.Ceiling(left.TotalSeconds))}", "秒");
    }

    /// <summary>The time at which he can come back, by the clock on his own wall. That knows summer time, and the calendar of the game does not.</summary>
    /// <param name="end">In Unix seconds, as is <paramref name="now"/>.</param>
    public static string End(long end, long now, TimeZoneInfo? zone = null)
    {
        var (then, today) = (OnTheWall(end), OnTheWall(now));
        return $"{(then.Date > today.Date ? "明日" : "")}{then:HH:mm}";

        DateTimeOffset OnTheWall(long time) => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(time), zone ?? TimeZoneInfo.Local);
    }
}
