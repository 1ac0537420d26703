using Mofeng.Duels.Heroes;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels.Reports;

/// <summary>The duels of the main story, for a hero who does only what the main tasks ask for.</summary>
public static class StoryTable
{
    /// <summary>
    /// Limits for the share of duels (0 to 1) that any single ordinary player wins against an opponent whom the story wants beaten. The
    /// average over all players decides how hard a duel is; see <see cref="StoryFit"/>.
    /// </summary>
    public const double Easiest = 0.97, Hardest = 0.6;

    /// <summary>
    /// A hero's equipment depends on chance. Of twelve heroes the one with the worst equipment must still win at least this share of the
    /// duels.
    /// </summary>
    public const double Unluckiest = 0.3;

    /// <summary>In points of agility: about what one piece of equipment changes. See <see cref="ByAgility"/>.</summary>
    public const int Points = 2;

    /// <summary>
    /// So many points of agility may change the share of won duels by no more than this. The number of turns changes in steps, and no
    /// opponent should stand right at one of them.
    /// </summary>
    public const double Step = 0.06;

    /// <summary>How often each duel is played.</summary>
    public const int Times = 2000;

    private const int TimesByAgility = 10 * Lucks;

    private const int Chapters = 9;

    /// <summary>One duel of the story, with the hero as he is when he comes to it.</summary>
    /// <param name="MustWin">False if the story also goes on after a defeat.</param>
    /// <param name="School">A member of a school plays its cards by the school's plan; 0 is the hero without a school, who uses auto-fight.</param>
    public sealed record Line(int Chapter, DataQuest Task, DataNPC Foe, bool MustWin, Contestant Hero, IReadOnlyDictionary<int, int> Arts, int School = 0)
    {
        /// <summary>For heroes with other equipment: how their attributes differ from his. If there are any, these heroes fight in his place.</summary>
        public IReadOnlyList<float[]> Finds { get; init; } = [];

        public Simulator.Result Play(Simulator simulator, Contestant foe, int times) => School == 0
            ? simulator.PlayAll(With(Hero.Arts), Arts, foe, times)
            : simulator.PlayAll(With([Hand.FreeBlow, .. Hero.Arts]), Arts, foe, times, 1, Plans.Of(School));

        /// <summary>All heroes who fight this duel. They differ by their equipment, and have these arts.</summary>
        public IReadOnlyList<Contestant> With(IReadOnlyList<int> arts) => Finds.Count == 0
            ? [Hero with { Arts = arts }]
            : [.. Finds.Select(finds => Hero with { Arts = arts, Attributes = [.. Hero.Attributes.Zip(finds, (value, more) => value + more)] })];
    }

    /// <summary>The result of one duel.</summary>
    /// <param name="Won">The share of duels that each player wins, 0 to 1.</param>
    /// <param name="ByFinds">The shares of the worst and the best equipped of twelve heroes, over all players.</param>
    public sealed record Duel(Line Line, IReadOnlyList<double> Won, (double Least, double Most) ByFinds, double Rested, double Seconds);

    /// <summary>How many heroes with different equipment play each duel.</summary>
    private const int Lucks = 36;

    /// <summary>Each duel with all players who may come to it: one hero until the schools open, then also one of each school.</summary>
    /// <param name="bought">A piece that all of them buy themselves in the third chapter, and how often they strengthen it.</param>
    public static IReadOnlyList<IReadOnlyList<Line>> ReadAll(GameTables tables, int[]? talents = null, (string Piece, int Times) bought = default, Shopping? shopping = null)
    {
        var all = Habits.Ordinary.Select(habits => Read(tables, talents, habits with { Bought = bought.Piece ?? "", Times = bought.Times, Shopping = shopping })).ToList();
        var finds = ReadFinds(tables, talents);
        return [.. all[0].Select((line, i) => (IReadOnlyList<Line>)[.. all.Take(line.Chapter < Habits.Gates ? 1 : all.Count).Select(lines => lines[i] with { Finds = finds[i] })])];
    }

    /// <summary>For each duel, how the attributes of heroes with random equipment differ from those of the hero with average equipment.</summary>
    private static List<float[][]> ReadFinds(GameTables tables, int[]? talents)
    {
        var heroes = Enumerable.Range(0, Lucks + 1).Select(dice => Read(tables, talents, new(0, Dice: dice))).ToList();
        return [.. heroes[0].Select((average, i) => heroes.Skip(1).Select(hero => hero[i].Hero.Attributes.Zip(average.Hero.Attributes, (value, usual) => value - usual).ToArray()).ToArray())];
    }

    /// <summary>
    /// The hero without a school, who has spent a whole evening on practice, meridians and strengthening before the chapter of the duel.
    /// </summary>
    public static IReadOnlyList<Line> ReadRested(GameTables tables, int[]? talents = null) =>
        [.. Enumerable.Range(1, Chapters).SelectMany(chapter => Read(tables, talents, new(0, chapter)).Where(line => line.Chapter == chapter))
            .Zip(ReadFinds(tables, talents), static (line, finds) => line with { Finds = finds })];

    public static IReadOnlyList<Line> Read(GameTables tables, int[]? talents = null, Habits? habits = null) => [.. Lines(tables, talents, habits)];

    /// <summary>The same duels one after the other, so that the caller can stop the journey early.</summary>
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

    /// <summary>The opponents to whom a task leads. Dummies of wood do not count.</summary>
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

    /// <summary>The shares of won duels of the worst and the best equipped of twelve heroes, over all players.</summary>
    public static (double Least, double Most) ByFinds(IReadOnlyList<Simulator.Result> results)
    {
        var wins = results.Select(result => result.WinRates).Aggregate((some, more) => [.. some.Zip(more, (one, other) => one + other)]).Select(sum => sum / results.Count).Order().ToList();
        var worse = wins.Count / 13; // the worst of twelve random heroes has on average a thirteenth of all heroes below him
        return (wins[worse], wins[^(1 + worse)]);
    }

    /// <summary>
    /// How often the players beat this opponent if he has a little less agility, and a little more. It is the same as if the players had
    /// more or less.
    /// </summary>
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

    /// <summary>Plays one duel with all players who may come to it, and with the one who has spent an evening on his strength.</summary>
    public static Duel Play(IReadOnlyList<Line> players, Line rested, GameTables tables, int times)
    {
        var simulator = new Simulator(new(tables), tables);
        var foe = Contestant.Of(players[0].Foe);
        var results = players.Select(player => player.Play(simulator, foe, times)).ToList();
        return new(players[0], [.. results.Select(result => result.WinRate)], ByFinds(results), rested.Play(simulator, foe, times).WinRate, results.Average(result => result.Seconds));
    }
}
