using Mofeng.Content.Generate;
using Mofeng.Duels;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

public class StoryDuelTests
{
    /// <summary>When this fails because the way through the story has changed, ./duel --story --fit tells what Npc.csv needs.</summary>
    [Fact]
    public void The_duels_that_have_to_be_won_grow_harder_and_the_hardest_of_a_chapter_is_its_last()
    {
        var texts = TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text);
        var tables = new GameTables();
        tables.Read(texts.GetValueOrDefault);
        var simulator = new Simulator(new(tables), tables);

        var duels = StoryTable.Read(tables).Where(line => line.MustWin)
            .Select(line => (line.Chapter, Won: simulator.Play(line.Hero, line.Arts, Contestant.Of(line.Foe), StoryTable.Times).WinRate)).ToList();

        Assert.All(duels, duel => Assert.InRange(duel.Won, StoryTable.Hardest, StoryTable.Easiest));
        Assert.All(duels.Zip(duels.Skip(1)), pair => Assert.True(pair.Second.Won < pair.First.Won + 0.015, $"{pair} is no rise"));
        Assert.All(duels.GroupBy(duel => duel.Chapter), chapter => Assert.Equal(chapter.Min(duel => duel.Won), chapter.Last().Won));
        Assert.Equal(22, duels.Count);
    }
}
