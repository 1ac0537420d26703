using System.Collections.Concurrent;
using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// The long climbs after the story (tower, masters, contests): how far the ordinary players get, and how strong each opponent has to be.
/// </summary>
public static class LadderTable
{
    /// <summary>From one floor of the tower to the next, the share of won duels may fall by no more than this.</summary>
    public const double LargestStep = 0.25;

    /// <summary>
    /// Masters and contest opponents are too few for such small steps. At least so many of them must be neither sure victories nor sure
    /// defeats.
    /// </summary>
    public const int Sometimes = 2;

    private const int Times = 200, Rough = 100;

    /// <summary>
    /// The opponents of a climb in their order. The marks say at which time (see <see cref="Ages"/>) the ordinary players win half of their
    /// duels against the opponent at that place.
    /// </summary>
    /// <param name="Step">Below the first mark and above the last one, each opponent is stronger by this factor than the one before.</param>
    /// <param name="Marks">Places with their times. Between two marks the opponents grow as the players do.</param>
    public sealed record Ladder(string Name, IReadOnlyList<string> People, double Step, params (double Place, double Time)[] Marks);

    // The steps are smallest around the moments that are measured. At the end of the story they are narrowest, since all heroes are alike then.
    public static readonly Ladder Tower = new("引魂塔", Numbers(30001, 60), 1.04,
        (6, Ages.Start), (15, 9.2), (17, Ages.End), (19, 10.01), (32, 10.45), (36, 10.55), (46, 10.92), (49, 11.07), (51, 11.35), (58.5, Ages.QuarterLater));

    // The later the time, the more heroes of that time differ, so the steps grow.
    public static readonly Ladder Masters = new("名望", Numbers(31001, 24), 1.04,
        (1, Ages.Start), (3, 8), (5, 9), (6, Ages.End), (7, 10.02), (10, 10.21), (15, 10.55), (20, Ages.MonthLater), (23.3, Ages.QuarterLater));

    /// <summary>The opponents of the contests. A hero meets those who have about as many points as he has.</summary>
    public static readonly Ladder Swordsmen = new("比武", Numbers(1, 40), 1.12,
        (13, Ages.Start), (21, Ages.End), (25, 10.21), (30, 10.55), (35.5, Ages.MonthLater), (39.5, Ages.QuarterLater));

    /// <summary>
    /// The trials: for each of three grades three keepers and three leaders. The first grade suits the sixth chapter, the second the
    /// eighth, the third the weeks after the story.
    /// </summary>
    public static readonly Ladder Trials = new("试炼",
        ["21011", "21014", "21017", "21001", "21004", "21007", "21012", "21015", "21018", "21002", "21005", "21008", "21013", "21016", "21019", "21003", "21006", "21009"], 1.04,
        (1, 5.2), (3, 5.5), (4, 6), (6, 6.3), (7, 7.5), (9, 7.8), (10, 8), (12, 8.5), (13, 10.05), (15, 10.1), (16, 10.2), (18, 10.3));

    /// <summary>The times at which the players are measured.</summary>
    public static readonly (string Name, double Time)[] Moments = [("story's end", Ages.End), ("two weeks later", Ages.TwoWeeksLater), ("a month later", Ages.MonthLater), ("three months later", Ages.QuarterLater)];

    public static void Write(GameTables tables, ServerTables server, TextWriter output)
    {
        foreach (var ladder in (Ladder[])[Tower, Masters, Swordsmen])
            Write(ladder, Measure(tables, server, ladder), output);
    }

    public static void Write(Ladder ladder, IReadOnlyList<IReadOnlyList<double>> columns, TextWriter output)
    {
        output.WriteLine($"| {ladder.Name} | {string.Join(" | ", Moments.Select(moment => moment.Name))} |");
        output.WriteLine($"|--:|{string.Concat(Moments.Select(_ => "--:|"))}");
        for (var place = 0; place < ladder.People.Count; place++)
            output.WriteLine($"| {place + 1} | {string.Join(" | ", columns.Select(column => FormattableString.Invariant($"{column[place] * 100:0}")))} |");
        output.WriteLine();
    }

    /// <summary>For each of the <see cref="Moments"/>, the share of duels (0 to 1) that the ordinary players win at each place.</summary>
    public static IReadOnlyList<IReadOnlyList<double>> Measure(GameTables tables, ServerTables server, Ladder ladder)
    {
        var (ages, fights) = (new Ages(tables), new FightTables(tables));
        return [.. Moments.Select(moment => ages.At(moment.Time)).Select(players => Each(ladder.People, person => Wins(players, Who(ladder, person, fights, server), fights, tables, Times)))];
    }

    /// <summary>Writes for each opponent how strong he should be, in percent of his present strength, so that the marks of his climb hold.</summary>
    public static void Fit(GameTables tables, ServerTables server, TextWriter output)
    {
        var (ages, fights) = (new Ages(tables), new FightTables(tables));
        foreach (var ladder in (Ladder[])[Tower, Masters, Swordsmen])
        {
            output.WriteLine(ladder.Name);
            foreach (var line in Each([.. ladder.People.Index()], place => $"{place.Index + 1} {Strength(ladder, place.Index + 1, Who(ladder, place.Item, fights, server)) * 100:0}"))
                output.WriteLine(line);
        }

        // For the trials it writes the attributes themselves.
        foreach (var line in Each([.. Trials.People.Index()], place => $"{place.Item},{tables.data_npc[place.Item].GetData(DataNPC.DataHeader.NAME)}: {Fitted(place.Index + 1, fights.Person(place.Item)!)}"))
            output.WriteLine(line);

        string Fitted(int place, Contestant foe) => Simulator.Times(foe, Strength(Trials, place, foe)).Figures;

        double Strength(Ladder ladder, int place, Contestant foe)
        {
            var (time, steps) = Suits(ladder, place);
            var players = ages.At(time);
            var (weak, strong) = (0.3, 3.0);
            while (strong / weak > 1.01)
            {
                var middle = Math.Sqrt(weak * strong);
                if (Wins(players, Simulator.Times(foe, middle), fights, tables, Rough) > 0.5)
                    weak = middle;
                else
                    strong = middle;
            }

            return weak * Math.Pow(ladder.Step, steps);
        }
    }

    /// <summary>How many floors of the tower suit the ordinary players at the beginning of this chapter.</summary>
    public static int Reached(int chapter) => Enumerable.Range(1, Tower.People.Count).TakeWhile(floor => Suits(Tower, floor).Time <= chapter).Count();

    /// <summary>The time at which the ordinary players suit this place, and how many steps it lies outside the marks.</summary>
    private static (double Time, double Steps) Suits(Ladder ladder, int place)
    {
        var next = Math.Clamp(ladder.Marks.Count(mark => mark.Place < place), 1, ladder.Marks.Length - 1);
        var (from, to) = (ladder.Marks[next - 1], ladder.Marks[next]);
        return (double.Lerp(from.Time, to.Time, Math.Clamp((place - from.Place) / (to.Place - from.Place), 0, 1)),
            Math.Min(0, place - ladder.Marks[0].Place) + Math.Max(0, place - ladder.Marks[^1].Place));
    }

    private static double Wins(IReadOnlyList<StoryTable.Line> players, Contestant foe, FightTables fights, GameTables tables, int times) =>
        players.Average(player => player.Play(new(fights, tables), foe, times).WinRate);

    private static Contestant Who(Ladder ladder, string id, FightTables fights, ServerTables server) =>
        ladder == Swordsmen ? Contestant.Of(server.Rival[id]) : fights.Person(id)!;

    private static string[] Numbers(int first, int count) => [.. Enumerable.Range(first, count).Select(number => $"{number}")];

    private static List<TResult> Each<T, TResult>(IReadOnlyList<T> all, Func<T, TResult> of) =>
        [.. Partitioner.Create([.. all], true).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(of)];
}
