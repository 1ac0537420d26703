using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

/// <summary>How people come to like the hero.</summary>
public static class FavourLevels
{
    /// <summary>A friend who has reached this level takes no more gifts, and may come along.</summary>
    public const int Best = 10;

    /// <summary>
    /// Turns points of favour into levels. All levels gained at once cost as much as the first of them, so one great gift gains more levels
    /// than many small ones.
    /// </summary>
    public static (int Level, int Points) Raise(int level, int points, GameTables tables)
    {
        level = Math.Clamp(level, 1, Best);
        var price = tables.data_like.GetValueOrDefault($"{level}")?.GetInt(DataLike.DataHeader.EXP) ?? 0;
        for (; price > 0 && points >= price; points -= price)
            level++;
        return (Math.Min(level, Best), points);
    }

    /// <summary>
    /// The level after a gift. The points left over from <see cref="Raise"/> are turned into levels once more, at the price of the new
    /// level.
    /// </summary>
    public static (int Level, int Points) After(int level, int points, GameTables tables)
    {
        (level, points) = Raise(level, points, tables);
        return Raise(level, points, tables);
    }
}
