using System.Collections.Concurrent;
using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>Whether a hero with auto-fight wins more often with five arts or with the best two of them.</summary>
public static class SeatTable
{
    private const int Rough = 150, Finalists = 3, Times = 3000, FirstChapter = 2, MostPractised = 4;

    /// <summary>How often he wins with five arts: the opponents are made as strong as that takes.</summary>
    private const double Won = 0.65;

    /// <summary>The floors of the tower that are measured, and the time (see <see cref="Ages"/>) at which the hero climbs there.</summary>
    private static readonly (int Floor, double Time)[] Floors =
        [(10, Ages.End), (20, Ages.End), (30, Ages.MonthLater), (40, Ages.MonthLater), (50, Ages.QuarterLater), (60, Ages.QuarterLater)];

    // A few points of health are often one blow more or less, which says little about the arts: each opponent comes a little weaker and a little stronger, too.
    private static readonly double[] Strengths = [0.96, 0.98, 1, 1.02, 1.04];

    /// <param name="Five">The share of duels (0 to 1) that he wins with all five arts.</param>
    /// <param name="Two">The same with the best two of them.</param>
    public sealed record Line(string When, string Foe, double Five, double Two, string BestTwo);

    public static void Write(GameTables tables, TextWriter output) => Write(Measure(tables), output);

    public static void Write(IEnumerable<Line> lines, TextWriter output)
    {
        output.WriteLine("| when | opponent | five arts | best two | which |");
        output.WriteLine("|---|---|--:|--:|---|");
        foreach (var line in lines)
            output.WriteLine(FormattableString.Invariant($"| {line.When} | {line.Foe} | {line.Five * 100:0} | {line.Two * 100:0} | {line.BestTwo} |"));
    }

    public static IReadOnlyList<Line> Measure(GameTables tables)
    {
        var fights = new FightTables(tables);
        return [.. Partitioner.Create(Duels(tables).ToList(), true).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores)
            .Select(duel => Compare(new(fights, tables), duel.When, duel.Line, tables))];
    }

    /// <summary>
    /// The duels of the story, and those of the tower for two heroes: one knows the arts that the story has taught him, the other all arts
    /// that need no school.
    /// </summary>
    private static IEnumerable<(string When, StoryTable.Line Line)> Duels(GameTables tables)
    {
        var story = StoryTable.Read(tables);
        foreach (var duel in story.Where(duel => duel.Chapter >= FirstChapter && duel.MustWin))
            yield return ($"{duel.Chapter}", duel);
        foreach (var knowsAll in (bool[])[false, true])
            foreach (var (floor, time) in Floors)
                if (Ages.Settled(tables, time, new(0), knowsAll) is var hero)
                    yield return ($"{LadderTable.Tower.Name} {floor}{(knowsAll ? "，学全" : "")}",
                        story[^1] with { Foe = tables.data_npc[LadderTable.Tower.People[floor - 1]], Hero = new(hero.Attributes, hero.Loadout), Arts = hero.Arts });
    }

    private static Line Compare(Simulator simulator, string when, StoryTable.Line duel, GameTables tables)
    {
        // A hero who uses five arts has practised all of them, so all get the same level.
        var level = (int)duel.Arts.Values.OrderDescending().Take(MostPractised).Average();
        var levels = duel.Arts.Keys.ToDictionary(art => art, _ => level);
        var fitted = simulator.Fit(duel.Hero, levels, Contestant.Of(duel.Foe), Won, Times / 10);
        var foes = Strengths.Select(strength => Simulator.Times(fitted, strength)).ToList();
        var pairs = from one in duel.Hero.Arts from two in duel.Hero.Arts select (int[])[one, two];
        // The best of many pairs have also had luck, so the three best are measured again with other dice.
        var (wins, best) = pairs.OrderByDescending(pair => Wins(pair, Rough, 2)).Take(Finalists).Select(pair => (Wins(pair, Times, 3), pair)).MaxBy(pair => pair.Item1);
        return new(when, duel.Foe.GetData(DataNPC.DataHeader.NAME), Wins([.. duel.Hero.Arts], Times, 3), wins,
            string.Join('、', best.Distinct().Select(art => tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME))));

        double Wins(int[] arts, int times, ulong seed) =>
            foes.Average(foe => simulator.Play(duel.Hero with { Arts = arts }, levels, foe, times / Strengths.Length, seed).WinRate);
    }
}
