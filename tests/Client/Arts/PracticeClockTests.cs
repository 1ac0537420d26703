/*
 * Checks the two texts about the time of a practice: how much is left, and when it ends on the
 * player's own clock. Both are computed from plain values, so no world is needed.
 */
using Mofeng.Client.Arts;

namespace Mofeng.Tests.Client.Arts;

public sealed class PracticeClockTests
{
    /// <summary>
    /// Parts of a unit are rounded up: after 03:00:30 there remain 59 minutes and 30 seconds, told
    /// as 60 minutes.
    /// </summary>
    [Theory]
    [InlineData("00:00:00", "4小时")]
    [InlineData("00:00:01", "4小时")]
    [InlineData("03:00:00", "1小时")]
    [InlineData("03:00:30", "60分钟")]
    [InlineData("03:59:00", "1分钟")]
    [InlineData("03:59:01", "59秒")]
    [InlineData("04:00:00", "0秒")]
    public void The_rest_of_four_hours_is_told_in_its_largest_unit(string passed, string left)
    {
        var (number, unit) = PracticeClock.Left(TimeSpan.Parse(passed), 4);
        Assert.Equal(left, number + unit);
    }

    /// <summary>
    /// The offset has to be that of the end. New York starts at 23:00 and, with the clock set back,
    /// ends at 06:00, not 07:00.
    /// </summary>
    [Theory]
    [InlineData("Europe/London", "2027-01-15T13:39:00Z", "21:39")]
    [InlineData("Europe/Paris", "2026-07-15T11:39:00Z", "21:39")]
    [InlineData("Europe/Paris", "2026-07-15T14:00:00Z", "明日00:00")]
    [InlineData("Asia/Singapore", "2027-01-15T05:39:00Z", "21:39")]
    [InlineData("Asia/Shanghai", "2027-01-15T16:30:00Z", "08:30")] // at half past midnight on the player's clock
    [InlineData("America/New_York", "2026-11-01T03:00:00Z", "明日06:00")] // summer time ends in this night
    public void Who_begins_eight_hours_comes_back_when_his_own_clock_shows_the_end(string place, string start, string end)
    {
        var now = DateTimeOffset.Parse(start).ToUnixTimeSeconds();
        Assert.Equal(end, PracticeClock.End(now + 8 * 3600, now, TimeZoneInfo.FindSystemTimeZoneById(place)));
    }
}
