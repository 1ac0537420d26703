using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Martial arts practised for some hours in one of the three slots.</summary>
public static class Practice
{
    public const int ShortestHours = 4;

    private const int LongestHours = 12;

    /// <summary>The proficiency that a practice brings. It is rounded down only once, at the end of the calculation.</summary>
    public static int Gain(int hours, float foodPercent, float comprehension, GameTables tables)
    {
        var speed = Terms(tables)?.GetInt(DataLiangong.DataHeader.SPEED) ?? 0;
        var talent = (comprehension - 5) * tables.data_parameter.GetFloat(COM_TO_PRO) / 100 + 1;
        return Figures.Cut((foodPercent / 100 + 1) * speed * hours * talent);
    }

    /// <summary>By how many percent a food raises the gain of a practice; null for a thing that is no such food.</summary>
    public static int? FoodPercent(int item, GameTables tables) =>
        ListCell.Entries(Terms(tables)?.GetData(DataLiangong.DataHeader.food) ?? "")
            .Where(entry => entry.Int(0) == item)
            .Select(entry => (int?)entry.Int(1))
            .FirstOrDefault();

    /// <summary>
    /// Whether a practice is finished. Only whole hours count. If the start lies in the future, because the clock was set back, nothing is
    /// finished yet.
    /// </summary>
    public static bool IsFinished(TimeSpan sinceStart, int hours) =>
        sinceStart >= TimeSpan.Zero && sinceStart >= TimeSpan.FromHours(Math.Min(hours, LongestHours));

    /// <summary>The price in gold for ending a running practice at once.</summary>
    public static int SpeedUpPrice(TimeSpan sinceStart, int hours, GameTables tables)
    {
        var minutesLeft = hours * 60 - Math.Max(0, sinceStart.TotalMinutes);
        return Math.Max(0, Figures.Cut(minutesLeft / tables.data_parameter.GetInt(liangong_min, 1)));
    }

    private static DataLiangong? Terms(GameTables tables) => tables.data_Liangong.GetValueOrDefault("1");
}
