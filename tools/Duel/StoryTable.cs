using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels;

/// <summary>The duels that the main story asks for, as they go for a hero who takes only what lies on his way.</summary>
public static class StoryTable
{
    /// <summary>What the main story asks for: 95 of 100 at its first duel, and less from duel to duel, but never half.</summary>
    public const double Easiest = 0.95, Hardest = 0.55;

    /// <summary>How often each of them is played.</summary>
    public const int Times = 2000;

    // How often the hero shall win at the first and at the last duel, and how much harder the last one of a chapter is.
    private const double First = 0.945, Last = 0.58, LastOfChapter = 0.025;

    /// <summary>One of these duels, with the hero as he comes to it.</summary>
    /// <param name="MustWin">Else the story goes on whoever wins.</param>
    public sealed record Line(int Chapter, DataQuest Task, DataNPC Foe, bool MustWin, Contestant Hero, IReadOnlyDictionary<int, int> Arts);

    public static IReadOnlyList<Line> Read(GameTables tables, int[]? talents = null)
    {
        var lines = new List<Line>();
        var chapter = 1;
        foreach (var (task, hero) in Wanderer.Travel(tables, talents))
        {
            foreach (var (stand, _, mustWin) in Wanderer.Duels(task, tables))
                if (tables.data_npc[stand.GetData(DataMapEvent.DataHeader.NPCID)] is var foe && foe.GetInt(DataNPC.DataHeader.ATTACk) != 0)
                    lines.Add(new(chapter, task, foe, mustWin, new(hero.Attributes, hero.Loadout), hero.Arts));
            if (ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)) is { Count: > 1 } card)
                chapter = card.Int(0);
        }

        return lines;
    }

    public static void Write(GameTables tables, int[]? talents, TextWriter output)
    {
        var simulator = new Simulator(new(tables), tables);
        output.WriteLine("| chapter | task | opponent | won | takes | health left |");
        output.WriteLine("|--:|---|---|--:|--:|--:|");
        foreach (var line in Read(tables, talents))
        {
            var result = simulator.Play(line.Hero, line.Arts, Contestant.Of(line.Foe), Times);
            output.WriteLine(FormattableString.Invariant(
                $"| {line.Chapter} | {line.Task.GetData(DataQuest.DataHeader.NAME)} | {line.Foe.GetData(DataNPC.DataHeader.NAME)}{(line.MustWin ? "" : " (won or lost)")} | {result.WinRate * 100:0.0} % | {result.Seconds:0} s | {result.HealthLeft * 100:0} % |"));
        }
    }

    /// <summary>Writes what the people whom the hero has to beat need in Npc.csv, so that each is a little harder than the one before.</summary>
    public static void Fit(GameTables tables, TextWriter output)
    {
        var simulator = new Simulator(new(tables), tables);
        var lines = Read(tables).Where(line => line.MustWin).ToList();
        var chapters = lines.Select(line => line.Chapter).Distinct().Count();
        var step = (First - Last - chapters * LastOfChapter) / (lines.Count - 1);
        var wanted = First;
        var goals = new List<(Line Line, double Won)>();
        foreach (var (line, i) in lines.Select((line, i) => (line, i)))
        {
            if (i == lines.Count - 1 || lines[i + 1].Chapter != line.Chapter)
                wanted -= LastOfChapter;
            goals.Add((line, wanted));
            wanted -= step;
        }

        foreach (var text in goals.AsParallel().AsOrdered().Select(goal => Fitted(goal.Line, goal.Won)))
            output.WriteLine(text);

        string Fitted(Line line, double won) =>
            $"{line.Foe.GetData(DataNPC.DataHeader.SERIAL)},{line.Foe.GetData(DataNPC.DataHeader.NAME)}: {simulator.Fit(line.Hero, line.Arts, Contestant.Of(line.Foe), won, Times).Figures}";
    }
}
