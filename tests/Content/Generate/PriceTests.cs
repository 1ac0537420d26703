using Mofeng.Content.Generate;
using Mofeng.Duels;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

public class PriceTests
{
    [Fact]
    public void Every_purse_has_something_worth_saving_for_and_none_is_a_wall()
    {
        var texts = TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text);
        var server = new ServerTables();
        server.Read(name => texts.GetValueOrDefault($"server/{name}"));

        Assert.All(new PriceTable(FinishedTables.Game, server).Read(), line => Assert.True(line.Days is >= PriceTable.Shortest and <= PriceTable.Longest,
            FormattableString.Invariant($"{line.Purse}: {line.Thing} takes {line.Days:0} days")));
    }
}
