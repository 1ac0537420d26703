namespace Mofeng.Client.Arts;

/// <summary>How the rest of a practice is told: in hours as long as there is one, then in minutes, at last in seconds, and a begun one counts.</summary>
public static class PracticeClock
{
    public static (string Number, string Unit) Left(TimeSpan sinceStart, int hours)
    {
        var left = TimeSpan.FromHours(hours) - sinceStart.Duration();
        if (left.TotalHours >= 1)
            return ($"{Math.Ceiling(left.TotalHours)}", "小时");
        return left.TotalMinutes >= 1 ? ($"{Math.Ceiling(left.TotalMinutes)}", "分钟") : ($"{Math.Max(0, Math.Ceiling(left.TotalSeconds))}", "秒");
    }
}
