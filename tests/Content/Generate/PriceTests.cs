using Mofeng.Duels.Heroes;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

public class PriceTests
{
    [Fact]
    public void Every_purse_has_something_worth_saving_for_and_none_is_a_wall()
    {
        Assert.All(new PriceTable(FinishedTables.Game, FinishedTables.Server).Read(), line => Assert.True(line.Days is >= PriceTable.Shortest and <= PriceTable.Longest,
            FormattableString.Invariant($"{line.Purse}: {line.Thing} takes {line.Days:0} days")));
    }

    /// <summary>
    /// If a shop sells only so many and the simulated buyer does not know it, the measured figures would be wrong without anyone noticing.
    /// </summary>
    [Fact]
    public void A_shop_with_a_limit_that_no_simulated_buyer_knows_is_refused()
    {
        var shop = FinishedTables.Game.data_sell["801"];
        Assert.NotEmpty(Goods.Of(shop));
        var limited = new DataSell();
        limited.SetData([.. shop.data, "4"]);
        Assert.Contains(shop.GetData(DataSell.DataHeader.NAME), Assert.Throws<FormatException>(() => Goods.Of(limited)).Message);
    }
}
