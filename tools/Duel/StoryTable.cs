using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels;

/// <summary>The duels that the main story asks for, as they go for a hero who takes only what lies on his way.</summary>
public static class StoryTable
{
    /// <summary>
    /// What the main story asks for: 95 of 100 at its first duel, and less from duel to duel. Every school has its weak side, so
    /// the average of all players decides, and none of them may lose more than every second time.
    /// </summary>
    public const double Easiest = 0.95, Hardest = 0.5;

    /// <summary>How often each of them is played.</summary>
    public const int Times = 2000;

    private const int Chapters = 9, Cores = 4;

    /// <summary>One of these duels, with the hero as he comes to it.</summary>
    /// <param name="MustWin">Else the story goes on whoever wins.</param>
    /// <param name="School">Who has one plays its cards as they want to be played; else the hero fights by himself.</param>
    public sealed record Line(int Chapter, DataQuest Task, DataNPC Foe, bool MustWin, Contestant Hero, IReadOnlyDictionary<int, int> Arts, int School = 0)
    {
        public Simulator.Result Play(Simulator simulator, Contestant foe, int times) => School == 0
            ? simulator.Play(Hero, Arts, foe, times)
            : simulator.Play(Hero with { Arts = [FreeBlow, .. Hero.Arts] }, Arts, foe, times, 1, Plans.Of(School));
    }

    private const int FreeBlow = 10201;

    /// <summary>Each duel with everybody who may come to it: one hero until the schools open, and then one more for each school.</summary>
    /// <param name="bought">A piece that all of them buy themselves in the third chapter, and how often they strengthen it.</param>
    public static IReadOnlyList<IReadOnlyList<Line>> ReadAll(GameTables tables, int[]? talents = null, (string Piece, int Times) bought = default)
    {
        var all = Habits.Ordinary.Select(habits => Read(tables, talents, habits with { Bought = bought.Piece ?? "", Times = bought.Times })).ToList();
        return [.. all[0].Select((line, i) => line.Chapter < Habits.Gates ? (IReadOnlyList<Line>)[line] : [.. all.Select(lines => lines[i])])];
    }

    /// <summary>The hero without a school, who gives an evening to his strength before the chapter of this duel.</summary>
    public static IReadOnlyList<Line> ReadRested(GameTables tables, int[]? talents = null) =>
        [.. Enumerable.Range(1, Chapters).SelectMany(chapter => Read(tables, talents, new(0, chapter)).Where(line => line.Chapter == chapter))];

    public static IReadOnlyList<Line> Read(GameTables tables, int[]? talents = null, Habits? habits = null)
    {
        var lines = new List<Line>();
        var chapter = 1;
        foreach (var (task, hero) in Wanderer.Travel(tables, talents, habits))
        {
            foreach (var (stand, _, mustWin) in Wanderer.Duels(task, tables))
                if (tables.data_npc[stand.GetData(DataMapEvent.DataHeader.NPCID)] is var foe && foe.GetInt(DataNPC.DataHeader.ATTACk) != 0)
                    lines.Add(new(chapter, task, foe, mustWin, new(hero.Attributes, hero.Loadout), hero.Arts, chapter < Habits.Gates ? 0 : habits?.School ?? 0));
            if (ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)) is { Count: > 1 } card)
                chapter = card.Int(0);
        }

        return lines;
    }

    public static void Write(GameTables tables, int[]? talents, TextWriter output, (string Piece, int Times) bought = default)
    {
        var fights = new FightTables(tables);
        var rested = ReadRested(tables, talents);
        output.WriteLine("| chapter | task | opponent | won | by school | no school | after an evening | takes |");
        output.WriteLine("|--:|---|---|--:|--:|--:|--:|--:|");
        foreach (var text in ReadAll(tables, talents, bought).Select((players, i) => (players, rested[i])).AsParallel().AsOrdered().WithDegreeOfParallelism(Cores).Select(Row))
            output.WriteLine(text);

        string Row((IReadOnlyList<Line> Players, Line Rested) duel)
        {
            var simulator = new Simulator(fights, tables);
            var line = duel.Players[0];
            var results = duel.Players.Select(player => player.Play(simulator, Contestant.Of(line.Foe), Times)).ToList();
            var members = results.Skip(1).Select(result => result.WinRate * 100).DefaultIfEmpty().ToList();
            var rest = duel.Players.Count == 1 ? " | | |" : FormattableString.Invariant(
                $" {members.Min():0}–{members.Max():0} | {results[0].WinRate * 100:0} | {duel.Rested.Play(simulator, Contestant.Of(line.Foe), Times).WinRate * 100:0} |");
            return FormattableString.Invariant(
                $"| {line.Chapter} | {line.Task.GetData(DataQuest.DataHeader.NAME)} | {line.Foe.GetData(DataNPC.DataHeader.NAME)}{(line.MustWin ? "" : " (won or lost)")} | {results.Average(result => result.WinRate) * 100:0.0} % |{rest} {results.Average(result => result.Seconds):0} s |");
        }
    }
}
