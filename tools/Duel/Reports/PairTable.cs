using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// For the last duels of the story: compares each school's plan with the best two cards played in turn, whatever the opponent does. The
/// fifth card is always an art that answers a great blow.
/// </summary>
public static class PairTable
{
    private const int Times = 400, TimesOfBest = 4000, ArtsOfSchool = 3;

    /// <summary>The last two opponents of the story, 无灯 and 裴怀谷.</summary>
    public const int Last = 2;

    /// <param name="Plan">The share of duels (0 to 1) that the plan wins.</param>
    /// <param name="Pair">The same with the best two cards in turn.</param>
    public sealed record Line(string Foe, string School, double Plan, double Pair, string Which);

    public static void Write(IEnumerable<Line> lines, TextWriter output)
    {
        output.WriteLine("| last opponent | school | by plan | two cards in turn | which |");
        output.WriteLine("|---|---|--:|--:|---|");
        foreach (var line in lines)
            output.WriteLine(FormattableString.Invariant($"| {line.Foe} | {line.School} | {line.Plan * 100:0} | {line.Pair * 100:0} | {line.Which} |"));
    }

    public static IReadOnlyList<Line> Measure(GameTables tables)
    {
        var fights = new FightTables(tables);
        return [.. StoryTable.ReadAll(tables).TakeLast(Last).SelectMany(players => players.Skip(1)).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(player => Play(player, fights, tables))];
    }

    /// <summary>The two cards that win most often against this opponent when they are played in turn. They may be the same card.</summary>
    public static (double Won, int[] Arts) Best(StoryTable.Line player, Simulator simulator, Contestant foe, int times)
    {
        var pairs = from answer in AheadTable.Answers
                    let cards = (int[])[Hand.FreeBlow, .. player.Hero.Arts.Take(ArtsOfSchool), answer]
                    from one in Enumerable.Range(Hand.First, Hand.Inner)
                    from other in Enumerable.Range(one, Hand.Inner + 1 - one)
                    select (simulator.PlayAll(player.With(cards), player.Arts, foe, times, 1, Hand.InTurn(one, other)).WinRate, (int[])[cards[one], cards[other]]);
        return pairs.MaxBy(pair => pair.WinRate);
    }

    private static Line Play(StoryTable.Line player, FightTables fights, GameTables tables)
    {
        var (simulator, foe) = (new Simulator(fights, tables), Contestant.Of(player.Foe));
        var arts = Best(player, simulator, foe, Times).Arts;
        // The best of so many pairs has also had luck, so it is measured again with other dice.
        var pair = simulator.PlayAll(player.With([Hand.FreeBlow, .. arts]), player.Arts, foe, TimesOfBest, 2, Hand.InTurn(Hand.First, Hand.Second));
        return new(
            player.Foe.GetData(DataNPC.DataHeader.NAME), tables.GetDataSchool($"{player.School}")!.GetData(DataSchool.DataHeader.NAME),
            player.Play(simulator, foe, TimesOfBest).WinRate, pair.WinRate, string.Join('、', arts.Distinct().Select(art => tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME))));
    }
}
