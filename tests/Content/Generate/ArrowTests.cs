using Mofeng.Duels;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataAffix.DataHeader;

namespace Mofeng.Tests.Content.Generate;

/// <summary>The green arrow points at the piece with the better score, and everybody follows it.</summary>
public class ArrowTests
{
    /// <summary>So many rolls together can be told from chance. A score that is so much higher has to win no less.</summary>
    private const int Rolls = 6, Times = 1500;
    private const double Higher = 1.5;

    /// <summary>Agility wins in steps, one turn more or none, so in a single duel a point of it may count for little.</summary>
    private const double Chance = 0.08;

    /// <summary>In the third and fourth chapter pieces of the second rank lie everywhere.</summary>
    private const int Rank = 2;

    [Fact]
    public void Whoever_follows_the_green_arrow_wins_no_less()
    {
        var tables = FinishedTables.Game;
        var simulator = new Simulator(new(tables), tables);
        var duels = StoryTable.Read(tables).Where(static line => line is { MustWin: true, Chapter: 3 or 4 }).GroupBy(static line => line.Chapter).Select(static chapter => chapter.Last())
            .Select(line => (Line: line, Foe: simulator.Fit(line.Hero, line.Arts, Contestant.Of(line.Foe), 0.5, 400))).ToList();
        var rolls = tables.data_affix.Values.Select(row => (Attribute: row.GetInt(attr), Gain: Middle(ListCell.Entries(row.GetData(value))[Rank - 1]))).ToList();

        var gains = rolls.AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores)
            .Select(roll => (roll.Attribute, Score: Scores.Of(roll.Attribute, Rolls * roll.Gain, tables), Won: duels.Average(duel => Won(duel.Line, duel.Foe, roll)))).ToList();

        Assert.All(from better in gains from worse in gains where better.Score > Higher * worse.Score select (better, worse),
            static pair => Assert.True(pair.better.Won > pair.worse.Won - Chance, $"{pair.better} has the arrow, {pair.worse} wins more"));

        double Won(StoryTable.Line line, Contestant foe, (int Attribute, float Gain) roll)
        {
            var attributes = line.Hero.Attributes.ToArray();
            attributes[roll.Attribute] += Rolls * roll.Gain;
            return simulator.Play(line.Hero with { Attributes = attributes }, line.Arts, foe, Times).WinRate;
        }
    }

    private static float Middle(Entry range) => (range.Float(0) + range.Float(1)) / 2;
}
