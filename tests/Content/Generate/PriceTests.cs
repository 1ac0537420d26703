using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Content.Generate;

public class PriceTests
{
    [Fact]
    public void Every_purse_has_something_worth_saving_for_and_none_is_a_wall()
    {
        Assert.All(new PriceTable(FinishedTables.Game, FinishedTables.Server).Read(), line => Assert.True(line.Days is >= PriceTable.Shortest and <= PriceTable.Longest,
            FormattableString.Invariant($"{line.Purse}: {line.Thing} takes {line.Days:0} days")));
    }
}
