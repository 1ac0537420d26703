using System.Globalization;

namespace Mofeng.Drive;

/// <summary>
/// The date and time at which each test and play-through begins, whatever the computer shows: goods, gifts and people change with the day.
/// <c>DAY=2027-01-04 ./test</c> begins on another day.
/// </summary>
internal static class TestDay
{
    private const string Usual = "2027-05-12 12:20";

    public static DateTime Start { get; } = DateTime.Parse(
        Environment.GetEnvironmentVariable("DAY") is { Length: > 0 } day ? day : Usual, CultureInfo.InvariantCulture);
}
