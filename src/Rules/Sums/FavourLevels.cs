using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

/// <summary>How people come to like the hero.</summary>
public static class FavourLevels
{
    /// <summary>A friend who has reached this level takes no more gifts, and may come along.</summary>
    public const int Best = 10;

    /// <summary>
    /// Turns points of favour into levels, all of them at the price of the level at which the pass begins. So one great gift
    /// brings people closer than many small ones.
    /// </summary>
    public static (int Level, int Points) Raise(int level, int points, GameTables tables)
    {
        level = Math.Clamp(level, 1, Best);
        var price = tables.data_like.GetValueOrDefault($"{level}")?.GetInt(DataLike.DataHeader.EXP) ?? 0;
        for (; price > 0 && points >= price; points -= price)
            level++;
        return (Math.Min(level, Best), points);
    }

    /// <summary>After a gift. What is left of it counts at the price of the level reached.</summary>
    public static (int Level, int Points) After(int level, int points, GameTables tables)
    {
        (level, points) = Raise(level, points, tables);
        return Raise(level, points, tables);
    }
}
