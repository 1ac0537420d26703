using Mofeng.Duels.Files;
using Mofeng.Duels.Heroes;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// Compares, for each school, a player who follows a fixed plan with one who looks ahead. Both have an art on their fifth card that answers
/// a great blow.
/// </summary>
public static class AheadTable
{
    private const int Duels = 40, Rough = 400, ArtsOfSchool = 3, FifthCard = 4;

    /// <summary>How often the player with the plan wins: the opponents are made as strong as that takes.</summary>
    private const double Won = 0.57;

    /// <summary>Opponents who save for a great blow.</summary>
    private static readonly string[] Opponents = ["17104", "17106", "17103"];

    /// <summary>The arts for the fifth card: the first one guards, the second takes away what the opponent has saved.</summary>
    public static readonly int[] Answers = [10302, 10210];

    /// <summary>The results of one opponent, averaged over all schools. All are shares, 0 to 1.</summary>
    /// <param name="OneCard">Duels won by the best card alone, with the free blow in between.</param>
    /// <param name="Surprises">Share of his turns in which the player who looks ahead does not follow the plan.</param>
    /// <param name="Answered">Share of the warnings that he answers with the fifth card.</param>
    public sealed record Line(string Foe, string Answer, double Plan, double Ahead, double OneCard, double Surprises, double Answered);

    public static void Write(GameTables tables, TextWriter output)
    {
        output.WriteLine("| opponent | fifth card | by plan | looks ahead | one card alone | leaves the plan | answers the warning |");
        output.WriteLine("|---|---|--:|--:|--:|--:|--:|");
        foreach (var line in Measure(tables))
            output.WriteLine(FormattableString.Invariant(
                $"| {line.Foe} | {line.Answer} | {line.Plan * 100:0} | {line.Ahead * 100:0} | {line.OneCard * 100:0} | {line.Surprises * 100:0} | {line.Answered * 100:0} |"));
        output.WriteLine();
        PairTable.Write(PairTable.Measure(tables), output);
    }

    public static IEnumerable<Line> Measure(GameTables tables)
    {
        var fights = new FightTables(tables);
        var duels = from foe in Opponents from answer in Answers from school in Enumerable.Range(1, Habits.Schools) select (foe, answer, school);
        return duels.AsParallel().AsOrdered().Select(duel => Play(duel.school, duel.foe, duel.answer, fights, tables)).ToList().Chunk(Habits.Schools)
            .Select(schools => schools[0] with
            {
                Plan = schools.Average(line => line.Plan),
                Ahead = schools.Average(line => line.Ahead),
                OneCard = schools.Average(line => line.OneCard),
                Surprises = schools.Average(line => line.Surprises),
                Answered = schools.Average(line => line.Answered)
            });
    }

    private static Line Play(int school, string id, int answer, FightTables fights, GameTables tables)
    {
        var member = SchoolTable.Read(tables, school, ArtsOfSchool);
        var hero = member.Cards with { Arts = [.. member.Cards.Arts, answer] };
        var levels = new Dictionary<int, int>(member.Levels) { [answer] = member.Levels[member.Cards.Arts[1]] };
        var simulator = new Simulator(fights, tables);
        var foe = simulator.Fit(hero, levels, fights.Person(id)!, Won, Rough, Plan());

        var thinker = new Thinker((dice, against, watcher) => new Duel(fights, hero, against, art => levels.GetValueOrDefault(art), dice, watcher), foe, Plan);
        var dice = new WrittenDice([], 1);
        var ahead = Enumerable.Range(0, Duels).Count(_ => thinker.Wins(dice));
        return new(
            tables.data_npc[id].GetData(DataNPC.DataHeader.NAME), tables.data_skill[$"{answer}"].GetData(DataSkill.DataHeader.NAME),
            simulator.Play(hero, levels, foe, Rough, 2, Plan()).WinRate,
            (double)ahead / Duels,
            Enumerable.Range(1, FifthCard).Max(card => simulator.Play(hero, levels, foe, Rough, 2, new Hand(hand => hand.Try(card))).WinRate),
            (double)thinker.Surprises / thinker.Turns,
            (double)thinker.Answers[FifthCard] / Math.Max(1, thinker.Answers.Sum()));

        Hand Plan() => Plans.Of(school, FifthCard);
    }
}
