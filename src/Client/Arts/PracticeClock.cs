namespace Mofeng.Client.Arts;

/// <summary>How the rest of a practice is told: in whole hours as long as there are any, then in minutes, at last in seconds.</summary>
public static class PracticeClock
{
    public static (string Number, string Unit) Left(TimeSpan sinceStart, int hours)
    {
        var passed = sinceStart.Duration();
        if (hours - passed.Hours >= 2)
            return ($"{hours - 1 - passed.Hours}", "小时");
        return passed.Minutes <= 58 ? ($"{59 - passed.Minutes}", "分钟") : ($"{59 - passed.Seconds}", "秒");
    }
}
