using Mofeng.Client.Arts;

namespace Mofeng.Tests.Client.Arts;

public sealed class PracticeClockTests
{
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
}
