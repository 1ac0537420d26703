using System.Collections.Concurrent;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>Finds out how strong the opponents have to be whom the hero must beat in the story.</summary>
public static class StoryFit
{
    // The share of duels that the ordinary players are to win: at the story's first duel, at its last one, and how much less at the last
    // duel of a chapter.
    private const double First = 0.975, Last = 0.8, LastOfChapter = 0.015;

    /// <summary>
    /// No single player may come nearer than this to the limits in <see cref="StoryTable"/>. The distance to the lower one is larger, since
    /// a school may be weaker with other equipment.
    /// </summary>
    private const double Above = 0.02, Below = 0.05;

    /// <summary>
    /// For a hero who has spent an evening's money in the best way, the opponents are measured at this strength. He, too, should meet some
    /// who can beat him.
    /// </summary>
    private const double AfterEvening = 0.92;

    private const int Rough = 100, Fine = 500, Finalists = 8;

    // More health and less force make a duel longer, which helps some schools and not others, so many shapes of an opponent are tried. The
    // duel should neither take longer than now nor be decided by a few blows.
    private static readonly double[] Healths = [1, 1.06, 1.12, 1.18, 1.25, 1.32, 1.4, 1.5, 1.6], Guards = [0.7, 1, 1.35];

    /// <summary>Writes the attributes for Npc.csv, so that each opponent is a little harder than the one before.</summary>
    /// <param name="chapter">The first chapter whose opponents are measured.</param>
    /// <param name="only">If given, only these opponents are measured.</param>
    public static void Write(GameTables tables, int chapter, IReadOnlyCollection<string> only, TextWriter output)
    {
        var duels = StoryTable.ReadAll(tables).Where(players => players[0].MustWin).ToList();
        if (only.FirstOrDefault(id => duels.All(players => players[0].Foe.GetData(DataNPC.DataHeader.SERIAL) != id)) is { } stranger)
            throw new ArgumentException($"The story asks nobody to beat '{stranger}'.");
        var chapters = duels.Select(players => players[0].Chapter).Distinct().Count();
        var step = (First - Last - chapters * LastOfChapter) / (duels.Count - 1);
        var wanted = First;
        var fights = new FightTables(tables);
        foreach (var (players, i) in duels.Select((players, i) => (players, i)))
        {
            if (i == duels.Count - 1 || duels[i + 1][0].Chapter != players[0].Chapter)
                wanted -= LastOfChapter;
            var foe = players[0].Foe;
            if (only.Count > 0 ? only.Contains(foe.GetData(DataNPC.DataHeader.SERIAL)) : players[0].Chapter >= chapter)
            {
                var fitted = Fit(players, wanted, i >= duels.Count - PairTable.Last, fights, tables);
                output.WriteLine($"{foe.GetData(DataNPC.DataHeader.SERIAL)},{foe.GetData(DataNPC.DataHeader.NAME)}: {fitted.Figures}");
                if (StoryTable.ByAgility(players, fitted, fights, tables) is var (slower, quicker) && slower - quicker > StoryTable.Step)
                    output.WriteLine(FormattableString.Invariant(
                        $"  stands at a step: {StoryTable.Points} points of agility less, and he loses {slower * 100:0} of 100 duels, as many more, and it is {quicker * 100:0}. Give him others, and fit him again."));
                output.Flush();
            }

            wanted -= step;
        }
    }

    /// <param name="asksForThought">Whether the opponent must not be beaten more often by two cards in turn than by a school's plan.</param>
    private static Contestant Fit(IReadOnlyList<StoryTable.Line> players, double wanted, bool asksForThought, FightTables fights, GameTables tables)
    {
        var foe = Contestant.Of(players[0].Foe);
        if (players.Count == 1)
            return new Simulator(fights, tables).FitAll(players[0].With(players[0].Hero.Arts), players[0].Arts, foe, wanted, StoryTable.Times);

        var longest = Play(foe, Rough).Seconds;
        var shapes = from health in Healths from guard in Guards select (health, guard);
        var finalists = Parallel(shapes.ToList(), shape => Level(shape.health, shape.guard, Rough)).OrderBy(found => found.Fault).Take(Finalists).ToList();
        var neighbours = finalists.SelectMany(found => (double[])[0.97, 0.985, 1, 1.015, 1.03], (found, factor) => Simulator.Times(found.Foe, factor)).ToList();
        return Parallel(neighbours, near => (Foe: near, Fault: Fault(near, Fine))).MinBy(found => found.Fault).Foe;

        (Contestant Foe, double Fault) Level(double health, double guard, int times)
        {
            var (weak, strong) = (0.3, 3.0);
            while (strong / weak > 1.02)
            {
                var middle = Math.Sqrt(weak * strong);
                if (Play(Simulator.Shape(foe, health, middle, guard), times).Wins.Average() > wanted)
                    weak = middle;
                else
                    strong = middle;
            }

            var found = Simulator.Shape(foe, health, weak, guard);
            return (found, Fault(found, 3 * times));
        }

        double Fault(Contestant tried, int times)
        {
            var (wins, least, seconds) = Play(tried, times);
            var spoilt = Play(Simulator.Times(tried, AfterEvening), times).Wins.Average();
            return 40 * Math.Pow(wins.Average() - wanted, 2) + 20 * Math.Pow(Math.Max(0, spoilt - HeroTable.Most), 2) + Math.Pow(Math.Max(0, seconds / longest - 1), 2)
                + 3 * wins.Sum(won => Math.Pow(Math.Max(0, StoryTable.Hardest + Below - won) + Math.Max(0, won - StoryTable.Easiest + Above), 2))
                + Math.Pow(Math.Max(0, StoryTable.Unluckiest + 2 * Below - least), 2)
                + (asksForThought ? 3 * players.Zip(wins).Skip(1).Sum(player => Math.Pow(Math.Max(0, Pair(player.First, tried) - player.Second), 2)) : 0);
        }

        double Pair(StoryTable.Line player, Contestant tried) => PairTable.Best(player, new(fights, tables), tried, Rough).Won;

        (double[] Wins, double Least, double Seconds) Play(Contestant tried, int times)
        {
            var simulator = new Simulator(fights, tables);
            var results = players.Select(player => player.Play(simulator, tried, times)).ToList();
            return ([.. results.Select(result => result.WinRate)], StoryTable.ByFinds(results).Least, results.Average(result => result.Seconds));
        }
    }

    private static List<TResult> Parallel<T, TResult>(List<T> all, Func<T, TResult> of) =>
        [.. Partitioner.Create(all, true).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(of)];
}
