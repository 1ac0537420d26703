using System.Collections.Concurrent;
using Mofeng.Duels.Files;
using Mofeng.Duels.Heroes;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// Whether each duel of the story rewards thinking. Each opponent is made so strong that the best two cards, played in turn whatever he
/// does, win 60 % of the duels. Then the same heroes play with looking ahead.
/// </summary>
public static class QuestionTable
{
    /// <summary>The shares of duels that players who look ahead must win from the second chapter on: against each opponent, and on average.</summary>
    public const double LeastAhead = 0.7, UsualAhead = 0.75;

    private const double Won = 0.6, Near = 0.03;
    private const int Duels = 30, DuelsOfFew = 100, Rough = 100, Fit = 200, Fine = 1000, Searches = 6, Cards = 5;

    /// <summary>
    /// The heroes who play each duel, so that the result does not depend on one of them. Until the schools open they differ by their
    /// talents, after that by their school.
    /// </summary>
    private static readonly (int[] Gifts, int School)[] Heroes = [(Wanderer.EvenTalents, 0), ([14, 12, 7, 7], 2), ([7, 7, 13, 13], 5), ([8, 14, 5, 13], 8)];

    /// <summary>The results of one hero against one opponent, as shares (0 to 1).</summary>
    /// <param name="Pair">Duels won with the best two cards in turn.</param>
    /// <param name="Warned">The share of the turns (0 to 1) in which the opponent was preparing a great blow.</param>
    /// <param name="Which">The two cards.</param>
    public sealed record Line(int Chapter, string Foe, double Pair, double Ahead, double Warned, string Which);

    /// <param name="only">If given, only these opponents are measured, and the result of each hero is shown.</param>
    public static void Write(GameTables tables, IReadOnlyCollection<string>? only, TextWriter output)
    {
        var duels = Measure(tables, only is null ? Duels : DuelsOfFew, line => only?.Contains(line.Foe.GetData(DataNPC.DataHeader.SERIAL)) != false);
        output.WriteLine("| chapter | opponent | two cards in turn | looks ahead | turns after a warning |");
        output.WriteLine("|--:|---|--:|--:|--:|");
        foreach (var duel in duels)
            foreach (var line in only is null ? [Average(duel)] : duel.Prepend(Average(duel)))
                output.WriteLine(FormattableString.Invariant($"| {line.Chapter} | {line.Foe} | {line.Pair * 100:0} | {line.Ahead * 100:0} | {line.Warned * 100:0} % |")
                    + (only is null ? "" : " " + line.Which));
    }

    /// <returns>For each duel the results of all heroes.</returns>
    /// <param name="duels">How many duels each hero plays with looking ahead.</param>
    /// <param name="heroes">How many of the heroes play.</param>
    public static IReadOnlyList<Line[]> Measure(GameTables tables, int duels, Func<StoryTable.Line, bool> isWanted, int heroes = int.MaxValue)
    {
        var fights = new FightTables(tables);
        var roads = Heroes.Take(heroes).Select(hero => StoryTable.Read(tables, hero.Gifts).Where(line => line.Chapter < Habits.Gates)
            .Concat(StoryTable.Read(tables, null, new(hero.School)).Where(line => line.Chapter >= Habits.Gates)).Where(line => line.MustWin && isWanted(line)).ToList()).ToList();
        var all = Enumerable.Range(0, roads[0].Count).SelectMany(duel => roads.Select(road => road[duel])).ToList();
        return [.. Partitioner.Create(all, true).AsParallel().AsOrdered().Select(hero => Play(hero, duels, fights, tables)).ToList().Chunk(roads.Count)];
    }

    public static Line Average(IReadOnlyList<Line> heroes) => heroes[0] with
    {
        Pair = heroes.Average(static line => line.Pair),
        Ahead = heroes.Average(static line => line.Ahead),
        Warned = heroes.Average(static line => line.Warned),
        Which = ""
    };

    private static Line Play(StoryTable.Line hero, int duels, FightTables fights, GameTables tables)
    {
        var simulator = new Simulator(fights, tables);
        int[] known = [.. hero.Hero.Arts.Append(Hand.FreeBlow).Concat(AheadTable.Answers.Where(hero.Arts.ContainsKey)).Distinct()];
        var foe = Contestant.Of(hero.Foe);
        var pair = Best([]);
        // Against a stronger opponent another pair may be the best, so both are searched again in turn.
        for (var search = 0; search < Searches && Math.Abs(Rate(pair, []) - Won) > Near; search++)
        {
            foe = simulator.Fit(With(pair), hero.Arts, foe, Won, Fit, InTurn(pair, []));
            pair = Best([]);
        }

        // The player who looks ahead also has a shield among his five cards. He keeps it for great blows if that wins more often, and a last
        // point of stamina with it if that wins more still: some blows pass the shield of whoever has none.
        var shield = AheadTable.Answers.Take(1).Intersect(known).ToArray();
        var point = shield.Length;
        (int[] Arts, int[] Answer, int Keeps)[] ways = [(Best(shield), shield, 0), (pair, [], 0), (Best(shield, point), shield, point)];
        var (plan, answer, keeps) = ways.MaxBy(way => Rate(way.Arts, way.Answer, keeps: way.Keeps));
        var cards = With([.. plan.Concat(shield), .. known.Except(plan).Except(shield).Except([Hand.FreeBlow])]);
        cards = cards with { Arts = [.. cards.Arts.Take(Cards)] };
        var thinker = new Thinker((dice, against, watcher) => new Duel(fights, cards, against, art => hero.Arts.GetValueOrDefault(art), dice, watcher), foe, () => InTurn(plan, answer, keeps));
        var dice = new WrittenDice([], 1);
        var ahead = Enumerable.Range(0, duels).Count(_ => thinker.Wins(dice));
        return new(hero.Chapter, hero.Foe.GetData(DataNPC.DataHeader.NAME), Rate(pair, []), (double)ahead / duels, (double)thinker.Warnings / thinker.Turns,
            string.Join('、', pair.Select(art => tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME))));

        // It matters which of the two cards comes first: it decides which of them meets which art of the opponent.
        int[] Best(int[] answer, int keeps = 0) =>
            (from one in known from other in known select one == other ? (int[])[one] : [one, other]).MaxBy(arts => Rate(arts, answer, Rough, 1, keeps))!;

        double Rate(int[] arts, int[] answer, int times = Fine, ulong seed = 2, int keeps = 0) =>
            simulator.Play(With([.. arts, .. answer]), hero.Arts, foe, times, seed, InTurn(arts, answer, keeps)).WinRate;

        // The free blow is played in turns in which he cannot pay for another card.
        Contestant With(int[] arts) => hero.Hero with { Arts = [Hand.FreeBlow, .. arts] };

        static Hand InTurn(int[] arts, int[] answer, int keeps = 0) => Hand.InTurn(Hand.First, arts.Length, answer.Length > 0 ? arts.Length + 1 : null, keeps);
    }
}
