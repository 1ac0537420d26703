using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>Tables whose numbers follow a simple rule, such as the experience that each level takes.</summary>
public static class Figures
{
    public const int HighestArt = 70, HighestCraft = 20, LateDays = 30;

    public static void Write(Book book)
    {
        for (var level = 1; level <= HighestArt; level++)
            book.Add("SkillLv", "SERIAL", level, "EXP", 20 + 10 * level);
        for (var level = 1; level <= HighestCraft; level++)
            book.Add("WorkskillLv", "id", level, "exp", level == HighestCraft ? -1 : 15 * level);
        for (var day = 1; day <= LateDays; day++)
            book.Add("Buqian", "id", day, "price", Math.Min(5 + 5 * (day / 3), 50));
        Maps(book);
    }

    /// <summary>The picture of a map is cut into a few large tiles. Their size and number depend on the size of the drawing.</summary>
    private static void Maps(Book book)
    {
        foreach (var map in book.Each("Map"))
        {
            var (width, height, columns, rows) = map.Take("size") switch
            {
                "middle" => (780, 1020, 4, 2),
                "large" => (1020, 800, 4, 3),
                _ => (720, 660, 3, 2),
            };
            map["MAPINDESS"] = map["SERIAL"];
            map["X"] = width.ToString(CultureInfo.InvariantCulture);
            map["Y"] = height.ToString(CultureInfo.InvariantCulture);
            map["CUT"] = string.Join(';', Enumerable.Range(1, rows).SelectMany(row => Enumerable.Range(1, columns).Select(column => $"{column}_{row}")));
        }
    }
}
