using Mofeng.Duels;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataAffix.DataHeader;

namespace Mofeng.Tests.Content.Generate;

/// <summary>The game shows a green arrow at a piece with a better score. Players who follow it must not win less.</summary>
public class ArrowTests
{
    /// <summary>
    /// So many random attributes of one kind are added at once, because a single one would hardly show in the results. Scores are compared
    /// only if one is so many times as high as the other.
    /// </summary>
    private const int Rolls = 6, Times = 1500;
    private const double Higher = 1.5;

    /// <summary>
    /// So large a difference is allowed. Agility helps only when it is enough for one more turn, so in a single duel a little of it may do
    /// nothing.
    /// </summary>
    private const double Chance = 0.08;

    /// <summary>The rank of most pieces that the hero finds in the third and fourth chapter.</summary>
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
