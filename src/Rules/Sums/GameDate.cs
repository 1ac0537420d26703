using System.Globalization;

namespace Mofeng.Rules.Sums;

/// <summary>
/// The calendar of the game. Each time is shifted by the difference that the local time zone had to UTC on 1 January 1970. So summer time
/// never makes a day of 23 or 25 hours, and for game and server a new day begins in the same second.
/// </summary>
public static class GameDate
{
    private const string Form = "yyyy-MM-dd HH:mm:ss";

    public static DateTime Of(long unixSeconds, TimeZoneInfo? zone = null) =>
        new DateTime(1970, 1, 1) + (zone ?? TimeZoneInfo.Local).GetUtcOffset(DateTime.UnixEpoch) + TimeSpan.FromSeconds(unixSeconds);

    /// <summary>1 is Monday, 7 is Sunday.</summary>
    public static int Weekday(DateTime date) => date.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)date.DayOfWeek;

    /// <summary>A date as role records keep it.</summary>
    public static string Text(DateTime date) => date.ToString(Form, CultureInfo.InvariantCulture);

    /// <summary>Null for an empty text, or one that is no date.</summary>
    public static DateTime? Read(string text) =>
        DateTime.TryParseExact(text, Form, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;
}
