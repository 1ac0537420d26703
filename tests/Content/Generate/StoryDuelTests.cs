using Mofeng.Duels;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The ordinary player has something to fear and something to hope for. He belongs to some school or to none, and practises a little.
/// </summary>
public class StoryDuelTests
{
    private const double Chance = 0.03;
    private const int Times = 600;

    /// <summary>When this fails because the way through the story has changed, ./duel --story --fit tells what Npc.csv needs.</summary>
    [Fact]
    public void The_duels_that_have_to_be_won_grow_harder_and_the_hardest_of_a_chapter_is_its_last()
    {
        var tables = FinishedTables.Game;
        var rested = StoryTable.ReadRested(tables);

        var duels = StoryTable.ReadAll(tables).Select((players, i) => (players, Rested: rested[i])).Where(duel => duel.players[0].MustWin).AsParallel().AsOrdered()
            .WithDegreeOfParallelism(4).Select(duel => StoryTable.Play(duel.players, duel.Rested, tables, duel.players.Count == 1 ? StoryTable.Times : Times))
            .Select(duel => (duel.Line.Chapter, Foe: duel.Line.Foe.GetData(DataNPC.DataHeader.NAME), duel.Won, duel.Rested, Duel: duel)).ToList();

        Assert.Equal(28, duels.Count);
        Assert.All(duels, duel => Assert.All(duel.Won, won => Assert.True(won is > StoryTable.Hardest - Chance and < StoryTable.Easiest + Chance,
            $"{duel.Foe}: {string.Join(' ', duel.Won)}")));
        // Whoever has joined a school begins anew.
        Assert.All(duels.Zip(duels.Skip(1)).Where(pair => pair.First.Won.Count == pair.Second.Won.Count), pair => Assert.True(pair.Second.Won.Average() < pair.First.Won.Average() + Chance, $"{pair.Second.Foe} is no rise"));
        Assert.All(duels.GroupBy(duel => duel.Chapter), chapter => Assert.Equal(chapter.Min(duel => duel.Won.Average()), chapter.Last().Won.Average()));
        Assert.All(duels.Where(duel => duel.Won.Count > 1), duel => Assert.True(duel.Rested > duel.Won[0] + Chance, $"An evening does not help against {duel.Foe}"));
        BalanceDocument.Tells(output => StoryTable.Write(duels.Select(duel => duel.Duel), output), named: 3);
    }
}
