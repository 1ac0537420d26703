using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels;

/// <summary>Whether a hero who fights by himself is better off with his five arts or with two of them.</summary>
public static class SeatTable
{
    private const int Times = 300, FirstChapter = 2, AfterStory = 10, MostPractised = 4;

    /// <summary>Floors of the tower, for a hero who has learned all that needs no school.</summary>
    private static readonly string[] Floors = ["30008", "30013", "30016", "30019", "30022"];

    /// <param name="Five">Duels won with all his arts, of 1.</param>
    /// <param name="Two">The same with the best two of them.</param>
    public sealed record Line(int Chapter, string Foe, double Five, double Two, string BestTwo);

    public static void Write(GameTables tables, TextWriter output)
    {
        output.WriteLine("| chapter | opponent | five arts | best two | which |");
        output.WriteLine("|--:|---|--:|--:|---|");
        foreach (var line in Measure(tables))
            output.WriteLine(FormattableString.Invariant($"| {line.Chapter} | {line.Foe} | {line.Five * 100:0} | {line.Two * 100:0} | {line.BestTwo} |"));
    }

    public static IReadOnlyList<Line> Measure(GameTables tables)
    {
        var story = StoryTable.Read(tables);
        var last = Wanderer.At(story[^1].Task.GetData(DataQuest.DataHeader.SERIAL), tables)!;
        last.LearnAll();
        var duels = story.Where(duel => duel.Chapter >= FirstChapter && duel.MustWin).Concat(Floors.Select(floor =>
            new StoryTable.Line(AfterStory, story[^1].Task, tables.data_npc[floor], true, new(last.Attributes, last.Loadout), last.Arts)));
        var fights = new FightTables(tables);
        return [.. duels.AsParallel().AsOrdered().Select(duel => Compare(new(fights, tables), duel, tables))];
    }

    private static Line Compare(Simulator simulator, StoryTable.Line duel, GameTables tables)
    {
        // Who uses five arts has practised all of them.
        var level = (int)duel.Arts.Values.OrderDescending().Take(MostPractised).Average();
        var levels = duel.Arts.Keys.ToDictionary(art => art, _ => level);
        var foe = simulator.Fit(duel.Hero, levels, Contestant.Of(duel.Foe), 0.65, Times);
        var pairs = from one in duel.Hero.Arts from two in duel.Hero.Arts select (int[])[one, two];
        var (wins, best) = pairs.Select(pair => (Wins(pair), pair)).MaxBy(pair => pair.Item1);
        return new(duel.Chapter, duel.Foe.GetData(DataNPC.DataHeader.NAME), Wins([.. duel.Hero.Arts]), wins,
            string.Join('、', best.Distinct().Select(art => tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME))));

        double Wins(int[] arts) => simulator.Play(duel.Hero with { Arts = arts }, levels, foe, Times, 2).WinRate;
    }
}
