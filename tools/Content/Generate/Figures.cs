using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>Ladders of plain numbers.</summary>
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

    /// <summary>Pictures of maps are cut into few large tiles; the drawing's size tells which.</summary>
    private static void Maps(Book book)
    {
        foreach (var map in book.Each("Map"))
        {
            var (height, columns, rows) = map.Take("size") switch
            {
                "middle" => (1020, 3, 2),
                "large" => (800, 4, 3),
                _ => (660, 2, 2),
            };
            map["MAPINDESS"] = map["SERIAL"];
            map["X"] = "960";
            map["Y"] = height.ToString(CultureInfo.InvariantCulture);
            map["CUT"] = string.Join(';', Enumerable.Range(1, rows).SelectMany(row => Enumerable.Range(1, columns).Select(column => $"{column}_{row}")));
        }
    }
}
