using Mofeng.Content.Generate;
using Mofeng.Duels;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

public class StoryDuelTests
{
    /// <summary>When this fails because the way through the story has changed, ./duel --story --fit tells what Npc.csv needs.</summary>
    [Fact]
    public void Each_duel_that_has_to_be_won_is_a_little_harder_than_the_one_before()
    {
        var texts = TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text);
        var tables = new GameTables();
        tables.Read(texts.GetValueOrDefault);
        var simulator = new Simulator(new(tables), tables);

        var won = StoryTable.Read(tables).Where(line => line.MustWin)
            .Select(line => simulator.Play(line.Hero, line.Arts, Contestant.Of(line.Foe), StoryTable.Times).WinRate).ToList();

        Assert.Equal(19, won.Count);
        Assert.All(won, rate => Assert.InRange(rate, StoryTable.Hardest, StoryTable.Easiest));
        Assert.Equal(won.OrderDescending(), won);
    }
}
