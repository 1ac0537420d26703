using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// Compares three heroes in the duels of the story: one who has chosen the worst talents and never practises, the ordinary players, and one
/// who has spent the money of one evening in the best way.
/// </summary>
public static class HeroTable
{
    /// <summary>The highest share of duels that the best buyer may win two chapters after his evening.</summary>
    public const double Most = 0.98;

    /// <summary>From the third chapter on there is something to buy.</summary>
    public const int First = 3, Last = 7;

    private const int Times = 500;

    /// <summary>Physique, muscle, comprehension and luck: all points are where they help least in a duel.</summary>
    private static readonly int[] Worst = [5, 5, 15, 15];

    /// <param name="Won">For each duel, the share that the ordinary players win together after this evening.</param>
    public sealed record Evening(Shopping Shopping, IReadOnlyList<(StoryTable.Line Duel, double Won)> Won)
    {
        public int Chapter => Shopping.Market.Chapter;

        public double In(int chapter) => Won.Where(one => one.Duel.Chapter == chapter).Average(one => one.Won);
    }

    /// <summary>
    /// Finds the best purchases for the evening before a chapter, and measures how often the ordinary players win from two chapters later
    /// on if they have made them.
    /// </summary>
    public static Evening Measure(GameTables tables, ServerTables server, int chapter, int times = Times)
    {
        var found = BestBuyer.Search(tables, new(tables, server, chapter));
        var duels = StoryTable.ReadAll(tables, shopping: new(found.Market, found.List)).Where(players => players[0].MustWin && players[0].Chapter >= chapter + BestBuyer.Later);
        return new(found, [.. duels.AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(players => (players[0], Wins(players, tables, times)))]);
    }

    public static void Write(GameTables tables, ServerTables server, TextWriter output)
    {
        var evenings = Enumerable.Range(First, Last - First + 1).Select(chapter => Measure(tables, server, chapter)).ToList();
        output.WriteLine("| chapter | opponent | worst | ordinary | best buyer |");
        output.WriteLine("|--:|---|--:|--:|--:|");
        var worst = StoryTable.Read(tables, Worst, new(0, IsIdle: true));
        foreach (var (players, i) in StoryTable.ReadAll(tables).Select((players, i) => (players, i)).Where(duel => duel.players[0].MustWin))
        {
            var (chapter, foe) = (players[0].Chapter, players[0].Foe);
            var best = evenings.Find(evening => evening.Chapter == chapter - BestBuyer.Later)?.Won.First(one => one.Duel.Task == players[0].Task && one.Duel.Foe == foe).Won;
            output.WriteLine($"| {chapter} | {foe.GetData(DataNPC.DataHeader.NAME)} | {Percent(Wins([worst[i]], tables, Times))} | {Percent(Wins(players, tables, Times))} | {Percent(best)} |");
        }

        output.WriteLine();
        output.WriteLine($"| evening in chapter | {string.Join(" | ", Enumerable.Range(First + BestBuyer.Later, Last - First + 1))} | what he did |");
        output.WriteLine($"|--:|{string.Concat(Enumerable.Repeat("--:|", Last - First + 1))}---|");
        foreach (var evening in evenings)
            output.WriteLine($"| {evening.Chapter} | {string.Join(" | ", Enumerable.Range(First + BestBuyer.Later, Last - First + 1).Select(chapter => chapter < evening.Chapter + BestBuyer.Later ? "" : Percent(evening.In(chapter))))} | {Names(evening.Shopping.Bought)} |");
    }

    internal static string Names(IEnumerable<string> bought) => string.Join('、', bought.GroupBy(what => what).Select(same => same.Count() > 1 ? $"{same.Key} ×{same.Count()}" : same.Key));

    private static string Percent(double? share) => FormattableString.Invariant($"{share * 100:0}");

    private static double Wins(IReadOnlyList<StoryTable.Line> players, GameTables tables, int times)
    {
        var simulator = new Simulator(new(tables), tables);
        return players.Average(player => player.Play(simulator, Contestant.Of(player.Foe), times).WinRate);
    }
}
