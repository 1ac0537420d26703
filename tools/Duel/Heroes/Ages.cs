using Mofeng.Duels.Reports;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Heroes;

/// <summary>
/// The ordinary players (one without a school, and one of each school) at any time between the fifth chapter and three months after the
/// story. A time is a number: 5 to 9 is the beginning of that chapter, 10 the end of the story, 11 a month after it, 13 three months.
/// </summary>
public sealed class Ages
{
    /// <summary>The number of "after the story" where chapters are counted. The last chapter is the ninth.</summary>
    public const int AfterStory = 10;

    public const double Start = Habits.Gates, End = AfterStory, TwoWeeksLater = 10.5, MonthLater = 11, QuarterLater = 13;

    // What these heroes have after so many months with an hour of play a day: the level of their arts, opened layers of meridians, and how
    // often each piece is strengthened.
    private static readonly (double Time, int Level, int Meridians, int Strengthenings)[] Later = [(MonthLater, 30, 30, 6), (QuarterLater, 50, 70, 12)];

    private readonly List<(double Time, IReadOnlyList<StoryTable.Line> Players)> _known = [];

    public Ages(GameTables tables)
    {
        var all = Habits.Ordinary.Select(habits => StoryTable.Read(tables, null, habits)).ToList();
        for (var chapter = Habits.Gates; chapter < End; chapter++)
            if (all[0].ToList().FindIndex(line => line.Chapter == chapter) is >= 0 and var first)
                _known.Add((chapter, [.. all.Select(lines => lines[first])]));
        _known.Add((End, [.. all.Select(lines => lines[^1])]));
        foreach (var (time, _, _, _) in Later)
            _known.Add((time, [.. Habits.Ordinary.Zip(all, (habits, lines) =>
            {
                var hero = Settled(tables, time, habits);
                return lines[^1] with { Hero = new(hero.Attributes, hero.Loadout), Arts = hero.Arts };
            })]));
    }

    /// <summary>The hero with these habits at the end of the story, or one or three months later.</summary>
    /// <param name="knowsAll">He has also learned every art that needs no school.</param>
    public static Wanderer Settled(GameTables tables, double time, Habits habits, bool knowsAll = false)
    {
        var hero = Wanderer.Travel(tables, null, habits).Last().Hero;
        if (knowsAll)
            hero.LearnAll();
        foreach (var (_, level, meridians, strengthenings) in Later.Where(later => later.Time == time))
            hero.Settle(habits.School, level, meridians, strengthenings);
        return hero;
    }

    /// <summary>The players at this time. Between two measured times their attributes are taken to grow evenly.</summary>
    public IReadOnlyList<StoryTable.Line> At(double time)
    {
        var next = Math.Clamp(_known.Count(known => known.Time < time), 1, _known.Count - 1);
        var (before, after) = (_known[next - 1], _known[next]);
        var way = Math.Clamp((time - before.Time) / (after.Time - before.Time), 0, 1);
        return [.. before.Players.Zip(after.Players, (young, old) => old with
        {
            Hero = old.Hero with { Attributes = [.. young.Hero.Attributes.Zip(old.Hero.Attributes, (from, to) => Between(from, to, way))] },
            Arts = old.Arts.ToDictionary(art => art.Key, art => (int)Math.Round(double.Lerp(young.Arts.GetValueOrDefault(art.Key, 1), art.Value, way)))
        })];
    }

    private static float Between(float from, float to, double way) => from > 0 && to > 0 ? from * (float)Math.Pow(to / from, way) : (float)double.Lerp(from, to, way);
}
