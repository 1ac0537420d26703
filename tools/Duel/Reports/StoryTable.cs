using Mofeng.Duels.Heroes;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels.Reports;

/// <summary>The duels that the main story asks for, as they go for a hero who takes only what lies on his way.</summary>
public static class StoryTable
{
    /// <summary>
    /// What the main story asks for: 95 of 100 at its first duel, and less from duel to duel. Every school has its weak side, so
    /// the average of all players decides, but each of them wins more than every second time.
    /// </summary>
    public const double Easiest = 0.97, Hardest = 0.6;

    /// <summary>Dice decide what somebody wears. Whoever has had the worst of twelve wins at least so often.</summary>
    public const double Unluckiest = 0.3;

    /// <summary>So much agility one piece brings more or less. <see cref="ByAgility"/> asks after it.</summary>
    public const int Points = 2;

    /// <summary>What they may count for. Turns come in steps, and nobody shall stand right at one.</summary>
    public const double Step = 0.06;

    /// <summary>How often each of them is played.</summary>
    public const int Times = 2000;

    private const int TimesByAgility = 10 * Lucks;

    private const int Chapters = 9;

    /// <summary>One of these duels, with the hero as he comes to it.</summary>
    /// <param name="MustWin">Else the story goes on whoever wins.</param>
    /// <param name="School">Who has one plays its cards as they want to be played; else the hero fights by himself.</param>
    public sealed record Line(int Chapter, DataQuest Task, DataNPC Foe, bool MustWin, Contestant Hero, IReadOnlyDictionary<int, int> Arts, int School = 0)
    {
        /// <summary>What heroes with other finds have more and less than he. Where there are some, they fight in his place.</summary>
        public IReadOnlyList<float[]> Finds { get; init; } = [];

        public Simulator.Result Play(Simulator simulator, Contestant foe, int times) => School == 0
            ? simulator.PlayAll(With(Hero.Arts), Arts, foe, times)
            : simulator.PlayAll(With([Hand.FreeBlow, .. Hero.Arts]), Arts, foe, times, 1, Plans.Of(School));

        /// <summary>Everybody who fights, with these arts.</summary>
        public IReadOnlyList<Contestant> With(IReadOnlyList<int> arts) => Finds.Count == 0
            ? [Hero with { Arts = arts }]
            : [.. Finds.Select(finds => Hero with { Arts = arts, Attributes = [.. Hero.Attributes.Zip(finds, (value, more) => value + more)] })];
    }

    /// <summary>What came of it.</summary>
    /// <param name="Won">The share of each player, of 1.</param>
    /// <param name="ByFinds">What the unluckiest and the luckiest of twelve win, all players together.</param>
    public sealed record Duel(Line Line, IReadOnlyList<double> Won, (double Least, double Most) ByFinds, double Rested, double Seconds);

    /// <summary>So many heroes with other finds play each duel.</summary>
    private const int Lucks = 36;

    /// <summary>Each duel with everybody who may come to it: one hero until the schools open, and then one more for each school.</summary>
    /// <param name="bought">A piece that all of them buy themselves in the third chapter, and how often they strengthen it.</param>
    public static IReadOnlyList<IReadOnlyList<Line>> ReadAll(GameTables tables, int[]? talents = null, (string Piece, int Times) bought = default, Shopping? shopping = null)
    {
        var all = Habits.Ordinary.Select(habits => Read(tables, talents, habits with { Bought = bought.Piece ?? "", Times = bought.Times, Shopping = shopping })).ToList();
        var finds = ReadFinds(tables, talents);
        return [.. all[0].Select((line, i) => (IReadOnlyList<Line>)[.. all.Take(line.Chapter < Habits.Gates ? 1 : all.Count).Select(lines => lines[i] with { Finds = finds[i] })])];
    }

    /// <summary>For each duel, what heroes have whose pieces chance has made, beside the one who has the average of all.</summary>
    private static List<float[][]> ReadFinds(GameTables tables, int[]? talents)
    {
        var heroes = Enumerable.Range(0, Lucks + 1).Select(dice => Read(tables, talents, new(0, Dice: dice))).ToList();
        return [.. heroes[0].Select((average, i) => heroes.Skip(1).Select(hero => hero[i].Hero.Attributes.Zip(average.Hero.Attributes, (value, usual) => value - usual).ToArray()).ToArray())];
    }

    /// <summary>The hero without a school, who gives an evening to his strength before the chapter of this duel.</summary>
    public static IReadOnlyList<Line> ReadRested(GameTables tables, int[]? talents = null) =>
        [.. Enumerable.Range(1, Chapters).SelectMany(chapter => Read(tables, talents, new(0, chapter)).Where(line => line.Chapter == chapter))
            .Zip(ReadFinds(tables, talents), static (line, finds) => line with { Finds = finds })];

    public static IReadOnlyList<Line> Read(GameTables tables, int[]? talents = null, Habits? habits = null) => [.. Lines(tables, talents, habits)];

    /// <summary>The same, one after the other: whoever has seen enough lets him stop there.</summary>
    public static IEnumerable<Line> Lines(GameTables tables, int[]? talents = null, Habits? habits = null)
    {
        var chapter = 1;
        foreach (var (task, hero) in Wanderer.Travel(tables, talents, habits))
        {
            foreach (var (foe, mustWin) in Foes(task, tables))
                yield return new(chapter, task, foe, mustWin, new(hero.Attributes, hero.Loadout), hero.Arts, chapter < Habits.Gates ? 0 : habits?.School ?? 0);
            if (ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)) is { Count: > 1 } card)
                chapter = card.Int(0);
        }
    }

    /// <summary>Whom a task sends him against. Who is made of wood does not count.</summary>
    public static IEnumerable<(DataNPC Foe, bool MustWin)> Foes(DataQuest task, GameTables tables) =>
        from duel in Wanderer.Duels(task, tables)
        let foe = tables.data_npc[duel.Stand.GetData(DataMapEvent.DataHeader.NPCID)]
        where foe.GetInt(DataNPC.DataHeader.ATTACk) != 0
        select (foe, duel.MustWin);

    public static void Write(GameTables tables, int[]? talents, TextWriter output, (string Piece, int Times) bought = default)
    {
        var rested = ReadRested(tables, talents);
        Write(ReadAll(tables, talents, bought).Select((players, i) => (players, rested[i])).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores)
            .Select(duel => Play(duel.players, duel.Item2, tables, Times)), output);
    }

    public static void Write(IEnumerable<Duel> duels, TextWriter output)
    {
        output.WriteLine("| chapter | task | opponent | won | by luck | by school | no school | after an evening | takes |");
        output.WriteLine("|--:|---|---|--:|--:|--:|--:|--:|--:|");
        foreach (var (line, won, finds, rested, seconds) in duels)
        {
            var rest = won.Count == 1 ? " | | |" : FormattableString.Invariant($" {won.Skip(1).Min() * 100:0}–{won.Skip(1).Max() * 100:0} | {won[0] * 100:0} | {rested * 100:0} |");
            output.WriteLine(FormattableString.Invariant(
                $"| {line.Chapter} | {line.Task.GetData(DataQuest.DataHeader.NAME)} | {line.Foe.GetData(DataNPC.DataHeader.NAME)}{(line.MustWin ? "" : " (won or lost)")} | {won.Average() * 100:0.0} % | {finds.Least * 100:0}–{finds.Most * 100:0} |{rest} {seconds:0} s |"));
        }
    }

    /// <summary>How often the unluckiest and the luckiest of twelve win by what they have found, all players together.</summary>
    public static (double Least, double Most) ByFinds(IReadOnlyList<Simulator.Result> results)
    {
        var wins = results.Select(result => result.WinRates).Aggregate((some, more) => [.. some.Zip(more, (one, other) => one + other)]).Select(sum => sum / results.Count).Order().ToList();
        var worse = wins.Count / 13; // of twelve drawn by chance, the last one has on average a thirteenth of all behind him
        return (wins[worse], wins[^(1 + worse)]);
    }

    /// <summary>How often an opponent would be beaten who had a little less agility, and a little more: the same as heroes who have more or less.</summary>
    public static (double Slower, double Quicker) ByAgility(IReadOnlyList<Line> players, Contestant foe, FightTables fights, GameTables tables)
    {
        return (Won(-Points), Won(Points));

        double Won(int more)
        {
            var attributes = foe.Attributes.ToArray();
            attributes[(int)BpAttributeName.Dex] += more;
            return players.Average(player => player.Play(new(fights, tables), foe with { Attributes = attributes }, TimesByAgility).WinRate);
        }
    }

    /// <summary>One of the story's duels, played by everybody who may come to it, and by who has rested before.</summary>
    public static Duel Play(IReadOnlyList<Line> players, Line rested, GameTables tables, int times)
    {
        var simulator = new Simulator(new(tables), tables);
        var foe = Contestant.Of(players[0].Foe);
        var results = players.Select(player => player.Play(simulator, foe, times)).ToList();
        return new(players[0], [.. results.Select(result => result.WinRate)], ByFinds(results), rested.Play(simulator, foe, times).WinRate, results.Average(result => result.Seconds));
    }
}
